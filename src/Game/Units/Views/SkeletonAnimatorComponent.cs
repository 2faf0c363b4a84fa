using Emberhold.Battles;

namespace Emberhold.Units.Views;

/// <summary>
/// The figure of a unit or of an animated thing on the field, under the names that the game uses. Units
/// with clips of their own derive from it and answer <see cref="GetAnimationName(AnimationType)"/>.
/// </summary>
public class SkeletonAnimatorComponent : Component, IAnimation
{
    private static readonly string[] BaseNames =
    [
        "idle",
        "attack_melee",
        "attack_range",
        "run",
        "die",
        "skill_1",
        "skill_2",
        "skill_3",
        "skill_4",
        "earn_wood",
        "earn_stone",
    ];

    private static readonly string[] MeleeNames = ["attack_melee", "attack_melee_1", "attack_melee_2", "attack_melee_3"];

    private static readonly string[] RangeNames =
    [
        "attack_range",
        "attack_range_1",
        "attack_range_2",
        "attack_range_3",
        "attack_range_1_90",
        "attack_range_2_90",
        "attack_range_3_90",
    ];

    private readonly Dictionary<string, Action> listeners = [];
    private readonly Dictionary<string, Action<float>> dataListeners = [];

    public FigurePlayer Figure { get; private set; } = null!;

    /// <summary>Looks the same from both sides.</summary>
    public bool IgnoreFlip { get; set; }

    public int SkinId { get; private set; }
    public bool IsVisible => Figure.IsVisible;
    public float Speed
    {
        get => Figure.Speed;
        set => Figure.Speed = value;
    }

    public Vector4 ColorTint
    {
        get => Figure.Tint;
        set => Figure.Tint = value;
    }

    protected override void Created()
    {
        Figure = Owner.GetOrAdd<FigurePlayer>();
        Owner.GetOrAdd<FigureVisual>();
        Figure.Happened += OnEvent;
    }

    // --- looks ---

    /// <summary>The skins of a unit count from 0. Every build begins with this, so whoever listened to the last one is forgotten.</summary>
    public void SetSkin(UnitModel unit)
    {
        SkinId = unit.SkinId;
        Figure.Look = unit.Look;
        ColorTint = Vector4.One;
        listeners.Clear();
        dataListeners.Clear();
    }

    public void SetFlip(bool isFaceRight)
    {
        if (!IgnoreFlip)
            Owner.Scale = Owner.Scale with { X = MathF.Abs(Owner.Scale.X) * (isFaceRight ? 1 : -1) };
    }

    /// <summary>A hidden figure goes on playing, and its blows still land.</summary>
    public void SetVisible(bool isVisible) => Figure.IsVisible = isVisible;

    public void Flash(Vector4 tint, float seconds) => Figure.Flash(tint, seconds);

    // --- names ---

    public virtual string GetAnimationName(AnimationType type) =>
        type switch
        {
            AnimationType.Appear => "appear",
            AnimationType.End => "end",
            AnimationType.Jump => "jump",
            _ => (uint)type < BaseNames.Length ? BaseNames[(int)type] : "",
        };

    /// <summary>Who rides runs on other legs.</summary>
    private bool Turns => Figure.Knows("run") && Figure.Knows("run_90");

    public virtual string GetAnimationName(AnimationType type, Direction direction) =>
        (type, direction) switch
        {
            (AnimationType.Move, Direction.Up) when Turns => "run_90",
            (AnimationType.Move, Direction.Down) when Turns => "run_270",
            _ => GetAnimationName(type),
        };

    public IReadOnlyList<string> GetAttackMeleeAnimationNames() => MeleeNames;

    public IReadOnlyList<string> GetAttackRangeAnimationNames() => RangeNames;

    public string GetAnimationNameCurrent() => Figure.Current;

    public float GetAnimationLength(string animationName) => animationName.Length > 0 ? Figure.LengthOf(animationName) : 0;

    public float GetAnimationLength(AnimationType type) => GetAnimationLength(GetAnimationName(type));

    // --- playing ---

    public void SetAnimation(string animationName, bool loop, string animEnd = "", bool loopAnimEnd = false, float timeScale = 1)
    {
        if (animationName.Length == 0)
            return;
        Figure.Show(animationName, loop, timeScale);
        if (animEnd.Length > 0)
            Figure.Queue(animEnd, loopAnimEnd);
    }

    /// <summary>Ends when the animation has played once, or when another took its place. Only the first calls back.</summary>
    public async Task SetAnimationAsync(
        string animationName,
        CancellationToken token,
        bool loop = false,
        Action? callback = null,
        float timeScale = 1
    )
    {
        if (animationName.Length == 0 || Figure.Current == animationName && animationName is "idle" or "run")
            return;
        if (loop)
        {
            TaskCompletionSource round = new();
            Figure.Play(animationName, loop: true, timeScale).Completed += _ => round.TrySetResult();
            await round.Task.WaitAsync(token);
        }
        else
        {
            var playing = Figure.PlayAsync(animationName, token, timeScale);
            var playback = Figure.Now!;
            await playing;
            if (!playback.IsDone)
                return;
        }
        callback?.Invoke();
    }

    // --- events ---

    public void SubscribeAnimationEvent(Action callback, string eventName) => listeners[eventName] = callback;

    public void UnsubscribeAnimationEvent(Action callback, string eventName)
    {
        if (listeners.GetValueOrDefault(eventName) == callback)
            listeners.Remove(eventName);
    }

    /// <summary>For events that carry a number. Here the first listener of a name stays.</summary>
    public void RegisterListenCallbackEventData(Action<float> handler, string eventName) =>
        dataListeners.TryAdd(eventName, handler);

    private void OnEvent(string name, float value)
    {
        if (dataListeners.TryGetValue(name, out var data))
            data(value);
        if (listeners.TryGetValue(name, out var listener))
            listener();
        int shake = name switch
        {
            "shake_easy" => 0,
            "shake_normal" => 1,
            "shake_hard" => 2,
            _ => -1,
        };
        if (shake >= 0)
            CameraController.Instance?.ShakeCamera(shake);
    }
}
