using Emberhold.Battle;
using Emberhold.Units.Bullets;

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

/// <summary>Where a unit's shots start, and what its normal attack shoots. Units with something of their own derive from it.</summary>
public class ShootComponent : Component
{
    /// <summary>What a ranged unit shoots, by what it holds.</summary>
    private static readonly (string Part, string Look)[] Looks =
    [
        ("bow", "shot-arrow"), ("quiver", "shot-arrow"), ("spear", "shot-spear"), ("harpoon", "shot-spear"), ("cannon", "shot-bolt-{element}"),
        ("gun", "shot-bolt-{element}"), ("lute", "shot-note"), ("harp", "shot-note"), ("drum", "shot-note"), ("flask", "shot-flask"), ("bottle", "shot-flask"),
    ];

    private readonly Stack<BaseBullet> idle = [];
    private string look = "";

    public SceneObject FirePoint { get; set; } = null!;

    public virtual BaseBullet MakeBullet()
    {
        while (idle.TryPop(out var bullet))
            if (!bullet.IsDestroyed) return bullet;
        return new StraightProjectile { Look = look, Home = idle };
    }

    public void Aim(SceneObject firePoint, string unit)
    {
        FirePoint = firePoint;
        string[] parts = ArtBaker.Book.Has(unit) ? ArtBaker.Book[unit].Parts : [];
        look = Looks.FirstOrDefault(row => parts.Any(part => part.Contains(row.Part))).Look ?? "shot-orb-{element}";
    }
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
