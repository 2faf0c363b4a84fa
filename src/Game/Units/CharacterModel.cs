using Emberhold.Config;
using Emberhold.Units.Views;

namespace Emberhold.Units;

/// <summary>The kind of a character model.</summary>
public enum CharacterType
{
    Hero = 0,
    HeroPet = 1,
    Eidolon = 2,
    Enemy = 3,
    Boss = 4,
    Pet = 5,
    Dummy = 6,
}

public enum CharacterState
{
    Grounded = 0,
    Flying = 1,
}

/// <summary>
/// The live state of a fighting unit: stats, health, statuses, movement,
/// target, and the notifications that behaviours, skills and effects hang on.
/// One file for each of these; this one holds the stats and the questions that behaviours ask every frame.
/// </summary>
public abstract partial class CharacterModel : UnitModel
{
    private readonly UnitStat?[] stats = new UnitStat?[(int)StatType.Last];
    private readonly UnitStat?[] statsInit = new UnitStat?[(int)StatType.Last];
    private int level;

    protected CharacterModel(
        int unitUId,
        int unitId,
        int skinId,
        TeamType teamType,
        CharacterType characterType,
        CharacterLevelModel levelModel
    )
        : base(unitUId, unitId, skinId, teamType)
    {
        CharacterType = characterType;
        var sheet = levelModel.CharacterStatsInfo;
        foreach (var type in sheet.StatTypes)
        {
            stats[(int)type] = new(type, sheet.GetTotalStatValue(type));
            statsInit[(int)type] = new(type, sheet.GetTotalStatValue(type));
        }
        (level, DamageType, ClassHero) = (levelModel.Level, sheet.DamageType, sheet.ClassUnit);
        CurrentHp = MaxHp = sheet.GetTotalStatValue(StatType.Health);
    }

    public CharacterType CharacterType { get; protected set; }
    public override int Level
    {
        get => level;
        protected set => level = value;
    }

    /// <summary>Of its normal attacks.</summary>
    public DamageType DamageType { get; private set; }

    public UnitClass ClassHero { get; private set; }

    /// <summary>The object that was built with this model.</summary>
    public Character? Character { get; set; }

    /// <summary>Its object becomes somebody else. A shot or a skill that still means this unit finds the place where it was, and nobody there.</summary>
    internal void LeaveBody() => (OwnerTransform, VfxParent, Character) = (null, null, null);

    /// <summary>Some are gone without having died.</summary>
    public bool IsOnField => Character is { IsLive: true };

    /// <summary>What every hit and effect on the unit goes through.</summary>
    public IInteractable? Interactable => Character.Exists() ? Character.Interactable : null;

    public BodyColliderComponent? BodyCollider => Character.Exists() ? Character.BodyCollider : null;

    /// <summary>Not set up until the unit's class has loaded its skills.</summary>
    public List<SkillModel>? SkillModels { get; set; }

    public CharacterState CharacterState { get; set; }
    public bool IsLeader { get; set; }

    /// <summary>Stands twice as large: a stage's elite.</summary>
    public bool IsScale { get; set; }

    /// <summary>How tall it stands in the world.</summary>
    public float Stature => EffectHeadPosition.Y * (IsScale ? 2 : 1);

    /// <summary>Nobody beats it at once or throws it about.</summary>
    public virtual bool IsBoss => false;

    public bool IsChallenged { get; set; }

    // --- what it can suffer ---

    public bool IsImmortal { get; set; }
    public bool IsImmortalByMode { get; set; }

    /// <summary>Its next life begins: no status effect and no hit of any kind counts.</summary>
    public bool IsImmune { get; set; }

    public bool IsBlockDamage { get; set; }
    public bool InRevive { get; set; }
    public bool IgnoreRevive { get; set; }

    public override bool IsDead => CurrentHp <= 0;

    /// <summary>Beaten, but it has something left to show: the battle waits for it.</summary>
    public bool IsTakingLeave { get; set; }

    public bool CanBeRevive => IsDead && !InRevive && !IgnoreRevive;
    public bool IsDamageable => !IsDead && !IsImmortal && !IsBlockDamage && !IsImmortalByMode && !InRevive;
    public bool IsHurt => !IsDead && CurrentHp < MaxHp;
    public bool CanHeal => IsHurt && !IsInBlockHeal;

    // --- what it can do ---

    public bool IsInAttack { get; set; }
    public bool IsReadyToAttack { get; set; } = true;

