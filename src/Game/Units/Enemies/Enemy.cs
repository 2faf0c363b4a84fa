using Emberhold.Config;
using Emberhold.Units.Behaviors;

namespace Emberhold.Units.Enemies;

/// <summary>Every common enemy.</summary>
public class Enemy : Character
{
    /// <summary>
    /// Small bosses would disappear behind those who surround them: so heads are seen behind bosses. But the
    /// taller one is, the further back he is drawn. From this height on he would hide all who fight at his feet.
    /// Others who are smaller than people step forward, too: they hide only legs.
    /// </summary>
    private const float BeforeHeroes = 0.8f,
        Tall = 2.6f;

    /// <summary>A target to practise on.</summary>
    public bool IsDummy { get; private set; }

    /// <summary>Nothing holds it, and nothing weakens it.</summary>
    protected virtual bool IsUnshakable => false;

    protected override SkillDataConfig? SkillTable(int unitId) => Tables.GetEnemySkills(unitId);

    // Where an outfit is tried on, that is what one has come to see.
    protected override float Forward =>
        Battle.Mode.IsHarmless ? -BeforeHeroes
        : CharacterModel.IsBoss ? MathF.Min(BeforeHeroes, Tall - CharacterModel.Stature)
        : Math.Clamp(Person - CharacterModel.Stature, 0, BeforeHeroes);

    public override void Build(UnitModel model, Vector2 position)
    {
        if (model is CharacterModel character)
        {
            IsDummy = character.CharacterType != CharacterType.Enemy;
            SetupSkillData(character, null);
        }
        base.Build(model, position);
        if (!IsUnshakable)
            return;
        CharacterModel.SetSelfBlockCc();
        CharacterModel.SetSelfBlockDebuff();
    }

    protected override UnitBehavior? GetBehaviorByType(CharacterBehaviorType type, UnitModel model) =>
        type switch
        {
            CharacterBehaviorType.MoveByPathNav
            or CharacterBehaviorType.MoveByTransform
            or CharacterBehaviorType.Attack
            or CharacterBehaviorType.ExecuteSkill
            or CharacterBehaviorType.DetectTarget
            or CharacterBehaviorType.Patrol when IsDummy => null,
            CharacterBehaviorType.Interactable when IsDummy => new DummyInteractableBehavior(),
            _ => base.GetBehaviorByType(type, model),
        };
}
