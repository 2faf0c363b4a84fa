using Emberhold.Battles;
using Emberhold.Shared;

namespace Emberhold.Units.Field;

/// <summary>A tree or a mine that heroes work on, blow by blow, until it gives what it holds.</summary>
public sealed class ObjectInteractable(ObjectModel model) : Component
{
    /// <summary>A felled tree lies before its wood is there.</summary>
    private const float FallSeconds = 0.7f;

    private static readonly Vector2 Head = new(0, 1.2f);

    private Prop? prop;

    public ObjectModel Model => model;
    public bool IsSpent => model.ObjectState == ObjectState.Destroyed;

    protected override void Created()
    {
        model.OwnerTransform = Owner;
        prop = Owner.Get<Prop>();
    }

    protected override void OnEnabled() => FieldObjects.Instance.Workable.Add(this);

    protected override void OnDisabled() => FieldObjects.Instance.Workable.Remove(this);

    /// <summary>One blow, however strong. What falls when all is decided wouldn't be anybody's.</summary>
    public void GetHit()
    {
        if (IsSpent || !Battle.UnitsAct)
            return;
        prop?.Hit();
        SoundManager.PlaySound(model.TeamType == TeamType.Wood ? SoundType.ChopTree : SoundType.DigRuby);
        DamageFloatingTextController.Instance?.Show(NumberKind.Hit, 1, model.PosWorld + Head);
        if (--model.CurrentDestroyHits < 1)
            Spend();
    }

    /// <summary>It breaks at once. The reward and the claim belong together: a battle that is won keeps both, one that is left neither.</summary>
    public void Spend()
    {
        if (IsSpent)
            return;
        (model.ObjectState, model.CurrentDestroyHits) = (ObjectState.Destroyed, 0);
        FieldObjects.Instance.Workable.Remove(this);
        prop?.Spend();
        bool isTree = model.TeamType == TeamType.Wood;
        if (isTree)
            SoundManager.PlaySound(SoundType.TreeFall);
        if (model.Rewards is [var first, ..])
            Drops.Collect(first.Reward, model.PosWorld, delay: isTree ? FallSeconds : 0);
        this.PostEvent(isTree ? EventDispatcherIDs.CutTree : EventDispatcherIDs.ClaimMine, model.UnitId);
    }
}
