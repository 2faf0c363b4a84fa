/*
 * Holds the arena's windows: the main page with ring, market and rewards, the search for an
 * opponent, the reward of a finished season and the record of past fights. ArenaModal loads
 * everything through an ordered chain of server calls before it shows its tabs, and its Find opens
 * the search window, from which a rival is reviewed and challenged. Season and players are read
 * from ArenaService, tickets, timers and the unpaid rank from Player, so a Refresh is enough to
 * show new values. The static helpers of ArenaModal, such as Row, Team and RankOf, serve the other
 * windows too.
 */
using Emberhold.App;
using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Protocol;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.Teams;
using Emberhold.UserData;

namespace Emberhold.Modes.Arena;

/// <summary>The season at a glance: the best above, the player's own row always in sight, one button into the next fight.</summary>
[View(ScreenIds.arena_modal)]
public sealed class ArenaModal(bool findsOpponent = false, int tab = 0) : View
{
    /// <summary>
    /// isReady stays false until the first load succeeds. isBreak keeps whether that load found a
    /// break, so that IsOutdated can notice when this changes.
    /// </summary>
    private bool isReady,
        isBreak;

    private static ArenaService Arena => ArenaService.Instance;
    internal static ArenaConfigItem Rules => Tables.GetData<ArenaModeConfig>().ArenaConfig;

    public static Task Open(bool findsOpponent = false, int tab = 0) =>
        Navigator.Main.OpenAsync(() => new ArenaModal(findsOpponent, tab));

    public override Widget Build()
    {
        // May be null, in which case the comparison below is false and the rewards tab gets no
        // mark.
        var feats = QuestManager.Instance.GetQuest(QuestContainerIds.ArenaAchievement);
        return new Page(
            "popup/title_arena",
            Backdrop.Rays(Tint.Find("#A8452F"), 0.2f),
            new TopBar(MoneyType.ArenaTicket, MoneyType.ArenaCoin)
        )
        {
            // The tabs wait for isReady because Ring reads the season without a null check. The
            // chosen tab is written back to the parameter, so a Refresh returns to the same one.
            !isReady
                ? new Label("common/loading", Style.Value, Tint.Quiet).At(Place.Centre)
                : new Tabs(tab, chosen => tab = chosen)
                {
                    { "arena/tab_ring", "laurel-swords", Ring },
                    { "arena/tab_market", "shop", () => ArenaMarketPage.Build(Refresh) },
                    { "arena/tab_rewards", "trophy", () => Rewards(feats), feats?.GetCountCanReceive() > 0 },
                }.Grow(),
        };
    }

    protected override void Pushed() => TopBar.Watch(this);

    /// <summary>
    /// Loads at once, then lets Online.Follow call Load again when IsOutdated reports a change.
    /// </summary>
    protected override void Entered()
    {
        Load().Forget();
        Online.Follow(this, IsOutdated, Load).Forget();
    }

    /// <summary>The season has changed meanwhile, or a break has begun or ended.</summary>
    private bool IsOutdated()
    {
        // Before the first load nothing counts as outdated, so that load isn't started twice. When
        // a break begins, IsMaintained turns true while isBreak is still false; the next
        // successful load evens them out and the answer is false again.
        long now = TimeManager.NowInSeconds;
        return isReady
            && Arena.ConfigData is { } season
            && (season.SeasonAt(now) != season.SeasonCurrent || season.IsMaintained(now) != isBreak);
    }

    /// <summary>
    /// Reads the formation anew at each call, so an edited team shows after the next Refresh.
    /// </summary>
    internal static FormationData Team(FormationType type) => Player.FormationUserData.GetFormationData(type);

    /// <summary>A player as the ring knows them; a tap shows the team.</summary>
    internal static Widget Row(ArenaServerData player, Widget? more = null) =>
        Standing
            .Row(
                player,
                player.PowerDefense,
                player.Index,
                Arena.CheckIsMe(player.PlayerId),
                new Label(player.Score, Style.Value),
                Standing.Medal(RankOf(player)),
                more
            )
            .Click(() => Standing.ShowTeam(player));

