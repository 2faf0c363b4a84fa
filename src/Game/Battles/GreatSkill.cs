using Emberhold.Tutorial;
using Emberhold.Units;

namespace Emberhold.Battles;

/// <summary>
/// The great thing that a Legendary hero does: his face and its name slide in at the edge, above the stick, and the field holds its breath.
/// Nobody fights there: below the bars it would hide a boss.
/// It happens seldom enough to stay something special.
/// </summary>
internal sealed class GreatSkill : View
{
    private const float Seconds = 1.1f,
        Rest = 10,
        Breath = 0.12f,
        Slide = 120,
        AboveStick = 320;

    private CharacterModel? hero;
    private int skill;
    private double next;

    public override Widget Build() =>
        hero == null
            ? new Space()
            : new Passing(Frame.Plate with { Room = 20 }, gap: 10)
            {
                new Face(hero.Look, 130),
                new Label(LocalizeUtils.GetHeroSkillName(hero.UnitId, skill), Style.Title),
            }.At(Place.BottomLeft, 24, -AboveStick);

    public void Follow(TeamType team, CharacterModel unit)
    {
        if (team == TeamType.Ally && unit is HeroModel && Utils.GetRarityHero(unit.UnitId) >= RarityType.Legendary)
            unit.OnExecuteSkill += used =>
            {
                // The one that takes longest to come back.
                if (Time.RealNow >= next && unit.SkillModels?.MaxBy(one => one.Cooldown)?.Id == used)
                    Show(unit, used).Forget();
            };
    }

    private async Task Show(CharacterModel unit, int used)
    {
        // While the title of the battle stands there, the next time is early enough.
        if (Owner is not { } box || Battle.GameState != GameState.Playing || BattleScene.Current is { HasTitle: true })
            return;
        (hero, skill, next) = (unit, used, Time.RealNow + Rest);
        Refresh();
        (box.Alpha, box.Position) = (0, new(-Slide, 0));
        box.TweenFade(1, 0.2f);
        box.TweenMove(default, 0.2f);
        Time.Hold(Breath);
        await Wait.RealSeconds(Seconds, Lifetime.Token);
        hero = null;
        Refresh();
    }
}
