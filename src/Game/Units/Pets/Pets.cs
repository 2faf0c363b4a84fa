using Emberhold.Units.Behaviors;
using Emberhold.Units.Views;

namespace Emberhold.Units.Pets;

/// <summary>A helper that a hero's skill calls for a while.</summary>
public class HeroPet : Character
{
    /// <summary>The object is named after its kind, which its number alone doesn't tell.</summary>
    protected override string OwnLook => Owner.Name;

    public override void Build(UnitModel model, Vector2 position)
    {
        base.Build(model, position);
        if (model is HeroPetModel { LifeTime: >= 0 } pet) LeaveLater(pet.LifeTime + (Animation?.GetAnimationLength(Animation.GetAnimationName(AnimationType.Appear)) ?? 0)).Forget();
    }

    private async Task LeaveLater(float seconds)
    {
        await Wait.Seconds(seconds, BuildLifetime.Token);
        KillPet();
    }

    /// <summary>Its time is over, or its master's.</summary>
    public void KillPet()
    {
        if (!CharacterModel.IsDead) Interactable?.GetHit(new() { DamageType = DamageType.KO, DamageSource = DamageSource.Expire, Attacker = CharacterModel });
    }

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