    /// <summary>
    /// The podium takes the first Standing.Best players and the list goes on behind them. If Best
    /// were 3 and the season had 10 players, the list would have 7 rows and its row 0 would show
    /// entry 3. With no more than Best players there is no list at all.
    /// </summary>
    private Widget Ring() =>
        new Column(gap: 20)
        {
            new Row(gap: 12)
            {
                // Cannot be null here: the tabs are built only after a load that has read the
                // season.
                Online.Clock(Arena.ConfigData!),
                new Space(),
                new Button("arena/records", icon: "quest", small: true)
                    .Named("records")
                    .Click(() => Navigator.Main.LoadModalAsync(ScreenIds.arena_record_modal)),
                new RoundButton("info", size: 76).Click(() => PopupUtils.ShowPopupInfo("arena/arena_desc")),
            }.Aside(),
            Arena.SeasonData.Count == 0
                ? new Nothing("keeper-tavern", "common/empty")
                : Standing.Podium(Arena.SeasonData, RankMedal, player => player.Score, Standing.ShowTeam).Aside(),
            Arena.SeasonData.Count <= Standing.Best
                ? null
                : new ListView(Arena.SeasonData.Count - Standing.Best, i => Row(Arena.SeasonData[i + Standing.Best])),
            Arena.YourData is { } own ? Row(own) : null,
            new Row
            {
                new Button("arena/defence_team", icon: "armour")
                    .Badge(Team(FormationType.ArenaDefense).GetNumberHeroInTeam() == 0)
                    .Named("defence")
                    .Grow()
                    .Click(() => TeamFormationModal.Open(FormationType.ArenaDefense)),
                new Button("arena/find_opponent", ButtonKind.Act, costs: Items.Price(MoneyType.ArenaTicket, Rules.TicketFee))
                    .Named("find")
                    .Grow(1.5f)
                    .Click(Find),
            },
        }.Grow();

    private static Widget RankMedal(ArenaServerData player, float size) => Standing.Medal(RankOf(player), size);

    /// <summary>
    /// Achievements choose their medal by treating the quest's first target number as a score,
    /// without a place.
    /// </summary>
    private Column Rewards(QuestContainer? feats)
    {
        var ranks = Tables.GetData<ArenaRankingConfig>().RewardRankings;
        return new Column
        {
            new Tabs
            {
                {
                    "button/btn_achievement",
                    () =>
                        Standing.Feats(feats, Refresh, quest =>
                            [Standing.Medal(RankOf(quest.Victims[0]), 92), new Label(quest.Victims[0], Style.Value)]
                        )
                },
                { "arena/ranking_reward", () => new ListView(ranks.Length, i => Rank(ranks[i])) },
            }.Grow(),
        }.Grow();
    }

    private static Row Rank(ArenaRewardRankingData rank)
    {
        // Relies on the order of the enum: Master and all above it have no upper bound to show, so
        // they read as "2000+", while a lower rank reads as "1000-1199".
        bool isLast = rank.ArenaRankType >= ArenaRankType.Master;
        return new(Frame.Card, gap: 18)
        {
            Standing.Medal(rank.ArenaRankType, 92),
            new Column(gap: 4)
            {
                new Label(LocalizeUtils.GetNameRankingArena(rank.ArenaRankType), Style.Value),
                new Label(isLast ? $"{rank.MinRank}+" : $"{rank.MinRank}-{rank.MaxRank}", Style.Count, Tint.Quiet),
            }.Grow(),
            rank.Rewards.Select(reward => Items.Cell(reward, 112)),
        };
    }

    internal static ArenaRankType RankOf(ArenaServerData player) => RankOf(player.Score, player.Index);

    /// <summary>
    /// A place of 0 means that none is known. Past fights and achievements are ranked that way, by
    /// score alone.
    /// </summary>
    internal static ArenaRankType RankOf(int score, int place = 0) => Tables.GetData<ArenaRankingConfig>().RankOf(score, place);

    /// <summary>
    /// Runs on entry and again when the season is outdated, so each step must bear being repeated.
    /// </summary>
    private async Task Load()
    {
        // A newcomer is filled up to the maximum rather than given a fixed number: with 2 tickets
        // of 5 this is 3. With a full purse or more it is 0 or negative, and nothing is given.
        int missing = Rules.TicketMax - Player.CurrencyRoamingData.GetMoney(MoneyType.ArenaTicket);
        // On the first visit. The first season of a server has the number 0, too.
        if (Player.ArenaUserData is { SeasonId: 0, StartTime: 0 } && missing > 0)
            RewardUtils.EarnData(MoneyType.ArenaTicket, missing, "init_first_play_arena");
        // A failed fetch leaves the flags as they were, findsOpponent among them, so a later load
        // can still go on to the search.
        if (!await Online.Fetch(this, Fetch))
            return;
        (isReady, isBreak) = (true, Arena.ConfigData!.IsMaintained(TimeManager.NowInSeconds));
        Refresh();
        // During a break there is nobody to fight, so the search isn't opened.
        if (findsOpponent && !isBreak)
            Find();
        // Cleared even if a break prevented the search, so that a later load doesn't suddenly open
        // it.
        findsOpponent = false;
    }

