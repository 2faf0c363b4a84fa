using Emberhold.Units.Team;
using Emberhold.UserData;

namespace Emberhold.Battle;

/// <summary>Looks at the team's leader and never beyond the map. It goes with the map that it was made for.</summary>
public sealed class CameraController(GameMap map) : Component
{
    private const float Haste = 5;

    /// <summary>How far and how long the picture shakes: easy, normal, hard.</summary>
    private static readonly (float Reach, float Seconds)[] Shakes = [(0.06f, 0.15f), (0.12f, 0.25f), (0.25f, 0.4f)];

    private static CameraController? instance;
    private Tween? zoom;
    private Vector2 seen = map.Start;

    /// <summary>None where there is no battle.</summary>
    public static CameraController? Instance => instance.Exists() ? instance : null;

    /// <summary>Stands still where the whole field is seen.</summary>
    public bool CanMoveCamera { get; set; } = true;

    /// <summary>The middle of what the camera frames.</summary>
    public Vector2 TeamCentre => LeaderHeroManager.Instance.Leader?.PosWorld ?? seen;

    protected override void Created()
    {
        instance = this;
        Camera.Instance.Size = BaseUserData.Instance.CampaignUserData.CameraSize;
        Look();
    }

    protected override void LateFrame()
    {
        if (CanMoveCamera) seen = Vector2.Lerp(seen, TeamCentre, 1 - MathF.Exp(-Haste * Time.Delta));
        Look();
    }

    protected override void Destroyed() => Camera.Instance.Shake = default;

    /// <summary>The team is somewhere else at once.</summary>
    public void UpdatePosCamera(Vector2 place)
    {
        seen = place;
        Look();
    }

    public void ChangeCameraSizeSmooth(float size, float seconds)
    {
        zoom?.Kill();
        zoom = Tweens.Value(Camera.Instance.Size, size, seconds, now => Camera.Instance.Size = now, Lifetime).Ease(Ease.OutQuad);
    }

    /// <summary>Somebody else leads now.</summary>
    public void FollowLeader() => CanMoveCamera = true;

    public void ShakeCamera(int strength)
    {
        var (reach, seconds) = Shakes[Math.Clamp(strength, 0, Shakes.Length - 1)];
        Tweens.Value(reach, 0, seconds, left => Camera.Instance.Shake = new Vector2(GameRandom.Looks.Float(-1, 1), GameRandom.Looks.Float(-1, 1)) * left, Lifetime);
    }

    private void Look() => Camera.Instance.Position = map.Confine(seen);
}
