/*
 * Draws the windows around the world boss: the main page with its fight button, the payout of a
 * finished season, a boss's skills, the coin shop, the rankings and the reward tables. Entering
 * the main page runs a chain of server calls that fills WorldBossService and pays a season that
 * has ended, and the boss appears only after that chain has succeeded. The ranking window sends no
 * request of its own and reads the lists left in the service. Ticket counts and noted places sit
 * in the player's WorldBossUserData, which both fighting and paying change.
 */
using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Protocol;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.Shop;
using Emberhold.Teams;
using Emberhold.Tutorial;
using Emberhold.UserData;

namespace Emberhold.Modes.WorldBoss;

/// <summary>This season's giant: what it can do, who is strong against it, and the way to wake it.</summary>
[View(ScreenIds.world_boss_modal)]
public sealed class WorldBossModal : View
{
    /// <summary>
    /// Stays false until Load has succeeded, and Build shows the loading label until then. Build
    /// still tests ConfigData beside it, because the service can clear that at another time.
    /// </summary>
    private bool isReady;

    private static WorldBossService Boss => WorldBossService.Instance;
    private static WorldBossUserData Record => Player.WorldBossUserData;
    private static FormationData Formation => Player.FormationUserData.GetFormationData(FormationType.WorldBoss);
    private static WorldBossConfigItem Rules => Tables.GetData<WorldBossModeConfig>().GetWorldBossConfig;

    /// <summary>
    /// The title needs only ConfigData, so a cached season gives the boss's name while the rest is
    /// still loading.
    /// </summary>
    public override Widget Build() =>
        new Page(
            Boss.ConfigData is { } season ? LocalizeUtils.GetNameBoss(season.BossId) : "popup/title_world_boss",
            new Stack { Scenery.Living("peaks", 0.7f), isReady && Boss.ConfigData is { } giant ? Giant(giant.BossId) : null }
        )
        {
            isReady && Boss.ConfigData is { } known
                ? WorldBoss(known)
                : new Label("common/loading", Style.Value, Tint.Quiet).At(Place.Centre),
        };

    protected override void Pushed() => this.RefreshOn(EventDispatcherIDs.RefreshNotify);

    protected override void Entered() => Load().Forget();

    /// <summary>The page lies over him: his smoke goes where it likes.</summary>
    private static Figure Giant(int boss) =>
        Ui.IsBroad
            ? new Figure($"{boss}", scale: 2.1f).Size(900, 800).At(Place.Bottom, -Ui.Wide / 2, -60)
            : new Figure($"{boss}", scale: 1.78f).Size(900, 700).At(Place.Bottom, 0, -590);

    private Column WorldBoss(WorldBossConfigData season)
    {
        // With TicketFee 2 and TicketAds 3, total is 5. After one fight left is 4; from the second
        // on the button changes its icon, as the fights that remain cost an ad; at 5 or more left
        // is held at 0 and the button is disabled.
        int total = Rules.TicketFee + Rules.TicketAds,
            left = Math.Max(0, total - Record.NumbChallenge);
        // Skills count from 0 in BossSkillModal but from 1 in icon paths and names, hence the i +
        // 1. The fight button hands Fight to Refused as well, so that the toast about missing
        // tickets has a way to appear when none are left.
        return new Column(gap: 18, centred: true)
        {
            new Row(gap: 12)
            {
                Online.Clock(season, EndSeason),
                new Space(),
                Side("trophy", ScreenIds.achievement_world_boss_modal).Notify(NotifyType.WorldBossAchievement),
                Side("laurel-swords", ScreenIds.leaderboard_world_boss_modal),
                Side("shop", ScreenIds.shop_world_boss_modal).Notify(NotifyType.WorldBossMarket),
                new RoundButton("info", size: 84)
                    .Named("rules")
                    .Click(() => PopupUtils.ShowPopupInfo("world_boss/world_boss_rule_popup")),
            },
            new Space().Aside(),
            new Row(gap: 20, centred: true)
            {
                Enumerable
                    .Range(0, Tables.GetBossSkills(season.BossId)?.GetNumberSkill() ?? 0)
                    .Select(i =>
                        new Medal(PathUtils.GetIconSkill(season.BossId, i + 1), size: 128)
                            .Named($"skill {i + 1}")
                            .Click(() => BossSkillModal.Open(season.BossId, i, skin: 0))
                    ),
            },
            new Row(Frame.Card, gap: 16)
            {
                Boss.BuffHero.Select(hero => new UnitCell($"{hero}", size: 104)),
                new Label(Buffs(), Style.Text, Tint.White).Grow(),
            },
            new Row(Frame.Card, gap: 12)
            {
                new Label("world_boss/desc_boss_reward").Grow(),
                Rules.RewardsPreview.Select(reward => Items.Cell(reward, 100)),
            },
            new Row
            {
                TeamRow.Door(FormationType.WorldBoss).Grow(),
                new Button(
                    $"{LocalizeUtils.GetText("world_boss/btn_daily_battle")} ({left}/{total})",
                    ButtonKind.Act,
                    Record.NumbChallenge >= Rules.TicketFee && left > 0 ? "speech-bubble" : "mountain-boss"
                )
                    .Named("fight")
                    .Grow(1.6f)
                    .Disabled(left == 0)
                    .Refused(() => Fight(season).Forget())
                    .Click(() => Fight(season)),
            },
        }.Grow();
    }

