/*
 * Runs the arena from the season table to the start of a fight. ArenaModal loads config, own data
 * and season from the server in that order, shows nothing but a loading label until all of it has
 * arrived, and leads on to ArenaFindOpponentModal. That second modal gives a first-time player an
 * attack team, asks the server for rivals and, once a rival is chosen, takes the ticket and starts
 * the battle. Both work on the shared ArenaService and the player's formation data, and the second
 * borrows Rules, Team and Row from the first.
 */
using Emberhold.App;
using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Core;
using Emberhold.Protocol;
using Emberhold.Screens.Campaign;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Screens.Modes;

/// <summary>The season at a glance: the best above, the player's own row always in sight, one button into the next fight.</summary>
[View(ScreenIds.arena_modal)]
public sealed class ArenaModal(bool findsOpponent = false) : View
{
    /// <summary>
    /// Stays false until Load has come through. Build reads the season's config and table only
    /// after that, and Remaining relies on it, as it takes ConfigData to be there.
    /// </summary>
    private bool isReady;

    private static ArenaService Arena => ArenaService.Instance;
    private static BaseUserData Player => BaseUserData.Instance;
    internal static ArenaConfigItem Rules => DataManager.ConfigData.GetData<ArenaModeConfig>()!.ArenaConfig;

    public override bool IsFullScreen => true;

    public override Widget Build() => new Page("popup/title_arena", Backdrop.Rays(Tint.Find("#A8452F"), 0.2f), new TopBar(MoneyType.ArenaTicket, MoneyType.ArenaCoin))
    {
        !isReady ? new Label("common/loading", Style.Value, Tint.Quiet).At(Place.Centre) : new Column(gap: 20)
        {
            new Row(gap: 12)
            {
                Remaining(), new Space(), new RoundButton("info", size: 76).Click(() => PopupUtils.ShowPopupInfo(LocalizeUtils.GetText("arena/arena_desc"))),
            },
            Arena.SeasonData.Count == 0 ? new Speech("keeper-tavern", "common/empty") : new ListView(Arena.SeasonData.Count, i => Row(Arena.SeasonData[i])),
            Arena.YourData is { } own ? Row(own) : null,
            new Row
            {
                new Button("arena/defence_team", icon: "armour").Badge(Team(FormationType.ArenaDefense).GetNumberHeroInTeam() == 0).Named("defence").Grow()
                    .Click(() => Navigator.Main.LoadModalAsync(ScreenIds.team_formation_modal, FormationType.ArenaDefense).Forget()),
                new Button("arena/find_opponent", ButtonKind.Act, costs: Items.Price(MoneyType.ArenaTicket, Rules.TicketFee)).Named("find").Grow(1.5f).Click(Find),
            },
        }.Grow(),
    };

    protected override void Entered() => Load().Forget();

    protected override void ShownAgain(object[] results) => Refresh();

    internal static FormationData Team(FormationType type) => Player.FormationUserData.GetFormationData(type);

    /// <summary>A player as the ring knows them.</summary>
    internal static Row Row(ArenaServerData player, Widget? more = null) => new Row(Arena.CheckIsMe(player.PlayerId) ? Frame.Ready : Frame.Card, gap: 18)
    {
        player.Index > 0 ? new Label($"{player.Index}", Style.Value, player.Index < 4 ? Tint.Gold : null).Size(80) : null,
        new UnitCell(PathUtils.GetLook(Math.Max(1, player.IconIndex)), $"{player.Level}", size: 104),
        new Column(gap: 4)
        {
            new Label(Texts.Typed(player.Name ?? ""), Style.Value),
            new Row(gap: 8) { new Icon("power", 36), new Label(player.PowerDefense, Style.Count, Tint.Quiet) },
        }.Grow(),
        more ?? new Label(player.Score, Style.Value), more == null ? new Icon(Medal(player.Score, player.Index), 84) : null,
    };

    /// <summary>
    /// The first three places get their own medal whatever the score. Any other place, 0 included,
    /// goes by the number of the rank that the score reaches: 1 to 3 is bronze, 4 to 6 silver, 7 to
    /// 9 gold and so on, with 16 and above as master. Without a ranking config the rank is taken as
    /// Iron.
    /// </summary>
    private static string Medal(int score, int place) => place is >= 1 and <= 3 ? new[] { "rank-first", "rank-second", "rank-third" }[place - 1]
        : (int)(DataManager.ConfigData.GetData<ArenaRankingConfig>()?.RankOf(score) ?? ArenaRankType.Iron) switch
        {
            < 1 => "rank-iron", < 4 => "rank-bronze", < 7 => "rank-silver", < 10 => "rank-gold", < 13 => "rank-platinum", < 16 => "rank-diamond", _ => "rank-master",
        };

