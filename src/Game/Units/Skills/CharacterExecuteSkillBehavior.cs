using Emberhold.Units.Behaviors;
using Emberhold.Units.States;

namespace Emberhold.Units.Skills;

/// <summary>
/// Chooses every frame whether the unit starts a skill: the first active one that is ready. It walks the unit up
/// to its target for skills that ask for it, and breaks off what runs when the unit is held, steered or dies.
/// </summary>
[Serves(CharacterBehaviorType.ExecuteSkill)]
public class CharacterExecuteSkillBehavior : CharacterBehavior, IUpdateManually, IDisable
{
    private const float ReplanSeconds = 0.2f;

    private readonly List<CharacterSkillBehavior> skills = [];
    private CharacterSkillBehavior? approaching;
    private float replanLeft;

    /// <summary>Those that the unit has learned, in the order of its table.</summary>
    public IReadOnlyList<CharacterSkillBehavior> AllSkills => skills;

    /// <summary>Skills are bound a frame after the unit was built, when its team stands too.</summary>
    public bool DoneInitSkill { get; private set; }

    /// <summary>The one that was picked last.</summary>
    protected CharacterSkillBehavior? CurrSkillReady { get; private set; }

    public override bool InitBehavior(UnitModel model, SceneObject transform)
    {
        base.InitBehavior(model, transform);
        OwnerModel.MovementChangedEvent += () =>
        {
            if (OwnerModel is { IsDead: false, IsMoving: true })
                Cancel();
        };
        OwnerModel.TargetedEvent += HandleTargeted;
        OwnerModel.HardCCImpactedEvent += OnHardCCImpacted;
        OwnerModel.DeathEvent += OnDeath;
        BindSkills().Forget();
        return true;
    }

    private async Task BindSkills()
    {
        await Wait.NextFrame(Lifetime.Token);
        CharacterSkillBehavior[] components = [.. OwnerTransform.GetAll<CharacterSkillBehavior>()];
        foreach (var model in OwnerModel.SkillModels ?? [])
        {
            // A unit fights on with what works.
            if (model.Id >= components.Length)
                continue;
            try
            {
                components[model.Id].InitSkillBehavior(OwnerModel, model);
                skills.Add(components[model.Id]);
            }
            catch (Exception e)
            {
                Log.Exception(e, components[model.Id]);
            }
        }
        DoneInitSkill = true;
    }

    /// <summary>The skill that the unit shows its readiness for.</summary>
    public CharacterSkillBehavior? GetSkillActive() =>
        skills.Where(skill => skill.SkillType == SkillType.Active).MinBy(skill => skill.SkillId);

    public CharacterSkillBehavior? GetSkill(int skillId) => skills.Find(skill => skill.SkillId == skillId);

    public T? GetSkill<T>()
        where T : CharacterSkillBehavior => skills.Find(static skill => skill is T) as T;

    /// <param name="isAlone">There is no foe: only those that need none.</param>
    public CharacterSkillBehavior? GetSkillReady(bool isAlone = false)
    {
        foreach (var skill in skills)
            if (skill.SkillType == SkillType.Active && !(isAlone && skill.NeedsTarget) && skill.CheckCondition())
                return skill;
        return null;
    }

    protected bool CheckCanUseSkill() => OwnerModel.CheckCanUseSkill;

    /// <summary>Nobody stops on his way for a skill that has time.</summary>
    protected virtual bool StopsToCast => OwnerModel.HasTarget || !OwnerModel.IsPathNavMoving;

    public void Update()
    {
        if (approaching != null)
            Approach(approaching);
        else if (CheckCanUseSkill() && StopsToCast && (CurrSkillReady = GetSkillReady(!OwnerModel.HasTarget)) is { } skill)
        {
            if (!skill.MoveToUse || OwnerModel.CurrentTargetedTarget is not { } target || OwnerModel.IsInReach(target))
                skill.ExecuteSkill();
            // Who can't walk tries again when he can, or when the target comes.
            else if (!OwnerModel.IsInMovementLockedStatus)
                StartApproach(skill);
        }
    }

    // --- walking up to the target ---

    private void StartApproach(CharacterSkillBehavior skill)
    {
        (approaching, replanLeft) = (skill, 0);
        // No normal attack on the way.
        OwnerModel.IsReadyToAttack = false;
        Approach(skill);
    }

    private void Approach(CharacterSkillBehavior skill)
    {
        if (OwnerModel.CurrentTargetedTarget is { } target && !OwnerModel.IsInReach(target))
        {
            if ((replanLeft -= Time.Delta) > 0)
                return;
            replanLeft = ReplanSeconds;
            OwnerModel.StartMovePathNav(OwnerModel.PointToStrike(target));
            return;
        }
        EndApproach();
        // Whoever was silenced on his way, or made to wait longer, has only come closer.
        if (skill.MySkillModel!.IsReady && !OwnerModel.IsInSkillLockedStatus)
            skill.ExecuteSkill();
    }

    private void EndApproach()
    {
        if (approaching == null)
            return;
        approaching = null;
        OwnerModel.StopMovePathNav();
        OwnerModel.IsReadyToAttack = true;
    }

    // --- what breaks it off ---

    /// <summary>Whatever it casts, or walks up to somebody for.</summary>
    public void Cancel()
    {
        EndApproach();
        foreach (var skill in skills)
            skill.CancelSkill();
    }

    /// <summary>Heroes, and skills that are cast whatever happens, go on without the target.</summary>
    private void HandleTargeted((bool HasTarget, AttackType Type) state)
    {
        if (state.Type == AttackType.None && OwnerModel is not HeroModel && approaching?.MySkillModel is { HasCastSkill: false })
            EndApproach();
    }

    protected virtual void OnHardCCImpacted(StatusEffectType type) => Cancel();

    protected void OnDeath(DamageSource source) => Cancel();

    public void Disable() => Cancel();
}
