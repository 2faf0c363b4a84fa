/*
 * Turns the owner's toughness into stuns, shields and counterblows. The first skill drops an anvil
 * whose damage comes from Armor and whose OnHit weakens those it strikes. The second shields the
 * heroes with the least health, and the third covers the owner and one hero and heals them when
 * that cover ends. Each skill stands alone and keeps no state between casts.
 */
using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Eidolons;

// Anvara, The Anvil: stuns with her Armour, and shields the weakest.

public sealed record Eidolon9908Skill1Config(
    float RatioArmorConvert,
    float Cooldown = 10,
    float DurationStun = 1,
    float RatioReduceAtk = 15,
    float DurationReduceAtk = 5
) : SkillData(RatioArmorConvert, DurationStun, RatioReduceAtk, DurationReduceAtk), IHasCooldown
{
    /// <summary>
    /// The stun's worth comes off first, and only the rest is converted into a share of Armor. The
    /// weakening is not charged for here.
    /// </summary>
    public override Eidolon9908Skill1Config At(SkillWorth w) => new(Tidy(w.OfArmor((w.Hit(Cooldown) - StunningAll) * Few)));
}

/// <summary>Falls on the target, stuns all around it and weakens them.</summary>
public sealed class Eidolon9908Skill1 : ActiveSkill<Eidolon9908Skill1Config>
{
    /// <summary>
    /// Falls on the owner's own place when there is no live target. The damage is settled at the
    /// cast, while Flatten runs for each foe when the anvil hits him.
    /// </summary>
    protected override void Strike() =>
        Drop(
            new()
            {
                Falls = "fall-anvil",
                Burst = 2,
                Impact = "",
                OnHit = Flatten,
            },
            LiveTarget ?? OwnerModel,
            GetDamageInfo(PercentOf(StatType.Armor, Row.RatioArmorConvert))
        );

    private void Flatten(CharacterModel foe)
    {
        Apply(new StunEffectModel(OwnerModel, foe, Row.DurationStun));
        Apply(Lower(foe, StatType.Damage, Row.RatioReduceAtk, Row.DurationReduceAtk));
    }
}

public sealed record Eidolon9908Skill2Config(
    float RatioHpConvertShield,
    float Cooldown = 12,
    int NumberAlly = 3,
    float RatioReduceDamage = 20,
    float DurationShield = 6
) : SkillData(RatioHpConvertShield, DurationShield, RatioReduceDamage, NumberAlly), IHasCooldown
{
    public override Eidolon9908Skill2Config At(SkillWorth w) => new(Tidy(w.OfHealth(w.Hit(Cooldown) * 0.6f)));
}

/// <summary>Shields the weakest heroes and keeps blows off them. There is room behind her apron.</summary>
public sealed class Eidolon9908Skill2 : ActiveSkill<Eidolon9908Skill2Config>
{
    protected override void Strike()
    {
        // Weakest means the lowest health in points, not in percent, so a hero with little health
        // at full strength can come before a wounded big one.
        foreach (var hero in Heroes.OrderBy(hero => hero.CurrentHp).Take(Row.NumberAlly))
        {
            Apply(
                new ShieldEffectModel(OwnerModel, hero, PercentOf(StatType.Health, Row.RatioHpConvertShield), Row.DurationShield)
            );
            // Lasts as long as the shield but lessens physical damage only, so magic meets the
            // shield alone.
            Apply(TakesLess(hero, Row.RatioReduceDamage, Row.DurationShield, DamageType.PHYSICS));
        }
    }
}

public sealed record Eidolon9908Skill3Config(
    float RatioCounter,
    float Cooldown = 12,
    float RatioHealing = 10,
    float DurationShield = 6
) : SkillData(1, DurationShield, RatioCounter, RatioHealing), IHasCooldown
{
    /// <summary>
    /// Depends on level alone: 36 at level 1, 42 at level 2.
    /// </summary>
    public override Eidolon9908Skill3Config At(SkillWorth w) => new(30 + 6 * w.Level);
}

/// <summary>Gives back part of what she and the toughest hero take, and then heals both. Whoever hits an anvil hurts his hand.</summary>
public sealed class Eidolon9908Skill3 : ActiveSkill<Eidolon9908Skill3Config>
{
    protected override void Strike()
    {
        // The owner comes first and is covered even if the team has no active hero. The hero is
        // chosen by highest maximum health, not by what he has left.
        foreach (var hero in Team.GetAllHeroActiveMaxHpHighest(OwnerModel.TeamType, 1).Prepend(OwnerModel))
            Apply(
                new CounterEffectModel(OwnerModel, hero, Row.RatioCounter, Row.DurationShield)
                {
                    FinishedEvent = () => Heal(hero, PercentOf(StatType.Health, Row.RatioHealing)),
                    Vfx = "shield",
                }
            );
    }
}