    /// <summary>
    /// The screen id is both the button's name and the window to load, so it has to match the View
    /// attribute of its target.
    /// </summary>
    private static RoundButton Side(string icon, string window) =>
        new RoundButton(icon, size: 84).Named(window).Click(() => Navigator.Main.LoadModalAsync(window));

    /// <summary>
    /// BuffStats begins behind the two heroes: a HeroBuff of [11, 12, 3, 20, 1] gives one buff with
    /// stat 3, value 20 and layer 1.
    /// </summary>
    private static string Buffs() =>
        LocalizeUtils.GetText("world_boss/text_ss_hero_buff") + Texts.List(Boss.BuffStats.Select(BuffLooks.Say));

    /// <summary>The giant turns over, or another one takes its place: everybody goes home first.</summary>
    internal static void EndSeason()
    {
        // The shop's clock calls this too, so it relies on nothing from an open page. Closing the
        // windows is not awaited, and the caller goes on at once.
        TutorialManager.Instance.CompleteCurrentTutorial();
        Navigator.Main.PopAllModalAsync().Forget();
    }

    private async Task Fight(WorldBossConfigData season)
    {
        // Noted before any waiting, so that the check after the ad can tell whether another call
        // has counted a fight in the meantime.
        int fought = Record.NumbChallenge;
        // These checks come before the tickets, so nobody watches an ad for a fight that could not
        // start anyway.
        if (!Connection.IsConnect(isCheckNewDay: false) || !Online.CanPlay(season) || !TeamRow.IsReady(FormationType.WorldBoss))
            return;
        // With TicketFee 2, a fought of 1 satisfies the left side of the || and no ad is asked
        // for. A fought of 3 waits for ShowRewardAds, and a false answer ends the method with
        // nothing counted.
        if (fought >= Rules.TicketFee + Rules.TicketAds)
            PopupUtils.ShowToastMessage("toast_message/not_enough_ticket_per_day");
        else if (fought < Rules.TicketFee || await AdsManager.ShowRewardAds(AdsPlacementType.WorldBossChallenge))
        {
            // A second tap may have come while the ad was shown, or the season's end.
            if (!IsOpen || Record.NumbChallenge != fought || !Online.CanPlay(season))
                return;
            (Record.IsChallenged, Record.NumbChallenge) = (true, fought + 1);
            // The ticket is already counted here, before the battle opens, so the count does not
            // wait for a result. IsChallenged is what later lets PaySeason pay.
            DirectionGoTo.GotoWorldBossBattle();
        }
    }

    private async Task Load()
    {
        // On failure isReady stays false and the page keeps its loading label.
        if (!await Online.Fetch(this, Fetch))
            return;
        isReady = true;
        // Setting the flag draws nothing by itself; the page has to be built again.
        Refresh();
    }

