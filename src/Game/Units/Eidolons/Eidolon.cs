/*
 * Adapts the shared character to eidolons: skills are looked up by unit id, allies stand behind
 * the heroes, and behaviours depend on the model. Build lets all but a boss make an entrance, once
 * the base has built the character.
 */
using Emberhold.Config;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Bosses;

namespace Emberhold.Units.Eidolons;

/// <summary>Every eidolon: called to the field for a while, or a boss there.</summary>
public class Eidolon : Character
{
    protected override SkillDataConfig? SkillTable(int unitId) => Tables.GetEidolonSkills(unitId);

    protected override float Forward => CharacterModel.TeamType == TeamType.Ally ? -BehindHeroes : base.Forward;

    public override void Build(UnitModel model, Vector2 position)
    {
        base.Build(model, position);
        if (model is not BossModel)
            MakeEntrance();
    }

    /// <summary>
    /// The first arm that matches wins, so a foe's MoveByPhysic is null whether or not he is a
    /// boss. Interactable asks for EidolonModel, not for BossModel.
    /// </summary>
    protected override UnitBehavior? GetBehaviorByType(CharacterBehaviorType type, UnitModel model) =>
        type switch
        {
            CharacterBehaviorType.MoveByPhysic when model.TeamType != TeamType.Ally => null,
            CharacterBehaviorType.DisplayHealthBar when model is BossModel => null,
            CharacterBehaviorType.Animate
            or CharacterBehaviorType.DetectTarget
            or CharacterBehaviorType.Die when model is BossModel => BehaviorRegistry.Make(type, typeof(Boss)),
            CharacterBehaviorType.Interactable when model is not EidolonModel => BehaviorRegistry.Make(type, typeof(Boss)),
            _ => base.GetBehaviorByType(type, model),
        };
}
