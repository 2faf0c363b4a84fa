using Emberhold.Battles;
using Emberhold.Shared;
using Emberhold.UserData;
using SkiaSharp;

namespace Emberhold.Units.Field;

/// <summary>A chest that opens when somebody stays beside it. Whoever walks off begins anew, and when all is decided it is too late.</summary>
/// <param name="visitor">Who that is; the team's leader, when nothing is said.</param>
public sealed class ChestObject(ChestObjectModel model, Func<Vector2>? visitor = null) : Visual
{
    private readonly Func<Vector2> visitor = visitor ?? (() => Team.Leader?.PosWorld ?? Team.Anchor);
    private float near;

    public ChestObjectModel Model => model;
    public bool IsOpen { get; private set; }

    /// <summary>Somebody stays beside it.</summary>
    public bool IsOpening => near > 0 && !IsOpen;

    protected override float Reach => 160;

    protected override void Created()
    {
        Order = 100;
        model.OwnerTransform = Owner;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (!IsOpen)
            FieldObjects.Instance.Closed.Add(this);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        FieldObjects.Instance.Closed.Remove(this);
    }

    protected override void Frame()
    {
        if (IsOpen || !Battle.UnitsAct)
            return;
        if (Vector2.Distance(visitor(), Owner.WorldPosition) >= model.RangeDetect)
            near = 0;
        else if ((near += Time.Delta) >= model.TimeTrigger)
            Open();
    }

    /// <summary>Opens at once: each of its rewards is rolled for by itself.</summary>
    public void Open()
    {
        if (IsOpen)
            return;
        IsOpen = true;
        FieldObjects.Instance.Closed.Remove(this);
        Owner.Get<Prop>()?.Spend();
        SoundManager.PlaySound(SoundType.ChestUnlock);
        List<int> won =
        [
            .. Enumerable.Range(0, model.Rewards.Count).Where(i => RandomUtils.GetBool(model.Rewards[i].ResourceRate)),
        ];
        Give(won);
        foreach (int i in won)
            Drops.Throw(model.Rewards[i].Reward, Owner.WorldPosition);
        this.PostEvent(EventDispatcherIDs.OpenChest, 1);
        model.CallbackOpen?.Invoke(won);
    }

    private void Give(List<int> won)
    {
        ResourceDataExtra[] rewards = [.. won.Select(i => model.Rewards[i].Reward)];
        if (Battle.ModeType != ModeType.None)
        {
            Battle.RewardDrops.AddRange(rewards);
            return;
        }
        Player.CampaignUserData.ClaimChestInTown(model.UnitId);
        PopupUtils.ShowPopupReward(RewardUtils.AddRewards(rewards, "hall_map"));
    }

    protected override void Draw(Pen pen)
    {
        if (!IsOpen)
            OpeningBar.Draw(pen, near / model.TimeTrigger);
    }
}

/// <summary>Shows how far a chest is from being open, or what looks like one.</summary>
public sealed class OpeningBar : Visual
{
    /// <summary>0 shows nothing.</summary>
    public float Share { get; set; }

    protected override float Reach => 160;

    protected override void Created() => Order = 100;

    protected override void Draw(Pen pen) => Draw(pen, Share);

    internal static void Draw(Pen pen, float share)
    {
        if (share <= 0)
            return;
        var bar = SKRect.Create(-63, -150, 126, 16);
        pen.Draw("ui/bar", bar, 15, scale: 0.53f);
        pen.Fill("ui/bar-fill", bar, Math.Clamp(bar.Width * share, bar.Height, bar.Width), 15, Tint.Gold, 0.53f);
    }
}
