using Emberhold.Units.Views;

namespace Emberhold.Units.Enemies;

/// <summary>A foe that is something else until it wakes: a chest, a hill, a toy. It does nothing by then.</summary>
public abstract class Sleeper : Enemy
{
    /// <summary>It fights like any other from now on.</summary>
    public bool IsAwake { get; private set; }

    /// <summary>How it looks meanwhile: the part behind its number in the looks.</summary>
    protected abstract string Disguise { get; }

    /// <summary>Nobody takes it for a foe meanwhile.</summary>
    protected virtual bool IsHidden => true;

    public override void Build(UnitModel model, Vector2 position)
    {
        base.Build(model, position);
        IsAwake = IsDummy;
        if (IsAwake)
            return;
        CharacterModel.SetUntargetable(IsHidden);
        Wear(Disguise);
        Pose("idle");
        Owner.GetInChildren<CharacterHealthBar>()?.SetVisibility(false);
    }

    public override void UpdateManually()
    {
        if (!IsAwake && !CharacterModel.IsDead && Battle.UnitsAct)
            Watch();
        base.UpdateManually();
    }

    /// <summary>Every frame until something wakes it.</summary>
    protected abstract void Watch();

    /// <summary>It stands, and begins to fight.</summary>
    protected virtual void Rise() { }

    /// <summary>It shows who it is.</summary>
    public virtual void WakeUp()
    {
        if (IsAwake)
            return;
        IsAwake = true;
        TakeOff();
        Appear()
            .OnEnd(() =>
            {
                if (!CharacterModel.IsDead)
                    Rise();
            });
        Owner.GetInChildren<CharacterHealthBar>()?.SetVisibility(CharacterModel is not EnemyModel { IsBoss: true });
        CharacterModel.SetUntargetable(false);
    }
}
