using Emberhold.Units.Targeting;
using Emberhold.Units.Views;

namespace Emberhold.Units.Bullets;

/// <summary>
/// Whatever a unit fires or puts down to carry a hit. A bullet is made for one use, or for one at a
/// time when it has a home: what is special about it is said in braces, or in a class of its own.
/// It goes by itself in the end, whatever becomes of its shooter and its target.
/// <code>new CurveProjectile { Look = "shot-flask", Burst = 1.5f }.Launch(muzzle, hit);</code>
/// </summary>
public abstract class BaseBullet : Component, IUpdatable
{
    private static SceneObject? all;

    private PlayingEffect? look;
    private bool isOver;

    // --- what it is like; names are those of effects, in the element of the shooter ---

    /// <summary>Empty for one that isn't seen.</summary>
    public string Look { get; init; } = "";

    /// <summary>What shows where it strikes.</summary>
    public string Impact { get; init; } = "hit-{element}";

    /// <summary>What is heard when it leaves. Plain attacks are heard already.</summary>
    public string Sound { get; init; } = "throw";

    /// <summary>How near a body it must come to touch it.</summary>
    public float Radius { get; init; } = 0.3f;

    /// <summary>Strikes everybody within so much of the place where it lands; 0 for a single victim.</summary>
    public float Burst { get; init; }

    /// <summary>What it does to each victim, when that isn't the same for all: a share of their health. A critical hit grows alike.</summary>
    public Func<CharacterModel, float>? DamageOf { get; init; }

    /// <summary>Told of everybody whom it has hit.</summary>
    public Action<CharacterModel>? OnHit { get; init; }

    /// <summary>Told where it landed, and how many it struck there.</summary>
    public Action<Vector2, int>? OnLand { get; init; }

    /// <summary>Told once, when it is gone.</summary>
    public Action? OnFinish { get; init; }

    /// <summary>Where it waits for its next flight; those without one are destroyed.</summary>
    internal Stack<BaseBullet>? Home { get; init; }

    // --- its one flight ---

    /// <summary>What it delivers; each victim gets a copy with its own name on it.</summary>
    protected DamageInfo Hit { get; private set; }

    protected CharacterModel Attacker => Hit.Attacker!;

    /// <summary>Whom it was fired at; some are fired at nobody.</summary>
    protected CharacterModel? Target => Hit.Target;

    public Vector2 Place
    {
        get => Owner.WorldPosition;
        protected set => Owner.WorldPosition = value;
    }

    /// <summary>How large its shooter is: twice for an elite.</summary>
    protected float Size { get; private set; } = 1;

    protected float Age { get; private set; }

    protected bool IsGone => isOver || IsDestroyed;

    /// <summary>Sends it off. The hit names the shooter, and the target if there is one.</summary>
    public void Launch(Vector2 from, DamageInfo hit)
    {
        (Hit, Age, isOver) = (hit, 0, false);
        Size = Attacker.IsScale ? 2 : 1;
        // Every start has a scene of its own.
        if (!all.Exists() || all.Parent != Scene.Root)
            all = new("Bullets", Scene.Root);
        if (Owner == null)
            new SceneObject(GetType().Name).Add(this);
        var thing = Owner!;
        (thing.Position, thing.Scale, thing.Parent) = (from, new(Size), all);
        thing.SetActive(true);
        Start();
        if (Look.Length > 0 && !IsGone)
            look = StatusVfx.Play(Attacker, Look, thing, LookScale);
        if (Look.Length > 0 && (hit.DamageSource & DamageSource.FromRangeAttack) == 0)
            UnitSounds.Play(Attacker, Sound);
    }

    protected virtual float LookScale => 1;

    /// <summary>Its look, while that is seen.</summary>
    protected PlayingEffect? Shown => look.Exists() ? look : null;

    /// <summary>Takes everything off the field that still flies or lies there: a battle begins or ends.</summary>
    public static void ClearAll()
    {
        if (all.Exists())
            all.Destroy();
        all = null;
    }

    protected override void OnEnabled() => UpdateManager.Instance.Register(this);

    protected override void OnDisabled() => UpdateManager.Instance.Unregister(this);

    public void UpdateManually()
    {
        if (IsGone)
            return;
        Age += Time.Delta;
        Tick();
    }

    protected virtual void Start() { }

    protected abstract void Tick();

    /// <summary>It is gone, and says so. A second time does nothing.</summary>
    public void Finish()
    {
        if (IsGone)
            return;
        isOver = true;
        if (look.Exists())
        {
            // Its trail fades where it is.
            look.Owner.Position = Place;
            look.Owner.Parent = Scene.Root;
            look.Stop();
        }
        if (Home == null)
            Owner.Destroy();
        else
        {
            Owner.SetActive(false);
            Home.Push(this);
        }
        OnFinish?.Invoke();
    }

    // --- striking ---

    /// <summary>Where shots aim: the middle of the body.</summary>
    protected static Vector2 MiddleOf(CharacterModel unit) => unit.PosWorld + unit.EffectMidPosition;

    /// <summary>Those whom it fights within a circle. A charmed shooter's bullets fight his own side.</summary>
    protected RangeUnit Around(Vector2 place, float radius) =>
        new(Attacker, radius * Size) { Place = place, Team = Attacker.SearchTargetType };

    protected static bool CanBeHit(CharacterModel? unit) =>
        unit is { IsDead: false, Untargetable: false } && unit.OwnerTransform.Exists();

    /// <summary>It lands here: on everybody around when it bursts, or else on the one it was fired at.</summary>
    protected void Land(Vector2 ground, CharacterModel? victim)
    {
        CharacterModel[] victims =
            Burst > 0 ? [.. Around(ground, Burst).Targets]
            : victim != null ? [victim]
            : [];
        foreach (var unit in victims)
            Strike(unit, showsImpact: Burst == 0);
        if (Burst > 0)
            ShowImpact(ground, Burst);
        OnLand?.Invoke(ground, victims.Length);
    }

    protected virtual void Strike(CharacterModel unit, bool showsImpact = true)
    {
        if (unit.IsDead || unit.Interactable is not { } receiver)
            return;
        if (IsHarmful)
            receiver.GetHit(HitFor(unit));
        if (showsImpact && Impact.Length > 0)
            StatusVfx.Strike(Attacker, Impact, unit);
        OnHit?.Invoke(unit);
    }

    /// <summary>What carries no damage only tells whom it meets.</summary>
    private bool IsHarmful => Hit.Damage > 0 || DamageOf != null;

    /// <summary>What it delivers to this one.</summary>
    protected virtual DamageInfo HitFor(CharacterModel unit)
    {
        if (DamageOf == null)
            return Hit with { Target = unit };
        float damage = DamageOf(unit);
        return Hit with
        {
            Target = unit,
            Damage = damage,
            CritDamage = Hit.CritDamage > 0 ? Hit.CritDamage * damage / Hit.Damage : 0,
        };
    }

    protected void ShowImpact(Vector2 place, float scale = 1)
    {
        if (Impact.Length > 0)
            StatusVfx.Play(Attacker, Impact, place, scale * Size);
    }
}
