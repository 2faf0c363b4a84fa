/*
 * Builds the four skills of a healer from pairs: a config record, whose At turns a SkillWorth into
 * numbers, and a skill class that reads them through Row. The first two work on friends and the
 * foes beside them, the third revives a fallen hero in a task that outlasts the cast, and the
 * fourth hangs on the owner's events. Timed effects go through ApplyAndKeep, so that StopKept can
 * end the last round before a new one starts. Handlers added along with an effect are taken off in
 * its FinishedEvent.
 */
using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Henna, Phoenix Mother: heals, keeps heroes from falling, and wakes those who have.

public sealed record Hero3013Skill1Config(float Duration, float BonusAttackPercent, float Cooldown = 25)
    : SkillData(Duration, BonusAttackPercent),
        IHasCooldown
{
    /// <summary>
    /// A Share of 0.25 gives a bonus of 25 percent; Cooldown isn't passed and takes its default.
    /// </summary>
    public override Hero3013Skill1Config At(SkillWorth w) => new(w.Count(2, 3), Tidy(100 * w.Share));
}

/// <summary>Keeps all friends from falling for a while, and adds her Damage to their attacks. Nobody lies down before she says so.</summary>
public sealed class Hero3013Skill1 : ActiveSkill<Hero3013Skill1Config>
{
    protected override void Strike()
    {
        // Ends the last cast's effects first, so that their FinishedEvent takes Help off again.
        // Otherwise a friend could carry Help twice and add the damage twice to one attack.
        StopKept();
        foreach (var friend in Friends)
        {
            ImmortalEffectModel awake = new(OwnerModel, friend, Row.Duration)
            {
                FinishedEvent = () => friend.OnDealDamage -= Help,
            };
            // Help goes on after the effect was accepted, since its FinishedEvent is what removes
            // it. With a null result nothing would ever take the handler off.
            if (ApplyAndKeep(awake) != null)
                friend.OnDealDamage += Help;
        }
    }

    private void Help(Blow blow)
    {
        // The extra hit below goes out as FromOther, which must not count as an attack, or it
        // could set off Help again.
        if (!blow.Source.IsAttack())
            return;
        // Taken from her own Damage, not the friend's: at 200 Damage and 40 percent it is 80.
        float damage = PercentOf(StatType.Damage, Row.BonusAttackPercent);
        // The friend who struck stays the attacker of the extra hit. A target without Interactable
        // gets none.
        blow.Target.Interactable?.GetHit(
            blow.Attacker!.GetDamageInfo(damage, DamageType.DIRECT, DamageSource.FromOther, blow.Attacker, blow.Target)
        );
    }
}

public sealed record Hero3013Skill2Config(
    float HealBonusPercentAtk,
    float BonusAtkPercent,
    float Cooldown = 12,
    int NumberTarget = 2,
    float StunDuration = 0.5f
) : SkillData(HealBonusPercentAtk, NumberTarget, BonusAtkPercent, StunDuration), IHasCooldown
{
    public override Hero3013Skill2Config At(SkillWorth w) =>
        new(Tidy(w.Hit(Cooldown) * 0.5f), Tidy(w.OfTheirHealth(w.Hit(Cooldown) * 0.15f)));
}

/// <summary>Heals the most hurt friends, and hits and stuns the foes beside them. Nobody stands too close to her chicks.</summary>
public sealed class Hero3013Skill2 : ActiveSkill<Hero3013Skill2Config>
{
    private const float Radius = 1.8f;

    /// <summary>
    /// The healing hangs on the cue and the harm on Strike. Both read Chicks for themselves, so
    /// they may pick different friends when health changes in between.
    /// </summary>
    protected override void Begin() => OnCue("heal", _ =>
        {
            foreach (var friend in Chicks)
                Heal(friend, PercentOf(StatType.Damage, Row.HealBonusPercentAtk));
        });

    /// <summary>
    /// Sorted anew at each read, lowest HpPercent first. With fewer friends than NumberTarget, Take
    /// gives those there are.
    /// </summary>
    private CharacterModel[] Chicks => [.. Friends.OrderBy(friend => friend.HpPercent).Take(Row.NumberTarget)];

    protected override void Strike()
    {
        foreach (var friend in Chicks)
        {
            PlayVfx("phoenix-wings", friend.PosWorld, Radius);
            // A foe standing near two of the chosen friends is hit once for each. The stun follows
            // only where Deal returns true.
            foreach (var foe in FoesAt(friend.PosWorld, Radius))
                if (Deal(foe, foe.MaxHp * Row.BonusAtkPercent / 100, DamageType.MAGIC))
                    Apply(new StunEffectModel(OwnerModel, foe, Row.StunDuration));
        }
    }
}

