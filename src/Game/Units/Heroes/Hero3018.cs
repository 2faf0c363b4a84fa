/*
 * Gives one hero four skills, each a config record with its numbers and a skill class that reads
 * them through Row. A record's At works out the percents from a SkillWorth and leaves the other
 * parameters at their defaults. Three skills are active and do their work in Strike; two of them
 * keep what they apply and end it with StopKept at the next cast. The passive one sets up its
 * parts in Begin: a SideBuff, a Watch that chooses who gets it, and a Tally that calls Strike
 * after enough skills.
 */
using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Ora, Keeper of the Late Clock: heals, speeds up and protects her friends' time.

public sealed record Hero3018Skill1Config(float HealPercent, float Cooldown = 12, float HpTrigger = 50)
    : SkillData(HealPercent, HpTrigger),
        IHasCooldown
{
    /// <summary>
    /// Only HealPercent is worked out here; the new record has the default Cooldown of 12 and
    /// HpTrigger of 50.
    /// </summary>
    public override Hero3018Skill1Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * 0.4f));
}

/// <summary>Heals all friends and takes off what weakens them, as soon as one needs it. She turns the hand back to before it hurt.</summary>
public sealed class Hero3018Skill1 : ActiveSkill<Hero3018Skill1Config>
{
    private const float ClockRadius = 1.6f;

    private Predicate<CharacterModel> isUnwell = null!;

    /// <summary>
    /// HpPercent is a fraction and HpTrigger a percent: 50 becomes 0.5, and a friend at exactly
    /// half counts. A debuff is enough even at full health. Row is read at each call, so the test
    /// follows the current row.
    /// </summary>
    protected override void Begin() => isUnwell = friend => friend.HpPercent <= Row.HpTrigger / 100 || friend.IsInDebuff;

    public override bool CheckCondition() => base.CheckCondition() && Team.FindInTeam(OwnerModel.TeamType, isUnwell) != null;

    protected override void Strike()
    {
        PlayVfx("late-clock", OwnerModel.PosWorld, ClockRadius);
        var friends = Friends;
        // One unwell friend lets the skill go, but all in Friends are healed, the healthy ones
        // too.
        foreach (var friend in friends)
        {
            Heal(friend, PercentOf(StatType.Damage, Row.HealPercent));
            friend.ClearAllDebuffEffect();
        }
        // The shorter cooldowns need the Soulbound item; without it the cast ends with the
        // healing.
        if (SpecialSoulbound<Soulbound600517DataItem>() is not { } watch)
            return;
        foreach (var friend in Strongest(friends).Take(watch.NumberBuff))
            Apply(new CooldownReduceEffectModel(OwnerModel, friend, watch.ReduceCooldown));
    }
}

public sealed record Hero3018Skill2Config(
    float CritChanceBuff,
    float CritDamageBuff,
    float Cooldown = 12,
    int NumberBuff = 2,
    float Duration = 6
) : SkillData(NumberBuff, CritChanceBuff, CritDamageBuff, Duration), IHasCooldown
{
    public override Hero3018Skill2Config At(SkillWorth w) =>
        new(Tidy(w.Boost(Cooldown, Duration) * 0.35f), Tidy(w.Boost(Cooldown, Duration) * 0.9f));
}

/// <summary>Gives the strongest friends more critical hits. Now.</summary>
public sealed class Hero3018Skill2 : ActiveSkill<Hero3018Skill2Config>
{
    protected override void Strike()
    {
        // Ends the buffs of the cast before, so a new cast replaces them and doesn't add to them.
        StopKept();
        foreach (var friend in Strongest(Friends).Take(Row.NumberBuff))
        {
            // Raise takes the percent as it stands, while the effect in HitsHarder takes a
            // fraction: 40 goes in there as 0.4.
            ApplyAndKeep(Raise(friend, StatType.CritChance, Row.CritChanceBuff, Row.Duration, vfx: "buff-crit"));
            ApplyAndKeep(HitsHarder(friend));
        }
    }

    /// <summary>Her clock multiplies what critical hits add.</summary>
    private StatBuffEffectModel HitsHarder(CharacterModel friend) =>
        new(OwnerModel, friend, Row.CritDamageBuff / 100, StatType.CritDamage, Row.Duration, StatModifyType.TotalMultiply);
}