    /// <summary>All that the windows of the giant show. A season that ended since the last visit is paid before the new one begins.</summary>
    private static async Task<GameClientCode> Fetch()
    {
        // The pattern binds noSeason only when the code is not SUCCESS, and that code becomes the
        // answer. The season comes first because GetConfig also writes it into the record, which
        // the next steps read.
        if ((await Boss.GetConfig(showLoading: true)).Code is not GameClientCode.SUCCESS and var noSeason)
            return noSeason;
        // This has to come before the player and the rankings are fetched: PaySeason empties both
        // caches, and KeepPlaces notes no places while IsNewSeason holds.
        if (Record.IsNewSeason)
            await PaySeason();
        if ((await Boss.GetData(showLoading: true)).Code is not GameClientCode.SUCCESS and var noRecord)
            return noRecord;
        // A locked player still arrives with SUCCESS, so the lock needs its own test, before team
        // and score are sent.
        if (Boss.YourData is { IsLocked: true })
            return GameClientCode.USER_LOCK;
        // The check only compares: it answers true when the record is missing or does not show the
        // current profile. The sending is left to UpdateInfo.
        if (WorldBossService.CheckAndUpdateYourData(Boss.YourData))
            await PlayerService.Instance.UpdateInfo();
        await TeamDelivery.Send(FormationType.WorldBoss);
        // Only one score can be owed: while there is no way to tell it, nobody fights on.
        if (await Boss.CheckUpdateScore(showLoading: true) == GameClientCode.SERVER_MAINTAIN)
            return GameClientCode.SERVER_MAINTAIN;
        // Other failures of the owed score do not stop the page. The rankings come last so that
        // they can include a score that was just delivered, and their code is the answer of the
        // whole chain.
        return await Boss.GetRankingSeasonData(showLoading: true);
    }

    /// <summary>Pays the places of the season that is over, if the player fought in it, and begins the new record.</summary>
    private static async Task PaySeason()
    {
        // These are the ranks that KeepPlaces noted while the season was running.
        var (best, total) = (Record.LastBestRank, Record.LastTotalRank);
        // Both ranks must be known: if either is None, nothing is paid at all and the record
        // merely starts anew.
        if (Record.IsChallenged && Formation.Power > 0 && best != WorldBossRankType.None && total != WorldBossRankType.None)
        {
            var table = Tables.GetData<WorldBossRankingConfig>();
            // A rank without a row in the config adds nothing to the list, instead of failing.
            ResourceData[] earned =
            [
                .. table.GetRankingSingleConfig(best)?.Rewards ?? [],
                .. table.GetRankingTotalConfig(total)?.Rewards ?? [],
            ];
            // Copied before the reset, because the window that shows them opens after it.
            var (bestPlace, totalPlace) = (Record.IndexBestRank, Record.IndexTotalRank);
            // The record goes first: nothing may pay a season twice.
            Record.ResetNewSeason();
            var given = RewardUtils.AddRewards(RewardUtils.CompactGift([.. earned]), "world_boss");
            await WorldBossEndSeasonModal.Open(given, totalPlace, bestPlace);
        }
        else
            Record.ResetNewSeason();
        // Needed on both paths: GetData answers from YourData while that is set, and would
        // otherwise return last season's player.
        Boss.CleanCacheRankingData();
        Boss.CleanCacheYourData();
    }
}

/// <summary>What the last season's places were worth.</summary>
[View(ScreenIds.world_boss_end_season_modal)]
public sealed class WorldBossEndSeasonModal(List<ResourceDataExtra> rewards, int total, int best) : View
{
    /// <summary>
    /// The total place comes before the best one, the reverse of the order in PaySeason's locals.
    /// Both are int, so the compiler would not notice a swap.
    /// </summary>
    public static Task Open(List<ResourceDataExtra> rewards, int total, int best) =>
        Navigator.Main.OpenAsync(() => new WorldBossEndSeasonModal(rewards, total, best));

    /// <summary>
    /// The rewards have been added before this window opens; its button only closes it.
    /// </summary>
    public override Widget Build() =>
        new Window("popup/title_world_boss_end_season")
        {
            new Icon("trophy", 180),
            LocalizeUtils.GetFormattedText("world_boss/text_reward_ranking", PlaceOf(total), PlaceOf(best)),
            Items.Cells(rewards, 150),
            new Button("button/ok", ButtonKind.Act).Named("ok").Size(460).Click(Close),
        };

    /// <summary>
    /// A place below 1 means that none was noted: 0 reads "200+", while 37 is shown as a number.
    /// </summary>
    private static string PlaceOf(int place) => Utils.ChangeColorOrange(place < 1 ? "200+" : Texts.Number(place));
}

/// <summary>The skills of a boss in plain words. Eidolons and heroes can be bosses, too.</summary>
[View(ScreenIds.skill_boss_info_modal)]
public sealed class BossSkillModal(int unitId, int skill, int skin = 0) : View
{
    /// <summary>
    /// Chosen once, as the unit never changes while the window is open. Without a table there are
    /// no medals and no skill details.
    /// </summary>
    private readonly SkillDataConfig? table =
        Utils.IsIdHero(unitId) ? Tables.GetHeroSkills(unitId)
        : Utils.IsIdEidolon(unitId) ? Tables.GetEidolonSkills(unitId)
        : Tables.GetBossSkills(unitId);

