/*
 * Moves the cooldowns of a unit's skills, one or all, by a number of seconds. The two public
 * models only fix the effect type; Make wraps either in a CooldownEffect, whose Begin starts
 * Change, and Change picks the direction by that type.
 */
namespace Emberhold.Units.States;

/// <summary>Changes once how long skills still wait; what remains for a moment is its picture.</summary>
public abstract class CooldownModel(
    StatusEffectType type,
    CharacterModel? sender,
    CharacterModel target,
    float seconds,
    int skillId
) : StatusEffectModel(type, sender, target, ShownSeconds)
{
    /// <summary>
    /// Given to the base as the lifetime, so it doesn't depend on how many seconds the cooldown
    /// moves.
    /// </summary>
    private const float ShownSeconds = 0.7f;

    internal override string Details => $"{seconds} | Skill: {(skillId == -1 ? "All" : $"{skillId}")} | ";

    internal override StatusEffect Make() => new CooldownEffect(this);

    internal async Task Change()
    {
        if (TargetModel.Character is not { } unit || !unit.Exists())
            return;
        // The returned list goes unused; the wait itself matters, as the cooldowns are changed
        // only after it.
        await unit.GetListAllSkillAsync();
        if (StatusEffectType == StatusEffectType.CooldownExtend)
            unit.ExtendCurrentCooldownSkill(seconds, skillId);
        else
            unit.ReduceCurrentCooldownSkill(seconds, skillId);
    }
}

/// <param name="skillId">-1 stands for all skills.</param>
public sealed class CooldownReduceEffectModel(CharacterModel? sender, CharacterModel target, float reduceValue, int skillId = -1)
    : CooldownModel(StatusEffectType.CooldownReduce, sender, target, reduceValue, skillId);

/// <param name="skillId">-1 stands for all skills.</param>
public sealed class CooldownExtendEffectModel(CharacterModel? sender, CharacterModel target, float extendValue, int skillId = -1)
    : CooldownModel(StatusEffectType.CooldownExtend, sender, target, extendValue, skillId);

internal sealed class CooldownEffect(CooldownModel model) : StatusEffect<CooldownModel>(model)
{
    /// <summary>
    /// Not awaited: Begin can return before the cooldowns have changed.
    /// </summary>
    protected override void Begin() => Model.Change().Forget();
}
