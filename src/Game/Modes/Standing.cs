/*
 * Supplies the widgets and actions that rankings share: player rows, a podium, medals, a list of
 * feats, reports and a look at another player's team. The two ShowTeam methods find a team in
 * different places, turn it into Fighter values and hand it to Show, which opens
 * OpponentTeamModal. The modal fetches nothing itself and splits the fighters by id into heroes on
 * the stage and others in a row below. Standing keeps no state of its own, so callers pass in the
 * players, the scores and what should happen after a claim.
 */
using Emberhold.Backend;
using Emberhold.Modes.Arena;
using Emberhold.Modes.WorldBoss;
using Emberhold.Protocol;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.Teams;

namespace Emberhold.Modes;

/// <summary>What the ranked modes have in common: rows of players, their teams, feats to claim.</summary>
internal static class Standing
{
    /// <summary>
    /// Medal picks from these with (rank - 1) % 3, so the first step of a metal must have a rank
    /// value one above a multiple of three. A value of 4 gives 3 % 3 = 0, numeral-one; 6 gives 5 %
    /// 3 = 2, numeral-three. Ranks below Bronze_I and from Master upwards get no numeral.
    /// </summary>
    private static readonly string[] Steps = ["numeral-one", "numeral-two", "numeral-three"];

    /// <summary>A player as a ranking shows them; the own row stands out.</summary>
    public static Row Row(BaseServerUserData player, int power, int place, bool isOwn, params Widget?[] end) =>
        new Row(isOwn ? Frame.Ready : Frame.Card, gap: 18)
        {
            place > 0 ? new Label($"{place}", Style.Value, place < 4 ? Tint.Gold : null).Size(80) : null,
            Face(player),
            new Column(gap: 4)
            {
                Label.Typed(player.Name, Style.Value),
                new Row(gap: 8) { new Icon("power", 36), new Label(power, Style.Count, Tint.Quiet) },
            }.Grow(),
            end,
        };

    /// <summary>How many stand on the podium.</summary>
    public const int Best = 3;

    /// <summary>The three best on their steps, the first one highest; a tap shows the team.</summary>
    public static Widget Podium<T>(IReadOnlyList<T> all, Func<T, float, Widget> medal, Func<T, long> score, Func<T, Task> show)
        where T : BaseServerUserData
    {
        // The numbers are places in the list, counted from zero: the second best stands left, the
        // best in the middle, the third right. The list must therefore come sorted, best first.
        return new Row(gap: 10) { Step(1, 296, 1.05f), Step(0, 350, 1.3f), Step(2, 270, 1) };

        // With fewer players than steps an empty Space takes the step's place, so two players
        // leave the right side bare. The card is 70 lower than its step, 280 of 350 for the
        // winner, which leaves the podium's top in sight. An IconIndex below 1 is raised to 1
        // before the look is sought.
        Widget Step(int at, float height, float size) =>
            at >= all.Count
                ? new Space()
                : new Column(gap: -64, centred: true)
                {
                    new Figure(PathUtils.GetLook(Math.Max(1, all[at].IconIndex)), at == 0 ? "victory" : "idle", size).Size(
                        320,
                        250 * size
                    ),
                    new Stack
                    {
                        new Drawing((pen, box) => pen.Whole("prop/podium", Pen.Standing("prop/podium", box)))
                            .Size(330, 150)
                            .At(Place.Top, 0, -6),
                        new Column(Frame.Card, gap: 0, centred: true)
                        {
                            medal(all[at], 84),
                            Label.Typed(all[at].Name, Style.Count),
                            new Label(score(all[at]), Style.Value, Tint.Gold),
                        }
                            .Size(332, height - 70)
                            .At(Place.Bottom),
                    }.Size(332, height),
                }
                    .Named($"step {at + 1}")
                    .Click(() => show(all[at]))
                    .At(Place.Bottom)
                    .Grow();
    }

    /// <summary>As whom a player shows himself, also whoever never chose.</summary>
    public static UnitCell Face(BaseServerUserData player, float size = 104) =>
        new(PathUtils.GetLook(Math.Max(1, player.IconIndex)), $"{player.Level}", size: size);