    /// <summary>All that the window shows, and before it all that the server should know.</summary>
    private static async Task<GameClientCode> Fetch()
    {
        // The pattern catches any code but SUCCESS and names it, so the caller receives the reason
        // for the failure. The season comes first, since the steps after it build on it.
        if ((await Arena.GetConfig()).Code is not GameClientCode.SUCCESS and var noSeason)
            return noSeason;
        PaySeason();
        // First, for by this the server chooses among whom a season begins.
        if (
            Arena.CheckAndUpdateYourData(Arena.YourData)
            && HttpConstants.IsSuccess((await PlayerService.Instance.UpdateInfo()).Code)
        )
            Arena.UpdatePlayerInfo(PlayerService.Profile());
        // The player's own record is asked for after the profile has been sent, and the check for
        // a lock below reads it.
        if ((await Arena.GetData()).Code is not GameClientCode.SUCCESS and var noRecord)
            return noRecord;
        // A locked player stops here, before a team or an owed result is sent.
        if (Arena.YourData is { IsLocked: true })
            return GameClientCode.USER_LOCK;
        // Its outcome isn't looked at; the chain goes on either way.
        await TeamDelivery.Send(FormationType.ArenaDefense);
        // Only one result can be owed: while there is no way to tell it, nobody fights on.
        if (await Arena.CheckUpdateScore() == GameClientCode.SERVER_MAINTAIN)
            return GameClientCode.SERVER_MAINTAIN;
        // The ladder comes last, so that an owed score that has just been delivered can already
        // count in it.
        return (await Arena.GetSeason()).Code;
    }

    /// <summary>The medal of the season that is over is paid once, if there was a team to win it.</summary>
    private static void PaySeason()
    {
        // The rank is taken and cleared before anything else, so a repeated load can't pay it
        // twice. It is cleared as well when no team or no matching row means that nothing is paid.
        var rank = Player.ArenaUserData.UnpaidRank;
        Player.ArenaUserData.UnpaidRank = ArenaRankType.None;
        if (
            Team(FormationType.ArenaDefense).Power == 0
            || Tables.GetData<ArenaRankingConfig>().GetRankingConfig(rank) is not { } row
        )
            return;
        // The rewards are added before the window opens, so they don't depend on how it is closed.
        // The window isn't awaited, and the loading goes on behind it.
        ArenaEndSeasonModal.Open(rank, RewardUtils.AddRewards(row.Rewards, "arena")).Forget();
    }

    private static void Find()
    {
        // Called by the button and by Load. It does nothing without a season or the player's own
        // record, or when Online.CanPlay refuses.
        if (Arena.ConfigData is not { } season || Arena.YourData == null || !Online.CanPlay(season))
            return;
        // Whoever attacks must be open to attack too: an empty defence team gives a message
        // instead of the search.
        if (Team(FormationType.ArenaDefense).GetNumberHeroInTeam() == 0)
            PopupUtils.ShowToastMessage("arena/require_def_formation");
        else
            Navigator.Main.LoadModalAsync(ScreenIds.arena_find_opponent_modal).Forget();
    }
}

/// <summary>Five who are about as good, and the team that would go against one of them.</summary>
[View(ScreenIds.arena_find_opponent_modal)]
public sealed class ArenaFindOpponentModal : View
{
    /// <summary>
    /// Null means that no search has finished yet and shows the loading text; an empty list means
    /// that nobody was found.
    /// </summary>
    private List<ArenaServerData>? found;
    /// <summary>
    /// Keeps a second tap from starting another search, and with it another payment, while one is
    /// running.
    /// </summary>
    private bool isSearching;

    private static ArenaService Arena => ArenaService.Instance;
    private static FormationData Formation => ArenaModal.Team(FormationType.ArenaAttack);
    /// <summary>
    /// True from the very second of NextTimeReset on; a value of 0 in the past therefore counts as
    /// free.
    /// </summary>
    private static bool IsFree => Player.ArenaUserData.NextTimeReset <= TimeManager.NowInSeconds;
    private static int Tickets => Player.CurrencyRoamingData.GetMoney(MoneyType.ArenaTicket);

