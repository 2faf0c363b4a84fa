using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;
using Emberhold.Units.Views;

namespace Emberhold.Units.Heroes;

// Calenda, Marigold Bonecaller: foes who fall burst, and leave her bone pups. She herself gets up once.

public sealed record Hero3005Skill1Config(
    float BonusAttackBaseResistant,
    float Cooldown = 10,
    float SkillRange = 5,
    float ImpactDamagePercent = 50,
    int ImpactNumberTarget = 3,
    float ImpactRange = 3
) : SkillData(BonusAttackBaseResistant, ImpactNumberTarget), IHasCooldown
{
    public override Hero3005Skill1Config At(SkillWorth w) => new(Tidy(w.OfResistance(w.Hit(Cooldown) * Many)));
}

/// <summary>Hits foes around her. Whoever falls by it bursts, and takes the neighbours along.</summary>
public sealed class Hero3005Skill1 : NearSkill<Hero3005Skill1Config>
{
    private const float BurstAfterSeconds = 0.3f;

    protected override float Reach => Row.SkillRange;

    /// <summary>When she is late anyway she doesn't wait for it.</summary>
    public override bool CheckCondition() =>
        (base.CheckCondition() || Unit.Learned<Hero3005Skill4>()?.TimeLeft > GetDurationSkill()) && !Near.IsEmpty;

    protected override void Strike()
    {
        PlayVfx("marigold-burst", OwnerModel.PosWorld, Row.SkillRange);
        float damage = PercentOf(StatType.Resistance, Row.BonusAttackBaseResistant);
        List<(Vector2 Place, CharacterModel[] Neighbours)> gone = [];
        foreach (var guest in Near.Targets.ToArray())
            if (!Deal(guest, damage))
                gone.Add((guest.PosWorld, FoesAt(guest.PosWorld, Row.ImpactRange)));
        if (gone.Count > 0)
            After(BurstAfterSeconds, () => Burst(gone, damage * Row.ImpactDamagePercent / 100), FightLifetime);
    }

    /// <summary>Nobody is hit twice, and those with few neighbours choose first.</summary>
    private void Burst(List<(Vector2 Place, CharacterModel[] Neighbours)> gone, float damage)
    {
        HashSet<CharacterModel> hit = [];
        foreach (var (place, neighbours) in gone.OrderBy(one => one.Neighbours.Length))
        foreach (var foe in neighbours.Where(foe => !foe.IsDead && hit.Add(foe)).Take(Row.ImpactNumberTarget))
            new CurveProjectile
            {
                Look = "shot-orb-{element}",
                Duration = 0.4f,
                MaxHeight = 1,
            }.Launch(place, GetDamageInfo(damage, foe));
    }
}

public sealed record Hero3005Skill2Config(
    float BonusAttackBaseResistant,
    float Cooldown = 12,
    float MarkDuration = 5,
    float TargetDamageReducePercent = 20,
    float OwnerDamageBuffPercent = 20
) : SkillData(BonusAttackBaseResistant, MarkDuration, TargetDamageReducePercent, OwnerDamageBuffPercent), IHasCooldown
{
    public override Hero3005Skill2Config At(SkillWorth w) => new(Tidy(w.OfResistance(w.Hit(Cooldown) * Few * 0.8f)));
}

/// <summary>Hits foes around the target, and takes some of their Resistance for herself: a candle that burns with what it takes.</summary>
public sealed class Hero3005Skill2 : ActiveSkill<Hero3005Skill2Config>
{
    private const float Radius = 2,
        FuseSeconds = 0.15f;

    private StackedDebuff gloom = null!;
    private float taken;

    protected override void Begin() =>
        gloom = new(1, (foe, _) => Lower(foe, StatType.Resistance, Row.TargetDamageReducePercent, Row.MarkDuration));

    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        var place = target.PosWorld;
        float damage = PercentOf(StatType.Resistance, Row.BonusAttackBaseResistant);
        After(FuseSeconds, () => Light(place, damage), FightLifetime);

