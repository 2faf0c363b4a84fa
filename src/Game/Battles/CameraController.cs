using Emberhold.Units;
using Emberhold.Units.Targeting;

namespace Emberhold.Battles;

/// <summary>
/// Looks at the team's leader, leans towards whom he fights, and stays
/// on the map. It goes with the map that it was made for.
/// </summary>
/// <param name="size">Half the height that it shows; 0 for as near as the player likes it.</param>
public sealed class CameraController(GameMap map, float size = 0) : Component
{
    /// <summary>Shows all of a small field, from one edge to the other.</summary>
    public const float WholeField = 9.6f;

    private const float Haste = 5;

    /// <summary>How far of the way to his target, and how calmly: who shoots from afar shall see whom he hits.</summary>
    private const float Lean = 0.45f,
        LeanHaste = 1.5f,
        Ahead = 0.8f;

    /// <summary>What the bars of a battle cover, in design units, and how much is seen below the leader at least: friends who shoot stand there.</summary>
    private const float Bars = 370,
        Footing = 3;

    /// <summary>In units of the world: a boss so close to the leader is fought, or will be.</summary>
    private const float AtHand = 7;

    /// <summary>How far and how long the picture shakes: easy, normal, hard.</summary>
    private static readonly (float Reach, float Seconds)[] Shakes = [(0.06f, 0.15f), (0.12f, 0.25f), (0.25f, 0.4f)];

    private static CameraController? instance;
    private Tween? zoom;
    private Vector2 seen = map.Start,
        lean;
    private float shakeReach,
        shakeSeconds,
        shakeLeft;

    /// <summary>None where there is no battle.</summary>
    public static CameraController? Instance => instance.Exists() ? instance : null;

    /// <summary>Where it looks instead of at the team, while somebody else is to be seen.</summary>
    public Vector2? Watched { get; set; }

    /// <summary>The middle of what the camera frames.</summary>
    public Vector2 TeamCentre => Team.Leader?.PosWorld ?? seen;

    protected override void OnEnabled()
    {
        instance = this;
        Camera.Instance.Size = size > 0 ? size : Player.CampaignUserData.CameraSize;
        Look();
    }

    protected override void LateFrame()
    {
        var middle = Watched ?? Team.MiddleOfFight ?? seen;
        if (Watched == null && BossAtHand() is { } boss)
            middle.Y = Math.Max(middle.Y, HeightFor(boss) - lean.Y);
        seen = Vector2.Lerp(seen, middle, 1 - MathF.Exp(-Haste * Time.Delta));
        var wanted =
            Watched != null ? default
            : Team.Leader is { IsMoving: false, CurrentTargetedTarget: { IsDead: false } foe } leader
                ? (foe.PosWorld - leader.PosWorld) * Lean
            : Team.Leader is { IsOnItsWay: true } walker ? walker.MoveDirection * Ahead
            : default;
        // The bars cover the upper edge: the field's middle lies below them. At home the chest lies at the lower one.
        wanted.Y +=
            Battle.IsInMapIdle ? (Ui.IsBroad ? -0.8f : 0)
            : Ui.IsBroad ? 1.1f
            : 0.4f;
        lean = Vector2.Lerp(lean, wanted, 1 - MathF.Exp(-LeanHaste * Time.Delta));
        shakeLeft = Math.Max(shakeLeft - Time.Delta, 0);
        float reach = shakeLeft > 0 ? shakeReach * shakeLeft / shakeSeconds : 0;
        Camera.Instance.Shake =
            reach > 0 ? new Vector2(GameRandom.Looks.Float(-1, 1), GameRandom.Looks.Float(-1, 1)) * reach : default;
        Look();
    }

    /// <summary>The town, or whatever comes next, is seen as it was before.</summary>
    protected override void OnDisabled()
    {
        zoom?.Kill();
        if (instance == this)
            (instance, Camera.Instance.Shake, Camera.Instance.Size) = (null, default, WholeField);
    }

    public void ChangeCameraSizeSmooth(float size, float seconds)
    {
        zoom?.Kill();
        zoom = Tweens.Value(Camera.Instance.Size, size, seconds, now => Camera.Instance.Size = now, Lifetime).Ease(Ease.OutQuad);
    }

    /// <summary>A blow that shakes less doesn't calm a stronger one.</summary>
    public void ShakeCamera(int strength)
    {
        var (reach, seconds) = Shakes[Math.Clamp(strength, 0, Shakes.Length - 1)];
        if (shakeLeft > 0 && shakeReach * shakeLeft / shakeSeconds > reach)
            return;
        (shakeReach, shakeSeconds, shakeLeft) = (reach, seconds, seconds);
    }

    /// <summary>The most dangerous foe is seen up to the head, wherever the team runs.</summary>
    private static Character? BossAtHand()
    {
        if (Team.Leader is { } leader && !Battle.IsInMapIdle)
            foreach (var unit in FieldUnits.Instance.All)
                if (
                    unit.CharacterModel is { IsBoss: true, IsDead: false, TeamType: TeamType.Enemy } boss
                    && Vector2.Distance(boss.PosWorld, leader.PosWorld) < AtHand
                )
                    return unit;
        return null;
    }

    /// <summary>So high that the bars leave his head free, as long as the team is seen.</summary>
    private float HeightFor(Character boss)
    {
        float half = Camera.Instance.View.Height / 2,
            head = Vector2.Transform(boss.EffectHeadPoint, boss.Owner.WorldMatrix).Y;
        return Math.Min(head + Bars / Camera.Instance.Zoom - half, TeamCentre.Y + half - Footing);
    }

    private void Look() => Camera.Instance.Position = map.Confine(seen + lean);
}