    /// <summary>
    /// Price and countdown both hang on IsFree. When the countdown ends it calls Refresh, which
    /// removes it and makes the button free.
    /// </summary>
    public override Widget Build() =>
        new Window("popup/title_arena_find_opponent")
        {
            Arena.YourData is { } own ? ArenaModal.Row(own) : null,
            found switch
            {
                null => new Label("common/loading", Style.Value, Tint.Quiet),
                [] => new Speech("keeper-tavern", "arena/nobody_found"),
                _ => new Column(gap: 14) { found.Select(rival => ArenaModal.Row(rival, Challenge(rival))) },
            },
            new Row(Frame.Well, gap: 14)
            {
                TeamRow.Of(FormationType.ArenaAttack, 66).Grow(),
                TeamRow.Door(FormationType.ArenaAttack, small: true),
            },
            new Row
            {
                new Row(Frame.Plate, gap: 10)
                {
                    new Icon(PathUtils.GetIconConsumable(MoneyType.ArenaTicket), 56),
                    new Label(
                        $"{Texts.Number(Tickets)}/{ArenaModal.Rules.TicketMax}",
                        Style.Value,
                        Tickets < ArenaModal.Rules.TicketFee ? Tint.Bad : null
                    ),
                }
                    .Named("tickets")
                    .Click(() => PopupUtils.ShowItemDetailCommon(new(MoneyType.ArenaTicket, Tickets), showLocation: true)),
                new Button("arena/others", costs: IsFree ? [] : [Items.Price(MoneyType.Gem, ArenaModal.Rules.FeeRefreshOpponent)])
                    .Named("others")
                    .Grow()
                    .Click(Others),
            },
            IsFree
                ? null
                : new Countdown(Player.ArenaUserData.NextTimeReset - TimeManager.NowInSeconds, ended: Refresh, format: left =>
                    LocalizeUtils.GetFormattedText("arena/opponents_refresh", Texts.Time(left))
                ),
        };

    /// <summary>
    /// Entering never costs anything: without wantsOthers neither gems nor the timer are touched.
    /// </summary>
    protected override void Entered() => Search(wantsOthers: false).Forget();

    /// <summary>Free after a while, for gems before that.</summary>
    private void Others()
    {
        // The gems are only checked here, before the question. Search takes them, once it has
        // found somebody.
        int fee = ArenaModal.Rules.FeeRefreshOpponent;
        if (IsFree)
            Search(wantsOthers: true).Forget();
        else if (RewardUtils.CheckEnoughResource(MoneyType.Gem, fee))
            PopupUtils.ShowPopupYesNo(LocalizeUtils.GetFormattedText("arena/refresh_opponent_by_ruby", fee), () =>
                Search(wantsOthers: true).Forget()
            );
    }

    /// <summary>Only who finds somebody pays for it; else those of the last search stay.</summary>
    private async Task Search(bool wantsOthers)
    {
        if (isSearching)
            return;
        // While the player thought about the price, it may have become free.
        int fee = IsFree ? 0 : ArenaModal.Rules.FeeRefreshOpponent;
        isSearching = true;
        // The fee was fixed before this wait, so a search that began free stays free and a paid
        // one keeps its price.
        var (code, rivals) = await Arena.BattleFind(wantsOthers, showLoading: true);
        isSearching = false;
        // After the message the method goes on: a failed first search must still replace the
        // loading text with an empty list.
        if (!HttpConstants.IsSuccess(code))
            PopupUtils.ShowToastMessage("common/connect_internet");
        // Both the price and the new waiting time belong to a successful search for others; a vain
        // one leaves the timer alone.
        if (rivals.Count > 0 && wantsOthers)
        {
            if (fee > 0)
                RewardUtils.SpentData(MoneyType.Gem, fee, "arena");
            // Also started by a paid search. At time 1000 with a wait of 600 the next free search
            // comes at 1600.
            Player.ArenaUserData.NextTimeReset = TimeManager.NowInSeconds + ArenaModal.Rules.TimeWaitRefreshOpponent;
        }
        // An empty result replaces only the initial null, never rivals that are already on show.
        if (rivals.Count > 0 || found == null)
            found = rivals;
        // The window may have been closed during the wait. Payment and timer are kept even so,
        // only the drawing is left out.
        if (IsOpen)
            Refresh();
    }

    /// <summary>
    /// The player's id in the name tells the buttons of the rows apart.
    /// </summary>
    private static Button Challenge(ArenaServerData rival) =>
        new Button("button/btn_fight", ButtonKind.Go, small: true).Named($"fight {rival.PlayerId}").Click(() => Review(rival));