        StopKept();
        float before = OwnerModel.GetTotalStatValue(StatType.Resistance);
        ApplyAndKeep(Raise(OwnerModel, StatType.Resistance, Row.OwnerDamageBuffPercent, Row.MarkDuration));
        taken = OwnerModel.GetTotalStatValue(StatType.Resistance) - before;
    }

    private void Light(Vector2 place, float damage)
    {
        PlayVfx("marigold-burst", place, Radius);
        foreach (var foe in FoesAt(place, Radius))
        {
            OwnerModel.AddMarkEffect(
                foe,
                MarkType.Mark3005,
                null,
                Row.MarkDuration,
                "mark",
                canResetDuration: true,
                onBeforeFinish: GoOut
            );
            gloom.Add(foe);
            Deal(foe, damage);
        }
    }

    private void GoOut(CharacterModel foe, int marks)
    {
        if (!foe.IsDead || !Unit.Exists())
            return;
        Heal(OwnerModel, taken);
        Unit.Learned<Hero3005Skill3>()?.Dig(foe.PosWorld);
    }
}

public sealed record Hero3005Skill3Config(
    float SkillChance,
    float SkillRange = 6,
    float UnitStatPercentBaseOwner = 40,
    float UnitLifetime = 10
) : SkillData(SkillChance, UnitStatPercentBaseOwner, UnitLifetime)
{
    public override Hero3005Skill3Config At(SkillWorth w) => new(15 + 3 * w.Level);
}

/// <summary>Calls a bone pup now and then where a foe has fallen, and always for those whom her candle marks.</summary>
public sealed class Hero3005Skill3 : PassiveSkill<Hero3005Skill3Config>
{
    private const float DigSeconds = 1;

    private HeroPets pups = null!;
    private int graves;

    protected override void Begin()
    {
        graves = 0;
        pups = new(this, int.MaxValue) { Outlive = true };
        _ = new Witness(this, Row.SkillRange, foe =>
        {
            if (Luck(Row.SkillChance))
                Dig(foe.PosWorld);
        });
    }

    /// <summary>One at a time: whoever falls meanwhile has the better bones.</summary>
    internal void Dig(Vector2 grave)
    {
        int mine = ++graves;
        After(DigSeconds, Rise, FightLifetime);

        void Rise()
        {
            if (mine == graves)
                pups.Call("Pet3005", new(HeroPets.ShareOf(OwnerModel, Row.UnitStatPercentBaseOwner)), Row.UnitLifetime, grave);
        }
    }
}

public sealed record Hero3005Skill4Config(float Duration) : SkillData(Duration)
{
    public override Hero3005Skill4Config At(SkillWorth w) => new(2 + w.Level);
}

/// <summary>
/// Gets up once after she has fallen, and for a few seconds nothing
/// can hurt her. She remembered something that she still wanted to do.
/// </summary>
public sealed class Hero3005Skill4 : SecondLifeSkill<Hero3005Skill4Config>
{
    private TimedForm late = null!;

    /// <summary>Until she really goes.</summary>
    public float TimeLeft => late.IsOn ? late.TimeLeft : 0;

    /// <summary>Just enough to stand.</summary>
    protected override float HealthPercent => 100 / OwnerModel.MaxHp;

    protected override float Seconds => (Figure?.GetAnimationLength("die") ?? 0) + (Figure?.GetAnimationLength(AnimName) ?? 0);
    protected override string Look => "risen";

    protected override void Begin() =>
        late = new(
            this,
            () => OwnerModel.KeepOutOfReach(late.Lifetime),
            () =>
            {
                // Otherwise somebody was quicker, or she may stay for the party.
                if (late.TimeLeft <= 0 && Battle.UnitsAct)
                    OwnerModel.Interactable?.GetHit(new() { DamageType = DamageType.KO, DamageSource = DamageSource.Expire });
            }
        )
        {
            Look = Look,
        };

    protected override void Fall()
    {
        Unit.Owner.GetInChildren<CharacterHealthBar>()?.SetVisibility(false);
        Figure?.SetAnimation("die", loop: false, AnimName);
    }

    protected override void Rise()
    {
        late.Begin(Row.Duration);
        if (SpecialSoulbound<Soulbound600504DataItem>() is { } skull)
            Apply(new DmgDealAddEffectModel(OwnerModel, OwnerModel, DamageType.ANY, skull.DmgBuffPercent / 100, Row.Duration));
    }

    /// <summary>Nobody takes borrowed time along into the next room.</summary>
    protected override void LeaveRoom() => late.TimeLeft = 0;
}
