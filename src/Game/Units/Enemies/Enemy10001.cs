using Emberhold.Config;
using Emberhold.Units.Field;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Enemies;

/// <summary>Coffrey, Perfectly Normal Chest: it bites as soon as somebody has nearly opened it.</summary>
public sealed class Enemy10001 : Sleeper
{
    private const float SpringSeconds = 1,
        OpenSeconds = 2,
        Range = 2,
        AutoOpenSeconds = 1,
        AutoRange = 6;

    private float near;
    private OpeningBar? bar;

    protected override string Disguise => "chest";

    public override void Build(UnitModel model, Vector2 position)
    {
        near = 0;
        bar ??= Owner.GetInChildren<OpeningBar>() ?? new SceneObject("Opening", Owner).Add<OpeningBar>();
        bar.Share = 0;
        base.Build(model, position);
    }

    protected override void Watch()
    {
        if (Team.NumberHeroActive == 0)
            return;
        // Who plays himself walks up to a chest; otherwise it waits for the leader to pass by.
        bool isAuto = Battle.IsAutoBattle;
        near =
            Vector2.Distance(Team.Leader?.PosWorld ?? Team.Anchor, CharacterModel.PosWorld) < (isAuto ? AutoRange : Range)
                ? near + Time.Delta
                : 0;
        bar!.Share = near / (isAuto ? AutoOpenSeconds : OpenSeconds);
        if (near >= SpringSeconds)
            WakeUp();
    }

    public override void WakeUp()
    {
        bar!.Share = 0;
        base.WakeUp();
    }
}

public sealed record Enemy10001Skill1Config(
    float Cooldown = 10,
    float BonusAttackPercent = 150,
    float JumpRange = 4,
    float Duration = 3
) : SkillData, IHasCooldown;

/// <summary>Leaps and bites, and the wound goes on bleeding.</summary>
public sealed class Enemy10001Skill1 : NearSkill<Enemy10001Skill1Config>
{
    private const float LeapSeconds = 0.45f;

    protected override float Reach => Row.JumpRange;

    protected override void Warn(float seconds)
    {
        // Beside him: behind him nobody would see who bites.
        if (LiveTarget is { } target)
            Dash(OwnerModel.PointToStrike(target), Math.Min(LeapSeconds, seconds), step: () => OwnerModel.FaceTarget());
    }

    protected override void Strike()
    {
        if (LiveTarget is { } target && Hit(target, Row.BonusAttackPercent))
            Apply(new BleedEffectModel(OwnerModel, target, Row.Duration));
    }
}
