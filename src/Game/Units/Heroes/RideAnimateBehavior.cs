using Emberhold.Units.Behaviors;

namespace Emberhold.Units.Heroes;

/// <summary>In one of its outfits the hero rides something while it runs and has nobody to fight.</summary>
/// <param name="skin">The number of the outfit.</param>
/// <param name="form">How the hero looks then: "boat", "cart".</param>
public abstract class RideAnimateBehavior(int skin, string form) : CharacterAnimateBehavior
{
    private bool rides;

    public override void Update()
    {
        base.Update();
        // Whoever is a mammoth walks.
        if (OwnerModel.SkinId != skin || Owner.Form != null)
            return;
        bool mayRide = OwnerModel is { IsDead: false, HasTarget: false, IsPlayingSkill: false, IsOnItsWay: true };
        if (mayRide == rides)
            return;
        rides = mayRide;
        if (rides)
            Owner.Wear(form);
        else
            Owner.TakeOff();
    }
}
