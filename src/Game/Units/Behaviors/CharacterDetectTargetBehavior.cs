/*
 * Keeps the unit's current target and its Aim in step with what two child detectors have selected.
 * InitBehavior finds the detectors and hands each a callback; the callbacks compare both
 * selections with the present target and write the outcome through SetTarget. Events of the model
 * steer the rest: moving and death clear the target and put the detectors on layer 0, while
 * stopping, revival and a charm put them back to work. LayerSearch remembers the layer to return
 * to, so it must be set before the detectors are put on it.
 */
using Emberhold.Units.Targeting;

namespace Emberhold.Units.Behaviors;

/// <summary>
/// Chooses whom the unit fights, from what its melee and ranged detectors found: a melee opponent comes before a ranged one.
/// Detection rests while the player moves the unit and while it is dead.
/// </summary>
[Serves(CharacterBehaviorType.DetectTarget)]
public class CharacterDetectTargetBehavior : CharacterBehavior, IDisable
{
    /// <summary>
    /// Set when a melee opponent turns up while a ranged skill is playing. OnPlaySkillComplete then
    /// makes the switch and clears it.
    /// </summary>
    private bool waitExecuteSkill;

    /// <summary>
    /// Null when the unit has no such range or no such detector among its children, so every use
    /// has to allow for that.
    /// </summary>
    protected CharacterSearchTarget? MeleeDetect { get; private set; }
    protected CharacterSearchTarget? RangeDetect { get; private set; }

    /// <summary>The layer that the detectors search on; 0 finds nobody.</summary>
    protected int LayerSearch { get; set; }

    public override bool InitBehavior(UnitModel model, SceneObject transform)
    {
        base.InitBehavior(model, transform);
        // Has to precede InitRangeDetect, which ends by putting the detectors on LayerSearch.
        InitLayerSearch();
        InitRangeDetect();
        OwnerModel.DeathEvent += DeathEvent;
        OwnerModel.MovementChangedEvent += OnMovementChanged;
        OwnerModel.ReviveEvent += () => OnRevive().Forget();
        OwnerModel.PlaySkillCompleteEvent += OnPlaySkillComplete;
        OwnerModel.OnTargetToAlly += OnTargetToAlly;
        return true;
    }

    protected void InitLayerSearch() => LayerSearch = GamePlayHelper.GetLayerDetectTarget(OwnerModel.TeamType);

    protected virtual void InitRangeDetect()
    {
        MeleeDetect = Listen<MeleeSearchTarget>(StatType.AttackMeleeRange, HandleMeleeDetectChange);
        RangeDetect = Listen<RangeSearchTarget>(StatType.AttackRange, HandleRangeDetectChange);
        SetLayerSearchTarget(LayerSearch);
    }

    private CharacterSearchTarget? Listen<T>(StatType rangeStat, Action changed)
        where T : CharacterSearchTarget
    {
        float range = OwnerModel.GetTotalStatValue(rangeStat);
        // A range of 0 or less means that the unit doesn't fight this way, even if it has the
        // detector.
        if (range <= 0 || OwnerTransform.GetInChildren<T>() is not { } detector)
            return null;
        detector.InitSearchTarget(OwnerModel, SearchTargetExtend.GetTypeTarget(OwnerModel.TeamType), range, changed);
        return detector;
    }

    /// <summary>
    /// Unlike DeathEvent, this leaves LayerSearch as it is.
    /// </summary>
    public void Disable()
    {
        SetTarget(null, AttackType.None);
        Rest(MeleeDetect);
        Rest(RangeDetect);
    }

    /// <summary>Gives a unit without a target the next one, and answers how it will fight it.</summary>
    public AttackType ValidateTarget()
    {
        // Here ranged comes first: one entry in its Targets is enough, and melee is then not
        // asked, even if TryGetTarget finds nobody.
        var (detector, type) = RangeDetect is { Targets.Count: > 0 }
            ? (RangeDetect, AttackType.AttackRange)
            : (MeleeDetect, AttackType.AttackMelee);
        // Without a find, the current target and Aim stay untouched.
        if (detector?.TryGetTarget() is not { } target)
            return AttackType.None;
        SetTarget(target, type);
        return type;
    }

    /// <summary>Lets the melee detector collect its targets afresh.</summary>
    public void RefreshMelee() => MeleeDetect?.Refresh();

    private void SetTarget(CharacterModel? target, AttackType type)
    {
        OwnerModel.SetCurrentTarget(target);
        OwnerModel.Aim = (target != null, type);
    }

    /// <summary>The better of the two, or nobody.</summary>
    private void SetTarget(CharacterModel? melee, CharacterModel? range) =>
        SetTarget(
            melee ?? range,
            melee != null ? AttackType.AttackMelee
                : range != null ? AttackType.AttackRange
                : AttackType.None
        );

