/*
 * Two skills that strike one live target through Hit. The first deals a row of shares, one for
 * each blow, with a counter that lasts through a single use. The second strikes once with a raised
 * percent and may add bleeding.
 */
using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Zaffi, Sabre Dancer: many cuts at one foe, some of which bleed.

public sealed record Hero1005Skill1Config(float[] BonusAttackPercent, float Cooldown = 10)
    : SkillData(BonusAttackPercent.Sum()),
        IHasCooldown
{
    /// <summary>
    /// The shares add up to 1, so the cuts split one worth: 200 gives 40, 40, 40 and 80 before
    /// Tidy.
    /// </summary>
    public override Hero1005Skill1Config At(SkillWorth w) =>
        new([
            Tidy(w.Hit(Cooldown) * 0.2f),
            Tidy(w.Hit(Cooldown) * 0.2f),
            Tidy(w.Hit(Cooldown) * 0.2f),
            Tidy(w.Hit(Cooldown) * 0.4f),
        ]);
}

/// <summary>Cuts the target several times, each cut with its own share.</summary>
public sealed class Hero1005Skill1 : ActiveSkill<Hero1005Skill1Config>
{
    public override bool MoveToUse => true;

    private int cut;

    protected override bool HasManyBlows => true;

    protected override void Execute()
    {
        // Goes back to the first share before the base runs, so no use starts where the last one
        // ended.
        cut = 0;
        base.Execute();
    }

    protected override void Strike()
    {
        // Blows beyond the last share do nothing. A blow without a live target doesn't use up its
        // share.
        if (cut < Row.BonusAttackPercent.Length && LiveTarget is { } target)
            Hit(target, Row.BonusAttackPercent[cut++]);
    }
}

public sealed record Hero1005Skill2Config(
    float BonusAttackPercent,
    int NumberAttackTrigger = 4,
    float BleedChance = 30,
    float BleedDuration = 4
) : SkillData(NumberAttackTrigger, BonusAttackPercent, BleedChance, BleedDuration)
{
    public override Hero1005Skill2Config At(SkillWorth w) => new(Tidy(400 * w.Share - 24));
}

/// <summary>Every few attacks one cuts deeper, and the wound may bleed.</summary>
public sealed class Hero1005Skill2 : CountedSkill<Hero1005Skill2Config>
{
    public override bool MoveToUse => true;

    protected override int Every => Row.NumberAttackTrigger;

    protected override void Strike()
    {
        // The bonus comes on top of a full attack: 50 makes 150. Luck is only tried when Hit
        // returns true.
        if (LiveTarget is { } target && Hit(target, 100 + Row.BonusAttackPercent) && Luck(Row.BleedChance))
            Apply(new BleedEffectModel(OwnerModel, target, Row.BleedDuration));
    }
}
