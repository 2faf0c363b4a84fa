/*
 * Gives a tank hero her scooter animation and four skills, each with a record that holds its
 * numbers and works out the growing ones in At. Begin creates the timed forms or listens to the
 * hero's damage events, and the later steps read the numbers from Row. Effects meant to end
 * together go through ApplyAndKeep, and StopKept takes them off, before a new round or when a
 * TimedForm ends. In the skills with a form, Begin must come first, as the field is null until
 * then.
 */
using Emberhold.Config;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

/// <summary>Tuska, Mammoth's Granddaughter: a tank who freezes foes, and turns into a mammoth instead of falling.</summary>
public sealed class Hero3023 : Hero;

/// <summary>Small enough for a scooter, most of the time.</summary>
[Serves(CharacterBehaviorType.Animate, For = typeof(Hero3023))]
public sealed class Hero3023AnimateBehavior() : RideAnimateBehavior(1, "scooter");

public sealed record Hero3023Skill1Config(
    float BonusDmgPercent,
    int BlockNumber,
    float Cooldown = 12,
    int NumberBuff = 2,
    float ShieldDuration = 6
) : SkillData(BonusDmgPercent, NumberBuff, ShieldDuration, BlockNumber), IHasCooldown
{
    /// <summary>
    /// Reads Cooldown from this row, but sets only two values on the new one, so the others come
    /// from the defaults.
    /// </summary>
    public override Hero3023Skill1Config At(SkillWorth w) => new(Fine(w.OfHealth(w.Hit(Cooldown) * 0.3f)), w.Count(2, 3));
}

/// <summary>Hits foes around her, and she and the weakest friends can block some hits. Pieces of ice make good shields.</summary>
public sealed class Hero3023Skill1 : NearSkill<Hero3023Skill1Config>
{
    private TimedForm ice = null!;

    protected override float Reach => 2.2f;

    /// <summary>Until the ice has melted.</summary>
    protected override bool CooldownWaits => IsCasting || ice.IsOn;

    /// <summary>
    /// The blocks are given -1 for their time, so it is the end of this form that takes them off.
    /// </summary>
    protected override void Begin() => ice = new(this, off: StopKept);

    protected override void Strike()
    {
        // Has to come first: ending the old ice runs StopKept, which would strip the new blocks if
        // it came after them.
        ice.End();
        PlayVfx("smash", OwnerModel.PosWorld, Near.Radius);
        foreach (var foe in Near.Targets.ToArray())
            Deal(foe, PercentOf(StatType.Health, Row.BonusDmgPercent), DamageType.MAGIC);
        int hits = Row.BlockNumber + (SpecialSoulbound<Soulbound600522DataItem>()?.ExtendDmgBlock ?? 0);
        // Goes by MaxHp, not by the health left. With NumberBuff 2, up to two others and she
        // herself get the block.
        var weakest = Others.OrderBy(friend => friend.MaxHp).Take(Row.NumberBuff);
        foreach (var friend in weakest.Prepend(OwnerModel))
            ApplyAndKeep(new DmgBlockHitCountEffectModel(OwnerModel, friend, DamageType.ANY, hits, -1) { Vfx = "shield" });
        ice.Begin(Row.ShieldDuration);
    }
}

public sealed record Hero3023Skill2Config(
    float ShieldPercent,
    float Cooldown = 8,
    int StackTrigger = 10,
    float ShieldDuration = 5
) : SkillData(StackTrigger, ShieldPercent, ShieldDuration), IHasCooldown
{
    public override Hero3023Skill2Config At(SkillWorth w) => new(Tidy(w.OfHealth(500 * w.Share)));
}

/// <summary>Every few hits taken she shields the whole team. Whoever pushes her gets to know the family.</summary>
public sealed class Hero3023Skill2 : PassiveSkill<Hero3023Skill2Config>
{
    private const float MarkSeconds = 100,
        ShownSeconds = 1;

    /// <summary>
    /// A hit counts only while the skill is ready and she lives. Each one adds to the mark, which
    /// calls Count with the hits so far.
    /// </summary>
    protected override void Begin() =>
        OwnerModel.OnTakeDamage += _ =>
        {
            if (MySkillModel!.IsReady && !OwnerModel.IsDead)
                OwnerModel.AddMarkEffect(OwnerModel, MarkType.Mark3023, Count, MarkSeconds, "", canResetDuration: true);
        };

    private void Count(CharacterModel self, int hits)
    {
        if (hits < Row.StackTrigger)
            return;
        // Comes first so that IsReady turns false and hits stop counting. The cooldown of 8
        // normally outlasts the 1 second the mark is still shown, so the next count starts without
        // it.
        StartCooldown();
        StopKept();
        PlayVfx("shield-up", OwnerModel);
        foreach (var friend in Friends)
            ApplyAndKeep(
                new ShieldEffectModel(OwnerModel, friend, PercentOf(StatType.Health, Row.ShieldPercent), Row.ShieldDuration)
            );
        // The last one is seen for a moment.
        After(ShownSeconds, () => OwnerModel.StopMarkEffect(self, MarkType.Mark3023), BuildLifetime);
    }

    public override void HandleLabyrinthClearRoom()
    {
        base.HandleLabyrinthClearRoom();
        OwnerModel.StopMarkEffect(OwnerModel, MarkType.Mark3023);
    }
}

