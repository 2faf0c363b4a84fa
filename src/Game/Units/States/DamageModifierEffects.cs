namespace Emberhold.Units.States;

/// <summary>Raises or lowers what a unit deals or takes, by a share of the damage. Shares add up.</summary>
public abstract class DamageModifierModel(
    StatusEffectType type,
    DamageResource resource,
    int sign,
    CharacterModel? sender,
    CharacterModel target,
    DamageType damageType,
    float value,
    float lifeTime
) : StatusEffectModel(type, sender, target, lifeTime)
{
    public DamageResource DamageResource { get; } = resource;

    /// <summary>ANY stands for all types.</summary>
    public DamageType DamageType { get; } = damageType;

    /// <summary>0.2 for 20 %, more or less as the kind says.</summary>
    public float Value { get; set; } = value;

    internal float Change => sign * Value;
    internal override string Details => $"{DamageResource} | {DamageType} | {Value} | ";

    internal override StatusEffect Make() => new DamageModifierEffect(this);
}

public sealed class DmgDealAddEffectModel(
    CharacterModel? sender,
    CharacterModel target,
    DamageType damageType,
    float value,
    float lifeTime
) : DamageModifierModel(StatusEffectType.DmgDealAdd, DamageResource.Deal, 1, sender, target, damageType, value, lifeTime);

public sealed class DmgDealSubEffectModel(
    CharacterModel? sender,
    CharacterModel target,
    DamageType damageType,
    float value,
    float lifeTime
) : DamageModifierModel(StatusEffectType.DmgDealSub, DamageResource.Deal, -1, sender, target, damageType, value, lifeTime);

public sealed class DmgTakenAddEffectModel(
    CharacterModel? sender,
    CharacterModel target,
    DamageType damageType,
    float value,
    float lifeTime
) : DamageModifierModel(StatusEffectType.DmgTakenAdd, DamageResource.Taken, 1, sender, target, damageType, value, lifeTime);

public sealed class DmgTakenSubEffectModel(
    CharacterModel? sender,
    CharacterModel target,
    DamageType damageType,
    float value,
    float lifeTime
) : DamageModifierModel(StatusEffectType.DmgTakenSub, DamageResource.Taken, -1, sender, target, damageType, value, lifeTime);

/// <summary>The unit hits the sender for less.</summary>
public sealed class DmgDealSubTargetEffectModel(
    CharacterModel sender,
    CharacterModel target,
    DamageType damageType,
    float value,
    float lifeTime
) : StatusEffectModel(StatusEffectType.DmgDealSubOnTarget, sender, target, lifeTime)
{
    public DamageType DamageType { get; } = damageType;
    public float Value { get; set; } = value;
    internal override string Details => $"{DamageType} | {Value} | ";

    internal override StatusEffect Make() => new DmgDealSubTargetEffect(this);
}

/// <summary>The sender takes a share of the unit's damage upon itself.</summary>
public sealed class DmgTakenShareEffectModel(
    CharacterModel? sender,
    CharacterModel target,
    float sharePercent,
    float duration,
    DamageType damageType,
    Action<float, CharacterModel>? callbackShareDmg = null
) : StatusEffectModel(StatusEffectType.DmgTakenShare, sender, target, duration)
{
    /// <summary>As a fraction.</summary>
    public float SharePercent { get; } = sharePercent;

    public DamageType DamageType { get; } = damageType;

    /// <summary>Called with the share and the unit after each.</summary>
    public Action<float, CharacterModel>? CallbackShareDmg { get; } = callbackShareDmg;
    internal override string Details => $"{DamageType} | {SharePercent} | ";

    internal override StatusEffect Make() => new DmgTakenShareEffect(this);
}

/// <summary>Sends a share of each hit back, whatever of it reaches the unit.</summary>
public sealed class DmgReflectEffectModel(CharacterModel? sender, CharacterModel target, float ratioReflect, float lifeTime)
    : StatusEffectModel(StatusEffectType.DmgReflect, sender, target, lifeTime)
{
    /// <summary>As a fraction.</summary>
    public float RatioReflect { get; } = ratioReflect;
    internal override string Details => $"Ratio Counter: {RatioReflect} | ";

    internal override StatusEffect Make() => new DmgReflectEffect(this);
}

/// <summary>Pays a share of the damage that the unit took back.</summary>
/// <param name="ratioCounter">In percent.</param>
public sealed class CounterEffectModel(CharacterModel? sender, CharacterModel target, float ratioCounter, float lifeTime)
    : StatusEffectModel(StatusEffectType.Counter, sender, target, lifeTime)
{
    /// <summary>As a fraction.</summary>
    public float RatioCounter { get; } = ratioCounter / 100;
    internal override string Details => $"Ratio Counter: {RatioCounter} | ";

    internal override StatusEffect Make() => new CounterStatusEffect(this);
}

