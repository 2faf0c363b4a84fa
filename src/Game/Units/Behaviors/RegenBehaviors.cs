namespace Emberhold.Units.Behaviors;

/// <summary>Out of combat the unit heals by its HpRegen stat, every second until it is full. No unit of the game lists it yet.</summary>
[Serves(CharacterBehaviorType.RegenHp)]
public sealed class CharacterRegenHpBehavior : CharacterBehavior, IUpdateManually
{
    private const float FirstAfter = 0.5f,
        Every = 1;

    private float? left;

    public override bool InitBehavior(UnitModel model, SceneObject transform)
    {
        base.InitBehavior(model, transform);
        OwnerModel.TargetedEvent += _ => Restart();
        OwnerModel.HardCCImpactedEvent += _ => left = null;
        OwnerModel.HardCCStoppedEvent += _ => Restart();
        OwnerModel.HealthChangedEvent += change =>
        {
            if (change.Amount < 0 && left == null)
                Restart();
        };
        return true;
    }

    private void Restart() =>
        left =
            OwnerModel is { IsDead: false, IsBeingTargeted.Type: AttackType.None } && OwnerModel.CurrentHp < OwnerModel.MaxHp
                ? FirstAfter
                : null;

    public void Update()
    {
        if (left == null || (left -= Time.Delta) > 0)
            return;
        left = Every;
        float amount = OwnerModel.GetTotalStatValue(StatType.HpRegen);
        if (amount > 0)
            OwnerModel.BuffHp(amount, DamageType.NONE, DamageSource.FromHpRegen);
        if (OwnerModel.IsDead || OwnerModel.CurrentHp >= OwnerModel.MaxHp)
            left = null;
    }
}

/// <summary>The unit comes back to life by itself after its TimeRespawn. No unit of the game lists it yet.</summary>
[Serves(CharacterBehaviorType.Respawn)]
public sealed class CharacterReviveBehavior : CharacterBehavior
{
    public override bool InitBehavior(UnitModel model, SceneObject transform)
    {
        base.InitBehavior(model, transform);
        OwnerModel.DeathEvent += _ => Respawn().Forget();
        return true;
    }

    private async Task Respawn()
    {
        await Wait.Seconds(OwnerModel.GetTotalStatValue(StatType.TimeRespawn), Lifetime.Token);
        OwnerModel.ReviveCharacter(1);
        OwnerModel.SetUntargetable(false);
    }
}
