using Emberhold.Battle;
using Emberhold.Units.Behaviors;

namespace Emberhold.Units.Enemies;

/// <summary>Every common enemy.</summary>
public class Enemy : Character
{
    /// <summary>A target to practise on.</summary>
    public bool IsDummy { get; private set; }

    /// <summary>To its behaviours a unit that shows something else is busy with a skill; this place among them is free.</summary>
    private const int PoseSlot = 3;

    private float poseLeft;

    protected override string SkillTable(int unitId) => $"Enemy{unitId}SkillData";

    public override void Build(UnitModel model, Vector2 position)
    {
        if (model is CharacterModel character)
        {
            IsDummy = character.CharacterType != CharacterType.Enemy;
            SetupSkillData(character, null);
        }
        poseLeft = 0;
        base.Build(model, position);
    }

    public override void UpdateManually()
    {
        if (poseLeft > 0 && GameplayDataManager.Instance.UnitsAct && !CharacterModel.IsDead && (poseLeft -= Time.Delta) <= 0) EndPose();
        base.UpdateManually();
    }

    /// <summary>Shows only this for so many seconds, and neither walks nor fights meanwhile.</summary>
    protected void Pose(string clip, float seconds = float.MaxValue, bool loop = true)
    {
        if (IsDummy) return;
        poseLeft = seconds;
        CharacterModel.SetSkillPlaying(PoseSlot, true);
        Animation?.SetAnimation(clip, loop);
    }

    /// <summary>Comes in before it does anything else.</summary>
    protected void Appear() => Pose("appear", Math.Max(Animation?.GetAnimationLength("appear") ?? 0, 0.1f), loop: false);

    protected virtual void EndPose()
    {
        poseLeft = 0;
        CharacterModel.SetSkillPlaying(PoseSlot, false);
        CharacterModel.PlaySkillCompleteEvent?.Invoke(PoseSlot);
    }

    protected override UnitBehavior? GetBehaviorByType(CharacterBehaviorType type, UnitModel model) => type switch
    {
        CharacterBehaviorType.MoveByPathNav or CharacterBehaviorType.MoveByTransform or CharacterBehaviorType.Attack or CharacterBehaviorType.ExecuteSkill
            or CharacterBehaviorType.DetectTarget or CharacterBehaviorType.Patrol
            when IsDummy => null,
        CharacterBehaviorType.Interactable when IsDummy => new DummyInteractableBehavior(),
        _ => base.GetBehaviorByType(type, model),
    };
}
