namespace Emberhold.Units.Behaviors;

/// <summary>The kinds of behaviour that a unit's template can list.</summary>
public enum CharacterBehaviorType
{
    AutoControl = 0,
    ControlInput = 1,
    MoveByPathNav = 2,
    MoveByTransform = 3,
    Animate = 4,
    Attack = 5,
    Interactable = 6,
    DetectTarget = 8,
    Patrol = 9,
    DisplayHealthBar = 10,
    DisplayDamageText = 11,
    Die = 12,
    ExecuteSkill = 13,
    MoveByPhysic = 14,
    DetectResources = 17,
    Rally = 21,
    ExecuteSoulbound = 23,
    Labyrinth = 25,
    PetBuff = 26,
    RuneBuff = 27,
}

/// <summary>A behaviour of a fighting unit. It lives for one build; its handlers on the model go with the model.</summary>
public abstract class CharacterBehavior : UnitBehavior
{
    protected CharacterModel OwnerModel { get; private set; } = null!;
    protected Character Owner => OwnerModel.Character!;

    public override bool InitBehavior(UnitModel model, SceneObject transform)
    {
        OwnerModel = (CharacterModel)model;
        return base.InitBehavior(model, transform);
    }
}

/// <summary>
/// Says that a class serves a kind of behaviour: for all units, for a family,
/// or for a single unit. The one that is said for the closest class counts.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false, AllowMultiple = true)]
public sealed class ServesAttribute(CharacterBehaviorType type) : Attribute
{
    public CharacterBehaviorType Type => type;

    /// <summary>A class of units.</summary>
    public Type For { get; init; } = typeof(Character);
}

/// <summary>The behaviours that named their kind themselves.</summary>
public static class BehaviorRegistry
{
    private static readonly Dictionary<(CharacterBehaviorType, Type), Type> Classes = Registry
        .Marked<ServesAttribute>()
        .ToDictionary(found => (found.Mark.Type, found.Mark.For), found => found.Class);

    /// <summary>None for a kind that nothing serves: the unit does without it.</summary>
    public static UnitBehavior? Make(CharacterBehaviorType type, Type unit)
    {
        for (Type? family = unit; family != null; family = family.BaseType)
            if (Classes.TryGetValue((type, family), out var found))
                return (UnitBehavior)Activator.CreateInstance(found)!;
        return null;
    }
}
