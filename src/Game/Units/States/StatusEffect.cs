using Emberhold.App;

namespace Emberhold.Units.States;

/// <summary>
/// An effect that runs on its unit: it counts down, ends with the unit's life, and gives back what it took.
/// What its kind holds on the unit stands in <see cref="EffectKind"/>; kinds that do more derive from this.
/// </summary>
public class StatusEffect(StatusEffectModel model) : IStatusEffect
{
    private readonly EffectKind kind = EffectKind.Of(model.StatusEffectType);
    private List<IStatusEffect>? list;
    private string shown = "";

    public StatusEffectType StatusEffectType => model.StatusEffectType;
    public StatusEffectModel StatusEffectModel => model;
    public bool HasFinished { get; private set; } = true;

    /// <summary>Seconds; 0 or less doesn't run out.</summary>
    public float RemainDuration { get; private set; }

    protected CharacterModel Carrier => model.TargetModel;
    protected CharacterModel? Sender => model.SenderModel;

    private float Duration =>
        kind.IsShortOnBosses && Carrier is BossModel or EnemyModel { IsBoss: true } ? model.Duration / 2 : model.Duration;

    /// <summary>Its work on the unit. Whatever it asks for may end it at once, so it notes first what it is about to take.</summary>
    protected virtual void Begin() => kind.Begin?.Invoke(Carrier);

    /// <summary>Undoes its work, before anybody hears that it ended. What another one of its kind still holds stays.</summary>
    protected virtual void End()
    {
        if (kind.End is { } end && !Carrier.IsUnder(StatusEffectType))
            end(Carrier);
    }

    /// <summary>Once a frame while it runs.</summary>
    protected virtual void Tick() { }

    /// <summary>What the kind shows when the model names nothing.</summary>
    protected virtual string Vfx => kind.Vfx;

    internal void Start(List<IStatusEffect> list)
    {
        this.list = list;
        Start();
    }

    public void Start()
    {
        if (Carrier.IsDead)
            return;
        if (HasFinished)
        {
            HasFinished = false;
            RemainDuration = Duration;
            // The unit may have taken it off its list since it was stopped.
            if (list != null && !list.Contains(this))
                list.Add(this);
            Carrier.DeathEvent += StopWithCarrier;
            Show(model.Vfx ?? Vfx);
            Carrier.StartGettingEffect(StatusEffectType);
            if (HasFinished)
                return;
        }
        else
        {
            End();
        }
        Begin();
        EffectLog.Started(this);
    }

    public void Update()
    {
        if (HasFinished)
            return;
        if (Carrier.IsDead)
        {
            Stop();
            return;
        }
        Tick();
        if (!HasFinished && RemainDuration > 0 && (RemainDuration -= Time.Delta) <= 0)
            Stop();
    }

    public void Stop()
    {
        if (HasFinished)
            return;
        HasFinished = true;
        Carrier.DeathEvent -= StopWithCarrier;
        End();
        Show("");
        model.FinishedEvent?.Invoke();
        Carrier.StopGettingEffect(StatusEffectType);
        EffectLog.Stopped(this);
    }

    public void Restart()
    {
        if (HasFinished)
            Start();
        else
            RemainDuration = Duration;
    }

    protected void Show(string vfx)
    {
        if (vfx == shown)
            return;
        Carrier.Visuals.Hide(shown);
        Carrier.Visuals.Show(vfx, Sender);
        shown = vfx;
    }

    private void StopWithCarrier(DamageSource source) => Stop();
}

/// <summary>One whose kind has values of its own.</summary>
public abstract class StatusEffect<T>(T model) : StatusEffect(model)
    where T : StatusEffectModel
{
    protected T Model => model;
}

/// <summary>One that acts again and again: at once, and then after each interval. Without an end, it never does.</summary>
public abstract class IntervalEffect<T>(T model, float interval) : StatusEffect<T>(model)
    where T : StatusEffectModel
{
    private float since = float.PositiveInfinity;

    protected abstract void Act();

    protected override void Tick()
    {
        // Its last frame is no further interval: three seconds are three times, whatever frames they are made of.
        if ((since += Time.Delta) < interval || RemainDuration <= Time.Delta)
            return;
        since = 0;
        Act();
    }
}

/// <summary>Tells of effects while the settings ask for it.</summary>
internal static class EffectLog
{
    public static void Started(StatusEffect effect)
    {
        if (!GameSetup.Settings.ShowLogEffect)
            return;
        var model = effect.StatusEffectModel;
        string start = $"[StatusLog:Add {effect.StatusEffectType}] Receiver: {model.TargetModel}";
        Log.Info($"{start} | {model.Details}Duration: {effect.RemainDuration} | Sender {model.SenderModel}");
    }

    public static void Stopped(StatusEffect effect)
    {
        if (GameSetup.Settings.ShowLogEffect)
            Log.Info($"[StatusLog: Stop/Remove {effect.StatusEffectType}] Receiver: {effect.StatusEffectModel.TargetModel}");
    }
}