    /// <summary>The medal of a rank in the ring, with its step: I, II or III.</summary>
    public static Widget Medal(ArenaRankType rank, float size = 84) =>
        new Stack
        {
            new Icon(
                rank switch
                {
                    < ArenaRankType.Bronze_I => "rank-iron",
                    < ArenaRankType.Silver_I => "rank-bronze",
                    < ArenaRankType.Gold_I => "rank-silver",
                    < ArenaRankType.Platinum_I => "rank-gold",
                    < ArenaRankType.Diamond_I => "rank-platinum",
                    < ArenaRankType.Master => "rank-diamond",
                    ArenaRankType.Master => "rank-master",
                    ArenaRankType.Top3 => "rank-third",
                    ArenaRankType.Top2 => "rank-second",
                    _ => "rank-first",
                },
                size
            ),
            rank is >= ArenaRankType.Bronze_I and < ArenaRankType.Master
                ? new Icon(Steps[((int)rank - 1) % Steps.Length], size).At(Place.Centre, 0, size * 0.06f)
                : null,
        }.Size(size, size);

    /// <summary>Feats that pay by themselves: what is due first, what was paid last. One claim takes all.</summary>
    /// <param name="goal">What a row asks for.</param>
    public static Widget Feats(QuestContainer? feats, Action claimed, Func<BaseQuest, Widget[]> goal)
    {
        // Claimable feats sort as 0, unfinished ones as 1, those complete and received as 2.
        // OrderBy is stable, so feats of one group keep the order of GetQuests. Null feats give an
        // empty list.
        BaseQuest[] rows =
        [
            .. (feats?.GetQuests() ?? []).OrderBy(quest =>
                quest.IsCanReceive ? 0
                : quest.IsComplete && quest.IsReceived ? 2
                : 1
            ),
        ];
        // The rows were sorted before the list was made. A claim doesn't sort them again; for that
        // the caller has to build the widget anew.
        return new ListView(rows.Length, i => new Row(Frame.Card, gap: 16)
        {
            goal(rows[i]),
            new Space(),
            rows[i].Rewards.Select(reward => Items.Cell(reward, 112).Done(rows[i].IsReceived)),
            rows[i].IsCanReceive
                ? new Button("button/btn_claim", ButtonKind.Go, small: true)
                    .Named("claim")
                    .Click(() =>
                    {
                        // Claim is called on the container and not on the row's quest, so it
                        // doesn't matter which button was tapped. A row exists just when feats
                        // isn't null, which is why the null check can be waived.
                        PopupUtils.ShowPopupReward(feats!.Claim());
                        // Runs after Claim, so the caller can redraw from the changed state.
                        claimed();
                    })
                : null,
        });
    }

    /// <summary>Asks first; whoever was reported never hears of it.</summary>
    public static void Report(BaseServerUserData player) =>
        PopupUtils.ShowPopupYesNo(
            "toast_message/report_hack",
            () => Send(player.PlayerId).Forget(),
            title: "button/report",
            isLoss: true
        );

    /// <summary>
    /// Report starts this after the player has said yes and doesn't wait for it; the outcome is
    /// told by a toast in either case.
    /// </summary>
    private static async Task Send(long player)
    {
        if (await Reports.Send(player))
            PopupUtils.ShowToastDone("arena/thank_you");
        else
            PopupUtils.ShowToastMessage("toast_message/error_support_discord");
    }

    /// <summary>
    /// Tries three sources, the cheapest first: the short team already in the row, the attack team
    /// asked from the boss service, then the arena. A short team of 3004, 50, 2002, 40 becomes two
    /// fighters of levels 50 and 40. An odd number at the end has no partner and is dropped. The
    /// short form has no look, so the unit's id stands in for it.
    /// </summary>
    public static async Task ShowTeam(WorldBossServerData player)
    {
        // The short form of a team is pairs of a unit and its level.
        if (player.ShortTeam is { Length: > 1 } units)
            Show(
                player,
                units.Chunk(2).Where(unit => unit.Length == 2).Select(unit => new Fighter(unit[0], unit[1], $"{unit[0]}"))
            );
        else if (
            (await WorldBossService.Instance.GetPlayerInfo(player.PlayerId, showLoading: true)).Data?.GetTeamAttackData() is
            { } team
        )
            Show(player, Units(team));
        // Who never showed the giant a team is known by the one in the ring.
        else
            await ShowTeam(new ArenaServerData { PlayerId = player.PlayerId });
    }

