/*
 * Turns a team's records into plain numbers, lists and named StreamRecords, and back again. Write
 * and Read both call themselves for whatever a value contains, and both go by the Shapes table, so
 * a member travels in both directions or not at all. Read is led by the type that the receiving
 * property expects; for a record it checks the name and lets Fill make the object. A null from
 * Read means that the value doesn't fit, and the caller then skips it.
 */
using System.Collections;
using System.Reflection;
using Emberhold.Eidolons;
using Emberhold.Gear;
using Emberhold.Heroes;
using Emberhold.Pets;
using Emberhold.Town.Training;

namespace Emberhold.Teams;

/// <summary>
/// The records that a team consists of, and the names under which their members
/// travel. Nothing else is written, and nothing else is made when reading.
/// </summary>
internal static class TeamStream
{
    /// <summary>
    /// Each pair is the name in the stream, then the C# property: "_id ID" sends the property ID as
    /// _id. The compiler doesn't check these texts, so renaming a property means changing its pair
    /// too.
    /// </summary>
    private static readonly Dictionary<Type, Shape> Shapes = new Shape[]
    {
        new(
            typeof(TeamData),
            "Server.Arena.TeamData",
            """
            _formationData FormationData, _levelCodex LevelCodex, _dictMastery DictMastery, _timeExistBuff TimeExistBuff,
            _timeSummonSummonReducePvp TimeSummonSummonReducePvp, _dictLinking DictLinking, _dictAcademy DictAcademy,
            _listEidolons ListEidolons, _listPets ListPets
            """
        ),
        new(
            typeof(HeroItem),
            "Data.User.HeroItem",
            """
            _heroId HeroId, _level Level, _exp Exp, _unlock Unlock, _skills Skills, _levelPromote LevelPromote,
            _levelTranscend LevelTranscend, _gears Gears, _runes Runes, _mythicId MythicId, _skinId SkinId, _chromaId ChromaId,
            gearEquipData GearEquipData, runeEquipData RuneEquipData, soulboundEquipData SoulboundEquipData
            """
        ),
        new(typeof(Skill), "Data.User.Skill", "_id ID, _level Level"),
        new(
            typeof(GearItem),
            "Data.User.GearItem",
            """
            _mainStat MainStat, _subStats SubStats, _enhanceBonus EnhanceBonus, _isLock IsLock, victimHero VictimHero,
            fId FullId, id ID, level Level, levelPromote LevelPromote, idOwner IDOwner
            """
        ),
        new(
            typeof(StatEquipment),
            "Data.User.StatEquipment",
            "_statType StatType, _value Value, _statModify StatModify, _targetClass BuffClass"
        ),
        new(
            typeof(EidolonItem),
            "Data.User.EidolonItem",
            "id ID, level Level, levelPromote LevelPromote, _unlock Unlock, _skills Skills, classEidolon ClassEidolon"
        ),
        new(
            typeof(PetItem),
            "Data.User.PetItem",
            "_petId PetId, _level Level, _promote Promote, _skills Skills, _listBerry ListAteBerry"
        ),
        new(
            typeof(BerryEatUserData),
            "Data.User.BerryEatUserData",
            "_berryType BerryType, _berryRarity BerryRarity, _berryNumber BerryNumber"
        ),
        new(typeof(AcademyClassMasteryUserData), "Data.User.AcademyClassMasteryUserData", "_dictMastery DictMastery"),
    }.ToDictionary(shape => shape.Type);

    public static object? Write(object? value)
    {
        switch (value)
        {
            // int[] has to be caught before the IEnumerable case, which would turn it into a list,
            // and Fill wants the array.
            case null or int or float or int[]:
                return value;
            case bool:
                return value;
            case Enum:
                return Convert.ToInt32(value, System.Globalization.CultureInfo.InvariantCulture);
            case IDictionary map:
                // Keys and values alternate: 3 to 20 and 5 to 7 becomes 3, 20, 5, 7. Dictionaries
                // are enumerable too, so this case stands before the list.
                return map.Keys.Cast<object>().SelectMany(key => new[] { Write(key), Write(map[key]) }).ToList();
            case IEnumerable list:
                return list.Cast<object?>().Select(Write).ToList();
        }
        // A type without a shape throws here.
        var shape = Shapes[value.GetType()];
        var record = new StreamRecord(shape.Name);
        foreach (var (name, property) in shape.Members)
            record.Add(name, Write(property.GetValue(value)));
        return record;
    }

    /// <summary>What doesn't fit its place is left as a new record has it.</summary>
    public static object? Read(object? value, Type type)
    {
        if (value is float amount && !float.IsFinite(amount))
            return null;
        if (type.IsEnum)
            return value is int number ? Enum.ToObject(type, number) : null;
        // The name in the stream is only compared; which class is made follows from the expected
        // type.
        if (value is StreamRecord record)
            return Shapes.TryGetValue(type, out var shape) && shape.Name == record.TypeName ? Fill(shape, record) : null;
        // No numbers are converted: an int for a float property gives null.
        if (value is not List<object?> items || !type.IsGenericType)
            return type.IsInstanceOfType(value) ? value : null;

        var (parts, made) = (type.GenericTypeArguments, Activator.CreateInstance(type)!);
        if (made is IDictionary map)
        {
            // A last key without a value is ignored, a pair that can't be read is dropped alone,
            // and a repeated key keeps its last value.
            for (int i = 0; i + 1 < items.Count; i += 2)
                if (Read(items[i], parts[0]) is { } key && Read(items[i + 1], parts[1]) is { } entry)
                    map[key] = entry;
        }
        else
        {
            // Items that can't be read are left out, so those after them move up.
            foreach (object? item in items)
                if (Read(item, parts[0]) is { } entry)
                    ((IList)made).Add(entry);
        }
        return made;
    }

    private static object Fill(Shape shape, StreamRecord from)
    {
        object record = Activator.CreateInstance(shape.Type)!;
        // Goes through the shape's names, not the record's, so other names in the stream are
        // passed over.
        foreach (var (name, property) in shape.Members)
        {
            if (Read(from[name], property.PropertyType) is not { } value)
                continue;
            // Places are found by position, so an array must be as long as the one a new record
            // has; otherwise the new record's own stays.
            if (value is int[] slots && (property.GetValue(record) as int[])?.Length != slots.Length)
                continue;
            property.SetValue(record, value);
        }
        return record;
    }

    private sealed class Shape(Type type, string name, string members)
    {
        public Type Type => type;
        public string Name => name;

        /// <summary>
        /// Trim removes the line breaks of the longer texts. Exactly one space must part the two
        /// names, and a comma at the end would leave a pair without its second half.
        /// </summary>
        public (string Name, PropertyInfo Property)[] Members { get; } =
        [.. members.Split(',').Select(member => member.Trim().Split(' ')).Select(pair => (pair[0], type.GetProperty(pair[1])!))];
    }
}