public sealed record Hero3018Skill3Config(
    float HealPercent,
    float Cooldown = 15,
    int NumberBuff = 2,
    float HealInterval = 1,
    float Duration = 5
) : SkillData(NumberBuff, HealPercent, Duration), IHasCooldown
{
    public override Hero3018Skill3Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * 0.16f));
}

/// <summary>Heals the weakest friends for a while and keeps bad effects off them: minutes in which nothing happens to them.</summary>
public sealed class Hero3018Skill3 : ActiveSkill<Hero3018Skill3Config>
{
    protected override void Strike()
    {
        StopKept();
        // Worked out once, before the loop, so each chosen friend gets the same heal.
        float heal = PercentOf(StatType.Damage, Row.HealPercent);
        foreach (var friend in Team.GetListTeamActiveCurrentHealth(OwnerModel.TeamType, Row.NumberBuff))
        {
            ApplyAndKeep(new RegenEffectModel(OwnerModel, friend, heal, Row.Duration, Row.HealInterval));
            ApplyAndKeep(new BlockDebuffEffectModel(OwnerModel, friend, Row.Duration));
        }
    }
}

public sealed record Hero3018Skill4Config(
    float ShieldPercent,
    int NumberPassive = 2,
    int NumberTrigger = 4,
    float Duration = 6,
    float CooldownReduce = 1,
    int NumberActive = 2
) : SkillData(NumberPassive, NumberTrigger, ShieldPercent, Duration, CooldownReduce, NumberActive)
{
    /// <summary>
    /// This passive has no Cooldown, so a fixed 20 goes where the active skills pass theirs.
    /// </summary>
    public override Hero3018Skill4Config At(SkillWorth w) => new(Tidy(w.OfResistance(w.Hit(20) * 0.25f)));
}

/// <summary>
/// Keeps some heroes' skills from being delayed, and every few skills
/// they get a shield and shorter cooldowns. Her clocks are fast.
/// </summary>
public sealed class Hero3018Skill4 : PassiveSkill<Hero3018Skill4Config>
{
    private const float LookSeconds = 0.5f;

    /// <summary>
    /// The heroes covered besides herself, strongest first. The Watch replaces the array as a
    /// whole, and the SideBuff's lambda reads it.
    /// </summary>
    private CharacterModel[] punctual = [];

    protected override void Begin()
    {
        punctual = [];
        // She is let in by the first test and left out of the Watch's choice, so she doesn't take
        // one of the NumberPassive places.
        SideBuff clocks = new(this, hero =>
            hero == OwnerModel || punctual.Contains(hero)
                ? [new BlockApplyEffectModel(OwnerModel, hero, [StatusEffectType.CooldownExtend], -1) { Vfx = "" }]
                : []
        )
        {
            IsInnate = true,
        };
        _ = new Watch(this, () =>
        {
            CharacterModel[] strongest = [.. Strongest(Heroes.Where(hero => hero != OwnerModel)).Take(Row.NumberPassive)];
            // The order counts in SequenceEqual: the same two heroes with their places changed
            // refresh as well. If nothing has changed, the effects are left alone until the next
            // look.
            if (strongest.SequenceEqual(punctual))
                return;
            // Has to come before Refresh, because the lambda decides by what is in punctual.
            punctual = strongest;
            clocks.Refresh();
        }) { Every = LookSeconds };
        Tally skills = new(this, Row.NumberTrigger, Strike);
        OwnerModel.OnExecuteSkill += _ => skills.Count();
    }

    /// <summary>The hour.</summary>
    private void Strike()
    {
        // Prepend comes after Take, so she is in whatever her strength, and NumberActive counts
        // only the others: with 2, up to three heroes get the shield.
        foreach (var friend in Strongest(Others).Take(Row.NumberActive).Prepend(OwnerModel))
        {
            Apply(new ShieldEffectModel(OwnerModel, friend, PercentOf(StatType.Resistance, Row.ShieldPercent), Row.Duration));
            Apply(new CooldownReduceEffectModel(OwnerModel, friend, Row.CooldownReduce));
        }
    }
}
