/*
 * Shows what an arena fight has done: the winning team, both players' scores, medals and places,
 * and the rewards. VictoryArenaModal and DefeatArenaModal only fix the outcome for the shared base
 * window. The base works out the standing before and after the fight from the records in
 * ArenaService, taking into account whether the player's own score already contains the result.
 * Side draws these standings, Entered uses them to announce a new medal, and Leave ends the game
 * state and returns to the arena.
 */
using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Shared;
using Emberhold.Teams;
using Emberhold.UserData;

namespace Emberhold.Modes.Arena;

/// <summary>The winners cheer in the ring. Below them stands what the fight did to both scores, medals and places.</summary>
public abstract class ArenaResultModal(bool isWin, ArenaBattleHistory fight, IReadOnlyList<ResourceDataExtra> rewards) : View
{
    private static ArenaService Arena => ArenaService.Instance;

    /// <summary>
    /// A loss is made negative whichever sign the configuration uses: 8 and -8 both give -8.
    /// Without a season the change is 0.
    /// </summary>
    private int Change => isWin ? Arena.ConfigData?.PointAttackWin ?? 0 : -Math.Abs(Arena.ConfigData?.PointAttackLose ?? 0);

    /// <summary>
    /// The mirror of Change: if the player wins, the opponent pays for a lost defence; if not, the
    /// opponent gains for a held one.
    /// </summary>
    private int OtherChange =>
        isWin ? -Math.Abs(Arena.ConfigData?.PointDefenseLose ?? 0) : Arena.ConfigData?.PointDefenseWin ?? 0;

    public override bool IsFullScreen => true;
    /// <summary>
    /// The way out is the confirm button, whose Leave must announce the end before the mode
    /// changes.
    /// </summary>
    public override bool IgnoresBackKey => true;

    public override Widget Build()
    {
        var (own, other) = (Arena.YourData, Arena.NearestEnemy);
        // The player is shown with the attack team and the opponent with the defence team, as they
        // fought. Either is null if its record is missing, and the window then leaves that side
        // out.
        var (ours, theirs) = (own?.GetTeamAttackData(), other?.GetTeamDefenseData());
        return new Stack
        {
            Backdrop.Rays(Tint.Find(isWin ? "#E8962A" : "#3B4E9A"), 0.28f),
            new Column(Frame.Edge, gap: 22, centred: true)
            {
                new Ribbon(isWin ? "popup/title_victory_arena" : "popup/title_defeat_arena", isWin ? null : Tint.Indigo).Aside(),
                new Diorama(Scenery.Of("ring"))
                {
                    Winners(
                        (isWin ? ours : theirs)?.FormationData ?? [],
                        isWin ? fight.GetArenaHistoryStat() : fight.GetArenaHistoryStatEnemy()
                    ),
                }
                    .Grow()
                    .Aside(),
                own == null ? null : Side(own, ours, isOwn: true),
                other == null ? null : Side(other, theirs, isOwn: false),
                rewards.Count == 0
                    ? null
                    : new Row(Frame.Well, gap: 14, centred: true) { Items.Cells(rewards, 120) },
                new Row
                {
                    new Button("popup/title_combat_info", icon: "scales")
                        .Grow()
                        .Click(() => CombatInfoModal.Open(isWin))
                        .Named("combat-info"),
                    new Button("button/confirm", ButtonKind.Act).Grow().Click(Leave).Named("confirm"),
                },
            }
                .Size(Ui.Breadth)
                .At(Place.Fill),
        };
    }

    /// <summary>
    /// Compares the player's medal before and after the fight; NoteMedal decides from both whether
    /// the new one is announced.
    /// </summary>
    protected override void Entered()
    {
        SoundManager.PlayMusicResult(isWin, Lifetime).Forget();
        if (Arena.YourData is not { } own)
            return;
        // One that was lost and won back is no news.
        var (old, rank) = (StandingOf(own, isOver: false).Medal, StandingOf(own, isOver: true).Medal);
        if (Player.ArenaUserData.NoteMedal(old, rank))
            NewRankModal.Open(old, rank).Forget();
    }

