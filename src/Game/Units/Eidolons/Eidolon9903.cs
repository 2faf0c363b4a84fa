using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Eidolons;

// Nivara, The First Snow: snow that slows and freezes foes, and covers what sticks to friends.

public sealed record Eidolon9903Skill1Config(
    float BonusAttack,
    float Cooldown = 10,
    float Interval = 1,
    float SlowPercent = 30,
    float LifeTime = 4,
    float TimeToFreeze = 3,
    float FreezeDuration = 1
) : SkillData(BonusAttack, SlowPercent, LifeTime, TimeToFreeze, FreezeDuration), IHasCooldown
{
    public override Eidolon9903Skill1Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * Few / 5));
}

/// <summary>Lets it snow on the target: foes there are hurt and slow, and who stays in it for too long freezes.</summary>
public sealed class Eidolon9903Skill1 : ActiveSkill<Eidolon9903Skill1Config>
{
    private const float Radius = 2.2f,
        WadeSeconds = 0.25f;

    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        Dictionary<CharacterModel, float> waded = [];
        IntervalStaticObject snow = new()
        {
            Look = "zone-snow",
            Duration = Row.LifeTime,
            Interval = Row.Interval,
            Burst = Radius,
            Inside = Wade,
        };
        Put(snow, target.PosWorld, Row.BonusAttack, FightLifetime);

        void Wade(CharacterModel foe)
        {
            Slow(foe, Row.SlowPercent, WadeSeconds);
            foe.Interactable?.GetSingleAffectStatus(
                Lower(foe, StatType.AttackSpeed, Row.SlowPercent, WadeSeconds, vfx: ""),
                isResetTime: true
            );
            waded[foe] = waded.GetValueOrDefault(foe) + IntervalStaticObject.LookSeconds;
            if (waded[foe] >= Row.TimeToFreeze && !foe.HasEffect(StatusEffectType.Freeze))
                Apply(new FreezeEffectModel(OwnerModel, foe, Row.FreezeDuration));
        }
    }
}

public sealed record Eidolon9903Skill2Config(float BonusAttack, float Cooldown = 12, float TimeFreeze = 1)
    : SkillData(TimeFreeze, BonusAttack),
        IHasCooldown
{
    public override Eidolon9903Skill2Config At(SkillWorth w) => new(Tidy((w.Hit(Cooldown) - StunningAll) * Few));
}

/// <summary>Hits and freezes foes around her with one breath.</summary>
public sealed class Eidolon9903Skill2 : ActiveSkill<Eidolon9903Skill2Config>
{
    private const float Radius = 3;

    public override bool MoveToUse => true;

    protected override void Strike()
    {
        PlayVfx("freeze-up", OwnerModel.PosWorld, Radius);
        foreach (var foe in FoesAt(OwnerModel.PosWorld, Radius))
            if (Deal(foe, PercentOf(StatType.Damage, Row.BonusAttack), DamageType.MAGIC))
                Apply(new FreezeEffectModel(OwnerModel, foe, Row.TimeFreeze));
    }
}

public sealed record Eidolon9903Skill3Config(float ReduceAttack, float Cooldown = 10, float NumberTarget = 2, float Time = 5)
    : SkillData(ReduceAttack, NumberTarget, Time),
        IHasCooldown
{
    public override Eidolon9903Skill3Config At(SkillWorth w) => new(20 + 4 * w.Level);
}

/// <summary>Takes off what weakens the weakest friends, as soon as there is something, and keeps magic off them.</summary>
public sealed class Eidolon9903Skill3 : ReflexSkill<Eidolon9903Skill3Config>
{
    public override bool CheckCondition() =>
        base.CheckCondition() && Team.FindInTeam(OwnerModel.TeamType, static unit => unit.IsInDebuff) != null;

    protected override void Act()
    {
        var friends = Others.OrderBy(unit => unit.CurrentHp);
        int number = (int)Row.NumberTarget;
        // She only thinks of herself when she needs it, or when nobody else is there.
        foreach (
            var unit in (OwnerModel.IsInDebuff ? friends.Prepend(OwnerModel) : friends.Append(OwnerModel)).Take(number).ToArray()
        )
        {
            unit.ClearAllDebuffEffect();
            Apply(new BlockDebuffEffectModel(OwnerModel, unit, Row.Time));
            unit.Interactable?.GetSingleAffectStatus(TakesLess(unit, Row.ReduceAttack, Row.Time, DamageType.MAGIC, "shield"));
        }
    }
}