    public bool IsControllable => !IsDead && !IsInHardCcStatus;

    /// <summary>Neither a skill nor a status keeps it where it is.</summary>
    public bool CanStep => !IsPlayingSkill && !IsInMovementLockedStatus && !IsInHardCcStatus;
    public bool IsMoveable => !IsDead && !IsPathNavMoving && CanStep;
    public virtual bool CanAutoMove => !IsDead && !IsMoving && !HasTarget && CanStep;
    public bool CheckCanUseSkill => IsFree && !IsInSkillLockedStatus;
    public bool CheckCanAttack => IsFree && HasTarget && !IsInAttackLockedStatus;
    public virtual bool CanDetectTarget => !IsDead && IsReadyToAttack;
    public bool CanDetectResources => !IsDead && !HasTarget && !IsMoving && IsReadyToAttack && !IsPlayingSkill;
    public virtual bool CanRally => !IsMoving && IsMoveable && !HasTarget;

    private bool IsFree => !IsDead && !IsMoving && IsReadyToAttack && !IsPlayingSkill;

    /// <summary>One of its skills plays. The skill at each index has a flag of its own.</summary>
    public bool IsPlayingSkill => playingSkills != 0 || IsPosing;

    private int playingSkills;

    /// <summary>What <see cref="PlaySkillCompleteEvent"/> tells when it wasn't a skill that kept the unit busy.</summary>
    public const int NoSkill = -1;

    /// <summary>It makes its entrance, or pretends to be a chest. To others it is as busy as with a skill.</summary>
    public bool IsPosing
    {
        get;
        set
        {
            field = value;
            if (value)
                MoveDirection = Vector2.Zero;
        }
    }

    /// <summary>A skill that begins to play stops the unit's steps. There are four skills; other indexes mean nothing.</summary>
    public void SetSkillPlaying(int index, bool isPlaying)
    {
        if (index is < 0 or > 3)
            return;
        playingSkills = isPlaying ? playingSkills | 1 << index : playingSkills & ~(1 << index);
        if (isPlaying)
            MoveDirection = Vector2.Zero;
    }

    // --- its target ---

    /// <summary>Whom it fights; the target's object is its <see cref="Character"/>.</summary>
    public CharacterModel? CurrentTargetedTarget { get; set; }

    public bool HasTarget => CurrentTargetedTarget != null;

    public void SetCurrentTarget(CharacterModel? target) => CurrentTargetedTarget = target;

    public override (bool HasTarget, AttackType Type) Aim
    {
        get => base.Aim;
        set
        {
            if (base.Aim == value)
                return;
            base.Aim = value;
            TargetedEvent?.Invoke(value);
        }
    }

    /// <summary>The nearer side of this unit, an arm's length away. A little up or down, so that a crowd doesn't stand on one spot.</summary>
    public override Vector2 GetCombatPoint(CharacterModel unitDetect)
    {
        var place = PosWorld;
        float reach = GetTotalStatValue(StatType.DistanceAttack);
        if (unitDetect.PosWorld.X <= place.X)
            reach = -reach;
        return place + new Vector2(reach, RandomUtils.Range(-0.15f, 0.15f));
    }

    // --- stats ---

    /// <summary>The live stat; one that the unit lacks is made, with nothing in it.</summary>
    public UnitStat TryGetStat(StatType type) => stats[(int)type] ??= new(type);

    /// <summary>The stat as the unit was built.</summary>
    public UnitStat TryGetStatInit(StatType type) => statsInit[(int)type] ??= new(type);

    public bool TryGetStat(StatType type, out float value)
    {
        value = GetTotalStatValue(type);
        return GetUnitStat(type) != null;
    }

    public UnitStat? GetUnitStat(StatType type) => (uint)type < (uint)StatType.Last ? stats[(int)type] : null;

    /// <summary>What the whole battle reads, at most the stat's cap; 0 for a stat that the unit lacks.</summary>
    public float GetTotalStatValue(StatType type) => GetUnitStat(type)?.GetValidateStat() ?? 0;

    public float GetBaseStatValue(StatType type) => GetUnitStat(type)?.BaseValue ?? 0;

