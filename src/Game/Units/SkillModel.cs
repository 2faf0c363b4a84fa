using Emberhold.Config;

namespace Emberhold.Units;

/// <summary>One skill of a unit: its row, and how far it is from being ready.</summary>
public sealed class SkillModel(SkillData? dataConfig)
{
    private float cooldown;

    public int Id { get; set; } = dataConfig?.SkillId ?? 0;
    public int Level { get; } = dataConfig?.Level ?? 0;
    public bool HasCastSkill { get; } = dataConfig?.HasCastSkill ?? false;

    /// <summary>Seconds between two uses, with what the next one was extended by. Writes are ignored while <see cref="IgnoreModify"/> is set.</summary>
    public float Cooldown
    {
        get => cooldown + ExtendCooldown;
        set { if (!IgnoreModify) cooldown = value; }
    }

    /// <summary>Added to the next cooldown only.</summary>
    public float ExtendCooldown { get; set; }

    /// <summary>Seconds left.</summary>
    public float CurrentCooldown { get; set; }

    public bool IgnoreModify { get; set; }
    public bool IsReady { get; set; }

    /// <summary>Told the skill's id each time it gets ready.</summary>
    public Action<int>? IsReadyEvent;

    public T? GetSkillData<T>() where T : SkillData => dataConfig as T;
}

/// <summary>One rune set that acts on a hero.</summary>
public sealed class RuneBuffModel(RuneBuffData dataConfig)
{
    public int Id { get; set; } = dataConfig.BuffId;

    public T? GetRuneBuffData<T>() where T : RuneBuffData => dataConfig as T;
}

/// <summary>One soulbound item that acts on a hero.</summary>
public sealed class SoulboundModel(SoulboundData dataConfig)
{
    public int Id { get; set; } = dataConfig.SoulboundId;
    public int VictimHero { get; set; } = dataConfig.VictimHero;
    public int VictimSkill { get; set; } = dataConfig.VictimSkill;

    public T? GetSoulboundData<T>() where T : SoulboundData => dataConfig as T;
}
