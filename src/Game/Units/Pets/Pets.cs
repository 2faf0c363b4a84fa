using Emberhold.Config;

namespace Emberhold.Units.Pets;

/// <summary>A helper that a hero's skill calls for a while.</summary>
public class HeroPet : Character
{
    /// <summary>One of the team, with all that its friends do for each other. The others only run along, or stand there.</summary>
    public virtual bool IsMate => true;

    /// <summary>The object is named after its kind, which its number alone doesn't tell. It wears the colours of its master.</summary>
    protected override string OwnLook => Owner.Name + CharacterModel.Look[$"{UnitId}".Length..];

    public override void Build(UnitModel model, Vector2 position)
    {
        base.Build(model, position);
        MakeEntrance();
        if (model is HeroPetModel { LifeTime: >= 0 } pet)
            LeaveLater(pet.LifeTime + (Animation?.GetAnimationLength("appear") ?? 0)).Forget();
    }

    private async Task LeaveLater(float seconds)
    {
        await Wait.Seconds(seconds, BuildLifetime.Token);
        KillPet();
    }

    /// <summary>Its time is over, or its master's.</summary>
    public void KillPet()
    {
        if (!CharacterModel.IsDead)
            Interactable?.GetHit(
                new()
                {
                    DamageType = DamageType.KO,
                    DamageSource = DamageSource.Expire,
                    Attacker = CharacterModel,
                }
            );
    }
}

/// <summary>A pet that the player raised. It helps with its skill alone, and nobody can do anything to it.</summary>
public class Pet : Character
{
    protected override SkillDataConfig? SkillTable(int unitId) => Tables.GetPetSkills(unitId);

    public override void Build(UnitModel model, Vector2 position)
    {
        base.Build(model, position);
        CharacterModel.KeepOutOfReach(BuildLifetime);
    }
}
