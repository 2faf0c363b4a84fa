/*
 * Gives a hero a wave that drags foes along, a boost for the strongest, pearls that stun, and a
 * dragon form. Three of the four skills measure their effects by her MaxHp or Resistance, or both,
 * and the wave by MaxHp alone. The form comes from Hero3032Skill4, which counts the other skills
 * she uses and, while it lasts, takes over the shots of her normal attack. Begin resets state and
 * hooks events, Strike runs at each use, and effects kept by one use are ended by StopKept before
 * the next begins.
 */
using Emberhold.Config;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Meiru, Jade Dragon Dowager: heals the strongest, drags foes along, and is a dragon now and then.

public sealed record Hero3032Skill1Config(
    float DmgPercent,
    float Cooldown = 12,
    float HealPercent = 30,
    float ShieldPercent = 1.5f,
    float ShieldDuration = 6
) : SkillData(DmgPercent, HealPercent, ShieldPercent, ShieldDuration), IHasCooldown
{
    public override Hero3032Skill1Config At(SkillWorth w) => new(Tidy(w.OfHealth(w.Hit(Cooldown) * 0.2f)));
}

/// <summary>Hits foes in a line and drags them along, and heals and shields the team by it. It's a river.</summary>
public sealed class Hero3032Skill1 : ActiveSkill<Hero3032Skill1Config>
{
    private const float Length = 10,
        Push = 2,
        PushSeconds = 0.5f;

    /// <summary>
    /// The foes this wave has already hurt. Each lifts the shield just once, however often the wave
    /// hurts him.
    /// </summary>
    private readonly HashSet<CharacterModel> wet = [];
    private ShieldEffect? shield;

    protected override void Begin()
    {
        // Forgets a shield from before, so that Rise starts with a new one.
        shield = null;
        OwnerModel.OnDealDamage += blow =>
        {
            // Other hits of hers pass through this event too, and must neither heal nor shield.
            if ((blow.Source & Source) == 0)
                return;
            if (wet.Add(blow.Target))
                Rise();
            // Unlike the shield, this happens at every hit of the wave. Each friend gets the full
            // part: 400 damage at 30 percent heals each by 120.
            foreach (var friend in Friends)
                Heal(friend, blow.Damage * Row.HealPercent / 100);
            if (SpecialSoulbound<Soulbound600531DataItem>() is { } teacup && !blow.Target.IsDead)
                blow.Target.Interactable?.GetSingleAffectStatus(
                    TakesMore(blow.Target, teacup.DmgAdd, teacup.Duration),
                    isResetTime: true
                );
        };
    }

    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        // Only after the target is sure, so a use that finds nobody leaves the old shield
        // standing. Ending it here makes Rise build a new one, and clearing wet lets the same foes
        // count again.
        StopKept();
        wet.Clear();
        var way = (target.PosWorld - OwnerModel.PosWorld).Direction();
        Shoot(Wave(way), GetDamageInfo(OwnerModel.MaxHp * Row.DmgPercent / 100, target));
    }

    /// <summary>
    /// The push follows the wave's own direction, not the line from her to each foe, so all are
    /// carried the same way.
    /// </summary>
    private StraightProjectileOver Wave(Vector2 way) =>
        new()
        {
            Look = "shot-wave",
            Length = Length,
            Direction = way,
            Radius = 0.6f,
            OnHit = foe => Apply(new KnockBackEffectModel(OwnerModel, foe, foe.PosWorld + Push * way, PushSeconds)),
        };

    /// <summary>Each one more makes the same shield stronger, and lets it begin anew.</summary>
    private void Rise()
    {
        float amount = OwnerModel.MaxHp * Row.ShieldPercent / 100;
        // Also true when there is no shield yet or the last one was refused, so the next foe tries
        // again. With 10000 MaxHp and 1.5 percent, three foes make it 150, then 300, then 450.
        if (shield is not { HasFinished: false })
            shield = ApplyAndKeep(new ShieldEffectModel(OwnerModel, OwnerModel, amount, Row.ShieldDuration)) as ShieldEffect;
        else
        {
            shield.AddShield(amount);
            shield.Restart();
        }
    }
}

