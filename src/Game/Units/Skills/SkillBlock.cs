using Emberhold.Units.Targeting;

namespace Emberhold.Units.Skills;

/// <summary>
/// Something that a skill keeps up for a while. It ends by itself when its unit dies, when the room of the labyrinth is cleared
/// and when the battle is over, and <see cref="End"/> undoes all that <see cref="Begin"/> did. Make blocks in the skill's Begin.
/// </summary>
public abstract class SkillBlock
{
    /// <summary>How often blocks look whether everybody still has what they give.</summary>
    protected const float LookSeconds = 0.25f;

    protected SkillBlock(CharacterSkillBehavior skill)
    {
        Unit = skill.Model;
        skill.Blocks.Add(this);
    }

    protected CharacterModel Unit { get; }

    public bool IsOn { get; private set; }

    /// <summary>The unit begins to fight, or does so again: it was revived, or a new room opens. Those that are always there begin here.</summary>
    protected internal virtual void Resume() { }

    /// <summary>A second time does nothing.</summary>
    public void Begin()
    {
        if (IsOn || Unit.IsDead)
            return;
        IsOn = true;
        Start();
    }

    /// <summary>A second time does nothing.</summary>
    public void End()
    {
        if (!IsOn)
            return;
        IsOn = false;
        Stop();
    }

    protected abstract void Start();
    protected abstract void Stop();

    /// <summary>Every frame while it is on.</summary>
    protected internal virtual void Tick() { }
}

/// <summary>Looks at something in every frame, or every few seconds, as long as the unit stands.</summary>
public sealed class Watch(CharacterSkillBehavior skill, Action look) : SkillBlock(skill)
{
    private float left;

    public float Every { get; init; }

    protected internal override void Resume() => Begin();

    protected override void Start() => left = Every;

    protected override void Stop() { }

    protected internal override void Tick()
    {
        if ((left -= Time.Delta) > 0)
            return;
        left += Every;
        look();
    }
}

/// <summary>
/// Acts when a foe falls near the unit, whoever beats it: also the last one, by whom the room
/// of the labyrinth is clear. Those who fall while the unit lies there itself count for nothing.
/// </summary>
public sealed class Witness(CharacterSkillBehavior skill, float radius, Action<CharacterModel> act) : SkillBlock(skill)
{
    private RangeUnit near = null!;

    protected internal override void Resume() => Begin();

    protected override void Start()
    {
        near = new(Unit, radius);
        near.UnitOutRange += foe =>
        {
            if (foe.IsDead)
                act(foe);
        };
    }

    protected override void Stop()
    {
        if (!Unit.IsDead)
            near.Clear();
    }

    protected internal override void Tick() => near.Update();
}

/// <summary>
/// Acts each time that something has happened so often. A new room
/// of the labyrinth begins at 0, whoever falls goes on where he was.
/// <code>tears = new(this, Row.NumberAttackTrigger, Cry);   OwnerModel.OnTakeDamage += _ => tears.Count();</code>
/// </summary>
public sealed class Tally(CharacterSkillBehavior skill, int full, Action act) : SkillBlock(skill)
{
    private int count;

    public void Count()
    {
        if (++count < full)
            return;
        count = 0;
        act();
    }

    protected internal override void Resume() => Begin();

    protected override void Start() { }

    protected override void Stop()
    {
        if (!Unit.IsDead)
            count = 0;
    }
}

/// <summary>
/// Another state of the unit for so many seconds: a form, a stance, a rage. What
/// <paramref name="on"/> changes, <paramref name="off"/> changes back, in every case.
/// <code>wolf = new(this, Grow, Shrink) { Look = "beast" };</code>
/// </summary>
public sealed class TimedForm(CharacterSkillBehavior skill, Action? on = null, Action? off = null) : SkillBlock(skill)
{
    /// <summary>How the unit looks meanwhile: the part behind its number in the looks. The bar below its health counts the time down then.</summary>
    public string Look { get; init; } = "";

    /// <summary>Every frame.</summary>
    public Action? Step { get; init; }

    public float TimeLeft { get; set; }

    /// <summary>1 at its beginning, 0 at its end.</summary>
    public float ShareLeft => seconds > 0 ? TimeLeft / seconds : 0;

    /// <summary>Ends with it, for what shows meanwhile.</summary>
    public Lifetime Lifetime { get; private set; } = new();

    private float seconds,
        extended;

    /// <summary>Called again, it only lasts longer.</summary>
    public void Begin(float seconds)
    {
        (TimeLeft, extended) = (this.seconds = seconds, 0);
        Begin();
    }

    /// <summary>Lasts so much longer, until it has been given so much in all.</summary>
    public void Extend(float seconds, float most)
    {
        // Ten times 0.3 is a little less than 3.
        if (!IsOn || extended > most - 0.001f)
            return;
        extended += seconds;
        TimeLeft += seconds;
    }

    protected override void Start()
    {
        Lifetime = new();
        if (Look.Length > 0)
            Unit.Character!.Wear(Look, this);
        on?.Invoke();
    }

    protected override void Stop()
    {
        Lifetime.End();
        off?.Invoke();
        if (Look.Length > 0 && Unit.Character.Exists())
            Unit.Character.TakeOff(this);
    }

    protected internal override void Tick()
    {
        Step?.Invoke();
        if ((TimeLeft -= Time.Delta) <= 0)
            End();
    }
}

/// <summary>
/// Saves the unit when its health runs out, as often as
/// <paramref name="canSave"/> says. It goes on with just enough of it to stand.
/// </summary>
public sealed class LastStand(CharacterSkillBehavior skill, Func<bool> canSave, Action saved) : SkillBlock(skill)
{
    /// <summary>Even when it is beaten at once, whatever health it had.</summary>
    public bool HoldsAgainstAll { get; init; }

    protected internal override void Resume() => Begin();

    protected override void Start() => Unit.Saviours.Add(Save);

    protected override void Stop() => Unit.Saviours.Remove(Save);

    private bool Save(DamageInfo hit)
    {
        // Whoever leaves because his time is over isn't saved.
        if (
            hit.DamageType == DamageType.INSTANT_KILL && !HoldsAgainstAll
            || (hit.DamageSource & DamageSource.Expire) != 0
            || !canSave()
        )
            return false;
        Unit.SetCurrentHp(1, DamageSource.FromRevive);
        saved();
        return true;
    }
}
