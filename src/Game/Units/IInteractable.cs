using Emberhold.Units.States;

namespace Emberhold.Units;

/// <summary>The hit receiver of a unit: every hit and every status effect enters here.</summary>
public interface IInteractable
{
    UnitModel Model { get; }

    /// <summary>Delivers one hit. All that follows from it has happened when this returns.</summary>
    void GetHit(DamageInfo hit);

    /// <summary>Applies an effect, or answers none when the unit refuses it.</summary>
    /// <param name="isInnate">A part of the unit: no block keeps it off, nobody takes away what helps, no other one of its kind takes its place, and it is never ticked.</param>
    IStatusEffect? GetAffectStatus(StatusEffectModel model, bool isInnate = false);

    /// <summary>Applies an effect in place of the sender's earlier one, or gives that one its time again.</summary>
    IStatusEffect? GetSingleAffectStatus(StatusEffectModel model, bool isResetTime = false);
}