    protected void HandleMeleeDetectChange()
    {
        var (target, means) = (OwnerModel.CurrentTargetedTarget, OwnerModel.Aim.Type);
        var (melee, range) = (MeleeDetect?.TargetSelected, RangeDetect?.TargetSelected);
        // Chooses afresh in three cases: no target, a dead one that was fought in melee, or no
        // melee selection. In the last case melee is null, so the ranged selection is taken, or
        // nobody.
        if (target == null || target.IsDead && means == AttackType.AttackMelee || melee == null)
            SetTarget(melee, range);
        else if (means == AttackType.AttackRange)
        {
            // A shot or spell on its way isn't broken off for the newcomer.
            waitExecuteSkill = OwnerModel.IsPlayingSkill;
            if (!waitExecuteSkill)
                SetTarget(melee, AttackType.AttackMelee);
        }
        else if (melee != target)
            SetTarget(melee, AttackType.AttackMelee);
        else if (range != null && range != target)
            SetTarget(range, AttackType.AttackRange);
    }

    private void HandleRangeDetectChange()
    {
        var (target, range) = (OwnerModel.CurrentTargetedTarget, RangeDetect?.TargetSelected);
        bool isFree = target == null || target.IsDead && OwnerModel.Aim.Type == AttackType.AttackRange;
        SetTarget(null, isFree ? range : null);
    }

    private void OnPlaySkillComplete(int skillId)
    {
        // The melee opponent is read now, not remembered from when the wait began. If the ranged
        // target was dropped meanwhile, for instance by moving, the wait just ends.
        if (waitExecuteSkill)
        {
            waitExecuteSkill = false;
            if (OwnerModel.HasTarget && OwnerModel.Aim.Type == AttackType.AttackRange && MeleeDetect?.TargetSelected is { } melee)
                SetTarget(melee, AttackType.AttackMelee);
        }
        else if (!OwnerModel.HasTarget)
            SetTarget(null, AttackType.None);
    }

    private void OnMovementChanged()
    {
        if (OwnerModel.IsMoving && OwnerModel.Aim.HasTarget)
            SetTarget(null, AttackType.None);
        // Passes 0 without storing it, so that LayerSearch still holds the layer to go back to
        // when the unit stops.
        SetLayerSearchTarget(OwnerModel.IsMoving ? 0 : LayerSearch);
    }

    protected void DeathEvent(DamageSource source)
    {
        SetTarget(null, AttackType.None);
        // Otherwise the next movement change that finds the unit standing would set the detectors
        // searching again.
        LayerSearch = 0;
        Rest(MeleeDetect);
        Rest(RangeDetect);
    }

    private static void Rest(CharacterSearchTarget? detector)
    {
        if (!detector.Exists())
            return;
        detector.Owner.Layer = 0;
        detector.ClearTargets();
    }

    private async Task OnRevive()
    {
        // Death left LayerSearch at 0, so it is worked out again from the team. The detectors
        // themselves follow a frame later, unless the Lifetime ends first.
        InitLayerSearch();
        await Wait.NextFrame(Lifetime.Token);
        SetLayerSearchTarget(LayerSearch);
    }

    // --- which side it searches ---

    public virtual void SetLayerMeleeDetect(int layer)
    {
        if (MeleeDetect != null)
            MeleeDetect.Owner.Layer = layer;
    }

    public virtual void SetLayerRangeDetect(int layer)
    {
        if (RangeDetect != null)
            RangeDetect.Owner.Layer = layer;
    }

    /// <summary>
    /// Moves the detectors only; LayerSearch stays, and a caller that wants the change to outlast a
    /// move must set that too.
    /// </summary>
    public void SetLayerSearchTarget(int layer)
    {
        SetLayerMeleeDetect(layer);
        SetLayerRangeDetect(layer);
    }

    public void SetSearchTarget(IReadOnlyList<TeamType> teams)
    {
        MeleeDetect?.SetSearchTarget(teams);
        RangeDetect?.SetSearchTarget(teams);
    }

    /// <summary>A charmed unit looks for its own side until the charm ends.</summary>
    public void OnTargetToAlly(bool isActive)
    {
        // The teams are set even for a dead unit, so that it doesn't rise still looking for its
        // own side. The layer can wait, since OnRevive restores it.
        var team = OwnerModel.TeamType;
        SetSearchTarget(isActive ? SearchTargetExtend.GetTypeAlly(team) : SearchTargetExtend.GetTypeTarget(team));
        // The charm ends with whoever falls under it. He looks for nobody until he stands again.
        if (OwnerModel.IsDead)
            return;
        LayerSearch = isActive ? GamePlayHelper.GetLayerDetectAlly(team) : GamePlayHelper.GetLayerDetectTarget(team);
        SetLayerSearchTarget(LayerSearch);
    }
}
