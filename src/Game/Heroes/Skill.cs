using Emberhold.UserData;

namespace Emberhold.Heroes;

/// <summary>A skill slot of a hero, an eidolon or a pet. Level 0 is not learned.</summary>
public sealed class Skill : IRoamingDataChange
{
    public Skill() { }

    public Skill(int id, int level) => (ID, Level) = (id, level);

    [field: Saved("0")]
    public int ID
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("1")]
    public int Level
    {
        get => Math.Clamp(field, 0, ConfigStatic.SKILL_LEVEL_MAX);
        set
        {
            if (value > ConfigStatic.SKILL_LEVEL_MAX)
                Log.Error($"skill level: {value}");
            Set(ref field, Math.Min(value, ConfigStatic.SKILL_LEVEL_MAX));
        }
    }

    public void SetLevelSkill(int level) => Level = level;
}
