using Emberhold.Config;
using Emberhold.Pets;
using Emberhold.Units.Field;
using Emberhold.Units.States;
using Emberhold.Units.Views;

namespace Emberhold.Units;

/// <summary>A unit that leaves something behind when it dies.</summary>
public interface IUnitDeathData
{
    DeathDataIdentity DeathDataIdentity { get; }
}

public sealed class HeroModel(int heroUId, int heroId, int skinId, TeamType teamType, HeroLevelModel levelModel)
    : CharacterModel(heroUId, heroId, skinId, teamType, CharacterType.Hero, levelModel)
{
    /// <summary>The tree, mine or chest it works on.</summary>
    public ObjectInteractable? TargetResources { get; set; }

    public override bool CanDetectTarget => base.CanDetectTarget && !IsMoving;
    public override bool CanRally => base.CanRally && TargetResources == null;
    public override bool CanAutoMove => base.CanAutoMove && TargetResources == null;
    public override TeamType SearchTargetType => IsInEnchant ? TeamType.Enchanted() : TeamType;

    /// <summary>Free to help a teammate. By the time he gets there his next blow is ready.</summary>
    public bool CheckCanSupport => !IsDead && !IsInAttackLockedStatus && !IsMoving && !IsPlayingSkill;

    /// <summary>A target to practise on.</summary>
    public void SetDummy() => CharacterType = CharacterType.Dummy;

    public override void ReviveCharacter(float hpPercent)
    {
        if (IgnoreRevive || !IsDead || !OwnerTransform.Exists())
            return;
        base.ReviveCharacter(hpPercent);
        InRevive = true;
        (BodyCollider as HeroColliderComponent)?.Bury(false);
        StandUp(hpPercent);
        MessageManager.Instance.PublisherGlobal(new CharacterReviveMessage(this));
        ReviveShown().Forget();
    }
}

public sealed class EidolonModel(
    int eidolonUId,
    int eidolonId,
    int skinId,
    TeamType teamType,
    EidolonLevelModel levelModel,
    bool isBoss
) : CharacterModel(eidolonUId, eidolonId, skinId, teamType, CharacterType.Eidolon, levelModel)
{
    public override bool IsBoss => isBoss;

    public override bool CanDetectTarget => base.CanDetectTarget && !IsMoving;
    public override TeamType SearchTargetType => IsInEnchant && !IsBoss ? TeamType.Enchanted() : TeamType;

    /// <summary>Also strengthens an eidolon that still lives.</summary>
    public override void ReviveCharacter(float hpPercent)
    {
        if (IgnoreRevive)
            return;
        base.ReviveCharacter(hpPercent);
        InRevive = true;
        StandUp(hpPercent);
        ReviveShown().Forget();
    }
}

/// <summary>A helper that a hero's skill calls for a while.</summary>
public sealed class HeroPetModel(
    int petUId,
    int petId,
    int skinId,
    float lifeTime,
    TeamType teamType,
    HeroPetLevelModel levelModel
) : CharacterModel(petUId, petId, skinId, teamType, CharacterType.HeroPet, levelModel)
{
    public float LifeTime { get; } = lifeTime;

    /// <summary>Who called it, and is credited with what it does.</summary>
    public CharacterModel? OwnerModel { get; set; }
}

public sealed class EnemyModel : CharacterModel, IUnitDeathData
{
    public EnemyModel(int enemyUId, int enemyId, int skinId, TeamType teamType, EnemyLevelModel levelModel)
        : base(enemyUId, enemyId, skinId, teamType, CharacterType.Enemy, levelModel)
    {
        DeathDataIdentity = levelModel.DeathDataIdentity;
        IsBoss = levelModel.IsBoss;
        Rewards = levelModel.Rewards;
        IsScale = levelModel.IsScale;
    }

    public DeathDataIdentity DeathDataIdentity { get; }
    public override bool IsBoss { get; }
    public IReadOnlyList<ResourceData> Rewards { get; }

    public override TeamType SearchTargetType => IsInEnchant ? TeamType.Enchanted() : TeamType;

    public void SetDummy() => CharacterType = CharacterType.Dummy;
}

/// <summary>Its death is its own die behaviour's affair: without health it may rise to the next level.</summary>
public sealed class BossModel(int bossUId, int bossId, int skinId, TeamType teamType, BossLevelModel levelModel)
    : CharacterModel(bossUId, bossId, skinId, teamType, CharacterType.Boss, levelModel)
{
    public override bool IsBoss => true;
    public override bool IsDead => false;
    public override bool CanDetectTarget => base.CanDetectTarget && !IsMoving;

    /// <summary>It keeps looking where it looked.</summary>
    public override void ResetAllState() => ResetActions();

    public override void ReviveCharacter(float hpPercent) => SetUntargetable(false);

    /// <summary>Only some of its buffs can be taken from a boss.</summary>
    public override void StartBlockBuff()
    {
        Set(CharacterStatus.BlockBuff);
        EventStartBlockBuff(this);
        StopAll(StatusEffects, effect => !effect.StatusEffectModel.IgnoreBlock && IsBuffEffectCanClear(effect.StatusEffectType));
    }

    public static bool IsBuffEffectCanClear(StatusEffectType type) =>
        type
            is StatusEffectType.StatBuff
                or StatusEffectType.Shield
                or StatusEffectType.DmgBlockHitCount
                or StatusEffectType.DmgTakenSub
                or StatusEffectType.DmgDealAdd;
}

/// <summary>A pet that the player raised.</summary>
public sealed class PetModel(
    int petUId,
    int petId,
    TeamType teamType,
    int promote,
    IReadOnlyList<BerryEatUserData> listAteBerry,
    PetLevelModel levelModel
) : CharacterModel(petUId, petId, 0, teamType, CharacterType.Pet, levelModel)
{
    public int Promote { get; } = promote;
    public IReadOnlyList<BerryEatUserData> ListAteBerry { get; } = listAteBerry;
}
