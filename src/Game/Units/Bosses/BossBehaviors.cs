/*
 * Fits the general character behaviours to bosses: when one appears, when it starts looking for
 * targets, and what can be done to it. Entrance and detection both ask Battle.UnitsAct first and
 * go ahead if it is true. Otherwise they wait for a global game state message, InitDone for the
 * entrance and StartStage for detection. The interactable behaviour reports health for the health
 * bar, turns away debuffs outside a short list, and sends the events of damage and defeat itself.
 */
using Emberhold.Units.Behaviors;
using Emberhold.Units.Enemies;
using Emberhold.Units.States;
using Emberhold.Units.Views;

namespace Emberhold.Units.Bosses;

public sealed class BossAnimComponent : EnemyAnimComponent;

/// <summary>Out of sight until the battle is ready, then it makes its entrance.</summary>
[Serves(CharacterBehaviorType.Animate, For = typeof(Boss))]
public sealed class BossAnimateBehavior : CharacterAnimateBehavior
{
    /// <summary>
    /// Without it, a second InitDone would play the entrance again and make the boss targetable,
    /// even one that BossDieBehavior has put out of reach after its last level.
    /// </summary>
    private bool hasAppeared;

    protected override void PlayFirstAnim()
    {
        if (Battle.UnitsAct)
        {
            // It came late, or there is no battle to wait for.
            Appear();
            return;
        }
        // Appear has to undo each state set here, or the boss would stay hidden, untouchable or
        // idle.
        OwnerModel.SetUntargetable(true);
        OwnerModel.IsReadyToAttack = false;
        Animation?.SetVisible(false);
        MessageManager.Instance.SubscriberGlobal<GameStateChangedMessage>(
            message =>
            {
                if (message.GameStateType == GameStateEventType.InitDone)
                    Appear();
            },
            Lifetime
        );
    }

    private void Appear()
    {
        if (hasAppeared)
            return;
        hasAppeared = true;
        // Done before the check for a figure, so that a boss without one still joins the fight.
        OwnerModel.SetUntargetable(false);
        OwnerModel.IsReadyToAttack = true;
        if (Animation is not { } figure)
            return;
        figure.SetVisible(true);
        figure.SetAnimation(
            figure.GetAnimationName(AnimationType.Appear),
            loop: false,
            figure.GetAnimationName(AnimationType.Idle),
            loopAnimEnd: true
        );
    }
}

/// <summary>Looks for nobody before the stage starts.</summary>
[Serves(CharacterBehaviorType.DetectTarget, For = typeof(Boss))]
public sealed class BossDetectTargetBehavior : CharacterDetectTargetBehavior
{
    protected override void InitRangeDetect()
    {
        if (Battle.UnitsAct)
        {
            base.InitRangeDetect();
            return;
        }
        MessageManager.Instance.SubscriberGlobal<GameStateChangedMessage>(
            message =>
            {
                // Either range being there means that detection is set up, so a repeated
                // StartStage doesn't build it twice.
                if (message.GameStateType == GameStateEventType.StartStage && MeleeDetect == null && RangeDetect == null)
                    base.InitRangeDetect();
            },
            Lifetime
        );
    }
}

/// <summary>Lets nobody hold it, poison it or slow it down; only what weakens it or counts on it gets through.</summary>
[Serves(CharacterBehaviorType.Interactable, For = typeof(Boss))]
public class BossInteractableBehavior : CharacterInteractableBehavior
{
    public override bool InitBehavior(UnitModel model, SceneObject transform)
    {
        base.InitBehavior(model, transform);
        ShowHealthBarOnStat();
        OwnerModel.SetSelfBlockCc();
        return true;
    }

    protected void ShowHealthBarOnStat()
    {
        if (OwnerModel is BossModel)
            MessageManager.Instance.PublisherGlobal(
                new BossHealthBarChangeMessage(OwnerModel.UnitId, OwnerModel.CurrentHp, OwnerModel.MaxHp, OwnerModel.SkinId)
            );
    }

    /// <summary>
    /// A listed type such as StatDebuff goes on to the base although it weakens. Any other type
    /// classed as IsDebuff gets null, and what is no debuff passes.
    /// </summary>
    public override IStatusEffect? GetAffectStatus(StatusEffectModel model, bool isInnate = false) =>
        CheckDebuffCanApply(model.StatusEffectType)
        || EffectHelper.GetStateType(model.StatusEffectType) != EffectStateType.IsDebuff
            ? base.GetAffectStatus(model, isInnate)
            : null;

    public static bool CheckDebuffCanApply(StatusEffectType type) =>
        type
            is StatusEffectType.StatDebuff
                or StatusEffectType.Mark
                or StatusEffectType.DmgTakenAdd
                or StatusEffectType.DmgDealSub;

    protected override void PushEventAfterTakeDamage(in DamageInfo hit, float shieldOld, float hpOld)
    {
        // Other models keep the base's handling; the rest replaces it for a BossModel.
        if (OwnerModel is not BossModel)
        {
            base.PushEventAfterTakeDamage(hit, shieldOld, hpOld);
            return;
        }
        // Worked out from shield and health before the hit, not from the damage that the hit
        // carried.
        float dealt = GetDealtDamage(shieldOld, hpOld);
        PushDamageEvents(hit, dealt);
        // PreventDeath is asked only once health has run out, and when it returns true nobody is
        // told of a kill.
        if (OwnerModel.CurrentHp > 0 || PreventDeath(hit))
            return;
        // A boss is never dead, only beaten.
        OwnerModel.EventGetKilled(hit.Landed(dealt, OwnerModel));
        // Comes after the boss's own event, and is left out when the hit has no attacker.
        hit.Attacker?.EventKillTarget(hit.Landed(dealt, OwnerModel));
    }
}
