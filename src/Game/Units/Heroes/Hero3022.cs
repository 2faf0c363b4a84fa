/*
 * Sets up a hero with two shapes, the behaviour for his attacks and four skills, some of which ask
 * which shape he is in. The first skill makes him a wolf: its TimedForm runs Bristle at the start
 * and CalmDown at the end, and these two have to undo each other exactly. While he is the wolf,
 * the attack behaviour calls Pounce on that skill and doesn't walk. The second and fourth skills
 * read IsWolf whenever they need it, so their numbers change with him. The third runs a TimedForm
 * of its own that attacks make longer.
 */
using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

/// <summary>Ulvo, Polite Werewolf: a polite boy, and now and then a large wolf, who fights differently.</summary>
public sealed class Hero3022 : Hero
{
    /// <summary>While he is the wolf.</summary>
    public bool IsWolf => Form != null;

    /// <summary>His bow tie first, then the fur.</summary>
    protected override void SetupSkillData(CharacterModel model, IReadOnlyList<Skill>? skills)
    {
        // Has to come first, as the line below sorts what it leaves in SkillModels.
        base.SetupSkillData(model, skills);
        // True sorts above false when descending, and the sort is stable: ids 0, 1, 2, 3 become 2,
        // 0, 1, 3. With no list at all it becomes an empty one.
        model.SkillModels = [.. (model.SkillModels ?? []).OrderByDescending(skill => skill.Id == 2)];
    }
}

/// <summary>As a wolf he doesn't walk up to anybody.</summary>
[Serves(CharacterBehaviorType.Attack, For = typeof(Hero3022))]
public sealed class Hero3022AttackBehavior : CharacterAttackBehavior
{
    protected override void MoveToTarget()
    {
        if (Owner is Hero3022 { IsWolf: true })
            Owner.Learned<Hero3022Skill1>()!.Pounce();
        else
            base.MoveToTarget();
    }
}

public sealed record Hero3022Skill1Config(
    float AtkBuffPercent,
    float Cooldown = 20,
    float Duration = 10,
    float CritChanceBuffPercent = 10,
    float ArmorPenetrationBuffPercent = 20
) : SkillData(Duration, AtkBuffPercent, CritChanceBuffPercent, ArmorPenetrationBuffPercent), IHasCooldown
{
    public override Hero3022Skill1Config At(SkillWorth w) => new(Tidy(w.Boost(Cooldown, Duration) / 2));
}

/// <summary>
/// Leaps at his target and is a wolf for a while, stronger and through
/// Armour. He can do it again some time after he is himself again.
/// </summary>
public sealed class Hero3022Skill1 : ActiveSkill<Hero3022Skill1Config>
{
    private const float Height = 1.5f,
        BurstRadius = 2.5f;

    private TimedForm wolf = null!;
    /// <summary>
    /// What BuffStat gave back when the wolf began. CalmDown hands the same amount to DebuffStat,
    /// so nothing is left over even if Row has changed meanwhile.
    /// </summary>
    private float pierced;

    protected override bool IsSteady => true;
    /// <summary>
    /// The cooldown doesn't run while he leaps or is the wolf: with the defaults, 10 seconds as a
    /// wolf come first and then 20 of waiting.
    /// </summary>
    protected override bool CooldownWaits => IsCasting || wolf.IsOn;

    protected override void Begin()
    {
        wolf = new(this, Bristle, CalmDown) { Look = "beast" };
        // The leap waits for the cue and takes the seconds it brings. If the target is gone by
        // then, he changes where he stands.
        OnCue("jump", seconds =>
        {
            if (LiveTarget is { } target)
                DashAfter(target, seconds, Height);
        });
    }

    public override bool CheckCondition() => base.CheckCondition() && !wolf.IsOn;

    /// <summary>Nobody takes the wolf his strength before he is a boy again.</summary>
    private void Bristle()
    {
        // Given -1 for its time, because CalmDown ends it together with the form.
        ApplyAndKeep(Raise(OwnerModel, StatType.Damage, Row.AtkBuffPercent, -1, ignoreBlock: true));
        ApplyAndKeep(Raise(OwnerModel, StatType.CritChance, Row.CritChanceBuffPercent, -1, ignoreBlock: true));
        // Not an effect, so StopKept doesn't reach it; it has to be taken back by hand.
        pierced = OwnerModel.BuffStat(
            StatType.ArmorPenetration,
            Row.ArmorPenetrationBuffPercent / 100,
            StatModifyType.TotalBonus
        );
    }