    private Countdown Remaining()
    {
        var season = Arena.ConfigData!;
        // In the break the clock runs to the next season, otherwise to the end of play in this
        // one. A moment already past counts as zero rather than a negative time, and when the
        // clock runs out everything is loaded again.
        long now = TimeManager.NowInSeconds, end = season.IsMaintained(now) ? season.GetTimeNextSeason() : season.GetEndTimeCanPlay();
        return new(TimeSpan.FromSeconds(Math.Max(0, end - now)), ended: () => Load().Forget());
    }

    /// <summary>Everything that the window shows comes from the server; without it the window goes, with a word.</summary>
    private async Task Load()
    {
        // A player with no season yet has the tickets filled up to the maximum: with a TicketMax
        // of 5 and 2 in hand, 3 are added. Whoever already has that many or more gets none. This
        // happens before any call to the server.
        int missing = Rules.TicketMax - Player.CurrencyRoamingData.GetMoney(MoneyType.ArenaTicket);
        if (Player.ArenaUserData.SeasonId == 0 && missing > 0) RewardUtils.EarnData(MoneyType.ArenaTicket, missing, "init_first_play_arena");
        if (!await GameLogin.CheckLoginAsync())
        {
            PopupUtils.ShowToastMessage("toast_message/not_autheticate");
            return;
        }
        // The second request is sent only if the first succeeded, and a failure of either skips
        // the whole block below.
        bool isHeard = HttpConstants.IsSuccess((await Arena.GetConfig()).Code) && HttpConstants.IsSuccess((await Arena.GetData()).Code);
        if (isHeard)
        {
            // When the service finds the own entry in need of it, the player's info is updated and
            // the profile passed on first. The score check and the season request wait for that,
            // so the table is asked for last.
            if (Arena.CheckAndUpdateYourData(Arena.YourData))
            {
                await PlayerService.Instance.UpdateInfo();
                Arena.UpdatePlayerInfo(PlayerService.Profile());
            }
            await Arena.CheckUpdateScore();
            isHeard = HttpConstants.IsSuccess((await Arena.GetSeason()).Code);
        }
        // The player may have closed the window during the requests. Stopping here keeps a late
        // answer from showing a message or closing and drawing a window that is gone.
        if (!IsOpen) return;
        // Going on takes both a successful season request and an own entry that is not locked. A
        // missing entry fails the pattern just as a locked one does, but only the locked one gets
        // the message about the ban.
        if (!isHeard || Arena.YourData is not { IsLocked: false } own)
        {
            PopupUtils.ShowToastMessage(Arena.YourData?.IsLocked == true ? "toast_message/acc_has_been_ban" : "toast_message/error_support_discord");
            Close();
            return;
        }
        // The own place is worked out from the season table, so this has to come after GetSeason
        // and before the refresh that draws the row.
        own.CalculateIndex(Arena.SeasonData);
        isReady = true;
        Refresh();
        if (!findsOpponent) return;
        // The wish to go straight to the opponents is used up here. Load runs again when the
        // countdown ends, and would otherwise open that window a second time.
        findsOpponent = false;
        Find();
    }

    private static void Find()
    {
        // Find is reached from the button and from the end of Load. Without config or own data it
        // does nothing; in the break it tells how long is left, and without a hero in the defence
        // team it asks for one.
        if (Arena.ConfigData is not { } season || Arena.YourData == null) return;
        long now = TimeManager.NowInSeconds;
        if (season.IsMaintained(now))
            PopupUtils.ShowToastMessage(LocalizeUtils.GetFormattedText("toast_message/arena_on_cd", Utils.ChangeColorOrange(TimeManager.FormatSecondsToHHMMSS(season.GetTimeNextSeason() - now))));
        else if (Team(FormationType.ArenaDefense).GetNumberHeroInTeam() == 0) PopupUtils.ShowToastMessage("arena/require_def_formation");
        else Navigator.Main.LoadModalAsync(ScreenIds.arena_find_opponent_modal).Forget();
    }
}

/// <summary>Five who are about as good, and the team that would go against one of them.</summary>
[View(ScreenIds.arena_find_opponent_modal)]
public sealed class ArenaFindOpponentModal : View
{
    /// <summary>
    /// Replaced as a whole by each answer to Load. While it is empty Build shows the loading label.
    /// </summary>
    private List<ArenaServerData> found = [];

    private static ArenaService Arena => ArenaService.Instance;
    private static ArenaUserData Record => BaseUserData.Instance.ArenaUserData;
    private static FormationData Team => ArenaModal.Team(FormationType.ArenaAttack);