    /// <summary>Raises a stat, at most to its cap. Keep what it returns to take exactly that off again.</summary>
    public float BuffStat(StatType type, float value, StatModifyType layer)
    {
        if (value == 0)
            return 0;
        var stat = TryGetStat(type);
        float added = stat.ValidateBuffValue(value, layer);
        if (type == StatType.Health)
        {
            if (CurrentHp == MaxHp)
                CurrentHp = stat.TotalValue;
            MaxHp = stat.TotalValue;
        }
        StatChangedEvent?.Invoke(type, stat.TotalValue);
        return added;
    }

    /// <summary>What <see cref="BuffStat"/> would really add.</summary>
    public float GetValidateStatBuff(StatType type, float value, StatModifyType layer) =>
        TryGetStat(type).ValidateStat(layer, value);

    public void DebuffStat(StatType type, float value, StatModifyType layer)
    {
        if (value == 0)
            return;
        var stat = TryGetStat(type);
        stat.DebuffValue(value, layer);
        if (type == StatType.Health)
            DebuffMaxHp();
        StatChangedEvent?.Invoke(type, stat.TotalValue);
    }

    /// <summary>New base values under the buffs it has.</summary>
    public void UpdateStatBase(CharacterStatsInfo sheet)
    {
        foreach (var type in sheet.StatTypes)
        {
            TryGetStat(type).ChangeBaseValue(sheet.GetTotalStatValue(type));
            TryGetStatInit(type).ChangeBaseValue(sheet.GetTotalStatValue(type));
        }
    }

    /// <summary>Goes on as a unit of another level, in full health.</summary>
    public void InitNewData(CharacterLevelModel levelModel)
    {
        Level = levelModel.Level;
        UpdateStatBase(levelModel.CharacterStatsInfo);
        CurrentHp = MaxHp = levelModel.CharacterStatsInfo.GetTotalStatValue(StatType.Health);
    }

    // --- reset and revive ---

    /// <summary>Movement, target and skill flags as at the start. Health, stats and effects stay.</summary>
    public virtual void ResetAllState()
    {
        ResetActions();
        FaceRight = true;
        FaceDirection = -Vector2.UnitX;
        Character?.Animation?.SetFlip(true);
    }

    protected void ResetActions()
    {
        MovePolyCancellationEvent?.Invoke();
        Aim = (false, AttackType.None);
        playingSkills = 0;
        IsReadyToAttack = true;
        IsMoving = IsPathNavMoving = IsPosing = false;
    }

    /// <summary>Makes the figure stand again. Heroes and eidolons add the rest; others don't come back to life.</summary>
    public virtual void ReviveCharacter(float hpPercent)
    {
        if (!OwnerTransform.Exists())
            return;
        if (Character?.Animation is { } figure)
        {
            figure.SetVisible(true);
            figure.SetAnimation(figure.GetAnimationName(AnimationType.Idle), loop: true);
            figure.ColorTint = figure.ColorTint with { W = 1 };
        }
        OwnerTransform.SetActive(true);
    }

    /// <summary>Free to act again, with so much of its health.</summary>
    protected void StandUp(float hpPercent)
    {
        RiseEvent?.Invoke();
        // Whoever rises can be found again; a living one may be hidden for another reason.
        if (IsDead)
            SetUntargetable(false);
        playingSkills = 0;
        IsReadyToAttack = true;
        IsMoving = IsPathNavMoving = false;
        MoveDirection = Vector2.Zero;
        BuffHp(Math.Min(hpPercent, 1) * MaxHp, DamageType.NONE, DamageSource.FromRevive);
    }

    /// <summary>The player sees it rise; only then can it be hurt again.</summary>
    protected async Task ReviveShown()
    {
        StatusVfx.Show(this, "reborn_status", 1);
        await Wait.Seconds(0.5f, BuildToken);
        InRevive = false;
        // Some blows reach him all the same.
        if (!IsDead)
            ReviveEvent?.Invoke();
    }

    /// <summary>Can't be hurt until the revive is over, or turns out not to come.</summary>
    public async Task ReviveCharacterDelay(float delay, float hpPercent)
    {
        InRevive = true;
        try
        {
            await Wait.Seconds(delay, BuildToken);
        }
        finally
        {
            InRevive = false;
        }
        ReviveCharacter(hpPercent);
    }

    /// <summary>Ends with the unit's present build: its death, its return to the pool or its end.</summary>
    protected CancellationToken BuildToken => Character?.BuildLifetime.Token ?? default;

    /// <summary>Takes all health, and tells nobody.</summary>
    public void ForceDie() => CurrentHp = 0;
}
