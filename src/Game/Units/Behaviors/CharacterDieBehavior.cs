using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Units.Views;

namespace Emberhold.Units.Behaviors;

/// <summary>
/// What follows a death: the battle hears of it, the unit falls, and then a
/// hero stays as a gravestone while others fade and go back to their pool.
/// A revive or the end of the build stops whatever is still to come.
/// </summary>
[Serves(CharacterBehaviorType.Die)]
public class CharacterDieBehavior : CharacterBehavior, IDisable
{
    private const float RestSeconds = 0.25f,
        FadeSeconds = 0.5f;

    private Lifetime dying = new();

    protected IAnimation? Animation => Owner.Animation;
    protected DeathDataIdentity DeathDataIdentity { get; set; } = DeathDataIdentity.None;

    public override bool InitBehavior(UnitModel model, SceneObject transform)
    {
        base.InitBehavior(model, transform);
        OwnerModel.OnGetKilled += OnDeath;
        OwnerModel.RiseEvent += () => dying.End();
        return true;
    }

    public void Disable() => dying.End();

    protected virtual void OnDeath(Blow blow)
    {
        OwnerModel.SetUntargetable(true);
        dying.End();
        dying = new();
        StartLayingOnGroundAsync(dying.Token).Forget();
    }

    protected virtual async Task StartLayingOnGroundAsync(CancellationToken token)
    {
        Tell();
        PlayAnimOnDeath();
        // In real time: slow motion shows the last blow, it doesn't keep the dead lying about.
        await Wait.RealSeconds(GetAnimDieLength() + RestSeconds, token);
        RemoveCharacter(token);
    }

    /// <summary>The battle counts it out, and what it carries falls.</summary>
    protected void Tell()
    {
        DeathDataIdentity = (OwnerModel as IUnitDeathData)?.DeathDataIdentity ?? DeathDataIdentity.None;
        FireMessageCharacterDie();
        if (OwnerModel.TeamType != TeamType.Enemy)
            return;
        StatusVfx.ShowDeath(OwnerModel);
        if (OwnerModel is EnemyModel enemy)
            Drops.Fall(enemy);
    }

    protected virtual void FireMessageCharacterDie() =>
        MessageManager.Instance.PublisherGlobal(new CharacterDiedMessage(OwnerModel, DeathDataIdentity, OwnerModel.PosWorld));

    /// <summary>How it is seen to go.</summary>
    protected virtual AnimationType Exit => AnimationType.Die;

    protected void PlayAnimOnDeath() => Animation?.SetAnimation(Animation.GetAnimationName(Exit), loop: false);

    protected float GetAnimDieLength() => Animation?.GetAnimationLength(Animation.GetAnimationName(Exit)) ?? 0;

    /// <summary>
    /// It fell before it came here: nobody hears of it, and no fall is seen. It lies
    /// there like all who fell, and its skills get ready for when it is woken.
    /// </summary>
    public void LieDown()
    {
        OwnerModel.ForceDie();
        OwnerModel.Die(DamageSource.Labyrinth);
        OwnerModel.SetUntargetable(true);
        Bury();
    }

    private void RemoveCharacter(CancellationToken token)
    {
        if (OwnerModel is HeroModel)
            Bury();
        else
            FadeoutCharacter(token).Forget();
    }

    private void Bury()
    {
        Animation?.SetVisible(false);
        (OwnerModel.BodyCollider as HeroColliderComponent)?.Bury(true);
    }

    protected async Task FadeoutCharacter(CancellationToken token)
    {
        for (float left = FadeSeconds; left > 0 && Animation is { } figure; left -= Time.Delta)
        {
            figure.ColorTint = Vector4.One with { W = left / FadeSeconds };
            await Wait.NextFrame(token);
        }
        if (OwnerTransform.Exists())
            UnitPools.Return(OwnerModel);
    }
}
