using Emberhold.Config;
using Emberhold.Units.Behaviors;

namespace Emberhold.Units.Bosses;

/// <summary>Every boss that has a kind of its own. Its health shows in the large bar.</summary>
public class Boss : Character
{
    protected override SkillDataConfig? SkillTable(int unitId) => Tables.GetBossSkills(unitId);

    public override void Build(UnitModel model, Vector2 position)
    {
        SetupSkillData((CharacterModel)model, null);
        base.Build(model, position);
    }

    protected override UnitBehavior? GetBehaviorByType(CharacterBehaviorType type, UnitModel model) =>
        type == CharacterBehaviorType.DisplayHealthBar ? null : base.GetBehaviorByType(type, model);
}
