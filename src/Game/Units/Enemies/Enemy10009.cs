using Emberhold.Config.Skills;
using Emberhold.Units.Effects;
using Emberhold.Units.Skills;
using Emberhold.Units.Team;

namespace Emberhold.Units.Enemies;

/// <summary>A hill that somebody shouldn't have walked up to.</summary>
public sealed class Enemy10009 : Sleeper
{
    private const float Range = 4;

    protected override string Disguise => "asleep";

    public override void Build(UnitModel model, Vector2 position)
    {
        base.Build(model, position);
        CharacterModel.SetSelfBlockCc();
        CharacterModel.SetSelfBlockDebuff();
    }

    protected override void Watch()
    {
        if (LeaderHeroManager.Instance.Leader is { IsDead: false } leader && Vector2.Distance(leader.PosWorld, CharacterModel.PosWorld) < Range) WakeUp();
    }
}

/// <summary>Three blows, and the third is the one.</summary>
public sealed class Enemy10009Skill1 : ActiveSkill<Enemy10009Skill1Config>
{
    private int blow;

    public override bool MoveToUse => true;
    protected override bool HasManyBlows => true;

    protected override void Execute()
    {
        blow = 0;
        base.Execute();
    }

    protected override void Strike()
    {
        float damage = PercentOf(StatType.Damage, ++blow == 3 ? Row.BonusAtkPercentSpecial : Row.BonusAtkPercent);
        PlayVfx("smash", OwnerModel.PosWorld, 2.2f);
        foreach (var foe in FoesAt(OwnerModel.PosWorld, 2.2f)) Deal(foe, damage, DamageType.PHYSICS);
    }
}

/// <summary>Comes running and lands on somebody.</summary>
public sealed class Enemy10009Skill2 : ActiveSkill<Enemy10009Skill2Config>
{
    protected override void Warn(float seconds)
    {
        if (LiveTarget is not { } target) return;
        Indicator.Circle(OwnerModel, target.PosWorld, 2, seconds, CastLifetime);
        Dash(target.PosWorld, seconds, 1.5f);
    }

    protected override void Strike()
    {
        PlayVfx("smash", OwnerModel.PosWorld, 2);
        foreach (var foe in FoesAt(OwnerModel.PosWorld, 2))
            if (Hit(foe, Row.BonusAtkPercent)) Apply(new StunEffectModel(OwnerModel, foe, Row.StunDuration));
    }
}
