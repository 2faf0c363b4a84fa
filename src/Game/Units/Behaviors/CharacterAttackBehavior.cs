using Emberhold.Units.Views;

namespace Emberhold.Units.Behaviors;

/// <summary>
/// The normal attack: walks up to the target or shoots, paced by AttackSpeed.
/// The hit lands when the attack animation reaches the event of its own name.
/// It works by timers that the unit's tick counts down, so that a
/// long fight leaves nothing to collect. Units override single steps.
/// </summary>
[Serves(CharacterBehaviorType.Attack)]
public partial class CharacterAttackBehavior : CharacterBehavior, IUpdateManually, IDisable
{
    /// <summary>How often a walk to a moving target is planned again.</summary>
    private const float ReplanSeconds = 0.2f;

    /// <summary>How long a pause must be for a step aside.</summary>
    private const float LeastPause = 0.2f;

    private float attackAnimDuration = 0.5f,
        attackSpeedTime,
        replanLeft;
    private bool hasLanded,
        hasSettled,
        isAside;
    private CharacterModel? faced;

    protected CharacterDetectTargetBehavior? DetectTarget { get; private set; }
    protected ShootComponent? ShootComponent { get; private set; }
    protected IAnimation? Animation => Owner.Animation;

    /// <summary>Seconds until the next attack may start; 0 or a little less when none is waited for.</summary>
    protected float CooldownLeft { get; set; }

    /// <summary>Seconds that the attack animation still plays.</summary>
    protected float AttackLeft { get; private set; }

    /// <summary>Faster animations for short intervals; never slower ones.</summary>
    protected float AttackAnimTimeScale { get; private set; } = 1;

    /// <summary>How the unit fights its present target.</summary>
    public AttackType CurrAttackType { get; protected set; } = AttackType.None;

    /// <summary>It walks up to its target.</summary>
    public bool IsMoveToTarget { get; protected set; }

    public override bool InitBehavior(UnitModel model, SceneObject transform)
    {
        base.InitBehavior(model, transform);
        ShootComponent = transform.Get<ShootComponent>();
        DetectTarget = Owner.GetBehavior<CharacterDetectTargetBehavior>();
        InitAnimAttack();
        OwnerModel.TargetedEvent += HandleTargetedTarget;
        OwnerModel.StatChangedEvent += StatusChange;
        OwnerModel.DeathEvent += OnHandleDeath;
        OwnerModel.OnTakeDamage += HandleEventTakeDamage;
        OwnerModel.OnExecuteSkill += HandleExecuteSkill;
        OwnerModel.MovePolyCancellationEvent += EndSupport;
        MessageManager.Instance.SubscriberGlobal<CallSupportMessage>(HandleCallSupport, Lifetime);
        attackAnimDuration = Animation is { } figure
            ? Math.Max(Length(AnimationType.MeleeAttack), Length(AnimationType.RangeAttack))
            : 0;
        StatusChange(StatType.AttackSpeed, OwnerModel.GetTotalStatValue(StatType.AttackSpeed));
        return true;

        float Length(AnimationType type) => figure.GetAnimationLength(figure.GetAnimationName(type));
    }

    /// <summary>Binds the strikes to the events of the attack animations.</summary>
    protected void InitAnimAttack()
    {
        if (Animation is not { } figure)
            return;
        foreach (string name in figure.GetAttackMeleeAnimationNames())
            figure.SubscribeAnimationEvent(() => Land(HandleEventAttackMelee), name);
        foreach (string name in figure.GetAttackRangeAnimationNames())
            figure.SubscribeAnimationEvent(() => Land(HandleEventAttackRange), name);
    }

    /// <summary>Some attacks are drawn with several blows. They do no more harm than the others.</summary>
    private void Land(Action blow)
    {
        if (hasLanded)
            return;
        hasLanded = true;
        blow();
    }

    /// <summary>Skills that may take the place of an attack: each is asked for its animation, and the first one that answers plays.</summary>
    public List<Func<AttackType, string?>> Replacements { get; } = [];

    /// <summary>Skills that may fire something else than the normal shot: the first one that answers true has done so.</summary>
    public List<Func<DamageInfo, bool>> Shots { get; } = [];

