/*
 * Keeps what sets a hero apart from other characters: a soulbound, runes, and whether he is a
 * dummy or a boss. The Equip methods return the hero, so calls can be chained. Build reads both
 * flags from the model; GetBehaviorByType weighs them, along with the team, to drop or swap
 * behaviors, and leaves the rest to the base class.
 */
using Emberhold.Config;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Bosses;

namespace Emberhold.Units.Heroes;

/// <summary>Every hero, in battle and as the one who walks through the town. Each hero has a class of its own below this one.</summary>
public class Hero : Character
{
    /// <summary>A target to practise on.</summary>
    public bool IsDummy { get; private set; }

    /// <summary>Fights as a boss in a boss rush.</summary>
    public bool IsBoss { get; private set; }

    /// <summary>0 for none.</summary>
    public int SoulboundId { get; private set; }

    public IReadOnlyList<int> Runes { get; private set; } = [];

    public Hero EquipSoulbound(int soulboundId)
    {
        SoulboundId = soulboundId;
        return this;
    }

    public Hero EquipRune(IReadOnlyList<int> runes)
    {
        // The caller's list itself is kept, not a copy, so later changes to it show up in Runes.
        Runes = runes;
        return this;
    }

    protected override SkillDataConfig? SkillTable(int unitId) => Tables.GetHeroSkills(unitId);

    public override void Build(UnitModel model, Vector2 position)
    {
        // Set before the base builds, so a GetBehaviorByType called from there sees the right
        // flags. For any other model both keep their values.
        if (model is CharacterModel { CharacterType: var type })
            (IsDummy, IsBoss) = (type == CharacterType.Dummy, type == CharacterType.Boss);
        base.Build(model, position);
    }

    /// <summary>
    /// A guard after "when" covers its whole "or" list. So DetectTarget gives null for a dummy, the
    /// Boss version for a boss, and the base's choice for others.
    /// </summary>
    protected override UnitBehavior? GetBehaviorByType(CharacterBehaviorType type, UnitModel model) =>
        type switch
        {
            CharacterBehaviorType.AutoControl
            or CharacterBehaviorType.ControlInput
            or CharacterBehaviorType.MoveByPathNav
            or CharacterBehaviorType.MoveByTransform
            or CharacterBehaviorType.Attack
            or CharacterBehaviorType.ExecuteSkill
            or CharacterBehaviorType.DetectTarget
            or CharacterBehaviorType.Rally when IsDummy => null,
            CharacterBehaviorType.MoveByPhysic
            or CharacterBehaviorType.DetectResources when IsDummy || model.TeamType != TeamType.Ally => null,
            CharacterBehaviorType.DisplayHealthBar when IsBoss => null,
            CharacterBehaviorType.Interactable when IsDummy => new DummyInteractableBehavior(),
            CharacterBehaviorType.Interactable or CharacterBehaviorType.DetectTarget or CharacterBehaviorType.Die when IsBoss =>
                BehaviorRegistry.Make(type, typeof(Boss)),
            _ => base.GetBehaviorByType(type, model),
        };
}