    private void CalmDown()
    {
        StopKept();
        OwnerModel.DebuffStat(StatType.ArmorPenetration, pierced, StatModifyType.TotalBonus);
        PlayVfx("pop", OwnerModel);
    }

    protected override void Strike()
    {
        // Before the blow, so that PercentOf reads his Damage after the change.
        wolf.Begin(Row.Duration);
        Figure?.SetAnimation("transform_end", loop: false);
        if (LiveTarget is { } target)
            DealAsAttack(target, PercentOf(StatType.Damage, 100));
        if (SpecialSoulbound<Soulbound600521DataItem>() is { } tie)
            Freeze(tie);
    }

    private void Freeze(Soulbound600521DataItem tie)
    {
        // Only reached with the item in hand, which is why SoulboundBehavior is taken to be there.
        SoulboundBehavior!.Execute();
        PlayVfx("freeze-up", OwnerModel.PosWorld, BurstRadius);
        // A share of his own Damage, dealt as magic. Only a foe who takes it is frozen.
        foreach (var foe in FoesAt(OwnerModel.PosWorld, BurstRadius))
            if (Deal(foe, PercentOf(StatType.Damage, tie.BonusDmgPercent), DamageType.MAGIC))
                Apply(new FreezeEffectModel(OwnerModel, foe, tie.FreezeDuration));
    }

    /// <summary>How the wolf comes to his next target. The leap itself is in the clip.</summary>
    internal void Pounce()
    {
        // No attack until the clip is over. Without a figure there is no clip, and the wait is 0.
        CooldownReadyToAttack(Figure?.GetAnimationLength("jump") ?? 0);
        Figure?.SetAnimation("jump", loop: false);
    }
}

public sealed record Hero3022Skill2Config(
    float AtkBuffPercent,
    float Cooldown = 10,
    float FreezeChance = 30,
    float FreezeDuration = 1
) : SkillData(AtkBuffPercent, FreezeChance, FreezeDuration), IHasCooldown
{
    public override Hero3022Skill2Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * 0.4f));
}

/// <summary>Hits foes around him and freezes some. He stamps his feet, and it is winter.</summary>
public sealed class Hero3022Skill2 : ActiveSkill<Hero3022Skill2Config>
{
    /// <summary>
    /// The wolf reaches further. It is worked out at each use, so the test before the cast and the
    /// blow itself go by the shape he has at that moment.
    /// </summary>
    private float Radius => ((Hero3022)Unit).IsWolf ? 3 : 2;

    /// <summary>
    /// Without this he would stamp with his target out of reach. A target at exactly the Radius is
    /// still too far.
    /// </summary>
    public override bool CheckCondition() =>
        base.CheckCondition() && LiveTarget is { } target && Vector2.Distance(target.PosWorld, OwnerModel.PosWorld) < Radius;

    protected override void Strike()
    {
        PlayVfx("freeze-up", OwnerModel.PosWorld, Radius);
        // AtkBuffPercent is the strength of the hit here and raises no stat. Luck is tried only
        // for a foe who was hit, and for each one apart.
        foreach (var foe in FoesAt(OwnerModel.PosWorld, Radius))
            if (Hit(foe, Row.AtkBuffPercent) && Luck(Row.FreezeChance))
                Apply(new FreezeEffectModel(OwnerModel, foe, Row.FreezeDuration));
    }
}

public sealed record Hero3022Skill3Config(
    float AspdBuffPercent,
    float ReduceDmgPercentRequire,
    float Cooldown = 15,
    float ReduceDmgPercentBase = 10,
    float ReduceDmgPercentUnit = 1,
    float ReduceDmgPercentMax = 10,
    float Duration = 6,
    float TimeExtend = 0.3f,
    float TimeExtendMax = 3
)
    : SkillData(
        Duration,
        AspdBuffPercent,
        ReduceDmgPercentBase,
        ReduceDmgPercentRequire,
        ReduceDmgPercentMax,
        TimeExtend,
        TimeExtendMax
    ),
        IHasCooldown
{
    public override Hero3022Skill3Config At(SkillWorth w) =>
        new(Tidy(w.Boost(Cooldown, Duration) * 0.45f), Tidy(w.EachDamage(15)));
}

/// <summary>Strikes faster and takes less harm for a while; each attack makes it last longer. He straightens his bow tie.</summary>
public sealed class Hero3022Skill3 : ActiveSkill<Hero3022Skill3Config>
{
    private TimedForm tidy = null!;

