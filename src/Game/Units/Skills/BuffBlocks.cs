using Emberhold.Units.States;
using Emberhold.Units.Targeting;

namespace Emberhold.Units.Skills;

/// <summary>What a block does to its unit by status effects. Refused ones are left out.</summary>
public abstract class EffectBlock(CharacterSkillBehavior skill) : SkillBlock(skill)
{
    private readonly List<IStatusEffect> running = [];

    protected void Apply(IEnumerable<StatusEffectModel> effects, bool isInnate = false)
    {
        foreach (var model in effects)
            if (model.TargetModel.Interactable?.GetAffectStatus(model, isInnate) is { } effect)
                running.Add(effect);
    }

    protected override void Stop()
    {
        foreach (var effect in running)
            effect.Stop();
        running.Clear();
    }

    protected bool IsRunning => running.Exists(effect => !effect.HasFinished);

    /// <summary>Nobody has taken a part of it.</summary>
    protected bool IsWhole => running.Count > 0 && running.TrueForAll(effect => !effect.HasFinished);

    protected void RestartAll()
    {
        foreach (var effect in running)
            if (!effect.HasFinished)
                effect.Restart();
    }
}

/// <summary>
/// A buff that grows with each <see cref="Add"/>, up to a limit, and begins its
/// time anew. Who blocks buffs loses it, unless it <see cref="IsInnate"/>.
/// <code>fury = new(this, Row.StackLimit, count => [new StatBuffEffectModel(OwnerModel,
/// OwnerModel, count * 0.1f, StatType.Damage, 5, StatModifyType.TotalMultiply)]);</code>
/// </summary>
public sealed class StackedBuff : EffectBlock
{
    private readonly int limit;
    private readonly Func<int, IEnumerable<StatusEffectModel>> effects;

    public StackedBuff(CharacterSkillBehavior skill, int limit, Func<int, IEnumerable<StatusEffectModel>> effects)
        : base(skill)
    {
        (this.limit, this.effects) = (limit, effects);
        Unit.OnStartBlockBuff += _ =>
        {
            if (!IsInnate)
                End();
        };
    }

    /// <summary>Nobody takes it away or keeps it off.</summary>
    public bool IsInnate { get; init; }

    /// <summary>
    /// Begins at 0 again when the time has run out. Otherwise the next one
    /// builds on what there was, and only an end in between clears it.
    /// </summary>
    public bool Forgets { get; init; }

    public int Count { get; private set; }

    /// <summary>For what is counted elsewhere, such as foes in a circle. 0 ends it.</summary>
    public void Set(int count)
    {
        count = Math.Clamp(count, 0, limit);
        if (count == 0)
            End();
        else if (count != Count || !IsWhole)
            Add(count - Count);
    }

    public void Add(int number = 1)
    {
        if (Unit.IsInBlockBuff && !IsInnate || Unit.IsDead)
            return;
        Begin();
        base.Stop();
        Count = Math.Min(Count + number, limit);
        Apply(effects(Count), IsInnate);
    }

    /// <summary>Gives it its full time again, when it still runs.</summary>
    public void Restart() => RestartAll();

    protected override void Start() => Count = 0;

    protected override void Stop()
    {
        base.Stop();
        Count = 0;
    }

    protected internal override void Tick()
    {
        if (Forgets && !IsRunning)
            End();
    }
}

/// <summary>
/// A buff that holds while something is true of the unit's health, such as little of it. Whoever loses it has it soon again.
/// <code>new WhileBuff(this, () => OwnerModel.HpPercent &lt;= 0.3f, () => [new StatBuffEffectModel(...)]);</code>
/// </summary>
public sealed class WhileBuff : EffectBlock
{
    private readonly Func<bool> holds;
    private readonly Func<IEnumerable<StatusEffectModel>> effects;
    private float lookLeft;

    public WhileBuff(CharacterSkillBehavior skill, Func<bool> holds, Func<IEnumerable<StatusEffectModel>> effects)
        : base(skill)
    {
        (this.holds, this.effects) = (holds, effects);
        Unit.HealthChangedEvent += _ => Check();
        Unit.OnStartBlockBuff += _ => Check();
        Unit.OnEndBlockBuff += _ => Check();
    }

    /// <summary>Nobody takes it away or keeps it off.</summary>
    public bool IsInnate { get; init; }

    protected internal override void Resume() => Check();

    /// <summary>Ask again, when it depends on more than health.</summary>
    public void Check()
    {
        if (!Unit.IsDead && (IsInnate || !Unit.IsInBlockBuff) && holds())
            Begin();
        else
            End();
    }

    protected override void Start()
    {
        lookLeft = LookSeconds;
        Apply(effects(), IsInnate);
    }

    protected internal override void Tick()
    {
        if ((lookLeft -= Time.Delta) > 0)
            return;
        lookLeft = LookSeconds;
        if (IsWhole)
            return;
        End();
        Check();
    }
}

/// <summary>Strengthens friends or weakens foes for as long as they stand near the unit.</summary>
public sealed class Aura : SkillBlock
{
    private readonly RangeUnit range;
    private readonly Dictionary<CharacterModel, IStatusEffect> held = [];