    public void Update()
    {
        Act();
        // A unit that gets ready now acts in the next frame, where its skills come first.
        CountDown();
    }

    private void Act()
    {
        if (OwnerModel.IsDead)
            return;
        TurnBackFromLostCall();
        if (StepAside() || !ValidateTargetDieOrNull())
            return;
        if (CurrAttackType is AttackType.AttackMelee or AttackType.AttackRange)
            HandleAttack();
    }

    /// <summary>Whoever stands among others walks to a place of his own: between two blows, and before the first one at somebody, which waits for it.</summary>
    private bool StepAside()
    {
        if (isAside)
            return isAside = OwnerModel.IsPathNavMoving;
        if (OwnerModel.CurrentTargetedTarget is not { IsDead: false } foe || !HasTimeToStepAside(foe))
            return false;
        (faced, hasSettled) = (foe, true);
        if (OwnerModel.FreerPlace(foe) is not { } place)
            return false;
        isAside = OwnerModel.IsReadyToAttack;
        OwnerModel.StartMovePathNav(place);
        return true;
    }

    /// <summary>One look for each blow is enough.</summary>
    private bool HasTimeToStepAside(CharacterModel foe) =>
        !(hasSettled && foe == faced)
        && OwnerModel is { IsInAttack: false, IsMoveable: true, IsBoss: false }
        && (OwnerModel.IsReadyToAttack ? foe != faced : CooldownLeft > LeastPause)
        && (OwnerModel.Aim.Type != AttackType.AttackMelee || CheckRangeCanAttack(foe));

    public void Disable() => StopAttack();

    // --- pace ---

    /// <summary>Seconds between two attacks.</summary>
    public static float ValidateAttackSpeedTime(float attackSpeed) => 1 / Math.Clamp(attackSpeed, 0.2f, 6);

    protected float GetAttackAnimTime() => attackSpeedTime;

    /// <summary>Begins the wait for the next attack.</summary>
    protected void CooldownReadyToAttack()
    {
        OwnerModel.IsReadyToAttack = false;
        // What the last frame had too much is taken off this wait: nobody strikes less often where frames are long.
        float wait = GetAttackAnimTime();
        CooldownLeft = wait + Math.Clamp(CooldownLeft, -wait / 2, 0);
    }

    /// <summary>Doesn't wait for its next attack.</summary>
    public void AttackAtOnce()
    {
        if (CooldownLeft <= 0 || OwnerModel.IsInAttack || OwnerModel.IsPlayingSkill)
            return;
        CooldownLeft = 0;
        OwnerModel.IsReadyToAttack = true;
    }

    private void StatusChange(StatType stat, float value)
    {
        if (stat != StatType.AttackSpeed)
            return;
        attackSpeedTime = ValidateAttackSpeedTime(value);
        AttackAnimTimeScale = attackSpeedTime < attackAnimDuration ? attackAnimDuration / attackSpeedTime : 1;
    }

    private void CountDown()
    {
        if (CooldownLeft > 0 && (CooldownLeft -= Time.Delta) <= 0)
            OwnerModel.IsReadyToAttack = true;
        if (OwnerModel.IsInAttack && (AttackLeft -= Time.Delta) <= 0)
            EndAttackAnimation();
        KeepCalling();
    }

    // --- choosing what to do ---

    /// <summary>Whether there is a target that may be attacked now. Without one, asks the detection for the next.</summary>
    protected bool ValidateTargetDieOrNull()
    {
        if (OwnerModel.CurrentTargetedTarget is not { } target)
        {
            CurrAttackType =
                CurrAttackType == AttackType.None ? DetectTarget?.ValidateTarget() ?? AttackType.None : AttackType.None;
            return false;
        }
        bool canAttack = OwnerModel.CheckCanAttack;
        if (canAttack && (target.IsDead || !target.IsOnField))
        {
            OwnerModel.SetCurrentTarget(null);
            CurrAttackType = AttackType.None;
            return false;
        }
        // The detection says how to fight only when that changes: not of somebody who follows the last one.
        if (CurrAttackType == AttackType.None)
            CurrAttackType = OwnerModel.Aim is (true, var means) ? means : OwnMeans;
        return canAttack;
    }

