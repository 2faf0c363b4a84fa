using Emberhold.Config;
using Emberhold.Units.States;

namespace Emberhold.Units.Skills;

/// <summary>Who starts a skill: the unit's scheduler, or the skill itself from what it hears.</summary>
public enum SkillType
{
    Active = 0,
    Passive = 1,
}

/// <summary>
/// One skill of a fighting unit: a component on its object, paired with a row
/// of the unit's table by their order. It is readied anew for every build.
/// Skills derive from <see cref="ActiveSkill{T}"/> and <see cref="PassiveSkill{T}"/>; this
/// file holds readiness, cooldown and the cast, the file of helpers what skills do to others.
/// </summary>
public abstract partial class CharacterSkillBehavior : Component
{
    private Lifetime? cast,
        fight;
    private float castLeft;
    private bool isCooling,
        isCasting;

    public abstract SkillType SkillType { get; }

    /// <summary>The scheduler never picks it while this is set.</summary>
    public bool IgnoreSkill { get; set; }

    /// <summary>The unit walks up to its target first.</summary>
    public virtual bool MoveToUse => false;

    /// <summary>Otherwise it is also cast between fights, when the unit stands about.</summary>
    public virtual bool NeedsTarget => true;

    /// <summary>Nobody finds, hurts or stops the unit until the cast is over.</summary>
    protected virtual bool IsOutOfReach => false;

    /// <summary>Nothing stops the cast: stuns wait until it is over.</summary>
    protected virtual bool IsSteady => false;

    /// <summary>The cooldown stands still as long as this is true: while a form, a shield or a pet lasts, or the cast itself.</summary>
    protected virtual bool CooldownWaits => false;

    /// <summary>Used up for the rest of the battle, and of a whole run of the labyrinth.</summary>
    public bool IsSpent { get; set; }

    public SkillModel? MySkillModel { get; private set; }
    public int SkillId => MySkillModel?.Id ?? 0;
    public bool IsCasting => isCasting;

    /// <summary>For what hangs on the end of a cast: it hasn't come to its end.</summary>
    protected bool IsCutShort => castLeft > 0;

    /// <summary>How far it is from being used again, for the bar below the health; 1 when it can be.</summary>
    public virtual float Readiness =>
        MySkillModel is not { IsReady: false } skill ? 1
        : skill.Cooldown > 0 ? Math.Clamp(1 - skill.CurrentCooldown / GetSkillCooldown(), 0, 1)
        : 0;

    protected CharacterModel OwnerModel { get; private set; } = null!;
    internal CharacterModel Model => OwnerModel;

    /// <summary>What the skill keeps up, and the skill ends.</summary>
    internal List<SkillBlock> Blocks { get; } = [];

    /// <summary>The unit. <see cref="Component.Owner"/> is its object.</summary>
    protected Character Unit => OwnerModel.Character!;

    /// <summary>Ends with this build of the unit. Whatever listens to others hangs on it.</summary>
    protected Lifetime BuildLifetime => Unit.BuildLifetime;

    /// <summary>Ends when the present cast is over, cancelled or its unit dies.</summary>
    protected Lifetime CastLifetime => cast is { IsOver: false } ? cast : cast = new();

    /// <summary>
    /// Ends when the unit dies, its room of the labyrinth is cleared or
    /// the battle is over; what begins afterwards hangs on a new one.
    /// </summary>
    protected Lifetime FightLifetime => fight is { IsOver: false } ? fight : fight = new();

    /// <summary>Speeds up the skill's animation and shortens the cast accordingly.</summary>
    protected float AttackTimeScale { get; set; } = 1;

    /// <summary>The scheduler binds the skill to its unit. Skills set themselves up in <see cref="InitSkill"/>.</summary>
    public void InitSkillBehavior(CharacterModel model, SkillModel skillModel)
    {
        (OwnerModel, MySkillModel, SoulboundBehavior) = (model, skillModel, null);
        castLeft = 0;
        isCooling = false;
        isCasting = false;
        IsSpent = false;
        AttackTimeScale = 1;
        Blocks.Clear();
        kept.Clear();
        BuildLifetime.OnEnd(EndAll);
        OwnerModel.DeathEvent += _ => HandleOnDeath();
        OwnerModel.ReviveEvent += ResumeBlocks;
        if (skillModel.Level > 0)
            GetReady();
        InitSkill();
        ResumeBlocks();
    }

    private void ResumeBlocks()
    {
        foreach (var block in Blocks)
            block.Resume();
    }

    /// <summary>Reads the row, listens to the unit. Its model is new, so handlers on it need no end.</summary>
    protected abstract void InitSkill();

    protected virtual void HandleOnDeath() => EndAll();

    private void EndAll()
    {
        if (isCasting)
            CancelSkill();
        cast?.End();
        EndFight();
    }

    private void EndFight()
    {
        foreach (var block in Blocks)
            block.End();
        fight?.End();
    }

    protected override void Frame()
    {
        if (MySkillModel == null)
            return;
        // A block may make the skill do something that ends it.
        for (int i = 0; i < Blocks.Count; i++)
            if (Blocks[i].IsOn)
                Blocks[i].Tick();
        if (isCooling && !CooldownWaits && (MySkillModel.CurrentCooldown -= Time.Delta) <= 0)
            GetReady();
        if (isCasting && (castLeft -= Time.Delta) <= 0)
            EndCast();
    }

    // --- being used ---

