/*
 * Shows a window with a row for each unit: its attack, defence and healing, drawn as bars. Build
 * makes a column for the player from OwnDeeds and, where the battle's mode names a rival, a second
 * one from the tracking of his defence team. Both go through Side, which sums the column and picks
 * its best hero.
 */
using Emberhold.Shared;
using Emberhold.Teams;

namespace Emberhold.Battles;

/// <summary>Who did what in the battle that has just ended: of the player's side, and in the arena of both.</summary>
[View(ScreenIds.combat_info_modal)]
public sealed class CombatInfoModal(bool isWin) : View
{
    private const float Most = 1300;

    /// <summary>
    /// As a record it is compared by value, and Side finds the star's row that way.
    /// </summary>
    private sealed record Deeds(string Look, int UnitId, float Atk, float Def, float Heal);

    public static Task Open(bool isWin) => Navigator.Main.OpenAsync(() => new CombatInfoModal(isWin));

    public override Widget Build()
    {
        var info = Player.InfoUserData;
        Widget own = Side(info.UserName, info.AvatarId, info.PlayerLevel, OwnDeeds(), hasStar: isWin || Battle.Mode.IsPvp);
        Widget? other = Battle.Mode.Rival() is { } opponent
            ? Side(
                opponent.Name ?? "",
                opponent.IconIndex,
                opponent.Level,
                [.. TeamOf(opponent.GetTeamDefenseData()).Select(unit => Tracked(unit, Battle.OpponentTeamTracking))],
                hasStar: true
            )
            : null;
        Scroll all = new() { own, other };
        // The window is as high as its content at that width, but no higher than Most.
        return new Window("popup/title_combat_info") { all.Size(height: Math.Min(Most, all.Measure(Ui.Wide - 100).Height)) };
    }

    private static Column Side(string name, int avatar, int level, List<Deeds> deeds, bool hasStar)
    {
        var (atk, def, heal) = (deeds.Sum(unit => unit.Atk), deeds.Sum(unit => unit.Def), deeds.Sum(unit => unit.Heal));
        // Only heroes who did some damage can be the star, so an eidolon never is. Without one
        // this is null and no row gets the label.
        var star = deeds.Where(unit => Utils.IsIdHero(unit.UnitId) && unit.Atk > 0).MaxBy(unit => unit.Atk);
        return new Column
        {
            new Row { new UnitCell($"{avatar}", $"{level}", size: 104), Label.Typed(name, Style.Value).Grow() },
            deeds.Select(unit => new Row(Frame.Card, gap: 18)
            {
                new UnitCell(unit.Look, size: 132),
                new Column(gap: 6)
                {
                    hasStar && unit == star ? new Label("common/hero_of_the_fight", Style.Count, Tint.Gold) : null,
                    Line("attack", unit.Atk, atk, Tint.Red),
                    Line("armour", unit.Def, def, Tint.Blue),
                    Line("healing-hands", unit.Heal, heal, Tint.Green),
                }.Grow(),
            }),
        };
    }

    /// <summary>
    /// A bar is measured against its own side's total: with 300 and 900 the first gets 300 of 1200.
    /// The least total of 1 keeps a side that did nothing from a range of zero.
    /// </summary>
    private static Row Line(string icon, float value, float total, SkiaSharp.SKColor colour) =>
        new(gap: 10) { new Icon(icon, 40), new Bar(value, Math.Max(total, 1), colour, 36, Texts.Number(value)).Grow() };

    private static List<Deeds> OwnDeeds()
    {
        var team = Battle.Formation;
        // Ids of 0 or less are skipped, and a hero missing from the inventory goes by his id as
        // look.
        var units = team
            .TeamHeroes.Where(id => id > 0)
            .Select(id => (id, look: Player.InventoryUserData.GetHero(id)?.Look ?? $"{id}"))
            .Concat(team.GetListEidolon().Where(id => id > 0).Select(id => (id, look: $"{id}")));
        // Figures kept by the mode take the place of the tracking. Units without an entry there
        // are then left out, while tracking lists the whole formation.
        var deeds = Battle.Mode.Deeds();
        return deeds.Count == 0
            ? [.. units.Select(unit => Tracked(unit, Battle.MyTeamTracking))]
            :
            [
                .. units
                    .Where(unit => deeds.ContainsKey(unit.id))
                    .Select(unit =>
                    {
                        var sum = deeds[unit.id];
                        return new Deeds(unit.look, unit.id, sum.Atk, sum.Def, sum.Heal);
                    }),
            ];
    }

    /// <summary>
    /// No team, or one without lists, gives an empty column.
    /// </summary>
    private static IEnumerable<(int, string)> TeamOf(TeamData? team) =>
        (team?.FormationData ?? [])
            .Select(hero => (hero.HeroId, hero.Look))
            .Concat((team?.ListEidolons ?? []).Select(eidolon => (eidolon.ID, $"{eidolon.ID}")));

    private static Deeds Tracked((int Id, string Look) unit, TeamTrackingData side) =>
        new(unit.Look, unit.Id, side.GetTrackingAtk(unit.Id), side.GetTrackingDef(unit.Id), side.GetTrackingHeal(unit.Id));
}