    private AttackType OwnMeans =>
        OwnerModel.GetTotalStatValue(StatType.AttackMeleeRange) > 0 ? AttackType.AttackMelee : AttackType.AttackRange;

    protected virtual void HandleAttack()
    {
        if (CurrAttackType == AttackType.AttackRange)
            ExecuteAttackRange();
        else if (CurrAttackType == AttackType.AttackMelee)
        {
            if (CheckRangeCanAttack(OwnerModel.CurrentTargetedTarget))
                ExecuteAttackMelee();
            else if (IsMoveToTarget && OwnerModel.IsPathNavMoving || OwnerModel.IsMoveable || OwnerModel.IsInEnchant)
                MoveToTarget();
        }
    }

    protected virtual bool CheckRangeCanAttack(CharacterModel? target) =>
        target != null && OwnerModel.CanStrikeFrom(OwnerModel.PosWorld, target);

    /// <summary>Walks up to the target. Called every frame until it is in reach, and plans again now and then.</summary>
    protected virtual void MoveToTarget()
    {
        var target = OwnerModel.CurrentTargetedTarget!;
        IsMoveToTarget = true;
        if ((replanLeft -= Time.Delta) > 0)
            return;
        replanLeft = ReplanSeconds;
        OwnerModel.StartMovePathNav(OwnerModel.PointToStrike(target));
    }

    protected void StopMoveByPathNav()
    {
        IsMoveToTarget = false;
        replanLeft = 0;
        OwnerModel.StopMovePathNav();
    }

    /// <summary>An idle unit that is hurt turns on who did it.</summary>
    private void HandleEventTakeDamage(Blow blow)
    {
        if (blow.Attacker is not { IsDead: false, Untargetable: false } || blow.Attacker.TeamType == OwnerModel.TeamType)
            return;
        if (
            OwnerModel.InRevive
            || !OwnerModel.IsMoveable
            || OwnerModel.IsMoving
            || OwnerModel.HasTarget && CurrAttackType != AttackType.None
        )
            return;
        if (!OwnerModel.IsInEnchant)
        {
            if (blow.Source == DamageSource.FromMeleeAttack && OwnMeans == AttackType.AttackMelee)
                TurnOn(blow.Attacker, AttackType.AttackMelee);
            else if (CanRangeAttackWhenTakeDmg(blow.Attacker))
                TurnOn(blow.Attacker, AttackType.AttackRange);
            else
                OwnerModel.StartMovePathNav(blow.Attacker.PosWorld);
        }
        callSupportAgainst = blow.Attacker;
    }

    private void TurnOn(CharacterModel attacker, AttackType means)
    {
        OwnerModel.SetCurrentTarget(attacker);
        CurrAttackType = means;
    }

    protected bool CanRangeAttackWhenTakeDmg(CharacterModel attacker)
    {
        float range = OwnerModel.GetTotalStatValue(StatType.AttackRange);
        return range > 0 && range >= Vector2.Distance(OwnerModel.PosWorld, attacker.PosWorld);
    }

    // --- attacking ---

    protected virtual void ExecuteAttackMelee()
    {
        if (!IsResetDetectTarget())
            ExecuteAttack(AttackType.AttackMelee);
    }

    protected void ExecuteAttackRange() => ExecuteAttack(AttackType.AttackRange);

    private void ExecuteAttack(AttackType type)
    {
        StopMoveByPathNav();
        CooldownReadyToAttack();
        hasLanded = hasSettled = false;
        OwnerModel.FaceTarget();
        SetAnimAttack(GetNameAnimAttack(type));
        // Without a figure nothing would ever tell that the moment has come.
        if (Animation != null)
            return;
        if (type == AttackType.AttackMelee)
            HandleEventAttackMelee();
        else
            HandleEventAttackRange();
    }

    /// <summary>Plays an attack animation; <see cref="EndAttackAnimation"/> follows when it is over.</summary>
    protected void SetAnimAttack(string animName)
    {
        OwnerModel.IsInAttack = true;
        AttackLeft = Animation?.GetAnimationLength(animName) / AttackAnimTimeScale ?? 0;
        Animation?.SetAnimation(animName, loop: false, timeScale: AttackAnimTimeScale);
    }