public sealed record Hero3023Skill3Config(
    float BonusDmgPercent,
    int StackTrigger = 6,
    float FreezeDuration = 0.5f,
    float HealPercent = 10
) : SkillData(StackTrigger, BonusDmgPercent, FreezeDuration, HealPercent)
{
    public override Hero3023Skill3Config At(SkillWorth w) => new(Tidy(w.OfHealth((w.Hit(StackTrigger) - 50) * Few * 0.7f)));
}

/// <summary>Every few attacks one freezes, and her hits on frozen foes heal the heroes.</summary>
public sealed class Hero3023Skill3 : NthAttackSkill<Hero3023Skill3Config>
{
    private const DamageSource Blows = DamageSource.FromMeleeAttack | DamageSource.FromSkill_3;

    protected override int Every => Row.StackTrigger;

    protected override bool Fits(AttackType type) => type == AttackType.AttackMelee;

    protected override void Begin() =>
        OwnerModel.OnDealDamage += blow =>
        {
            if ((blow.Source & Blows) == 0 || !blow.Target.HasEffect(StatusEffectType.Freeze))
                return;
            // Each hero gets the full share: a blow of 200 at 10 percent heals 20 for everyone in
            // Heroes, not 20 split up.
            foreach (var hero in Heroes)
                Heal(hero, blow.Damage * Row.HealPercent / 100);
        };

    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        Deal(target, PercentOf(StatType.Damage, 100), also: DamageSource.FromMeleeAttack);
        if (Deal(target, PercentOf(StatType.Health, Row.BonusDmgPercent), DamageType.MAGIC, DamageSource.FromMeleeAttack))
            Apply(new FreezeEffectModel(OwnerModel, target, Row.FreezeDuration));
    }
}

public sealed record Hero3023Skill4Config(
    float ShieldPercent,
    float BonusDmgPercent,
    float BaseStatBuffPercent,
    float TransformDuration = 10,
    float ShieldDuration = 10,
    float FreezeDuration = 1.5f,
    float AspdBuffPercent = 20
)
    : SkillData(
        TransformDuration,
        ShieldPercent,
        ShieldDuration,
        BonusDmgPercent,
        FreezeDuration,
        BaseStatBuffPercent,
        AspdBuffPercent
    )
{
    /// <summary>
    /// Goes by level alone: level 1 gives a shield of 18, damage of 4.5 and a stat raise of 20
    /// percent, level 5 gives 30, 6.5 and 40.
    /// </summary>
    public override Hero3023Skill4Config At(SkillWorth w) => new(15 + 3 * w.Level, 4 + 0.5f * w.Level, 15 + 5 * w.Level);
}

/// <summary>Turns into a mammoth instead of falling, and freezes everybody around. Once, and once in a whole run of the labyrinth.</summary>
public sealed class Hero3023Skill4 : ActiveSkill<Hero3023Skill4Config>
{
    private const float Radius = 3;

    private TimedForm mammoth = null!;
    /// <summary>
    /// Set from Execute until Strike, so it also tells whether a cast still has to be finished.
    /// </summary>
    private IStatusEffect? unharmed;

    protected override bool IsSteady => true;

    protected override void Begin()
    {
        mammoth = new(this, Grow, StopKept) { Look = "beast" };
        CastInsteadOfFalling();
    }

    /// <summary>Only when she would fall.</summary>
    public override bool CheckCondition() => false;

    protected override void Execute()
    {
        unharmed = OwnerModel.Interactable?.GetAffectStatus(
            new ImmortalEffectModel(OwnerModel, OwnerModel, -1) { IgnoreBlock = true }
        );
        // Whatever becomes of the clip.
        CastLifetime.OnEnd(Strike);
        PlayCast();
    }

    /// <summary>
    /// The end of CastLifetime calls this at the latest. The first run clears unharmed, so a second
    /// call changes nothing.
    /// </summary>
    protected override void Strike()
    {
        if (unharmed == null)
            return;
        // Comes off before the check for death, or it would stay on, as it has no time of its own.
        unharmed.Stop();
        unharmed = null;
        if (OwnerModel.IsDead)
            return;
        mammoth.Begin(Row.TransformDuration);
        Figure?.SetAnimation("transform_end", loop: false);
    }

    private void Grow()
    {
        // Taken before the raises, so that Heal fills just what they add: from 1000 to 1200 MaxHp
        // it heals 200.
        float before = OwnerModel.MaxHp;
        foreach (var stat in new[] { StatType.Health, StatType.Armor, StatType.Resistance, StatType.Damage })
            ApplyAndKeep(Raise(OwnerModel, stat, Row.BaseStatBuffPercent, -1));
        ApplyAndKeep(Raise(OwnerModel, StatType.AttackSpeed, Row.AspdBuffPercent, -1));
        // Uses Apply and its own duration, so the end of the mammoth doesn't stop it. Comes after
        // the raise of Health, on which its size depends.
        Apply(new ShieldEffectModel(OwnerModel, OwnerModel, PercentOf(StatType.Health, Row.ShieldPercent), Row.ShieldDuration));
        Heal(OwnerModel, OwnerModel.MaxHp - before);
        PlayVfx("freeze-up", OwnerModel.PosWorld, Radius);
        foreach (var foe in FoesAt(OwnerModel.PosWorld, Radius))
            if (Deal(foe, PercentOf(StatType.Health, Row.BonusDmgPercent), DamageType.MAGIC))
                Apply(new FreezeEffectModel(OwnerModel, foe, Row.FreezeDuration));
    }
}
