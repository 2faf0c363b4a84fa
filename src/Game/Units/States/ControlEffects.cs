namespace Emberhold.Units.States;

public sealed class StunEffectModel(CharacterModel? sender, CharacterModel target, float lifeTime)
    : StatusEffectModel(StatusEffectType.Stun, sender, target, lifeTime);

public sealed class RootEffectModel(CharacterModel? sender, CharacterModel target, float lifeTime)
    : StatusEffectModel(StatusEffectType.Root, sender, target, lifeTime);

/// <summary>It casts no skills.</summary>
public sealed class SilentEffectModel(CharacterModel? sender, CharacterModel target, float lifeTime)
    : StatusEffectModel(StatusEffectType.Silent, sender, target, lifeTime);

/// <summary>It fights its own side.</summary>
public sealed class EnchantEffectModel(CharacterModel? sender, CharacterModel target, float lifeTime)
    : StatusEffectModel(StatusEffectType.Enchant, sender, target, lifeTime);

/// <summary>Many of its normal attacks miss. Whoever is hit rolls for it.</summary>
public sealed class BlindEffectModel(CharacterModel? sender, CharacterModel target, float lifeTime)
    : StatusEffectModel(StatusEffectType.Blind, sender, target, lifeTime)
{
    public float MissChance { get; } = DebuffShares.Of(row => row.BlindMissChance);
    internal override string Details => $"MissChance: {MissChance} | ";
}

/// <summary>Can't do anything, and is hurt more by everything.</summary>
public sealed class FreezeEffectModel(CharacterModel? sender, CharacterModel target, float lifeTime)
    : StatusEffectModel(StatusEffectType.Freeze, sender, target, lifeTime)
{
    internal override StatusEffect Make() => new FreezeEffect(this);
}

/// <summary>Thrown to a place, or as far as the way there is free.</summary>
public sealed class KnockBackEffectModel(CharacterModel? sender, CharacterModel target, Vector2 destination, float duration)
    : StatusEffectModel(StatusEffectType.KnockBack, sender, target, duration)
{
    /// <summary>How far and where to. Whoever can't be pushed yet goes the same way later, from where he is then.</summary>
    public Vector2 Way { get; } = destination - target.PosWorld;

    internal override StatusEffect Make() => new KnockBackEffect(this);
}

internal sealed class FreezeEffect(FreezeEffectModel model) : StatusEffect<FreezeEffectModel>(model)
{
    private const float MoreDamage = 0.25f;

    private IStatusEffect? brittle;

    protected override void Begin()
    {
        base.Begin();
        if (HasFinished)
            return;
        brittle = Carrier.Interactable?.GetAffectStatus(
            new DmgTakenAddEffectModel(Sender, Carrier, DamageType.ANY, MoreDamage, -1)
        );
        // It goes with the ice: who takes off one bad thing would else take this, and leave the unit frozen.
        brittle?.StatusEffectModel.IgnoreBlock = true;
    }

    protected override void End()
    {
        base.End();
        brittle?.Stop();
        brittle = null;
    }
}

internal sealed class KnockBackEffect(KnockBackEffectModel model) : StatusEffect<KnockBackEffectModel>(model)
{
    /// <summary>Kept from walls.</summary>
    private const float Margin = 0.1f;

    private Vector2 start;
    private float time;

    protected override void Begin()
    {
        (start, time) = (Carrier.PosWorld, 0);
        base.Begin();
    }

    protected override void Tick()
    {
        if (!Carrier.OwnerTransform.Exists())
            return;
        float share = Model.Duration > 0 ? Math.Min((time += Time.Delta) / Model.Duration, 1) : 1;
        var wanted = start + Model.Way * share * share * (3 - 2 * share);
        var free = GamePlayHelper.GetValidPointInSafeArea(Carrier.PosWorld, wanted, Margin);
        Carrier.OwnerTransform.WorldPosition = free;
        if (free != wanted || share >= 1)
            Stop();
    }
}