    protected override void Begin()
    {
        tidy = new(this, off: StopKept);
        // Added once, in Begin, and not at each cast, or every cast would add another 0.3 seconds
        // to each attack.
        OwnerModel.OnAttack += blow =>
        {
            // With the defaults ten attacks reach the most, 10 * 0.3 = 3 seconds, so 6 seconds can
            // become 9.
            if ((blow.Source & DamageSource.FromMeleeAttack) != 0)
                tidy.Extend(Row.TimeExtend, Row.TimeExtendMax);
        };
    }

    protected override void Strike()
    {
        StopKept();
        tidy.Begin(Row.Duration);
        // Both effects get -1 and end when tidy does. With Row.Duration they would run out before
        // the time that attacks add.
        ApplyAndKeep(Raise(OwnerModel, StatType.AttackSpeed, Row.AspdBuffPercent, -1));
        // Only full steps count: 1250 Damage at 300 a step is 4, not 4.17.
        float steps = MathF.Truncate(OwnerModel.GetTotalStatValue(StatType.Damage) / Row.ReduceDmgPercentRequire);
        // The cap is for the steps alone, not the base: 4 steps give 10 + 4 = 14 percent, and from
        // 10 steps on it stays at 20.
        float less = Row.ReduceDmgPercentBase + Math.Min(steps * Row.ReduceDmgPercentUnit, Row.ReduceDmgPercentMax);
        ApplyAndKeep(TakesLess(OwnerModel, less, -1));
    }
}

public sealed record Hero3022Skill4Config(
    float HumanAtkBuffPercent,
    float BeastAtkBuffPercent,
    int HumanHitTrigger = 4,
    float HumanHealByHpPercent = 5,
    float HumanCooldownReduceTime = 0.5f,
    int BeastHitTrigger = 3,
    float BeastHealByHpPercent = 8,
    float BeastCooldownReduceTime = 0.5f
)
    : SkillData(
        HumanHitTrigger,
        HumanAtkBuffPercent,
        HumanHealByHpPercent,
        HumanCooldownReduceTime,
        BeastHitTrigger,
        BeastAtkBuffPercent,
        BeastHealByHpPercent,
        BeastCooldownReduceTime
    )
{
    public override Hero3022Skill4Config At(SkillWorth w) => new(Tidy(250 * w.Share), Tidy(w.OfTheirHealth(240 * w.Share)));
}

/// <summary>Every few attacks one hits harder and shortens his cooldowns, and all of them heal him. As a wolf he does it differently.</summary>
public sealed class Hero3022Skill4 : NthAttackSkill<Hero3022Skill4Config>
{
    private bool IsWolf => ((Hero3022)Unit).IsWolf;

    /// <summary>
    /// Asked afresh, so a change of shape also changes how many attacks are needed, 4 or 3 by
    /// default.
    /// </summary>
    protected override int Every => IsWolf ? Row.BeastHitTrigger : Row.HumanHitTrigger;

    protected override void Begin() =>
        OwnerModel.OnDealDamage += blow =>
        {
            // Source is a set of flags, so the bit is tested by itself. Damage marked as this
            // skill's own doesn't heal him.
            if ((blow.Source & DamageSource.FromSkill_4) != 0)
                return;
            // In spite of the names, the percent is of the damage dealt, not of anybody's health:
            // a blow of 200 heals 10, or 16 as a wolf.
            float heal = blow.Damage * (IsWolf ? Row.BeastHealByHpPercent : Row.HumanHealByHpPercent) / 100;
            Apply(new HealEffectModel(OwnerModel, OwnerModel, heal) { Vfx = "" });
        };

    protected override void Strike()
    {
        float seconds = IsWolf ? Row.BeastCooldownReduceTime : Row.HumanCooldownReduceTime;
        // Before the look for a target, so his cooldowns get shorter even when there is nobody to
        // hit.
        Apply(new CooldownReduceEffectModel(OwnerModel, OwnerModel, seconds));
        if (LiveTarget is not { } target)
            return;
        float damage = PercentOf(StatType.Damage, 100);
        // A full attack and something on top. As a boy it is a share of his Damage: 200 at 50
        // percent makes 300. As a wolf it is a share of the target's MaxHp: 200 and 4 percent of
        // 5000 make 400.
        DealAsAttack(target, damage + (IsWolf ? target.MaxHp * Row.BeastAtkBuffPercent : damage * Row.HumanAtkBuffPercent) / 100);
        // This one was its own.
        Attacks = 0;
    }
}
