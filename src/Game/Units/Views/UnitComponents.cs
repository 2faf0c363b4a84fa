using Emberhold.Units.Bullets;

namespace Emberhold.Units.Views;

/// <summary>The body that others find and hit. Its layer says whose side it is on.</summary>
public class BodyColliderComponent : Component
{
    public virtual void InitComponent(TeamType teamType) => SetLayerBody(teamType);

    public void SetLayerBody(TeamType teamType) => SetLayerBody(GamePlayHelper.GetLayerBodyByTeamType(teamType));

    public void SetLayerBody(int layer) => Owner.Layer = layer;
}

/// <summary>A hero's body, with the ring under its feet while it lives. The player's own leave a gravestone.</summary>
public sealed class HeroColliderComponent : BodyColliderComponent
{
    private bool isOwnHero,
        isRival,
        isBuried;

    /// <summary>Shown under the player's own heroes while he steers them himself, and always under those of a rival.</summary>
    public SceneObject? Foot { get; set; }

    public SceneObject? Gravestone { get; set; }

    private static bool IsSteered => Battle is { IsInMapIdle: false, IsAutoBattle: false };

    protected override void Created()
    {
        EventDispatcher.Instance.RegisterListener(EventDispatcherIDs.AutoPlay, _ => Show(), Lifetime);
        // Until the fight begins the player may change his mind, and nobody is told.
        MessageManager.Instance.SubscriberGlobal<GameStateChangedMessage>(
            message =>
            {
                if (message.GameStateType is GameStateEventType.StartStage or GameStateEventType.LabyrinthStartRoom)
                    Show();
            },
            Lifetime
        );
    }

    public override void InitComponent(TeamType teamType)
    {
        base.InitComponent(teamType);
        (isOwnHero, isRival) = (teamType == TeamType.Ally, teamType == TeamType.Enemy);
        Bury(false);
    }

    public void Bury(bool isDead)
    {
        isBuried = isDead;
        Show();
    }

    private void Show()
    {
        Foot?.SetActive((isRival || isOwnHero && IsSteered) && !isBuried);
        Foot?.Get<FootRing>()?.IsRival = isRival;
        Gravestone?.SetActive(isBuried && isOwnHero);
    }
}

/// <summary>Where a unit's shots start, and what its normal attack shoots. Units with something of their own derive from it.</summary>
public class ShootComponent : Component
{
    /// <summary>What a ranged unit shoots, by what it holds or is made of.</summary>
    private static readonly (string Part, string Look)[] Looks =
    [
        ("bow", "shot-arrow"),
        ("quiver", "shot-arrow"),
        ("spear", "shot-spear"),
        ("harpoon", "shot-spear"),
        ("cannon", "shot-bolt-{element}"),
        ("gun", "shot-bolt-{element}"),
        ("lute", "shot-note"),
        ("harp", "shot-note"),
        ("drum", "shot-note"),
        ("flask", "shot-flask"),
        ("bottle", "shot-flask"),
        ("slingshot", "shot-acorn"),
        ("queen-layers", "shot-cherries"),
        ("object/snowman", "shot-snowball"),
    ];

    private readonly Stack<BaseBullet> idle = [];
    private string look = "";

    public SceneObject FirePoint { get; set; } = null!;

    /// <summary>Where its shots begin: before it, on whichever side that is.</summary>
    public Vector2 Muzzle =>
        Owner.WorldPosition
        + FirePoint.Position * new Vector2(Owner.Get<Character>() is { CharacterModel.FaceRight: false } ? -1 : 1, 1);

    public virtual BaseBullet MakeBullet()
    {
        while (idle.TryPop(out var bullet))
            if (!bullet.IsDestroyed)
                return bullet;
        // Flasks are thrown.
        return look == "shot-flask"
            ? new ThrownProjectile { Look = look, Home = idle }
            : new StraightProjectile { Look = look, Home = idle };
    }

    public void Aim(SceneObject firePoint, string unit)
    {
        FirePoint = firePoint;
        string[] parts = ArtBaker.Book.Has(unit) ? ArtBaker.Book[unit].Parts : [];
        look = Looks.FirstOrDefault(row => parts.Any(part => part.Contains(row.Part))).Look ?? "shot-orb-{element}";
    }
}
