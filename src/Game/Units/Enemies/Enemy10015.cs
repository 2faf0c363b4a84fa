namespace Emberhold.Units.Enemies;

/// <summary>Rattlet, a skeleton that has to find all its pieces before it can fight.</summary>
public sealed class Enemy10015 : Enemy
{
    protected override bool IsUnshakable => true;

    public override void Build(UnitModel model, Vector2 position)
    {
        base.Build(model, position);
        Appear();
    }
}
