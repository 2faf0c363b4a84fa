/*
 * Gives one eidolon the power to charm foes and turns those charms into gains for the heroes. Two
 * skills charm, one around her and one by chance on attacks, and both go through Charm, which
 * keeps the list of running charms on the unit. The passive turns the length of that list into
 * Damage for the strongest heroes. The remaining skill makes foes take more harm, more still if
 * they are charmed, and heals the heroes by what it dealt.
 */
using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Eidolons;

/// <summary>Rosamar, The Rose: charms foes, and the heroes gain by it.</summary>
public sealed class Eidolon9913 : Eidolon
{
    /// <summary>
    /// May still hold charms that have ended, so the number has to be read through Admirers, which
    /// drops them first.
    /// </summary>
    private readonly List<IStatusEffect> charms = [];

    /// <summary>Foes who love her at the moment.</summary>
    public int Admirers
    {
        get
        {
            charms.RemoveAll(charm => charm.HasFinished);
            return charms.Count;
        }
    }

    /// <summary>Some refuse it.</summary>
    public void Charm(CharacterModel foe, float seconds)
    {
        // Only a charm that took hold is kept: a foe without Interactable, or a result that is
        // null or already finished, adds nothing.
        if (
            foe.Interactable?.GetAffectStatus(new EnchantEffectModel(CharacterModel, foe, seconds)) is
            { HasFinished: false } charm
        )
            charms.Add(charm);
    }
}

public sealed record Eidolon9913Skill1Config(
    float AtkBuffPercent,
    float Cooldown = 8,
    float EnchantDuration = 2.5f,
    float BuffDuration = 8
) : SkillData(null, EnchantDuration, AtkBuffPercent, BuffDuration), IHasCooldown
{
    public override Eidolon9913Skill1Config At(SkillWorth w) => new(Tidy(w.BoostAll(12, 6) * 1.5f));
}

/// <summary>Charms foes nearby, and strengthens the heroes. They stop, and smell her.</summary>
public sealed class Eidolon9913Skill1 : ActiveSkill<Eidolon9913Skill1Config>
{
    private const float Radius = 3.5f;

    public override bool MoveToUse => true;

    protected override void Begin() => OwnerModel.DeathEvent += _ => StopKept();

    protected override void Execute()
    {
        // Takes off the buffs of the last cast, so that those from the coming Strike replace them
        // and don't add up.
        StopKept();
        base.Execute();
    }

    protected override void Strike()
    {
        foreach (var foe in FoesAt(OwnerModel.PosWorld, Radius))
            ((Eidolon9913)Unit).Charm(foe, Row.EnchantDuration);
        foreach (var hero in Heroes)
            ApplyAndKeep(Raise(hero, StatType.Damage, Row.AtkBuffPercent, Row.BuffDuration));
    }
}

public sealed record Eidolon9913Skill2Config(
    float AtkMresPercent,
    float Cooldown = 6,
    float DmgAddPercent = 20,
    float Duration = 5,
    float HealPercent = 40,
    float TriggerPercent = 40
) : SkillData(null, AtkMresPercent, DmgAddPercent, Duration, HealPercent, TriggerPercent), IHasCooldown
{
    public override Eidolon9913Skill2Config At(SkillWorth w) => new(Tidy(w.OfResistance(w.Hit(10) * Few)));
}

/// <summary>Hits foes around the target, who take more harm for a while, which heals her heroes. It's a rose with thorns.</summary>
public sealed class Eidolon9913Skill2 : ActiveSkill<Eidolon9913Skill2Config>
{
    private const float Radius = 1.8f;

    /// <summary>
    /// Damage dealt by this skill since the last share-out. The listener in Begin adds to it blow
    /// by blow, and Share empties it.
    /// </summary>
    private float taken;

    protected override void Begin()
    {
        taken = 0;
        OwnerModel.OnDealDamage += blow =>
        {
            if (blow.Source == Source)
                taken += blow.Damage;
        };
    }

    protected override void Strike()
    {
        // The damage is magic but grows with her Resistance, not with her Damage.
        if (LiveTarget is { } target)
            Shoot(Rose(), GetDamageInfo(PercentOf(StatType.Resistance, Row.AtkMresPercent), target, type: DamageType.MAGIC));
    }

    private StraightProjectile Rose() =>
        new()
        {
            Impact = "burst-{element}",
            Burst = Radius,
            OnHit = Prick,
            OnLand = (_, _) => Share(),
        };

    private void Prick(CharacterModel foe)
    {
        // The higher value replaces the lower one: a charmed foe takes 40 percent more, not 60.
        float more = foe.HasEffect(StatusEffectType.Enchant) ? Row.TriggerPercent : Row.DmgAddPercent;
        Apply(TakesMore(foe, more, Row.Duration, vfx: "debuff-armour"));
    }

    private void Share()
    {
        // Blows of 300 and 200 make 500, and at 40 percent every hero is healed by 200, not by a
        // part of it.
        float heal = taken * Row.HealPercent / 100;
        taken = 0;
        if (heal == 0)
            return;
        foreach (var hero in Heroes)
            Heal(hero, heal);
    }
}

public sealed record Eidolon9913Skill3Config(
    float AtkBuffPercent,
    float TriggerChance = 15,
    float EnchantDuration = 1,
    int NumberBuff = 2
) : SkillData(TriggerChance, EnchantDuration, NumberBuff, AtkBuffPercent)
{
    public override Eidolon9913Skill3Config At(SkillWorth w) => new(Tidy(20 * w.Share));
}

/// <summary>Now and then an attack charms, and the best heroes get Damage for each who is charmed. Everyone loves her, sooner or later.</summary>
public sealed class Eidolon9913Skill3 : PassiveSkill<Eidolon9913Skill3Config>
{
    protected override void Begin()
    {
        var rose = (Eidolon9913)Unit;
        OwnerModel.OnDealDamage += blow =>
        {
            // The luck is tried only for attacks, so damage from her skills can't charm by this
            // way.
            if (blow.Source.IsAttack() && Luck(Row.TriggerChance))
                rose.Charm(blow.Target, Row.EnchantDuration);
        };
        // Three admirers at 20 percent each give 60 percent to each of the two strongest heroes.
        // The stack has no practical upper limit.
        StackedBuff pride = new(this, int.MaxValue, admirers =>
            Strongest(Heroes).Take(Row.NumberBuff).Select(hero => Raise(hero, StatType.Damage, admirers * Row.AtkBuffPercent, -1))
        );
        // Charms run out without a word to this skill, so the number is taken afresh from Admirers
        // each time.
        _ = new Watch(this, () => pride.Set(rose.Admirers));
    }
}