    /// <summary>
    /// The review needs the player's own record; without it the tap does nothing.
    /// </summary>
    private static void Review(ArenaServerData rival)
    {
        if (Arena.YourData is { } own)
            ArenaReviewOpponentModal.Open(own, rival, ArenaModal.Rules.TicketFee).Forget();
    }
}

/// <summary>The rank of the season that is over, and what it paid.</summary>
[View(ScreenIds.reward_end_season_modal)]
public sealed class ArenaEndSeasonModal(ArenaRankType rank, List<ResourceDataExtra> rewards) : View
{
    /// <summary>
    /// The rewards have been paid before this is called; the window only displays them.
    /// </summary>
    public static Task Open(ArenaRankType rank, List<ResourceDataExtra> rewards) =>
        Navigator.Main.OpenAsync(() => new ArenaEndSeasonModal(rank, rewards));

    public override Widget Build() =>
        new Window("popup/title_reward_end_season")
        {
            Standing.Medal(rank, 240),
            LocalizeUtils.GetFormattedText(
                "arena/text_content_previous_season",
                Utils.ChangeColorOrange(LocalizeUtils.GetNameRankingArena(rank))
            ),
            Items.Cells(rewards, 150),
            new Button("button/ok", ButtonKind.Act).Named("ok").Size(460).Click(Close),
        };
}

/// <summary>The last fights, the newest first, those of the defence team among them.</summary>
[View(ScreenIds.arena_record_modal)]
public sealed class ArenaRecordModal : View
{
    /// <summary>
    /// Null while loading, empty when there is nothing to show.
    /// </summary>
    private List<ArenaBattleHistory>? fights;

    public override Widget Build() =>
        new Page("popup/title_arena_record")
        {
            fights == null ? new Label("common/loading", Style.Value, Tint.Quiet).At(Place.Centre)
            : fights.Count == 0 ? new Nothing("keeper-tavern", "common/empty")
            : new ListView(fights.Count, i => Row(fights[i])),
        };

    protected override void Entered() => Load().Forget();

    /// <summary>
    /// The power shown depends on the side: an attack with PowerDefense 900 shows 900, and a
    /// defence with PowerAttack 700 shows 700. If PowerAttack is below 1, PowerDefense is shown in
    /// either case.
    /// </summary>
    private static Widget Row(ArenaBattleHistory fight)
    {
        // The points come from the season that is loaded now, not from the fight itself. Without a
        // season the change is 0.
        var season = ArenaService.Instance.ConfigData;
        // Picks one of four values by role and outcome. The sign is set below from the outcome
        // alone, so a configured loss of 8 or of -8 both read as "-8".
        int change =
            season == null ? 0
            : fight.IsAttack
                ? fight.IsWin ? season.PointAttackWin
                    : season.PointAttackLose
            : fight.IsWin ? season.PointDefenseWin
            : season.PointDefenseLose;
        // The side that they fought with; who has only one is known by that.
        int power = fight.IsAttack && fight.PowerDefense > 0 || fight.PowerAttack < 1 ? fight.PowerDefense : fight.PowerAttack;
        // Place 0 and false are passed because a past fight has no place on the ladder and the row
        // isn't marked as the player's own.
        return Standing
            .Row(
                fight,
                power,
                0,
                false,
                new Column(gap: 4, centred: true)
                {
                    new Icon(fight.IsAttack ? "attack" : "armour", 56),
                    new Label(fight.IsAttack ? "arena/attacked" : "arena/defended", Style.Count, Tint.Quiet),
                },
                new Column(gap: 0, centred: true)
                {
                    new Label(fight.Score, Style.Value),
                    new Label($"{(fight.IsWin ? "+" : "-")}{Math.Abs(change)}", Style.Value, fight.IsWin ? Tint.Good : Tint.Bad),
                },
                Standing.Medal(ArenaModal.RankOf(fight.Score)),
                new RoundButton("megaphone", size: 76).Named("report").Click(() => Standing.Report(fight))
            )
            .Click(() => Standing.ShowTeam(new ArenaServerData { PlayerId = fight.PlayerId }));
    }

    private async Task Load()
    {
        var (code, found) = await ArenaService.Instance.GetBattleHistory(showLoading: true);
        // Closed during the wait: there is nothing left to draw, and no message appears over
        // another window.
        if (!IsOpen)
            return;
        if (!HttpConstants.IsSuccess(code))
            PopupUtils.ShowToastMessage("toast_message/error_support_discord");
        // A missing list becomes an empty one, so even after a failure the page leaves its loading
        // state.
        fights = [.. (found ?? []).OrderByDescending(fight => fight.Time)];
        Refresh();
    }
}
