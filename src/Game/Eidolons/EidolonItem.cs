/*
 * Holds what the player has of one eidolon: level, promotion, whether it is unlocked, and its
 * skills. Changes to the single values go through Set, and level and promotion are capped on the
 * way.
 */
using Emberhold.Heroes;
using Emberhold.UserData;

namespace Emberhold.Eidolons;

public sealed class EidolonItem : IRoamingDataChange
{
    public EidolonItem() { }

    public EidolonItem(int id, UnitClass eidolonClass)
    {
        (ID, Level, ClassEidolon) = (id, 1, eidolonClass);
        // Three skills, of which the first starts with 1 and the others with 0.
        for (int k = 0; k < 3; k++)
            Skills.Add(new(k, k == 0 ? 1 : 0));
    }

    /// <summary>A copy that shares the skills.</summary>
    public EidolonItem(EidolonItem other)
    {
        ID = other.ID;
        Level = other.Level;
        LevelPromote = other.LevelPromote;
        Unlock = other.Unlock;
        ClassEidolon = other.ClassEidolon;
        // The list itself is new, so adding a skill to one copy doesn't add it to the other.
        Skills.AddRange(other.Skills);
    }

    [field: Saved("0")]
    public int ID
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("1")]
    public int Level
    {
        get;
        set => Raise(ref field, Math.Min(value, ConfigStatic.EIDOLON_LEVEL_MAX));
    }

    [field: Saved("2")]
    public int LevelPromote
    {
        get;
        set => Raise(ref field, Math.Min(value, ConfigStatic.EIDOLON_PROMOTE_MAX));
    }

    [field: Saved("3")]
    public bool Unlock
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("4")]
    public List<Skill> Skills { get; private set; } = [];

    /// <summary>
    /// Bears no Saved mark, unlike the values above, and is None after the empty constructor until
    /// someone sets it.
    /// </summary>
    public UnitClass ClassEidolon { get; set; } = UnitClass.None;
    public int LevelCap => Utils.GetEidolonLevelCapByPromote(LevelPromote);

    public void SetUnlock(bool unlock) => Unlock = unlock;

    /// <summary>
    /// A value that stays the same never reaches Set, so adding a level at the maximum counts as no
    /// change.
    /// </summary>
    private void Raise(ref int field, int value)
    {
        if (field != value)
            Set(ref field, value);
    }
}
