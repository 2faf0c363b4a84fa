using Emberhold.Battle;
using Emberhold.Config;
using Emberhold.Units.Effects;
using Emberhold.Units.Pets;
using Emberhold.Units.Targeting;

namespace Emberhold.Units.Skills;

/// <summary>
/// Something that a skill keeps up for a while. It ends by itself when its unit dies, when the room of the labyrinth is cleared and when the battle
/// is over, and <see cref="End"/> undoes all that <see cref="Begin"/> did. Make blocks in the skill's Begin.
/// </summary>
public abstract class SkillBlock
{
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
        if (IsOn || Unit.IsDead) return;
        IsOn = true;
        Start();
    }

    /// <summary>A second time does nothing.</summary>
    public void End()
    {
        if (!IsOn) return;
        IsOn = false;
        Stop();
    }

    protected abstract void Start();
    protected abstract void Stop();

    /// <summary>Every frame while it is on.</summary>
    protected internal virtual void Tick() { }
}

/// <summary>What a block does to its unit by status effects. Refused ones are left out.</summary>
public abstract class EffectBlock(CharacterSkillBehavior skill) : SkillBlock(skill)
{
    private readonly List<IStatusEffect> running = [];

    protected void Apply(IEnumerable<StatusEffectModel> effects)
    {
        foreach (var model in effects)
            if (model.TargetModel.Interactable?.GetAffectStatus(model) is { } effect) running.Add(effect);
    }

    protected override void Stop()
    {
        foreach (var effect in running) effect.Stop();
        running.Clear();
    }

    protected void RestartAll()
    {
        foreach (var effect in running)
            if (!effect.HasFinished) effect.Restart();
    }
}

/// <summary>
/// A buff that grows with each <see cref="Add"/>, up to a limit, and begins its time anew. Who blocks buffs loses it.
/// <code>fury = new(this, Row.StackLimit, count => [new StatBuffEffectModel(OwnerModel, OwnerModel, count * 0.1f, StatType.Damage, 5, StatModifyType.TotalMultiply)]);</code>
/// </summary>
public sealed class StackedBuff : EffectBlock
{
    private readonly int limit;
    private readonly Func<int, IEnumerable<StatusEffectModel>> effects;

    public StackedBuff(CharacterSkillBehavior skill, int limit, Func<int, IEnumerable<StatusEffectModel>> effects) : base(skill)
    {
        (this.limit, this.effects) = (limit, effects);
        Unit.OnStartBlockBuff += _ => End();
    }

    /// <summary>Stays when the time runs out, so that the next one builds on it. Only an end in between clears it.</summary>
    public int Count { get; private set; }

    public void Add(int number = 1)
    {
        if (Unit.IsInBlockBuff || Unit.IsDead) return;
        Begin();
        base.Stop();
        Count = Math.Min(Count + number, limit);
        Apply(effects(Count));
    }

    /// <summary>Gives it its full time again, when it still runs.</summary>
    public void Restart() => RestartAll();

    protected override void Start() => Count = 0;

    protected override void Stop()
    {
        base.Stop();
        Count = 0;
    }
}

/// <summary>
/// A buff that holds while something is true of the unit's health, such as little of it.
/// <code>new WhileBuff(this, () => OwnerModel.HpPercent &lt;= 0.3f, () => [new StatBuffEffectModel(...)]);</code>
/// </summary>
public sealed class WhileBuff : EffectBlock
{
    private readonly Func<bool> holds;
    private readonly Func<IEnumerable<StatusEffectModel>> effects;

    public WhileBuff(CharacterSkillBehavior skill, Func<bool> holds, Func<IEnumerable<StatusEffectModel>> effects) : base(skill)
    {
        (this.holds, this.effects) = (holds, effects);
        Unit.HealthChangedEvent += (_, _, _, _, _) => Check();
        Unit.OnStartBlockBuff += _ => Check();
        Unit.OnEndBlockBuff += _ => Check();
    }

    protected internal override void Resume() => Check();

    /// <summary>Ask again, when it depends on more than health.</summary>
    public void Check()
    {
        if (!Unit.IsDead && !Unit.IsInBlockBuff && holds()) Begin();
        else End();
    }

    protected override void Start() => Apply(effects());
}

/// <summary>Strengthens friends or weakens foes for as long as they stand near the unit.</summary>
public sealed class Aura : SkillBlock
{
    private readonly RangeUnit range;
    private readonly Dictionary<CharacterModel, IStatusEffect> held = [];

