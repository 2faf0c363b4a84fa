using Emberhold.Config;

namespace Emberhold.Units;

/// <summary>One skill of a unit: its row, and how far it is from being ready.</summary>
public sealed class SkillModel(SkillData? dataConfig)
{
    private float cooldown;

    public int Id { get; set; } = dataConfig?.SkillId ?? 0;
    public int Level { get; } = dataConfig?.Level ?? 0;
    public bool HasCastSkill { get; } = dataConfig?.HasCastSkill ?? false;

    /// <summary>
    /// Seconds between two uses, with what the next one was extended
    /// by. Writes are ignored while <see cref="IgnoreModify"/> is set.
    /// </summary>
    public float Cooldown
    {
        get => cooldown + ExtendCooldown;
        set
        {
            if (!IgnoreModify)
                cooldown = value;
        }
    }

    /// <summary>Added to the next cooldown only.</summary>
    public float ExtendCooldown { get; set; }

    /// <summary>Seconds left.</summary>
    public float CurrentCooldown { get; set; }

    public bool IgnoreModify { get; set; }
    public bool IsReady { get; set; }

    /// <summary>Told the skill's id each time it gets ready.</summary>
    public event Action<int>? IsReadyEvent;

    public void EventIsReady() => IsReadyEvent?.Invoke(Id);

    public T? GetSkillData<T>()
        where T : SkillData => dataConfig as T;
}
