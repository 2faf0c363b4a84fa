/*
 * Keeps the strengths of poison, bleed, burn and blindness in a table that ConfigDataManager can
 * look up by type.
 */
namespace Emberhold.Config;

public sealed class EffectDebuffConfig : BaseConfig
{
    /// <summary>
    /// Never null by default: strengths left out read as 0.
    /// </summary>
    public EffectConfig EffectConfig { get; init; } = new();
}

/// <summary>How strong the simple effects are, in whole percents.</summary>
public sealed record EffectConfig
{
    public float DmgAtkPoison { get; init; }
    public float AspdReducePoison { get; init; }
    public float MoveReducePoison { get; init; }
    public float DmgAtkBleed { get; init; }
    public float AspdReduceBleed { get; init; }
    public float DmgAtkBurn { get; init; }
    public float BlindMissChance { get; init; }
}