public sealed record Hero3032Skill2Config(
    float HealPercent,
    float BuffAtkPercent,
    float Cooldown = 12,
    int NumberBuff = 2,
    float Duration = 6,
    float HpTrigger = 60
) : SkillData(NumberBuff, HealPercent, BuffAtkPercent, Duration, HpTrigger), IHasCooldown
{
    /// <summary>
    /// The heal goes through OfHealth and the boost through OfResistance, matching the stats Strike
    /// takes them from.
    /// </summary>
    public override Hero3032Skill2Config At(SkillWorth w) =>
        new(Tidy(w.OfHealth(w.Hit(Cooldown) * 0.4f)), Tidy(w.OfResistance(w.Boost(Cooldown, Duration) * 0.3f)));
}

/// <summary>Heals and strengthens the strongest heroes. As long as she feels well herself, she won't hear a no.</summary>
public sealed class Hero3032Skill2 : ActiveSkill<Hero3032Skill2Config>
{
    protected override void Strike()
    {
        // Ends the boosts of the last use, so that they don't add up on a hero chosen twice.
        StopKept();
        // Settled once, before anybody is healed. Asked inside the loop, a heal on herself could
        // change the answer for the next hero. Exactly 60 percent is enough.
        bool nothingBlocksIt = OwnerModel.HpPercent >= Row.HpTrigger / 100;
        // The boost to Damage is measured by her Resistance, not by the hero's own Damage: 200
        // Resistance at 25 percent gives 50.
        float heal = OwnerModel.MaxHp * Row.HealPercent / 100,
            strength = PercentOf(StatType.Resistance, Row.BuffAtkPercent);
        foreach (var hero in Strongest(Heroes).Take(Row.NumberBuff))
        {
            Apply(new HealEffectModel(OwnerModel, hero, heal) { IgnoreBlock = nothingBlocksIt });
            ApplyAndKeep(RaiseBy(hero, StatType.Damage, strength, Row.Duration, ignoreBlock: nothingBlocksIt));
        }
    }
}

public sealed record Hero3032Skill3Config(
    float DmgPercent,
    float Cooldown = 10,
    int Number = 3,
    float StunDuration = 0.5f,
    float RemoveShieldChance = 30
) : SkillData(Number, DmgPercent, StunDuration, RemoveShieldChance), IHasCooldown
{
    public override Hero3032Skill3Config At(SkillWorth w) => new(Tidy(w.OfResistance((w.Hit(Cooldown) - 50) * Few)));
}

/// <summary>Hits and stuns the nearest foes with a pearl each, and may break their shields. They are heavier than they look.</summary>
public sealed class Hero3032Skill3 : NearSkill<Hero3032Skill3Config>
{
    private const float Radius = 1.2f;

    protected override float Reach => OwnerModel.GetTotalStatValue(StatType.AttackRange);

    protected override void Strike()
    {
        // One pearl for each foe, nearest first. With fewer than Number in reach, fewer are
        // thrown.
        foreach (var foe in Near.GetListClosestTarget(OwnerModel.PosWorld, Row.Number))
            Shoot(Pearl(), GetDamageInfo(PercentOf(StatType.Resistance, Row.DmgPercent), foe));
    }

    private CurveProjectile Pearl() =>
        new()
        {
            Look = "shot-orb-{element}",
            Burst = Radius,
            Impact = "burst-{element}",
            OnHit = Crack,
        };

    private void Crack(CharacterModel foe)
    {
        Apply(new StunEffectModel(OwnerModel, foe, Row.StunDuration));
        // Rolled for each foe hit, and it doesn't matter whether the stun took hold.
        if (Luck(Row.RemoveShieldChance))
            foe.RemoveAllShield();
    }
}