    /// <param name="skill">Whose it is.</param>
    /// <param name="range">AlliesIn or FoesIn so much.</param>
    /// <param name="effect">What everybody inside gets; without an end of its own.</param>
    public Aura(CharacterSkillBehavior skill, RangeUnit range, Func<CharacterModel, StatusEffectModel> effect) : base(skill)
    {
        this.range = range;
        range.UnitInRange = unit =>
        {
            if (unit.Interactable?.GetAffectStatus(effect(unit)) is { } running) held[unit] = running;
        };
        range.UnitOutRange = unit =>
        {
            if (held.Remove(unit, out var running)) running.Stop();
        };
    }

    protected internal override void Resume() => Begin();

    protected override void Start() => range.Update();
    protected override void Stop() => range.Clear();
    protected internal override void Tick() => range.Update();
}

/// <summary>
/// Another state of the unit for so many seconds: a form, a stance, a rage. What <paramref name="on"/> changes, <paramref name="off"/> changes back, in every case.
/// </summary>
public sealed class TimedForm(CharacterSkillBehavior skill, Action on, Action off) : SkillBlock(skill)
{
    public float TimeLeft { get; set; }

    /// <summary>Called again, it only lasts longer.</summary>
    public void Begin(float seconds)
    {
        TimeLeft = seconds;
        Begin();
    }

    protected override void Start() => on();
    protected override void Stop() => off();

    protected internal override void Tick()
    {
        if ((TimeLeft -= Time.Delta) <= 0) End();
    }
}

/// <summary>Helpers that a skill calls. They leave when their time is over, when there are too many of them, and with their master.</summary>
/// <param name="skill">Whose they are.</param>
/// <param name="limit">The most at a time: the oldest makes room.</param>
public sealed class Summons(CharacterSkillBehavior skill, int limit) : SkillBlock(skill)
{
    private readonly List<HeroPetModel> pets = [];

    /// <summary>Those who still live, the oldest first.</summary>
    public IReadOnlyList<HeroPetModel> Pets
    {
        get
        {
            pets.RemoveAll(pet => pet.IsDead);
            return pets;
        }
    }

    /// <param name="kind">Its look and its classes: Pet2011.</param>
    /// <param name="stats">What it is like; often shares of its master's.</param>
    /// <param name="lifeTime">Seconds; less than 0 until it is killed.</param>
    /// <param name="place">Beside its master when nothing is said.</param>
    public HeroPetModel? Call(string kind, CharacterStatsInfo stats, float lifeTime, Vector2? place = null)
    {
        if (Unit.IsDead) return null;
        Begin();
        if (Pets.Count >= limit) Leave(pets[0]);
        var pet = UnitsManager.Instance.CreateHeroPet(kind, Unit, stats, lifeTime, place ?? Core.GamePlayHelper.GetValidPointInRange(Unit.PosWorld, 1));
        pets.Add(pet);
        return pet;
    }

    protected override void Start() { }

    protected override void Stop()
    {
        foreach (var pet in Pets.ToArray()) Leave(pet);
        pets.Clear();
    }

    private void Leave(HeroPetModel pet)
    {
        pets.Remove(pet);
        if (pet.Character.Exists()) ((HeroPet)pet.Character).KillPet();
    }
}

/// <summary>
/// Saves the unit when its health runs out: it goes on with a share of it. Once for each time it was <see cref="SkillBlock.Begin"/>, or as often as
/// <paramref name="canSave"/> says.
/// </summary>
public sealed class LastStand(CharacterSkillBehavior skill, float hpPercent, Func<bool> canSave, Action saved) : SkillBlock(skill)
{
    protected internal override void Resume() => Begin();

    protected override void Start() => Unit.Saviours.Add(Save);
    protected override void Stop() => Unit.Saviours.Remove(Save);

    private bool Save(DamageInfo hit)
    {
        // Whoever is executed, or leaves because his time is over, isn't saved.
        if (hit.DamageType == DamageType.INSTANT_KILL || (hit.DamageSource & DamageSource.Expire) != 0 || !canSave()) return false;
        Unit.BuffHp(Math.Max(Unit.MaxHp * hpPercent, 1), DamageType.NONE, DamageSource.FromRevive);
        saved();
        return true;
    }
}
