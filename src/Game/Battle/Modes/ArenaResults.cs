/*
 * Shows how an arena fight ended, with a panel for each player, the rewards and the ways out.
 * Build reads both players and the point rules from ArenaService, and the heroes' damage from the
 * fight it was given. Side lays out one panel and picks the hero to honour. The two sealed classes
 * at the end fix the outcome for their screen ids, and confirming goes through Leave.
 */
using Emberhold.Backend;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Battle.Modes;

/// <summary>Both players side by side, and what the fight did to their scores.</summary>
public abstract class ArenaResultModal(bool isWin, ArenaBattleHistory fight, IReadOnlyList<ResourceDataExtra> rewards) : View
{
    private static ArenaService Arena => ArenaService.Instance;

    public override bool IsFullScreen => true;
    public override bool IgnoresBackKey => true;

    public override Widget Build()
    {
        // The player attacked and the opponent defended, so the two sides use different point
        // rules with opposite signs. After a win, PointAttackWin is added on the left and
        // PointDefenseLose is taken off on the right. Without a config both changes show as 0, and
        // a player without data gets no panel.
        var points = Arena.ConfigData;
        var (own, other) = (Arena.YourData, Arena.NearestEnemy);
        return new Stack
        {
            Backdrop.Rays(Tint.Find(isWin ? "#E8962A" : "#3B4E9A"), 0.28f),
            new Column(Frame.Edge, gap: 24, centred: true)
            {
                new Space(),
                new Ribbon(isWin ? "popup/title_victory_arena" : "popup/title_defeat_arena", isWin ? null : Tint.Indigo),
                own == null ? null : Side(own, own.TeamAttackData, isWin, isWin ? points?.PointAttackWin ?? 0 : -(points?.PointAttackLose ?? 0), fight.GetArenaHistoryStat()),
                other == null ? null : Side(other, other.TeamDefenseData, !isWin, isWin ? -(points?.PointDefenseLose ?? 0) : points?.PointDefenseWin ?? 0, fight.GetArenaHistoryStatEnemy()),
                rewards.Count == 0 ? null : new Column(Frame.Card, gap: 14, centred: true) { "common/rewards", Items.Cells(rewards) },
                new Space(),
                new Row
                {
                    new Button("popup/title_combat_info", icon: "scales").Grow().Click(() => Navigator.Main.LoadModalAsync(ScreenIds.combat_info_modal, isWin).Forget()).Named("combat-info"),
                    new Button("button/confirm", ButtonKind.Act).Grow().Click(Leave).Named("confirm"),
                },
            }.At(Place.Fill),
        };
    }

    protected override void Entered() => SoundManager.PlayMusicResult(isWin);

    /// <summary>
    /// The change is only displayed beside the score, not added to it. A change of 0 is written
    /// "+0" in the good colour, and an Index below 1 reads as unranked.
    /// </summary>
    private static Column Side(ArenaServerData player, TeamData? team, bool hasWon, int change, List<ArenaHistoryStat> deeds)
    {
        // The winning side's hero with the most damage gets the tag: of 0, 300 and 120 it is the
        // one with 300. Heroes without damage are dropped first, so MaxBy has somebody to choose
        // from. 0 means that nobody is honoured, as on the losing side.
        int star = hasWon && deeds.Where(hero => hero.Damage > 0).ToList() is { Count: > 0 } active ? active.MaxBy(hero => hero.Damage).HeroId : 0;
        return new Column(hasWon ? Frame.Ready : Frame.Card, gap: 14)
        {
            new Row
            {
                new UnitCell($"{player.IconIndex}", $"{player.Level}", size: 104),
                new Column(gap: 2) { new Label(Texts.Typed(player.Name ?? ""), Style.Value), new Label(player.Index < 1 ? "common/unranked" : $"{LocalizeUtils.GetText("arena/rank_title")} {player.Index}") }.Grow(),
                new Label($"{player.Score} <color={(change < 0 ? "bad" : "good")}>{change:+0;-0}</color>", Style.Value),
            },
            new Row(gap: 10)
            {
                (team?.FormationData ?? []).Select(hero => hero.HeroId == star ? new UnitCell($"{hero.HeroId}", $"{hero.Level}", size: 120).Tag("common/hero_of_the_fight") : new UnitCell($"{hero.HeroId}", $"{hero.Level}", size: 120)),
            },
        };
    }

    private static void Leave()
    {
        // The battle hears that it is over before the way back to the arena starts.
        MessageManager.Instance.PublisherGlobal(new GameStateChangedMessage(GameStateEventType.QuitGame));
        DirectionGoTo.GotoMode(ModeType.Arena).Forget();
    }
}

/// <summary>
/// Outcome and screen id are tied together here, so whoever opens the screen passes just the fight
/// and its rewards.
/// </summary>
[View(ScreenIds.victory_arena_modal)]
public sealed class VictoryArenaModal(ArenaBattleHistory fight, IReadOnlyList<ResourceDataExtra> rewards) : ArenaResultModal(true, fight, rewards);

[View(ScreenIds.defeat_arena_modal)]
public sealed class DefeatArenaModal(ArenaBattleHistory fight, IReadOnlyList<ResourceDataExtra> rewards) : ArenaResultModal(false, fight, rewards);