    /// <summary>
    /// Needs no more than the PlayerId of its argument, which is why the world boss version can
    /// pass a record with nothing else filled in.
    /// </summary>
    public static async Task ShowTeam(ArenaServerData player)
    {
        // What is shown is the fetched record, with its own name and power, and not the one passed
        // in. A player without a defence team still opens the modal, with an empty list; a missing
        // answer gives a toast instead.
        if ((await ArenaService.Instance.GetPlayerInfo(player.PlayerId, showLoading: true)).Data is { } found)
            Show(found, found.GetTeamDefenseData() is { } team ? Units(team) : []);
        else
            PopupUtils.ShowToastMessage("common/connect_internet");
    }

    /// <summary>
    /// Heroes bring their own look, while eidolons and pets are drawn by their id. Their order here
    /// is kept by the modal within each of its two rows.
    /// </summary>
    private static IEnumerable<Fighter> Units(TeamData team) =>
        [
            .. team.FormationData.Select(hero => new Fighter(hero.HeroId, hero.Level, hero.Look)),
            .. team.ListEidolons.Select(eidolon => new Fighter(eidolon.ID, eidolon.Level, $"{eidolon.ID}")),
            .. team.ListPets.Select(pet => new Fighter(pet.PetId, pet.Level, $"{pet.PetId}")),
        ];

    /// <summary>
    /// The sequence is made into an array here because the modal goes through it several times and
    /// asks for its length.
    /// </summary>
    private static void Show(BaseServerUserData player, IEnumerable<Fighter> units) =>
        OpponentTeamModal.Open(player, [.. units]).Forget();
}

/// <summary>One of another player's team.</summary>
public readonly record struct Fighter(int Id, int Level, string Look);

/// <summary>Who goes into a fight for another player.</summary>
[View(ScreenIds.formation_opponent_modal)]
public sealed class OpponentTeamModal(BaseServerUserData player, Fighter[] units) : View
{
    public static Task Open(BaseServerUserData player, Fighter[] units) =>
        Navigator.Main.OpenAsync(() => new OpponentTeamModal(player, units));

    /// <summary>
    /// With no units the stage says that it is empty, and the lower row is left out as well, since
    /// All is true for an empty array. The power comes from the player's record and isn't summed up
    /// from the units. The operator button needs both a known operator and a positive player id.
    /// </summary>
    public override Widget Build() =>
        new Window(Texts.Typed(player.Name ?? ""))
        {
            new Diorama(Scenery.Of("ring"), 480)
            {
                new Row(gap: 0, centred: true)
                {
                    // The same id test, turned round, fills the lower row, so each fighter appears
                    // in exactly one of the two.
                    units
                        .Where(unit => Utils.IsIdHero(unit.Id))
                        .Select(unit => new Column(gap: 0, centred: true)
                        {
                            new Figure(unit.Look, scale: 0.9f).Size(168, 236),
                            new Label($"{unit.Level}", Style.Count),
                        }),
                }.At(Place.Bottom, 0, -40),
                new Row(Frame.Plate, gap: 10)
                {
                    new Icon("power", 52),
                    new Label(player.PowerDefense, Style.Value, Tint.Gold),
                }.At(Place.TopLeft, 24, 22),
                units.Length == 0 ? new Row(Frame.Plate) { new Label("common/empty", Style.Value) }.At(Place.Centre) : null,
            },
            OperatorService.IsKnown && player.PlayerId > 0
                ? new Button("Look", icon: "scales", small: true)
                    .Named("operator")
                    .Click(() => Qa.OperatorTools.Look(player.PlayerId))
                : null,
            units.All(unit => Utils.IsIdHero(unit.Id))
                ? null
                : new Row(Frame.Well, gap: 12, centred: true)
                {
                    units
                        .Where(unit => !Utils.IsIdHero(unit.Id))
                        .Select(unit => new UnitCell(unit.Look, $"{unit.Level}", size: 120)),
                },
        };
}
