namespace Emberhold.Units.Behaviors;

/// <summary>Takes hits like any unit, reports them, and is as good as new afterwards.</summary>
public class DummyInteractableBehavior : CharacterInteractableBehavior
{
    protected override void PushEventAfterTakeDamage(in DamageInfo hit, float shieldOld, float hpOld)
    {
        float dealt = GetDealtDamage(shieldOld, hpOld);
        OwnerModel.SetCurrentHp(OwnerModel.MaxHp, DamageSource.FromCheat);
        PushDamageEvents(hit, dealt);
        if (OwnerModel.IsDead)
            OwnerModel.Die(hit, dealt);
    }
}
