namespace Emberhold.Units.States;

/// <summary>One effect that runs on one unit.</summary>
public interface IStatusEffect
{
    StatusEffectType StatusEffectType { get; }

    /// <summary>What it runs on. Its values may be changed; they count from the next <see cref="Start"/>.</summary>
    StatusEffectModel StatusEffectModel { get; }

    /// <summary>It is over; the unit's next tick takes it off the list. Whoever searches the list skips it.</summary>
    bool HasFinished { get; }

    /// <summary>Begins again what has been stopped, with the values that the model has now.</summary>
    void Start();

    void Update();

    /// <summary>Ends it at once and gives back what it took. A second time does nothing.</summary>
    void Stop();

    /// <summary>Gives it its full time again.</summary>
    void Restart();
}
