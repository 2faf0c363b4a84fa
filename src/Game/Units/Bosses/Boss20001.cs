using Emberhold.Config;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Bosses;

/// <summary>Grumbold, The Mountain That Got Up: a world boss who slams the ground before him.</summary>
public sealed class Boss20001 : Boss;

/// <summary>His arms are long: he strikes whomever he looks at, and doesn't walk for it.</summary>
[Serves(CharacterBehaviorType.Attack, For = typeof(Boss20001))]
public sealed class Boss20001AttackBehavior : CharacterAttackBehavior
{
    protected override bool CheckRangeCanAttack(CharacterModel? target) => target != null;
}

/// <summary>Comes down on a square of ground beside him, and warns of it.</summary>
public abstract class GroundSlam<T> : ActiveSkill<T>
    where T : SkillData
{
    private const float Size = 4;

    /// <summary>To which side it goes; say so before the cast begins.</summary>
    protected bool IsToTheRight { get; set; }

    private Vector2 Way => new(IsToTheRight ? Size : -Size, 0);

    protected override void Execute()
    {
        OwnerModel.Face(Way);
        base.Execute();
    }

    protected override void Warn(float seconds) => Indicator.Rect(OwnerModel.PosWorld, Way, Size, seconds, CastLifetime);

    /// <summary>Everybody who still stands there.</summary>
    protected void StrikeGround(float percent, string vfx, Action<CharacterModel> then)
    {
        PlayVfx(vfx, OwnerModel.PosWorld + Way / 2, Size / 2);
        foreach (var hero in FoesAlong(OwnerModel.PosWorld, Way, Size))
            if (Hit(hero, percent))
                then(hero);
    }
}

public sealed record Boss20001Skill1Config(
    float Cooldown = 8,
    int NumberAttack = 2,
    float AtkConvertPercent = 75,
    float AtkReducePercent = 20,
    float TimeReduce = 5
) : SkillData(AtkReducePercent, TimeReduce), IHasCooldown;

/// <summary>Slams the ground several times, left or right, and weakens whom he hits.</summary>
public sealed class Boss20001Skill1 : GroundSlam<Boss20001Skill1Config>
{
    private int slams;

    protected override void Begin() => slams = 0;

    public override bool CheckCondition() => base.CheckCondition() && slams < Row.NumberAttack;

    protected override void Execute()
    {
        IsToTheRight = RandomUtils.Range(0, 2) == 0;
        AnimName = IsToTheRight ? "skill_1_1" : "skill_1";
        base.Execute();
    }

    protected override void StartCooldown()
    {
        if (++slams < Row.NumberAttack)
            return;
        slams = 0;
        base.StartCooldown();
    }

    protected override void Strike() =>
        StrikeGround(Row.AtkConvertPercent, "smash", hero =>
            Apply(Lower(hero, StatType.Damage, Row.AtkReducePercent, Row.TimeReduce))
        );
}

public sealed record Boss20001Skill2Config(float Cooldown = 10, float AtkConvertPercent = 100, float BurnDuration = 3)
    : SkillData(BurnDuration),
        IHasCooldown;

/// <summary>Slams the ground to where he looks, and burns whom he hits. He breathes out.</summary>
public sealed class Boss20001Skill2 : GroundSlam<Boss20001Skill2Config>
{
    protected override void Execute()
    {
        IsToTheRight = OwnerModel.FaceRight;
        base.Execute();
    }

    protected override void Strike() =>
        StrikeGround(Row.AtkConvertPercent, "burst-{element}", hero => Apply(new BurnModel(OwnerModel, hero, Row.BurnDuration)));
}

public sealed record Boss20001Skill3Config(float Cooldown = 20, float DamageReducePercent = 30, float DamageReduceDuration = 6)
    : SkillData(DamageReducePercent, DamageReduceDuration),
        IHasCooldown;

/// <summary>Takes less harm from magic for a while.</summary>
public sealed class Boss20001Skill3 : ActiveSkill<Boss20001Skill3Config>
{
    protected override void Strike() =>
        OwnerModel.Interactable?.GetSingleAffectStatus(
            TakesLess(OwnerModel, Row.DamageReducePercent, Row.DamageReduceDuration, DamageType.MAGIC, "shield")
        );
}

public sealed record Boss20001Skill4Config(int StackTrigger = 5, float StunDuration = 1) : SkillData;

/// <summary>Stuns a hero whom he hits again and again. The first hit is free.</summary>
public sealed class Boss20001Skill4 : PassiveSkill<Boss20001Skill4Config>
{
    private const DamageSource Blows =
        DamageSource.FromMeleeAttack | DamageSource.FromSkill_1 | DamageSource.FromSkill_2 | DamageSource.FromSkill_3;

    private readonly Dictionary<int, int> hits = [];

    protected override void Begin()
    {
        hits.Clear();
        OwnerModel.OnDealDamage += blow =>
        {
            if ((blow.Source & Blows) != 0)
                Count(blow.Target);
        };
    }

    private void Count(CharacterModel target)
    {
        if (hits.TryAdd(target.UnitId, 1))
            return;
        if (target.IsDead)
            hits.Remove(target.UnitId);
        else if (++hits[target.UnitId] == Row.StackTrigger)
        {
            hits[target.UnitId] = 0;
            Apply(new StunEffectModel(OwnerModel, target, Row.StunDuration));
        }
    }
}