public sealed record Hero3032Skill4Config(
    float DmgPercent,
    int SkillCount = 5,
    float Duration = 8,
    int RemoveDebuff = 1,
    float DebuffPercent = 4,
    float DebuffDuration = 4,
    int MaxStack = 5
) : SkillData(SkillCount, Duration, RemoveDebuff, DmgPercent, DebuffPercent, DebuffDuration, MaxStack)
{
    public override Hero3032Skill4Config At(SkillWorth w) => new(Tidy(w.OfResistance(50 * w.Share)));
}

/// <summary>Every few skills she is a dragon for a while, who frees friends of what weakens them, and splashes. Nine centuries of manners.</summary>
public sealed class Hero3032Skill4 : ActiveSkill<Hero3032Skill4Config>
{
    private const float Splash = 1.5f;

    /// <summary>
    /// Picked from the enum once for the class, so a new type that EffectHelper calls a debuff is
    /// blocked without a change here.
    /// </summary>
    private static readonly StatusEffectType[] Debuffs =
    [
        .. Enum.GetValues<StatusEffectType>().Where(type => EffectHelper.GetStateType(type) == EffectStateType.IsDebuff),
    ];

    private TimedForm dragon = null!;
    /// <summary>
    /// Skills used since the last dragon, not counting this one or those used during it.
    /// </summary>
    private int skills;

    protected override void Begin()
    {
        skills = 0;
        dragon = new(this, Grow, Shrink) { Look = "dragon" };
        // The slowing is set anew from the count: at 4 percent, two stacks slow by 8 and the full
        // five by 20.
        StackedDebuff awe = new(Row.MaxStack, (foe, count) =>
            Lower(foe, StatType.AttackSpeed, count * Row.DebuffPercent, Row.DebuffDuration)
        );
        OwnerModel.OnDealDamage += blow =>
        {
            // Any hit she lands as a dragon adds a stack, be it from a shot or a skill.
            if (dragon.IsOn && !blow.Target.IsDead)
                awe.Add(blow.Target);
        };
        OwnerModel.OnExecuteSkill += id =>
        {
            if (id != SkillId && !dragon.IsOn)
                skills++;
        };
        // Breathe is asked about her shots and answers true when it has sent one off itself.
        Unit.GetBehavior<CharacterAttackBehavior>()?.Shots.Add(Breathe);
    }

    public override bool CheckCondition() => base.CheckCondition() && skills >= Row.SkillCount && !dragon.IsOn;

    protected override void Strike()
    {
        // Skills beyond the needed count are lost: after seven it still starts again from 0.
        skills = 0;
        dragon.Begin(Row.Duration);
    }

    private void Grow()
    {
        PlayVfx("burst-{element}", OwnerModel.PosWorld, 2);
        // What already weakens her is cleared first, and the block below then keeps new debuffs
        // away. Friends only lose RemoveDebuff of theirs, picked at random.
        OwnerModel.ClearAllDebuffEffect();
        foreach (var friend in Friends)
            friend.ClearRandomDebuffEffect(Row.RemoveDebuff);
        ApplyAndKeep(new BlockApplyEffectModel(OwnerModel, OwnerModel, Debuffs, -1) { Vfx = "", IgnoreBlock = true });
    }

    private void Shrink()
    {
        // The block is kept by Grow and ends here, together with the form.
        StopKept();
        PlayVfx("pop", OwnerModel);
    }

    private bool Breathe(DamageInfo shot)
    {
        if (!dragon.IsOn)
            return false;
        // The extra goes on top of the shot's own damage: 300 Resistance at 40 percent adds 120.
        // It must be added before Shoot sends the shot off with its splash.
        shot.Damage += PercentOf(StatType.Resistance, Row.DmgPercent);
        Shoot(new StraightProjectile { Burst = Splash, Impact = "burst-{element}" }, shot);
        return true;
    }
}
