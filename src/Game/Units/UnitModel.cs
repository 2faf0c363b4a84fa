namespace Emberhold.Units;

public static class TeamTypeExtensions
{
    /// <summary>The side that a charmed unit fights for.</summary>
    public static TeamType Enchanted(this TeamType team) =>
        team switch
        {
            TeamType.Ally => TeamType.Enemy,
            TeamType.Enemy => TeamType.Ally,
            _ => team,
        };
}

/// <summary>How a unit fights its present target.</summary>
public enum AttackType
{
    None = -1,
    AttackMelee = 0,
    AttackRange = 1,
    SkillActive = 2,
    SkillPassive1 = 3,
    SkillPassive2 = 4,
    SkillPassive3 = 5,
}

/// <summary>What the battle knows of a unit, with or without an object in the scene. The unit factory makes a new one for every spawn.</summary>
public abstract class UnitModel(int unitUId, int unitId, int skinId, TeamType teamType)
{
    private Vector2 lastPlace;

    /// <summary>Its number in this run of the game, never used twice.</summary>
    public int UnitUId { get; } = unitUId;

    /// <summary>Its kind: the hero's, enemy's, pet's id.</summary>
    public int UnitId { get; } = unitId;

    public int SkinId { get; set; } = skinId;

    /// <summary>1: the skin in its second colours.</summary>
    public int Chroma { get; set; }

    public string Look => PathUtils.GetLook(UnitId, SkinId, Chroma);

    public TeamType TeamType { get; set; } = teamType;
    public float UnitSize { get; set; } = 1;

    public Vector2 EffectHeadPosition { get; set; }
    public Vector2 EffectMidPosition { get; set; }

    /// <summary>Its object in the scene. Whoever moves that moves the unit.</summary>
    public SceneObject? OwnerTransform
    {
        get;
        set => (lastPlace, field) = (PosWorld, value);
    }

    /// <summary>What effects on the unit hang on: its body, which may leap off the ground.</summary>
    public SceneObject? VfxParent { get; set; }

    /// <summary>Whether the unit has a target, and how it fights it.</summary>
    public virtual (bool HasTarget, AttackType Type) Aim { get; set; } = (false, AttackType.None);

    public virtual int Level
    {
        get => 1;
        protected set { }
    }
    public virtual bool IsDead => false;

    /// <summary>The side it fights for when it looks for targets.</summary>
    public virtual TeamType SearchTargetType => TeamType;

    /// <summary>Where it is; without an object, where it was last.</summary>
    public Vector2 PosWorld => OwnerTransform?.WorldPosition ?? lastPlace;

    /// <summary>Where another unit should stand to hit this one.</summary>
    public virtual Vector2 GetCombatPoint(CharacterModel unitDetect) => PosWorld;

    public override string ToString() => $"{UnitId}_{UnitUId}";
}
