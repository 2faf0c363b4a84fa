using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;
using Emberhold.Units.Views;

namespace Emberhold.Units.Enemies;

/// <summary>
/// Sproing, Runaway Jack-in-the-Box: startles whoever comes too near
/// or strikes him, and himself as well: before long he runs away.
/// </summary>
public sealed class Enemy10014 : Sleeper
{
    private const float Range = 4;

    protected override string Disguise => "box";

    /// <summary>Everybody sees a box, and some can't let it be.</summary>
    protected override bool IsHidden => false;

    public override void Build(UnitModel model, Vector2 position)
    {
        base.Build(model, position);
        CharacterModel.OnTakeDamage += _ => WakeUp();
    }

    protected override void Watch()
    {
        if (Team.FindInTeam(TeamType.Ally, hero => Vector2.Distance(hero.PosWorld, CharacterModel.PosWorld) < Range) != null)
            WakeUp();
    }

    public override void WakeUp()
    {
        if (IsAwake || CharacterModel.IsDead)
            return;
        base.WakeUp();
        Learned<Enemy10014Skill1>()?.Startle();
    }
}

public sealed record Enemy10014Skill1Config(float Cooldown = 10, float Duration = 1) : SkillData, IHasCooldown;

/// <summary>Stuns whoever stands around. Boo!</summary>
public sealed class Enemy10014Skill1 : ActiveSkill<Enemy10014Skill1Config>
{
    private const float Radius = 2;

    private bool hasStartled;

    public override bool MoveToUse => true;

    protected override void Begin() => hasStartled = false;

    /// <summary>At once, and whatever else he does.</summary>
    public void Startle()
    {
        if (CheckCondition())
            ExecuteSkill();
    }

    protected override void Execute()
    {
        if (!hasStartled)
            Unit.Learned<Enemy10014Skill2>()?.GetNervous();
        hasStartled = true;
        base.Execute();
    }

    protected override void Strike()
    {
        PlayVfx("burst-{element}", OwnerModel.PosWorld, Radius);
        foreach (var foe in FoesAt(OwnerModel.PosWorld, Radius))
            Apply(new StunEffectModel(OwnerModel, foe, Row.Duration));
    }
}

public sealed record Enemy10014Skill2Config(float Cooldown = 15) : SkillData, IHasCooldown;

/// <summary>Runs away after a while, with all that he carries.</summary>
public sealed class Enemy10014Skill2 : PassiveSkill<Enemy10014Skill2Config>
{
    private bool isLeaving;

    protected override void Begin()
    {
        isLeaving = false;
        OnBlow(AnimName, () =>
        {
            if (!isLeaving)
                return;
            OwnerModel.IsImmortal = true;
            OwnerModel.SetUntargetable(true);
            OwnerModel.OwnerTransform?.GetInChildren<CharacterHealthBar>()?.SetVisibility(false);
        });
    }

    /// <summary>Whoever leads a stage stays: nobody wins by waiting.</summary>
    public void GetNervous()
    {
        if (!OwnerModel.IsBoss)
            After(Row.Cooldown, () => Leave().Forget(), FightLifetime);
    }

    private async Task Leave()
    {
        var lifetime = FightLifetime;
        await Wait.Until(() => !OwnerModel.IsPlayingSkill, lifetime.Token);
        isLeaving = true;
        float seconds = Math.Max(Figure?.GetAnimationLength(AnimName) ?? 0, 0.1f);
        CooldownReadyToAttack(seconds + 1);
        Figure?.SetAnimation(AnimName, loop: false);
        await Wait.Seconds(seconds, lifetime.Token);
        UnitPools.Return(OwnerModel);
    }
}
