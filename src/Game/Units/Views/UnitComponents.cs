using Emberhold.Battle;
using Emberhold.Core;

namespace Emberhold.Units.Views;

/// <summary>The body that others find and hit. Its layer says whose side it is on.</summary>
public class BodyColliderComponent : Component
{
    public virtual void InitComponent(TeamType teamType) => SetLayerBody(teamType);

    public void SetLayerBody(TeamType teamType) => SetLayerBody(GamePlayHelper.GetLayerBodyByTeamType(teamType));

    public void SetLayerBody(int layer) => Owner.Layer = layer;
}

/// <summary>A hero's body, with the ring under its feet and the gravestone that it leaves.</summary>
public sealed class HeroColliderComponent : BodyColliderComponent
{
    private bool isOwnHero;

    /// <summary>Shown under the player's own heroes while he steers them himself.</summary>
    public SceneObject? Foot { get; set; }

    public SceneObject? Gravestone { get; set; }

    protected override void Created() =>
        EventDispatcher.Instance.RegisterListener(EventDispatcherIDs.AutoPlay, (_, isOn) => ShowFoot(isOn is true), Lifetime);

    public override void InitComponent(TeamType teamType)
    {
        base.InitComponent(teamType);
        isOwnHero = teamType == TeamType.Ally;
        ShowFoot(GameplayDataManager.Instance is { IsInMapIdle: true } or { IsAutoBattle: true });
    }

    private void ShowFoot(bool isAuto) => Foot?.SetActive(isOwnHero && !isAuto);

    public void SetActiveGraveStone(bool isShow) => Gravestone?.SetActive(isShow);
}

public enum BulletType { Curve = 0, Straight = 1, Link = 2, Static = 3 }

/// <summary>Where a unit's shots start, and what they are. Units with more to shoot derive from it.</summary>
public class ShootComponent : Component
{
    public SceneObject FirePoint { get; set; } = null!;

    /// <summary>The key of the projectile's template.</summary>
    public string Projectile { get; set; } = "";

    public BulletType BulletType { get; set; } = BulletType.Straight;

    public void Aim(SceneObject firePoint, string projectile) => (FirePoint, Projectile) = (firePoint, projectile);
}

/// <summary>Where effects sit on a body that an animation moves away from the unit's place.</summary>
public sealed class CharacterPositionComponent : Component
{
    public SceneObject HeadTransform { get; set; } = null!;
    public SceneObject MidTransform { get; set; } = null!;
    public Vector2 PosUpper { get; set; }
    public Vector2 PosUnder { get; set; }

    public Vector2 EffectHeadPoint => HeadTransform.Position + PosUpper;
    public Vector2 EffectMidPointTop => MidTransform.Position + PosUpper;
    public Vector2 EffectMidPoint => MidTransform.Position;
    public Vector2 EffectFootPoint => MidTransform.Position - PosUnder;
}