    /// <summary>
    /// Only the two who fought have a change; the rest of the ladder keeps its scores.
    /// </summary>
    private int ChangeOf(ArenaServerData player) =>
        player == Arena.YourData ? Change
        : player == Arena.NearestEnemy ? OtherChange
        : 0;

    /// <summary>Before the fight or after it.</summary>
    private (int Score, int Place, ArenaRankType Medal) StandingOf(ArenaServerData player, bool isOver)
    {
        // The medal follows from score and place together, so both must be taken at the same
        // moment, before or after the fight.
        int score = ScoreOf(player, isOver),
            place = PlaceOf(player, isOver);
        return (score, place, ArenaModal.RankOf(score, place));
    }

    /// <summary>All that is known is from before the fight, but for the player's own score once the server has answered.</summary>
    private int ScoreOf(ArenaServerData player, bool isOver)
    {
        // A negative NearestPlayerIdFight tells that the own score already holds the result. With
        // +20 for a win, a score of 1000 not yet reported gives 1000 before and 1020 after; once
        // it is reported, 1020 gives 1000 before and 1020 after. The opponent's score always
        // counts as the old one, and no calculated score falls below 0.
        bool isNew = player == Arena.YourData && Player.ArenaUserData.NearestPlayerIdFight < 0;
        return isNew == isOver ? player.Score : Math.Max(0, player.Score + (isOver ? ChangeOf(player) : -ChangeOf(player)));
    }

    /// <summary>In the order of the server's list, with the new scores of both. Who has no place yet has 0.</summary>
    private int PlaceOf(ArenaServerData player, bool isOver)
    {
        // A player without a place is 0 before and after, so no movement is shown.
        if (player.Index < 1)
            return 0;
        // The two fighters go first so that DistinctBy keeps their records instead of the list's
        // copies, and IndexOf can find them. Equal scores are ordered by id, to keep places
        // stable. With others at 1100 and 1050, a rise from 1000 to 1060 moves from place 3 to 2.
        // With a list of 50, a calculated 51 and an Index of 80, the result is 80.
        int place =
            1
            + new[] { Arena.YourData, Arena.NearestEnemy }
                .OfType<ArenaServerData>()
                .Concat(Arena.SeasonData)
                .DistinctBy(other => other.PlayerId)
                .OrderByDescending(other => ScoreOf(other, isOver))
                .ThenBy(other => other.PlayerId)
                .ToList()
                .IndexOf(player);
        // Behind the list there are only guesses.
        return Math.Min(place, player.Index) > Arena.SeasonData.Count ? player.Index : place;
    }

    /// <summary>The one who did most stands in front, larger, and is named for it. Where nobody struck a blow, it is just the first one.</summary>
    private static IEnumerable<Widget?> Winners(List<HeroItem> team, List<ArenaHistoryStat> deeds)
    {
        // The star is chosen by damage alone; healing and defence don't count.
        var star = deeds.OrderByDescending(hero => hero.Damage).FirstOrDefault();
        bool hasStar = star.Damage > 0;
        // Falls back to the team's first hero, and to 0 for an empty team, which then draws
        // nobody.
        int first = hasStar ? star.HeroId : team.FirstOrDefault()?.HeroId ?? 0;
        // Offsets from the middle, the inner pair first. Zip stops at the shorter side, so up to
        // four heroes stand beside the first one, and a smaller team fills the inner places. Those
        // on the right get a negative scale, which mirrors them towards the centre.
        int[] places = [-240, 240, -410, 410];
        return
        [
            .. team.Where(hero => hero.HeroId != first)
                .Zip(places, (hero, x) =>
                    new Figure(hero.Look, "victory", x < 0 ? 0.96f : -0.96f)
                        .Size(220, 240)
                        .At(Place.Bottom, x, Math.Abs(x) > 300 ? -250 : -150)
                ),
            .. team.Where(hero => hero.HeroId == first)
                .SelectMany(hero =>
                    new Widget?[]
                    {
                        new Figure(hero.Look, "victory", 1.5f).Size(340, 400).At(Place.Bottom, 0, -104),
                        hasStar
                            ? new Row(Frame.Plate, gap: 8)
                            {
                                new Icon("crown", 40),
                                new Label("common/hero_of_the_fight", Style.Count, Tint.Gold),
                            }.At(Place.Bottom, 0, -26)
                            : null,
                    }
                ),
        ];
    }

