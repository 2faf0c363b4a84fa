/*
 * Decides whether a status effect may start on a unit, and starts it. Apply first makes the checks
 * that hold for all effects, then those that innate effects and IgnoreBlock skip; after that it
 * adjusts a clone of the model, ends what is replaced and starts the effect in its list. TakeOver
 * starts nothing new: it renews or ends what the same sender has running.
 */
namespace Emberhold.Units.States;

/// <summary>Whether a unit takes an effect, and what becomes of those it has. Effects that have ended count for nothing here.</summary>
public static class EffectRules
{
    /// <summary>Answers the running effect, or none when the unit refuses it.</summary>
    public static IStatusEffect? Apply(CharacterModel unit, StatusEffectModel model, bool isInnate)
    {
        var type = model.StatusEffectType;
        var kind = EffectKind.Of(type);
        // HoldsBack is handed the whole call to repeat, so a later try goes through all the checks
        // again; the caller gets none for now.
        if (unit.IsDead || unit.IsImmune || unit.HoldsBack(type, () => Apply(unit, model, isInnate)))
            return null;
        if (unit.IsOutOfReach && kind.State == EffectStateType.IsDebuff)
            return null;
        if (IsListedAsBlocked(unit.StatusEffects, type) || IsListedAsBlocked(unit.InnateEffects, type))
            return null;
        if (!isInnate && !model.IgnoreBlock && IsBlocked(unit, type, kind))
            return null;

        // The target and the duration are changed below, and the caller's model must not shrink
        // with each use.
        model = model.Clone();
        model.TargetModel = unit;
        if (kind.IsHardCc && unit.GetTotalStatValue(StatType.CcResistant) is > 0 and var resistance)
        {
            if (resistance >= 1)
                return null;
            // 4 seconds against a resistance of 0.25 leave 3.
            model.Duration *= 1 - resistance;
        }

        var effects = unit.StatusEffects;
        // Only a strictly higher priority refuses, so a second stun gets through and replaces the
        // first.
        if (
            kind.Priority > 0
            && effects.Exists(effect => !effect.HasFinished && EffectKind.Of(effect.StatusEffectType).Priority > kind.Priority)
        )
            return null;
        if (!kind.IsStackable)
        {
            // Stopping an effect may run code that shortens the list, so it goes backwards and
            // checks the count again. Innate effects are left running.
            for (int i = effects.Count - 1; i >= 0; i--)
                if (i < effects.Count && effects[i].StatusEffectType == type)
                    effects[i].Stop();
        }

        var running = model.Make();
        running.Start(isInnate ? unit.InnateEffects : effects);
        return running;
    }

    /// <summary>Restarts the sender's earlier effect of the kind and answers it, or ends it and answers none.</summary>
    public static IStatusEffect? TakeOver(CharacterModel unit, StatusEffectModel model, bool isResetTime)
    {
        if (unit.IsDead || unit.IsImmune)
            return null;
        var earlier = unit.StatusEffects.FindLast(effect =>
            !effect.HasFinished
            && effect.StatusEffectType == model.StatusEffectType
            && effect.StatusEffectModel.SenderModel == model.SenderModel
        );
        if (isResetTime)
            earlier?.Restart();
        else
            earlier?.Stop();
        return isResetTime ? earlier : null;
    }

    private static bool IsListedAsBlocked(List<IStatusEffect> effects, StatusEffectType type)
    {
        foreach (var effect in effects)
            if (
                !effect.HasFinished
                && effect.StatusEffectModel is BlockApplyEffectModel block
                && block.ListStatusBlock.Contains(type)
            )
                return true;
        return false;
    }

    private static bool IsBlocked(CharacterModel unit, StatusEffectType type, EffectKind kind)
    {
        if (kind.State == EffectStateType.IsDebuff && unit.IsInBlockDebuff)
        {
            // Told only here; the earlier refusals in Apply are silent.
            unit.EventDebuffBlocked(type);
            return true;
        }
        // CanHeal is asked for Heal alone, so regen still gets onto a unit that can't be healed.
        return kind.State == EffectStateType.IsBuff && unit.IsInBlockBuff
            || kind.IsHardCc && unit.IsInBlockCc
            || type == StatusEffectType.Heal && !unit.CanHeal;
    }
}