    private bool IsEidolon => Utils.IsIdEidolon(unitId);

    public static Task Open(int unitId, int skill, int skin = 0) =>
        Navigator.Main.OpenAsync(() => new BossSkillModal(unitId, skill, skin));

    /// <summary>
    /// A skin of 1 or more changes only the name in the title; icons and skill texts still go by
    /// unitId.
    /// </summary>
    public override Widget Build() =>
        new Window(LocalizeUtils.GetNameBoss(skin < 1 ? unitId : Utils.GetSkinFullId(unitId, skin)))
        {
            new Row(gap: 18, centred: true) { Enumerable.Range(0, table?.GetNumberSkill() ?? 0).Select(Choice) },
            new Label(LocalizeUtils.GetBossSkillName(unitId, skill), Style.Value),
            new Column(Frame.Paper)
            {
                LocalizeUtils.GetBossSkillDesc(unitId, skill, [.. table?.GetSkillDetails(skill, IsEidolon ? 5 : 1) ?? []]),
            },
        };

    private Widget Choice(int index) =>
        new Medal(PathUtils.GetIconSkill(unitId, index + 1), size: index == skill ? 170 : 124)
            .Named($"skill {index + 1}")
            .Click(() =>
            {
                // The constructor parameter doubles as the window's state, so writing to it moves
                // the choice and Refresh shows it.
                skill = index;
                Refresh();
            });
}

/// <summary>What the giant's coins buy, until the next season.</summary>
[View(ScreenIds.shop_world_boss_modal)]
public sealed class WorldBossMarketModal : View
{
    /// <summary>
    /// A season that ended 30 seconds ago gives -30, raised to 1 so that the clock still has an end
    /// to reach. Without a season it gets 0.
    /// </summary>
    public override Widget Build() =>
        new Page("popup/title_shop_world_boss", money: Items.Held(MoneyType.WorldBossCoin))
        {
            Market.Stall(
                Scenery.Part("peaks", new(540, 900), 0.72f),
                "keeper-goldmine",
                // The end of a season sends everybody home, also when it is seen a little late.
                WorldBossService.Instance.ConfigData
                    is { } season
                    ? Math.Max(1, season.GetTimeNextSeason() - TimeManager.NowInSeconds)
                    : 0,
                WorldBossModal.EndSeason
            ),
            new Scroll { Market.Shelf(Tables.GetData<WorldBossMarketConfig>().WorldBossMarket.Select(Offer)) },
        };

    private Good Offer(ExchangeConfigItem row)
    {
        // Only the first level of a row is sold, so each row needs at least one.
        var (step, isAds) = (row.ExchangeItemLevels[0], row.ExchangeItemLevels[0].PriceType == PriceType.WatchAds);
        // Goods paid with an ad are limited per day, the others by Limit.
        int most = isAds ? row.LimitDaily : row.Limit;
        Trade trade = new(
            step.Rewards[0],
            isAds ? null : new ResourceDataExtra(MoneyType.WorldBossCoin, (int)step.Price),
            "world_boss_market"
        )
        {
            // Left is a function, so that it reads the record anew after each purchase: with most
            // 5 and 2 bought it gives 3, and never less than 0.
            Ads = AdsPlacementType.WorldBossMarketExchangeItem,
            Left = () => Math.Max(0, most - Player.WorldBossUserData.GetNumberItemBought(row.ItemId)),
            Count = number => Player.WorldBossUserData.AddBuyDict(row.ItemId, number),
        };
        return isAds ? Good.One(trade, most, Refresh) with { IsToday = true } : Good.Of(trade, most);
    }
}

/// <summary>The season's rankings: the damage of all fights, and of the best one. The first three stand on steps.</summary>
[View(ScreenIds.leaderboard_world_boss_modal)]
public sealed class WorldBossLeaderboardModal : View
{
    private const int Listed = 100;

    private static readonly string[] Icons =
    [
        "rank-first",
        "rank-second",
        "rank-third",
        "rank-master",
        "rank-diamond",
        "rank-platinum",
        "rank-gold",
        "rank-silver",
    ];

    private static WorldBossService Boss => WorldBossService.Instance;

    public override Widget Build() =>
        new Page("popup/title_leaderboard_world_boss", Scenery.Living("peaks"))
        {
            new Tabs
            {
                { "world_boss/season_damage", "mountain-boss", () => Ranking(true) },
                { "world_boss/best_fight", "crit", () => Ranking(false) },
            }.Grow(),
        };