    /// <param name="skill">Whose it is.</param>
    /// <param name="range">AlliesIn or FoesIn so much.</param>
    /// <param name="effect">What everybody inside gets, without an end of its own. Nobody sheds it while he stays there.</param>
    public Aura(CharacterSkillBehavior skill, RangeUnit range, Func<CharacterModel, StatusEffectModel> effect)
        : base(skill)
    {
        this.range = range;
        range.UnitInRange += unit =>
        {
            var model = effect(unit);
            model.IgnoreBlock = true;
            if (unit.Interactable?.GetAffectStatus(model) is { } running)
                held[unit] = running;
        };
        range.UnitOutRange += unit =>
        {
            if (held.Remove(unit, out var running))
                running.Stop();
        };
    }

    protected internal override void Resume() => Begin();

    protected override void Start() => range.Update();

    protected override void Stop() => range.Clear();

    protected internal override void Tick() => range.Update();
}

/// <summary>
/// Strengthens all heroes of the unit's side, itself included, also those who join, rise or accept it
/// later, or have lost a part of it. It ends with the giver, unless it may <see cref="Outlive"/> him, and comes back with him.
/// <code>new SideBuff(this, hero => [new StatBuffEffectModel(OwnerModel, hero,
/// 0.1f, StatType.MoveSpeed, -1, StatModifyType.TotalMultiply)]);</code>
/// </summary>
public sealed class SideBuff(CharacterSkillBehavior skill, Func<CharacterModel, IEnumerable<StatusEffectModel>> effects)
    : SkillBlock(skill)
{
    private readonly Dictionary<CharacterModel, IStatusEffect?[]> held = [];
    private float lookLeft;

    /// <summary>Eidolons and called pets get it too.</summary>
    public bool WithHelpers { get; init; }

    /// <summary>Until the first ones get it.</summary>
    public float WaitSeconds { get; init; }

    /// <summary>Nobody takes it away or keeps it off, and no other effect of its kind takes its place.</summary>
    public bool IsInnate { get; init; }

    /// <summary>Those who have it keep it when the giver falls, and have it again when they are woken.</summary>
    public bool Outlive { get; init; }

    protected internal override void Resume() => Begin();

    protected override void Start()
    {
        lookLeft = WaitSeconds;
        if (WaitSeconds == 0)
            Look();
    }

    protected override void Stop()
    {
        if (!(Outlive && Unit.IsDead))
        {
            TakeBack();
            return;
        }
        // Nobody looks after them any more.
        foreach (var hero in held.Keys)
            hero.ReviveEvent += () =>
            {
                if (!IsOn && held.ContainsKey(hero) && !Has(hero))
                    Give(hero);
            };
    }

    private void TakeBack()
    {
        foreach (var effect in held.Values.SelectMany(all => all))
            effect?.Stop();
        held.Clear();
    }

    protected internal override void Tick()
    {
        if ((lookLeft -= Time.Delta) <= 0)
            Look();
    }

    /// <summary>Works it out anew for everybody, when it depends on who is there.</summary>
    public void Refresh()
    {
        if (!IsOn && !Outlive)
            return;
        TakeBack();
        Look();
    }

    private void Look()
    {
        lookLeft = LookSeconds;
        foreach (var hero in WithHelpers ? Team.GetAllTeamActive(Unit.TeamType) : Team.GetAllHeroActive(Unit.TeamType))
            if ((IsInnate || !hero.IsInBlockBuff) && !Has(hero))
                Give(hero);
    }

    private bool Has(CharacterModel hero) =>
        held.TryGetValue(hero, out var running) && Array.TrueForAll(running, effect => effect is { HasFinished: false });

    /// <summary>What he still has of it stays as it is.</summary>
    private void Give(CharacterModel hero)
    {
        var had = held.GetValueOrDefault(hero, []);
        held[hero] =
        [
            .. effects(hero)
                .Select(
                    (model, i) =>
                        had.ElementAtOrDefault(i) is { HasFinished: false } running
                            ? running
                            : hero.Interactable!.GetAffectStatus(model, IsInnate)
                ),
        ];
    }
}

/// <summary>
/// A debuff that grows with each <see cref="Add"/> on the same foe. At its
/// limit it only begins its time anew; a foe who has shaken it off begins at 1.
/// <code>shred = new(Row.MaxStack, (foe, count) => new StatDebuffEffectModel(OwnerModel,
/// foe, count * 0.05f, StatType.Armor, 5, StatModifyType.TotalMultiply));</code>
/// </summary>
public sealed class StackedDebuff(int limit, Func<CharacterModel, int, StatusEffectModel> effect)
{
    private readonly Dictionary<CharacterModel, (int Count, IStatusEffect Effect)> foes = [];

    public int CountOn(CharacterModel foe) =>
        foes.TryGetValue(foe, out var running) && !running.Effect.HasFinished ? running.Count : 0;

    /// <summary>Answers how much of it the foe has now; 0 when he refuses it.</summary>
    public int Add(CharacterModel foe)
    {
        int count = CountOn(foe);
        if (count >= limit)
        {
            foes[foe].Effect.Restart();
            return count;
        }
        if (count > 0)
            foes[foe].Effect.Stop();
        if (foe.Interactable?.GetAffectStatus(effect(foe, count + 1)) is { } running)
            foes[foe] = (count + 1, running);
        else
            foes.Remove(foe);
        return CountOn(foe);
    }

    public void Remove(CharacterModel foe)
    {
        if (foes.Remove(foe, out var running))
            running.Effect.Stop();
    }
}