public sealed record Hero3013Skill3Config(
    float BonusAtkPercent,
    float Cooldown = 60,
    float BonusCritPercent = 15,
    float Duration = 8
) : SkillData(BonusAtkPercent, BonusCritPercent, Duration), IHasCooldown
{
    public override Hero3013Skill3Config At(SkillWorth w) => new(Tidy(100 * w.Share));
}

/// <summary>Wakes a fallen hero, stronger than before. There is breakfast.</summary>
public sealed class Hero3013Skill3 : ActiveSkill<Hero3013Skill3Config>, IWakingSkill
{
    private const float WakeSeconds = 2,
        CallDistance = 7,
        Near = 3;

    public int Rank => 1;

    public bool CanWake => MySkillModel is { IsReady: true } && OwnerModel is { CheckCanUseSkill: true, HasTarget: true };

    public override bool CheckCondition() =>
        base.CheckCondition() && Waking.Next(OwnerModel.TeamType) != null && Waking.IsTurnOf(this);

    protected override void Strike()
    {
        // Looks again for the fallen, because CheckCondition ran earlier and the list may be empty
        // or null by now. Forget lets Strike return while the waking goes on.
        if (Waking.Fallen(OwnerModel.TeamType) is { Count: > 0 } napping)
            Wake(RandomUtils.Random(napping)!).Forget();
    }

    /// <summary>Goes on when she falls meanwhile.</summary>
    private async Task Wake(CharacterModel hero)
    {
        // The rest must wait for the revival, since it moves and strengthens a hero who has to be
        // standing.
        await hero.ReviveCharacterDelay(WakeSeconds, 1);
        if (SpecialSoulbound<Soulbound600512DataItem>() is { } egg)
            Apply(new ImmortalEffectModel(OwnerModel, hero, egg.ImmortalDuration));
        // A hero 8 away is brought to within 3 of her; one at exactly 7 stays where he is.
        if (Vector2.Distance(hero.PosWorld, OwnerModel.PosWorld) > CallDistance)
            hero.Character!.SetPositionUnit(GamePlayHelper.GetValidPointInRange(OwnerModel.PosWorld, Near));
        Apply(Raise(hero, StatType.Damage, Row.BonusAtkPercent, Row.Duration));
        Apply(Raise(hero, StatType.CritChance, Row.BonusCritPercent, Row.Duration));
    }
}

public sealed record Hero3013Skill4Config(
    float BonusAspValue,
    int NumberSkillTrigger = 3,
    float BonusDuration = 6,
    float ReduceAtkPercent = 10,
    float ReduceDuration = 4
) : SkillData(NumberSkillTrigger, BonusAspValue, BonusDuration, ReduceAtkPercent, ReduceDuration)
{
    public override Hero3013Skill4Config At(SkillWorth w) => new(Tidy(w.BoostAll(12, BonusDuration)));
}

/// <summary>Every few skills all heroes get faster, and her attacks weaken foes. She shakes herself, and everybody wakes up a little more.</summary>
public sealed class Hero3013Skill4 : PassiveSkill<Hero3013Skill4Config>
{
    /// <summary>
    /// Her own haste from the last Shake. The weakening of foes depends on this one, not on the
    /// haste of other heroes.
    /// </summary>
    private IStatusEffect? own;

    protected override void Begin()
    {
        own = null;
        Tally skills = new(this, Row.NumberSkillTrigger, Shake);
        OwnerModel.OnExecuteSkill += _ => skills.Count();
        StackedDebuff tickled = new(1, (foe, _) => Lower(foe, StatType.Damage, Row.ReduceAtkPercent, Row.ReduceDuration));
        OwnerModel.OnDealDamage += blow =>
        {
            // A finished or missing haste, a hit that is no attack, and a dead target all leave
            // the foe as he is.
            if (own is { HasFinished: false } && blow.Source.IsAttack() && !blow.Target.IsDead)
                tickled.Add(blow.Target);
        };
    }

    private void Shake()
    {
        // Ends the old haste before the new one. Should hers then be refused, own still points at
        // the old effect.
        StopKept();
        foreach (var hero in Heroes)
            if (
                ApplyAndKeep(Raise(hero, StatType.AttackSpeed, Row.BonusAspValue, Row.BonusDuration)) is { } buff
                && hero == OwnerModel
            )
                own = buff;
    }
}