internal static class DamageTypeExtensions
{
    public static bool Covers(this DamageType wanted, DamageType type) => wanted == DamageType.ANY || wanted == type;

    public static bool Kills(this DamageType type) => type is DamageType.KO or DamageType.INSTANT_KILL;
}

/// <summary>
/// What a unit deals is changed by all of them together, what it takes by the
/// strongest of a kind and damage type alone. The others wait for their turn.
/// </summary>
internal sealed class DamageModifierEffect(DamageModifierModel model) : StatusEffect<DamageModifierModel>(model)
{
    private float applied;

    protected override void Begin()
    {
        foreach (var rival in Rivals())
            if (rival != this && Outdoes(rival))
                rival.Stop();
        LetStrongestCount();
    }

    protected override void End()
    {
        Apply(0);
        LetStrongestCount();
    }

    /// <summary>Whoever is no stronger and ends no later would never have his turn.</summary>
    private bool Outdoes(DamageModifierEffect rival) =>
        rival.Model.Value <= Model.Value
        && rival.RemainDuration > 0
        && (RemainDuration <= 0 || rival.RemainDuration <= RemainDuration);

    private void LetStrongestCount()
    {
        var rivals = Rivals();
        var strongest = rivals.MaxBy(effect => effect.Model.Value);
        foreach (var effect in rivals)
            effect.Apply(effect == strongest ? effect.Model.Change : 0);
    }

    /// <summary>Itself among them, as long as it runs.</summary>
    private DamageModifierEffect[] Rivals() =>
        [
            .. Carrier
                .StatusEffects.Concat(Carrier.InnateEffects)
                .OfType<DamageModifierEffect>()
                .Where(effect => !effect.HasFinished && IsRival(effect)),
        ];

    private bool IsRival(DamageModifierEffect effect) =>
        effect == this
        || Model.DamageResource == DamageResource.Taken
            && (effect.StatusEffectType, effect.Model.DamageType) == (StatusEffectType, Model.DamageType);

    private void Apply(float change)
    {
        Carrier.AddDamageModified(Model.DamageResource, Model.DamageType, change - applied);
        applied = change;
    }
}

public sealed class DmgDealSubTargetEffect(DmgDealSubTargetEffectModel model) : StatusEffect<DmgDealSubTargetEffectModel>(model)
{
    public float Value { get; private set; }

    /// <summary>Another reduction, and another picture when one is named.</summary>
    public void UpdateData(float overrideValue, string? vfx = null)
    {
        if (HasFinished)
            return;
        Value = overrideValue;
        if (vfx != null)
            Show(vfx);
    }

    protected override void Begin()
    {
        Value = Model.Value;
        Sender!.OnCalculateTakeDamage += Weaken;
    }

    protected override void End() => Sender!.OnCalculateTakeDamage -= Weaken;

    private void Weaken(ref float damage, ref DamageInfo hit)
    {
        if (hit.Attacker == Carrier && Model.DamageType.Covers(hit.DamageType))
            damage = Math.Max(damage * (1 - Value), 0);
    }
}

internal sealed class DmgTakenShareEffect(DmgTakenShareEffectModel model) : StatusEffect<DmgTakenShareEffectModel>(model)
{
    protected override void Begin() => Carrier.OnCalculateTakeDamage += Share;

    protected override void End() => Carrier.OnCalculateTakeDamage -= Share;

    private void Share(ref float damage, ref DamageInfo hit)
    {
        // What was shared once isn't shared again.
        if (hit.DamageSource.IsAftermath() || hit.DamageType.Kills() || !Model.DamageType.Covers(hit.DamageType))
            return;
        float share = damage * Model.SharePercent;
        damage -= share;
        // The share holds its part of the critical damage already.
        Sender?.Interactable?.GetHit(
            hit with
            {
                Damage = share,
                CritDamage = 0,
                DamageSource = DamageSource.FromOther,
                Target = Sender,
            }
        );
        Model.CallbackShareDmg?.Invoke(share, Carrier);
    }
}

internal sealed class DmgReflectEffect(DmgReflectEffectModel model) : StatusEffect<DmgReflectEffectModel>(model)
{
    protected override void Begin() => Carrier.OnCalculateTakeDamage += Reflect;

    protected override void End() => Carrier.OnCalculateTakeDamage -= Reflect;

    private void Reflect(ref float damage, ref DamageInfo hit)
    {
        if (!hit.DamageType.Kills())
            Carrier.HitBack(hit.Landed(damage, Carrier), Model.RatioReflect);
    }
}

internal sealed class CounterStatusEffect(CounterEffectModel model) : StatusEffect<CounterEffectModel>(model)
{
    protected override void Begin() => Carrier.OnTakeDamage += Counter;

    protected override void End() => Carrier.OnTakeDamage -= Counter;

    private void Counter(Blow blow) => Carrier.HitBack(blow, Model.RatioCounter);
}
