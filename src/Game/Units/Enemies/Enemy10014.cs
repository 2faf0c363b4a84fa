using Emberhold.Config.Skills;
using Emberhold.Units.Effects;
using Emberhold.Units.Skills;
using Emberhold.Units.Team;

namespace Emberhold.Units.Enemies;

/// <summary>A toy box, until somebody comes near enough to be startled.</summary>
public sealed class Enemy10014 : Sleeper
{
    private const float Range = 4;

    protected override string Disguise => "box";

    protected override void Watch()
    {
        foreach (var hero in LeaderHeroManager.Instance.GetAllHeroActive(TeamType.Ally))
            if (Vector2.Distance(hero.PosWorld, CharacterModel.PosWorld) < Range)
            {
                WakeUp();
                return;
            }
    }
}

/// <summary>Boo!</summary>
public sealed class Enemy10014Skill1 : ActiveSkill<Enemy10014Skill1Config>
{
    public override bool MoveToUse => true;

    protected override void Strike()
    {
        foreach (var foe in FoesAt(OwnerModel.PosWorld, 2)) Apply(new StunEffectModel(OwnerModel, foe, Row.Duration));
    }
}