    /// <summary>Whether the scheduler may pick it now.</summary>
    public virtual bool CheckCondition() => MySkillModel is { IsReady: true } && !IgnoreSkill;

    /// <summary>Begins the skill. The unit does nothing else until the cast is over.</summary>
    public void ExecuteSkill()
    {
        cast?.End();
        (quarry, runsPast) = (null, false);
        OwnerModel.EventExecuteSkill(SkillId);
        OwnerModel.FaceTarget();
        OwnerModel.StopMovePathNav();
        CooldownReadyToAttack(GetDurationSkill());
        if (IsOutOfReach)
            OwnerModel.KeepOutOfReach(CastLifetime);
        if (IsSteady)
            OwnerModel.KeepSteady(CastLifetime);
        Execute();
    }

    /// <summary>What a cast begins with, after the unit has turned to its target.</summary>
    protected virtual void Execute() => StartCooldown();

    /// <summary>Seconds that a cast lasts, before <see cref="AttackTimeScale"/>.</summary>
    protected virtual float GetDurationSkill() => 0;

    /// <summary>Keeps the unit from attacks and other skills for so long. Called again, it begins anew.</summary>
    protected void CooldownReadyToAttack(float seconds)
    {
        OwnerModel.SetSkillPlaying(SkillId, true);
        OwnerModel.IsReadyToAttack = false;
        castLeft = seconds / AttackTimeScale;
        isCasting = true;
    }

    /// <summary>The unit is free again; what hangs on the cast ends.</summary>
    protected void EndCast()
    {
        if (!isCasting)
            return;
        isCasting = false;
        cast?.End();
        OwnerModel.IsReadyToAttack = true;
        OwnerModel.SetSkillPlaying(SkillId, false);
        OwnerModel.EventPlaySkillComplete(SkillId);
    }

    /// <summary>Something broke it off. Its cooldown goes on.</summary>
    public void CancelSkill()
    {
        if (!isCasting)
            return;
        OwnerModel.EventSkillCancellation(SkillId);
        EndCast();
    }

    // --- readiness ---

    /// <summary>The skill can be used again at once.</summary>
    protected void GetReady()
    {
        isCooling = false;
        var skill = MySkillModel!;
        (skill.CurrentCooldown, skill.ExtendCooldown, skill.IsReady) = (0, 0, true);
        skill.EventIsReady();
    }

    protected void InitSkillCooldown(float cooldown) => MySkillModel!.Cooldown = cooldown;

    /// <summary>Seconds until the next use, shortened by the unit's CooldownReduction.</summary>
    protected virtual float GetSkillCooldown() =>
        MySkillModel!.Cooldown * (1 - OwnerModel.GetTotalStatValue(StatType.CooldownReduction));

    protected virtual void StartCooldown() => StartCooldown(GetSkillCooldown());

    /// <summary>Exactly so long.</summary>
    protected void StartCooldown(float cooldown)
    {
        (MySkillModel!.IsReady, MySkillModel.CurrentCooldown, isCooling) = (false, cooldown, true);
        if (cooldown <= 0 && !CooldownWaits)
            GetReady();
    }

    /// <summary>Holds the skill where it is: not ready, and not getting so.</summary>
    public void StopCooldown() => isCooling = false;

    public void SetReduceCurrentCooldown(float cooldown) =>
        MySkillModel!.CurrentCooldown = Math.Max(MySkillModel.CurrentCooldown - cooldown, 0);

    /// <summary>Makes the unit wait longer for the skill. Bosses don't care, and skills without a cooldown have nothing to extend.</summary>
    public virtual void ExtendCurrentCooldown(float cooldown)
    {
        if (OwnerModel is BossModel || MySkillModel!.Cooldown == 0)
            return;
        if (MySkillModel.IsReady)
            StartCooldown(cooldown);
        else
        {
            MySkillModel.ExtendCooldown += cooldown;
            MySkillModel.CurrentCooldown += cooldown;
        }
    }

    /// <summary>Puts a saved cooldown back. It stands still until it is started.</summary>
    public void InitSkillCooldownCurrent(float cooldown, bool isStartCooldown)
    {
        if (cooldown <= 0)
        {
            if (!MySkillModel!.IsReady)
                GetReady();
        }
        else
        {
            StartCooldown(cooldown);
            isCooling = isStartCooldown;
        }
    }

    // --- the labyrinth, room by room ---

    public void HandleLabyrinthStartRoom() => ResumeBlocks();

    /// <summary>What the skill left running ends, so that the next room starts clean.</summary>
    public virtual void HandleLabyrinthClearRoom()
    {
        EndFight();
        StopKept();
    }

    // --- the soulbound item that changes this skill ---

    protected SoulboundBehavior? SoulboundBehavior { get; private set; }

    /// <summary>The item was made for this very hero.</summary>
    protected bool HasSpecialSoulbound => SoulboundBehavior.Exists() && SoulboundBehavior.VictimId == OwnerModel.UnitId;

    /// <summary>The numbers of that item; none when the hero wears another.</summary>
    protected T? SpecialSoulbound<T>()
        where T : SoulboundData => HasSpecialSoulbound ? SoulboundBehavior!.GetSoulboundData<T>() : null;

    public void SetSoulboundControl(SoulboundBehavior soulbound)
    {
        SoulboundBehavior = soulbound;
        soulbound.OnDoneLoadData += OnDoneLoadSoulbound;
    }

    protected virtual void OnDoneLoadSoulbound(SoulboundData data) { }
}
