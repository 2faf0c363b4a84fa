/*
 * Gives one eidolon a shield for all friends, a heal on every few ranged attacks and a way to
 * revive fallen heroes. The shield and the heal are measured by his own MaxHp, so his health
 * decides what each friend gets. Reviving is paid for with gems: he starts with a full store,
 * gains more when heroes of the other side die, and wakes one hero at a time when it is his turn.
 */
using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Eidolons;

// Aurelin, The Dawn: shields and heals the team, and wakes the fallen.

public sealed record Eidolon9912Skill1Config(
    float RatioConvertHp,
    float Cooldown = 10,
    float DurationShield = 6,
    int NumberHeroSupport = 2
) : SkillData(RatioConvertHp, DurationShield, NumberHeroSupport), IHasCooldown
{
    public override Eidolon9912Skill1Config At(SkillWorth w) => new(Tidy(w.OfHealth(w.Hit(Cooldown) * 0.5f)));
}

/// <summary>Shields all friends, who can't burn or be stunned meanwhile. He spreads his wings.</summary>
public sealed class Eidolon9912Skill1 : ActiveSkill<Eidolon9912Skill1Config>
{
    private static readonly StatusEffectType[] Kept = [StatusEffectType.Burn, StatusEffectType.Stun];

    protected override void Strike()
    {
        // With 5000 MaxHp and a ratio of 10 each friend gets a shield of 500; it is not split
        // among them.
        float shield = OwnerModel.MaxHp * Row.RatioConvertHp / 100;
        bool nothingBlocksIt =
            Team.GetAllHero(OwnerModel.TeamType).Count(hero => hero.ClassHero == UnitClass.Supporter) >= Row.NumberHeroSupport;
        foreach (var friend in Friends)
        {
            Apply(new ShieldEffectModel(OwnerModel, friend, shield, Row.DurationShield) { IgnoreBlock = nothingBlocksIt });
            // A second effect with its own time: nothing here ends it when the shield is used up
            // early.
            Apply(
                new BlockApplyEffectModel(OwnerModel, friend, Kept, Row.DurationShield)
                {
                    Vfx = "",
                    IgnoreBlock = nothingBlocksIt,
                }
            );
        }
    }
}

public sealed record Eidolon9912Skill2Config(float RatioConvertHp, int StackAttackTrigger = 4)
    : SkillData(StackAttackTrigger, RatioConvertHp)
{
    public override Eidolon9912Skill2Config At(SkillWorth w) => new(Fine(w.OfHealth(w.Hit(StackAttackTrigger) * 0.2f)));
}

/// <summary>Every few attacks he heals all friends and takes something bad off each. He sings.</summary>
public sealed class Eidolon9912Skill2 : NthAttackSkill<Eidolon9912Skill2Config>
{
    protected override int Every => Row.StackAttackTrigger;

    /// <summary>
    /// Melee attacks do not bring the next heal closer.
    /// </summary>
    protected override bool Fits(AttackType type) => type == AttackType.AttackRange;

    protected override void Strike()
    {
        foreach (var friend in Friends)
        {
            // Healed before the debuff is cleared, so that debuff is still on the friend while the
            // heal is worked out.
            Heal(friend, OwnerModel.MaxHp * Row.RatioConvertHp / 100);
            friend.ClearRandomDebuffEffect(1);
        }
    }
}

public sealed record Eidolon9912Skill3Config(int MaxFireGemReturn, float RatioConvertHp, float Cooldown = 15, int MaxFireGem = 2)
    : SkillData(MaxFireGem, RatioConvertHp, Cooldown, MaxFireGemReturn),
        IHasCooldown
{
    /// <summary>
    /// The health given back grows with the level: at level 5 it is 25 + 25 = 50 percent.
    /// </summary>
    public override Eidolon9912Skill3Config At(SkillWorth w) => new(w.Count(1, 2), 25 + 5 * w.Level);
}

/// <summary>Wakes fallen heroes for a gem each. Beaten heroes of the other side leave him some.</summary>
public sealed class Eidolon9912Skill3 : ReflexSkill<Eidolon9912Skill3Config>, IWakingSkill
{
    private const float WakeSeconds = 2;

    private Charges gems = null!;
    /// <summary>
    /// Counts the gems gained since Begin and is not lowered when one is spent, so MaxFireGemReturn
    /// limits the whole build.
    /// </summary>
    private int found;
    private bool isWaking;

    /// <summary>After all heroes who could do it.</summary>
    public int Rank => 2;

    public bool CanWake => MySkillModel is { IsReady: true } && gems.Count > 0;

    /// <summary>One after the other.</summary>
    protected override bool CooldownWaits => isWaking;

    protected override void Begin()
    {
        (found, isWaking) = (0, false);
        gems = new(this, "gem-ready") { Count = Row.MaxFireGem };
        MessageManager.Instance.SubscriberGlobal<CharacterDiedMessage>(
            message =>
            {
                // A death while the store is full is passed over before found goes up, so it uses
                // up none of the allowed returns.
                if (
                    message.CharacterModel is not HeroModel fallen
                    || fallen.TeamType == OwnerModel.TeamType
                    || gems.Count >= Row.MaxFireGem
                    || found >= Row.MaxFireGemReturn
                )
                    return;
                found++;
                gems.Count++;
            },
            BuildLifetime
        );
    }

    public override bool CheckCondition() =>
        base.CheckCondition() && gems.Count > 0 && Waking.Next(OwnerModel.TeamType) != null && Waking.IsTurnOf(this);

    /// <summary>
    /// CheckCondition has just made sure that Next is not null, so it must hold before this runs.
    /// </summary>
    protected override void Act() => Wake(Waking.Next(OwnerModel.TeamType)!).Forget();

    private async Task Wake(CharacterModel hero)
    {
        // Set before the wait, because CooldownWaits reads it while the hero is being woken.
        isWaking = true;
        try
        {
            await hero.ReviveCharacterDelay(WakeSeconds, Row.RatioConvertHp / 100);
            // Paid only once the revival has gone through: if the wait throws, the gem stays, and
            // the finally block still lets the cooldown go on.
            gems.Count--;
        }
        finally
        {
            isWaking = false;
        }
    }
}