    public override Widget Build() => new Window("popup/title_arena_find_opponent")
    {
        new Column(gap: 14) { found.Select(rival => ArenaModal.Row(rival, new Button("button/btn_fight", ButtonKind.Go, small: true).Named($"fight {rival.PlayerId}").Click(() => Fight(rival)))) },
        found.Count == 0 ? new Label("common/loading", Style.Value, Tint.Quiet) : null,
        new Row(Frame.Card, gap: 14)
        {
            TeamRow.Of(Team).Grow(), new Button("button/team", small: true).Named("team").Click(() => Navigator.Main.LoadModalAsync(ScreenIds.team_formation_modal, FormationType.ArenaAttack).Forget()),
        },
        Others(),
    };

    protected override void Pushed()
    {
        // Whoever comes for the first time fights with the team of the campaign.
        if (Team.GetNumberHeroInTeam() > 0) return;
        // The heroes are copied slot by slot, with the lead slot after them, so the attack team
        // starts with the same line-up and leader as the campaign team. UpdateFormationData then
        // puts it under ArenaAttack.
        var (team, known) = (Team, ArenaModal.Team(FormationType.Campaign));
        for (int i = 0; i < known.TeamHeroes.Length; i++) team.SetTeamHero(i, known.TeamHeroes[i]);
        team.LeadSlot = known.LeadSlot;
        BaseUserData.Instance.FormationUserData.UpdateFormationData(FormationType.ArenaAttack, team);
    }

    protected override void Entered() => Load(false).Forget();

    protected override void ShownAgain(object[] results) => Refresh();

    /// <summary>Free after a while, for gold before that.</summary>
    private Button Others()
    {
        // Worked out when the button is built and kept by its click, so a press is charged
        // according to the price on show. The button is free from the very second NextTimeReset is
        // reached.
        bool isFree = Record.NextTimeReset <= TimeManager.NowInSeconds;
        return new Button("arena/others", costs: isFree ? [] : [Items.Price(MoneyType.Gold, ArenaModal.Rules.FeeRefreshOpponent)]).Named("others").Click(() =>
        {
            int fee = ArenaModal.Rules.FeeRefreshOpponent, gold = BaseUserData.Instance.CurrencyRoamingData.Gold;
            // Too little gold ends here, before anything is spent and before the waiting time
            // starts anew.
            if (!isFree && gold < fee)
            {
                PopupUtils.ShowItemDetailCommon(new(MoneyType.Gold, gold), showLocation: true).Forget();
                return;
            }
            if (!isFree) RewardUtils.SpentData(MoneyType.Gold, fee, "arena");
            // Paid or free, each new search restarts the wait. With a wait of 600 seconds, a press
            // at second 1000 makes the next one free from 1600 on.
            Record.NextTimeReset = TimeManager.NowInSeconds + ArenaModal.Rules.TimeWaitRefreshOpponent;
            Load(true).Forget();
        });
    }

    /// <summary>
    /// Opening the window asks with false, the button for others with true. The service gets this
    /// wish as it is and answers with a code and the rivals.
    /// </summary>
    private async Task Load(bool wantsOthers)
    {
        var (code, rivals) = await Arena.BattleFind(wantsOthers, showLoading: true);
        if (!IsOpen) return;
        if (!HttpConstants.IsSuccess(code)) PopupUtils.ShowToastMessage("toast_message/error_support_discord");
        found = rivals;
        Refresh();
    }

    private static void Fight(ArenaServerData rival)
    {
        int fee = ArenaModal.Rules.TicketFee, tickets = BaseUserData.Instance.CurrencyRoamingData.GetMoney(MoneyType.ArenaTicket);
        if (Team.GetNumberHeroInTeam() == 0) PopupUtils.ShowToastMessage("map/text_warning_available_hero");
        else if (Arena.ConfigData?.IsMaintained(TimeManager.NowInSeconds) != false) PopupUtils.ShowToastMessage("toast_message/end_season_notice");
        else if (tickets < fee) PopupUtils.ShowItemDetailCommon(new(MoneyType.ArenaTicket, tickets), showLocation: true).Forget();
        else
        {
            // Nothing is spent until all three checks have passed. The attack team and the chosen
            // rival are then handed to the service before StartBattle, and the change to the
            // battle comes last.
            RewardUtils.SpentData(MoneyType.ArenaTicket, fee, "arena");
            Record.NumbChallenge++;
            Arena.YourData?.SetTeamAttackData(TeamData.Of(FormationType.ArenaAttack));
            Arena.SetNearestEnemy(rival);
            Arena.StartBattle();
            DirectionGoTo.GotoArenaBattle();
        }
    }
}
