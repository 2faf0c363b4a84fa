/*
 * Shortens or lengthens running skill cooldowns once, at the moment an effect begins. A
 * CooldownModel holds the amount and the skill, Make wraps it in a CooldownEffect, and that
 * effect's Begin starts the model's Change. The two sealed models differ only in the
 * StatusEffectType they pass, and Change reads its direction from that.
 */
namespace Emberhold.Units.Effects;

/// <summary>Changes once how long skills still wait; what remains for a moment is its picture.</summary>
public abstract class CooldownModel(
    StatusEffectType type,
    CharacterModel? sender,
    CharacterModel target,
    float seconds,
    int skillId,
    Action? finished,
    string? vfx,
    bool ignoreBlock
) : StatusEffectModel(type, sender, target, ShownSeconds, finished, vfx, ignoreBlock)
{
    private const float ShownSeconds = 0.7f;

    internal override string Details => $"{seconds} | Skill: {(skillId == -1 ? "All" : $"{skillId}")} | ";

    internal override StatusEffect Make() => new CooldownEffect(this);

    internal async Task Change()
    {
        // A target without a living view has no cooldowns to touch, so nothing changes.
        if (TargetModel.Character is not { } unit || !unit.Exists())
            return;
        // The skills must be there before their cooldowns can change, so the change may land later
        // than Begin.
        await unit.GetListAllSkillAsync();
        // The type gives the direction, not the sign: 3 seconds with CooldownExtend adds 3.
        if (StatusEffectType == StatusEffectType.CooldownExtend)
            unit.ExtendCurrentCooldownSkill(seconds, skillId);
        else
            unit.ReduceCurrentCooldownSkill(seconds, skillId);
    }
}

/// <param name="skillId">-1 stands for all skills.</param>
public sealed class CooldownReduceEffectModel(
    CharacterModel? sender,
    CharacterModel target,
    float reduceValue,
    int skillId = -1,
    Action? finished = null,
    string? vfx = null,
    bool ignoreBlock = false
) : CooldownModel(StatusEffectType.CooldownReduce, sender, target, reduceValue, skillId, finished, vfx, ignoreBlock);

/// <param name="skillId">-1 stands for all skills.</param>
public sealed class CooldownExtendEffectModel(
    CharacterModel? sender,
    CharacterModel target,
    float extendValue,
    int skillId = -1,
    Action? finished = null,
    string? vfx = null,
    bool ignoreBlock = false
) : CooldownModel(StatusEffectType.CooldownExtend, sender, target, extendValue, skillId, finished, vfx, ignoreBlock);

internal sealed class CooldownEffect(CooldownModel model) : StatusEffect<CooldownModel>(model)
{
    /// <summary>
    /// Begin doesn't wait for Change, and nothing here gives the seconds back at the end.
    /// </summary>
    protected override void Begin() => Model.Change().Forget();
}
