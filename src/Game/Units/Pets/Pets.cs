using Emberhold.Units.Behaviors;

namespace Emberhold.Units.Pets;

/// <summary>A helper that a hero's skill calls for a while.</summary>
public class HeroPet : Character
{
    protected override UnitBehavior? GetBehaviorByType(CharacterBehaviorType type, UnitModel model) =>
        type == CharacterBehaviorType.Labyrinth && model.TeamType != TeamType.Ally ? null : base.GetBehaviorByType(type, model);
}

/// <summary>A pet that the player raised.</summary>
public class Pet : Character
{
    protected override string SkillTable(int unitId) => $"Pet{unitId}Skill";

    protected override UnitBehavior? GetBehaviorByType(CharacterBehaviorType type, UnitModel model) =>
        type == CharacterBehaviorType.Labyrinth && model.TeamType != TeamType.Ally ? null : base.GetBehaviorByType(type, model);
}
