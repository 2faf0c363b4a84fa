/*
 * Raises the attack speed of the allies in range. Begin makes the range, CheckCondition holds the
 * skill back while it is empty, and Strike goes through whoever is in it.
 */
using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;
using Emberhold.Units.Targeting;

namespace Emberhold.Units.Enemies;

// Pepperkin, Court Pepper Pot: makes its friends faster.

public sealed record Enemy6003Skill1Config(float Cooldown = 12, float SkillRange = 5, float BonusAspd = 25, float Duration = 5)
    : SkillData,
        IHasCooldown;

/// <summary>Makes its friends attack faster. It's the pepper.</summary>
public sealed class Enemy6003Skill1 : ActiveSkill<Enemy6003Skill1Config>
{
    private RangeUnit friends = null!;

    protected override void Begin() => friends = AlliesIn(Row.SkillRange);

    public override bool CheckCondition() => base.CheckCondition() && !friends.IsEmpty;

    protected override void Strike()
    {
        // Goes through a copy, so the loop holds even if the targets change meanwhile.
        foreach (var friend in friends.Targets.ToArray())
        {
            // Two of its kind don't add up.
            var running = friend.StatusEffects.Find(effect =>
                !effect.HasFinished
                && effect.StatusEffectModel is StatBuffEffectModel { StatType: StatType.AttackSpeed } buff
                && buff.SenderModel?.UnitId == OwnerModel.UnitId
            );
            // The sender needs only the same UnitId, so another of the kind renews the time too:
            // three of them still give 25, not 75.
            if (running != null)
                running.Restart();
            else
                Apply(Raise(friend, StatType.AttackSpeed, Row.BonusAspd, Row.Duration));
        }
    }
}