    /// <summary>
    /// Ranks count from 1 and Icons from 0, so rank 3 takes index 2, "rank-third". Values outside
    /// the list take the nearest end, and the order of Icons must follow the enum.
    /// </summary>
    internal static Icon Medal(WorldBossRankType rank, float size = 84) =>
        new(Icons[Math.Clamp((int)rank, 1, Icons.Length) - 1], size);

    private static Column Ranking(bool isTotal)
    {
        // The service has already sorted and numbered both lists.
        var all = isTotal ? Boss.TotalDmgRanking : Boss.SingleDmgRanking;
        var own = Boss.YourData;
        // The podium shows the first ones. If Standing.Best is 3, a list of 250 leaves places 4 to
        // 100, which is 97 rows.
        var rest = all.Take(Listed).Skip(Standing.Best).ToList();
        // When everybody fits on the podium, a Space stands in for the list. The player's own row
        // is added below whenever YourData is there, even if the list holds it too.
        return new Column(gap: 14)
        {
            all.Count == 0
                ? new Nothing("keeper-tavern", "common/empty")
                : Standing.Podium(all, (entry, size) => Medal(RankOf(entry), size), Score, Standing.ShowTeam).Aside(),
            rest.Count > 0 ? new ListView(rest.Count, i => Row(rest[i]))
            : all.Count > 0 ? new Space()
            : null,
            own != null ? Row(own) : null,
        }.Grow();

        long Score(WorldBossServerData entry) => isTotal ? entry.TotalScore : entry.BestScore;

        // The player's own places come from the server's answer, so they also hold for someone
        // beyond the listed rows.
        int PlaceOf(WorldBossServerData entry) => isTotal ? entry.IndexTotal : entry.IndexSingle;

        WorldBossRankType RankOf(WorldBossServerData entry) =>
            Tables.GetData<WorldBossRankingConfig>().RankOf(PlaceOf(entry), isTotal);

        Widget Row(WorldBossServerData entry) =>
            Standing
                .Row(
                    entry,
                    entry.PowerDefense,
                    PlaceOf(entry),
                    entry.PlayerId == own?.PlayerId,
                    new Label(Score(entry), Style.Value),
                    Medal(RankOf(entry))
                )
                .Click(() => Standing.ShowTeam(entry));
    }
}

/// <summary>What the rankings pay at the end of the season, and what waking the giant further pays at once.</summary>
[View(ScreenIds.achievement_world_boss_modal)]
public sealed class WorldBossAchievementModal : View
{
    private static WorldBossRankingConfig Table => Tables.GetData<WorldBossRankingConfig>();

    public override Widget Build()
    {
        // The quests may be missing; comparing null with 0 then gives false, and the tab gets no
        // mark.
        var feats = QuestManager.Instance.GetQuest(QuestContainerIds.WorldBossAchievement);
        return new Page("popup/title_achievement_world_boss", Scenery.Living("peaks"))
        {
            Portrait.Host("keeper-goldmine"),
            new Tabs
            {
                { "world_boss/season_damage", "mountain-boss", () => Places(Table.TotalDmgRankings) },
                { "world_boss/best_fight", "crit", () => Places(Table.SingleDmgRankings) },
                {
                    "button/btn_achievement",
                    "trophy",
                    () => Standing.Feats(feats, Refresh, quest => [new Icon("crit", 64), new Label(quest.Count, Style.Value)]),
                    feats?.GetCountCanReceive() > 0
                },
            }.Grow(),
        };
    }

    /// <summary>
    /// Equal bounds are tested first: 1 and 1 read "1", 4 and 10 read "4-10", and 201 with a
    /// MaxRank of 0 reads "201+".
    /// </summary>
    private static ListView Places(WorldBossRankingItem[] rows) => new(rows.Length, i => new Row(Frame.Card, gap: 18)
        {
            WorldBossLeaderboardModal.Medal(rows[i].WorldBossRankingType, 100),
            new Label(
                rows[i].MinRank == rows[i].MaxRank ? $"{rows[i].MinRank}"
                    : rows[i].MaxRank < 1 ? $"{rows[i].MinRank}+"
                    : $"{rows[i].MinRank}-{rows[i].MaxRank}",
                Style.Value
            ).Grow(),
            rows[i].Rewards.Select(reward => Items.Cell(reward, 116)),
        });
}