    /// <summary>The attack animation has played to its end; nothing cut it short.</summary>
    protected void EndAttackAnimation()
    {
        OwnerModel.IsInAttack = false;
        // Whoever is on his way to the next foe by now has begun to run.
        if (OwnerModel is { IsOnItsWay: false, IsPlayingSkill: false })
            Animation?.SetAnimation(GetNameAnimAttack(AttackType.None), loop: true);
    }

    protected string GetNameAnimAttack(AttackType type)
    {
        if (type != AttackType.None)
            foreach (var replacement in Replacements)
                if (replacement(type) is { } name)
                    return name;
        return Animation?.GetAnimationName(
            type switch
            {
                AttackType.AttackRange => AnimationType.RangeAttack,
                AttackType.AttackMelee => AnimationType.MeleeAttack,
                _ => AnimationType.Idle,
            }
        ) ?? "";
    }

    /// <summary>A target that took off is out of reach: the melee detector looks for another.</summary>
    protected bool IsResetDetectTarget()
    {
        if (OwnerModel.CurrentTargetedTarget is { CharacterState: CharacterState.Grounded })
            return false;
        DetectTarget?.RefreshMelee();
        return true;
    }

    protected virtual void HandleEventAttackMelee()
    {
        if (OwnerModel.CurrentTargetedTarget is not { IsDead: false } target)
            return;
        OwnerModel.FaceTarget();
        Blow(target);
        CallSupportAttack();
    }

    /// <summary>Hits somebody hand to hand.</summary>
    protected void Blow(CharacterModel target)
    {
        var hit = Strike(target, DamageSource.FromMeleeAttack);
        if (target.Interactable is not { } receiver)
            return;
        OwnerModel.EventAttack(new(hit.Damage, hit.DamageType, hit.DamageSource, OwnerModel, target));
        receiver.GetHit(hit);
    }

    protected void HandleEventAttackRange()
    {
        if (OwnerModel.CurrentTargetedTarget is not { IsDead: false } target || ShootComponent == null)
            return;
        OwnerModel.FaceTarget();
        var hit = Strike(target, DamageSource.FromRangeAttack);
        OwnerModel.EventAttack(new(hit.Damage, hit.DamageType, hit.DamageSource, OwnerModel, target));
        CreateBullet(hit);
        CallSupportAttack();
    }

    private DamageInfo Strike(CharacterModel target, DamageSource source) =>
        OwnerModel.GetDamageInfo(
            Math.Max(OwnerModel.GetTotalStatValue(StatType.Damage), 0),
            OwnerModel.DamageType,
            source,
            OwnerModel,
            target
        );

    protected void CreateBullet(DamageInfo hit)
    {
        foreach (var fires in Shots)
            if (fires(hit))
                return;
        ShootComponent!.MakeBullet().Launch(ShootComponent.Muzzle, hit);
    }

    // --- what interrupts it ---

    protected void HandleTargetedTarget((bool HasTarget, AttackType Type) state)
    {
        CurrAttackType = state.Type;
        if (state.Type == AttackType.None)
        {
            AttackLeft = 0;
            StopMoveByPathNav();
            return;
        }
        EndSupport();
        if (Battle.IsAutoBattle && OwnerModel is { IsLeader: true, HasTarget: true })
            Team.MoveAllyFollowLeader(OwnerModel, Points.NoPoint);
    }

    /// <summary>The skill takes over; it also says when the unit is ready again.</summary>
    protected void HandleExecuteSkill(int skillId)
    {
        StopAttack();
        // Whoever begins with all his skills strikes for the first time much later: the others would stand and watch him.
        CallSupportAttack();
    }

    private void OnHandleDeath(DamageSource source)
    {
        StopAttack();
        OwnerModel.IsReadyToAttack = true;
    }

    private void StopAttack()
    {
        IsMoveToTarget = OwnerModel.IsInAttack = false;
        CooldownLeft = AttackLeft = replanLeft = 0;
        callSupportAgainst = null;
    }
}