    /// <summary>The place on the ladder, and how far it has moved.</summary>
    private static Row Ladder(int place, int moved)
    {
        // moved is the old place minus the new one, so climbing is positive: from 12 to 9 gives 3,
        // with a green number and the arrow turned by -90.
        if (place < 1)
            return new Row { new Label("common/unranked", Style.Count, Tint.White) };
        Label rank = new(LocalizeUtils.GetFormattedText("arena/rank_x", place), Style.Count, Tint.White);
        return moved == 0
            ? new Row { rank }
            : new Row(gap: 6)
            {
                rank,
                new Icon("next", 34) { Rotation = moved > 0 ? -90 : 90 },
                new Label($"{Math.Abs(moved)}", Style.Count, moved > 0 ? Tint.Good : Tint.Bad),
            };
    }

    private Column Side(ArenaServerData player, TeamData? team, bool isOwn)
    {
        // Both standings are worked out from the same record, so the score, the place and the
        // medal in the card agree with each other.
        var (old, now) = (StandingOf(player, isOver: false), StandingOf(player, isOver: true));
        int change = ChangeOf(player);
        return new Column(
            isOwn ? Frame.Card with { Colour = Tint.Find("#3F6FD9") } : Frame.Card with { Colour = Tint.Find("#A8452F") },
            gap: 12
        )
        {
            new Row(gap: 14)
            {
                // The old medal and the arrow appear only if the medal has changed; the new one is
                // shown in either case.
                Standing.Face(player),
                new Column(gap: 2) { Label.Typed(player.Name, Style.Value), Ladder(now.Place, old.Place - now.Place) }.Grow(),
                now.Medal == old.Medal ? null : Standing.Medal(old.Medal, 72),
                now.Medal == old.Medal ? null : new Icon("next", 34),
                Standing.Medal(now.Medal, 100),
                new Column(gap: 0, centred: true)
                {
                    new Label(now.Score, Style.Value),
                    new Label($"{change:+0;-0}", Style.Value, change < 0 ? Tint.Bad : Tint.Good),
                },
            },
            new Row(gap: 10)
            {
                (team?.FormationData ?? []).Select(hero => new UnitCell(hero.Look, $"{hero.Level}", size: 100)),
                new Space(),
                isOwn ? null : new Button("button/report", small: true).Named("report").Click(() => Standing.Report(player)),
            },
        };
    }

    /// <summary>
    /// The end of the game is published first, so that listeners hear of it before the change to
    /// the arena mode begins.
    /// </summary>
    private static void Leave()
    {
        MessageManager.Instance.PublisherGlobal(new GameStateChangedMessage(GameStateEventType.QuitGame));
        DirectionGoTo.GotoMode(ModeType.Arena).Forget();
    }
}

/// <summary>
/// Fixes the outcome as a win, which turns the signs of both score changes and puts the player's
/// own team in the ring.
/// </summary>
[View(ScreenIds.victory_arena_modal)]
public sealed class VictoryArenaModal(ArenaBattleHistory fight, IReadOnlyList<ResourceDataExtra> rewards)
    : ArenaResultModal(true, fight, rewards)
{
    public static Task Open(ArenaBattleHistory fight, IReadOnlyList<ResourceDataExtra> rewards) =>
        Navigator.Main.OpenAsync(() => new VictoryArenaModal(fight, rewards));
}

/// <summary>
/// Fixes the outcome as a loss, so the opponent's defence team cheers and its stats choose the
/// star.
/// </summary>
[View(ScreenIds.defeat_arena_modal)]
public sealed class DefeatArenaModal(ArenaBattleHistory fight, IReadOnlyList<ResourceDataExtra> rewards)
    : ArenaResultModal(false, fight, rewards)
{
    public static Task Open(ArenaBattleHistory fight, IReadOnlyList<ResourceDataExtra> rewards) =>
        Navigator.Main.OpenAsync(() => new DefeatArenaModal(fight, rewards));
}
