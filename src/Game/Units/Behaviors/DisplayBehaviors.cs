using Emberhold.Battles;
using Emberhold.Units.Skills;
using Emberhold.Units.Views;

namespace Emberhold.Units.Behaviors;

/// <summary>Lets a number rise from the unit for every loss and every heal.</summary>
[Serves(CharacterBehaviorType.DisplayDamageText)]
public class CharacterDisplayDamageBehavior : CharacterBehavior
{
    /// <summary>How far down the screen they reach, with the room in which numbers rise.</summary>
    private const float Bars = 500;

    private float shieldSeen;

    public override bool InitBehavior(UnitModel model, SceneObject transform)
    {
        base.InitBehavior(model, transform);
        OwnerModel.HealthChangedEvent += Display;
        OwnerModel.ShieldChangedEvent += OnShieldChanged;
        return true;
    }

    /// <summary>A lost part shows as it is. New shields show what they add, not the sum of all; one that ran out shows nothing.</summary>
    private void OnShieldChanged(HealthChange change)
    {
        float gained = OwnerModel.ShieldCache - shieldSeen;
        shieldSeen = OwnerModel.ShieldCache;
        if (change.Amount < 0)
            Display(change);
        else if (gained > 0)
            Display(change with { Amount = gained });
    }

    private void Display(HealthChange change)
    {
        if (DamageFloatingTextController.Instance is not { } texts)
            return;
        NumberKind? kind = change.Amount switch
        {
            > 0 when change is { Type: DamageType.NONE, IsCrit: false } => NumberKind.Heal,
            < 0 when OwnerModel.TeamType == TeamType.Ally => NumberKind.Loss,
            < 0 when change.IsCrit => NumberKind.Crit,
            < 0 => NumberKind.Hit,
            _ => null,
        };
        if (kind is not { } shown)
            return;
        var (feet, head) = (OwnerModel.PosWorld, OwnerModel.EffectHeadPosition + Vector2.UnitY);
        // A giant's head is up where the bars are: what would hide behind them rises from his chest.
        head.Y = Math.Clamp(Camera.Instance.ToWorld(new(0, Bars)).Y - feet.Y, OwnerModel.EffectMidPosition.Y, head.Y);
        texts.Show(shown, MathF.Abs(change.Amount), feet + head, change.Type, OwnerModel);
    }
}

/// <summary>Keeps the small bar over the unit up to date, for heroes also with the wait for their active skill.</summary>
[Serves(CharacterBehaviorType.DisplayHealthBar)]
public class CharacterDisplayHealthBarBehavior : CharacterBehavior, IUpdateManually
{
    /// <summary>From here on the skill counts as good as ready.</summary>
    private const float ReadyRatio = 0.98f;

    private static readonly SkiaSharp.SKColor FormColour = new(255, 130, 0);

    protected CharacterHealthBar? CharacterHUD { get; private set; }

    /// <summary>The skill whose cooldown shows.</summary>
    protected CharacterSkillBehavior? SkillActive { get; set; }

    public override bool InitBehavior(UnitModel model, SceneObject transform)
    {
        base.InitBehavior(model, transform);
        CharacterHUD = transform.GetInChildren<CharacterHealthBar>();
        if (CharacterHUD == null || Battle.IsInMapIdle)
            return true;
        CharacterHUD.Init(OwnerModel);
        bool hasBossBar = OwnerModel is EnemyModel { IsBoss: true };
        CharacterHUD.SetVisibility(!hasBossBar);
        if (hasBossBar)
            return true;
        OwnerModel.HealthChangedEvent += _ => Redraw();
        OwnerModel.ShieldChangedEvent += _ => Redraw();
        OwnerModel.StatChangedEvent += (stat, _) =>
        {
            if (stat is StatType.Health or StatType.Shield)
                Redraw();
        };
        OwnerModel.DeathEvent += _ => CharacterHUD.SetVisibility(false);
        OwnerModel.ReviveEvent += OnRevive;
        if (OwnerModel is HeroModel { TeamType: TeamType.Ally })
            InitSkillActive().Forget();
        return true;
    }

    private void Redraw() => CharacterHUD!.UpdateHealthBar(OwnerModel.CurrentHp, OwnerModel.MaxHp, OwnerModel.ShieldCache);

    protected void OnRevive()
    {
        CharacterHUD!.SetVisibility(true);
        // A hero that fell before its skills were set up gets its cooldown bar now.
        if (SkillActive == null && OwnerModel is HeroModel { TeamType: TeamType.Ally })
            InitSkillActive().Forget();
    }

    private async Task InitSkillActive()
    {
        await Owner.GetListAllSkillAsync();
        SkillActive = Owner.GetBehavior<CharacterExecuteSkillBehavior>()?.GetSkillActive();
        if (SkillActive == null)
            return;
        CharacterHUD!.SetActiveCooldownBar(true);
        CharacterHUD.SetActiveCooldownFx(SkillActive.MySkillModel!.IsReady);
    }

    public void Update() => UpdateCooldownBar();

    protected void UpdateCooldownBar()
    {
        if (SkillActive == null || OwnerModel.IsDead)
            return;
        float ratio = Owner.Form?.ShareLeft ?? SkillActive.Readiness;
        CharacterHUD!.CooldownColour = Owner.Form == null ? Tint.Blue : FormColour;
        CharacterHUD.UpdateCooldownBar(ratio);
        CharacterHUD.SetActiveCooldownFx(Owner.Form == null && ratio >= ReadyRatio);
    }
}
