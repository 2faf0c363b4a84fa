using Emberhold.Units.States;

namespace Emberhold.Units;

/// <summary>Whether others can get at the unit, and whether they can stop it.</summary>
public abstract partial class CharacterModel
{
    private readonly List<Action> heldBack = [];
    private int timesAway,
        timesSteady;
    private bool isHidden;

    /// <summary>Others must not choose it as a target.</summary>
    public bool Untargetable => isHidden || IsOutOfReach;

    /// <summary>Hits go by, save those that kill at once, and debuffs too.</summary>
    public bool IsOutOfReach => timesAway > 0;

    /// <summary>What would stop it waits.</summary>
    public bool IsSteady => timesSteady > 0;

    /// <summary>Takes the body off the layer that others search, or puts it back. Whoever has seen it already still hits it.</summary>
    public void SetUntargetable(bool isUntargetable)
    {
        isHidden = isUntargetable;
        ShowBody();
    }

    /// <summary>Nobody finds, hurts or stops the unit by then. Several reasons may hold it at once.</summary>
    public void KeepOutOfReach(Lifetime until)
    {
        timesAway++;
        ShowBody();
        until.OnEnd(() =>
        {
            timesAway--;
            ShowBody();
        });
    }

    /// <summary>Stuns and the like that come by then wait for it, and last their full time afterwards.</summary>
    public void KeepSteady(Lifetime until)
    {
        timesSteady++;
        until.OnEnd(() =>
        {
            if (--timesSteady > 0)
                return;
            Action[] waiting = [.. heldBack];
            heldBack.Clear();
            // Whoever has left the field is no longer stunned.
            if (Character is { HasDisposed: false })
                foreach (var effect in waiting)
                    effect();
        });
    }

    /// <summary>An effect asks whether it must wait; then it comes back by itself.</summary>
    internal bool HoldsBack(StatusEffectType type, Action apply)
    {
        if (!IsSteady || !EffectHelper.IsHardCc(type) && type != StatusEffectType.Enchant)
            return false;
        heldBack.Add(apply);
        return true;
    }

    private void ShowBody()
    {
        if (Character.Exists())
            Character.SetLayerBody(Untargetable ? TeamType.None : TeamType);
    }
}
