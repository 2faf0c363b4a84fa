using Emberhold.Units.States;

namespace Emberhold.Units;

/// <summary>What a unit gives to others by itself: buffs that replace its earlier ones, and marks that count up.</summary>
public abstract partial class CharacterModel
{
    private StatusVisuals? visuals;

    /// <summary>What can be seen of the effects on this unit.</summary>
    internal StatusVisuals Visuals => visuals ??= new(this);

    /// <summary>Raises a stat of a unit, in place of the buff that it has from this kind of unit.</summary>
    public void AddAffectStatBuff(
        CharacterModel? target,
        float valueAffect,
        StatType statType,
        StatModifyType statModifyType,
        float lifeTime
    ) => GetAndAddAffectStatBuff(target, valueAffect, statType, statModifyType, lifeTime);

    /// <summary>The same, answering the running buff; none when the target is dead or refused it.</summary>
    public StatBuffEffect? GetAndAddAffectStatBuff(
        CharacterModel? target,
        float valueAffect,
        StatType statType,
        StatModifyType statModifyType,
        float lifeTime,
        Action? onFinish = null
    )
    {
        if (target is not { IsDead: false, Interactable: { } receiver })
            return null;
        target
            .StatusEffects.Find(effect =>
                !effect.HasFinished
                && effect.StatusEffectModel is StatBuffEffectModel buff
                && buff.StatType == statType
                && buff.SenderModel?.UnitId == UnitId
            )
            ?.Stop();
        return receiver.GetAffectStatus(
                new StatBuffEffectModel(this, target, valueAffect, statType, lifeTime, statModifyType)
                {
                    FinishedEvent = onFinish,
                }
            ) as StatBuffEffect;
    }

    /// <summary>Counts one more on the mark of a type that a unit has, from whomever, or puts the first one there.</summary>
    /// <param name="onTrigger">Told the unit and the new count.</param>
    /// <param name="onBeforeFinish">Told the unit and the last count, when the mark ends.</param>
    public MarkEffect? AddMarkEffect(
        CharacterModel target,
        MarkType markType,
        Action<CharacterModel, int>? onTrigger,
        float lifeTime,
        string? vfx = null,
        Action? onFinish = null,
        bool canResetDuration = false,
        Action<CharacterModel, int>? onBeforeFinish = null
    )
    {
        if (target.Interactable is not { } receiver)
            return null;
        var mark = target.FindMark(markType);
        if (mark != null)
        {
            mark.AddStack(1, canResetDuration);
            onTrigger?.Invoke(target, mark.NumberStack);
            return mark;
        }
        // What a unit counts on itself is nothing bad that somebody could keep off or take away.
        bool isOwn = target == this;
        mark =
            receiver.GetAffectStatus(
                new MarkEffectModel(this, target, markType, lifeTime)
                {
                    FinishedEvent = onFinish,
                    Vfx = vfx,
                    IgnoreBlock = isOwn,
                }
            ) as MarkEffect;
        if (mark == null)
            return null;
        mark.SetOnBeforeComplete(onBeforeFinish);
        onTrigger?.Invoke(target, mark.NumberStack);
        return mark;
    }

    public void StopMarkEffect(CharacterModel target, MarkType markType) => target.FindMark(markType)?.Stop();

    public bool HasMarkEffect(MarkType markType) => FindMark(markType) != null;

    private MarkEffect? FindMark(MarkType markType)
    {
        foreach (var effect in StatusEffects)
            if (!effect.HasFinished && effect is MarkEffect mark && mark.MarkType == markType)
                return mark;
        return null;
    }
}
