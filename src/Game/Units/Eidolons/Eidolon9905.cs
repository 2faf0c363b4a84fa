/*
 * Hits the healthiest foes, weakens those around the owner and opens a door that shoots by itself.
 * The first skill sends its hits directly, the second leaves them to a zone that follows the
 * owner. The third runs on as a task after Act returns, and the door's animation decides when it
 * throws. Attacks shorten that skill's cooldown through OnDealDamage.
 */
using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Eidolons;

// Stellor, The Star: strikes the foes with the most health, and silences.

public sealed class Eidolon9905ShootComponent : Eidolon9902ShootComponent;

public sealed record Eidolon9905Skill1Config(
    float BonusAttack,
    float Cooldown = 8,
    float NumberTarget = 3,
    float MagicPenetration = 30
) : SkillData(BonusAttack, NumberTarget, MagicPenetration), IHasCooldown
{
    public override Eidolon9905Skill1Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * Few));
}

/// <summary>Hits the foes with the most Health, through part of their Resistance. Wishes come true, for those who have the most to lose.</summary>
public sealed class Eidolon9905Skill1 : ActiveSkill<Eidolon9905Skill1Config>
{
    protected override void Strike()
    {
        var foes = FoesAt(OwnerModel.PosWorld, OwnerModel.GetTotalStatValue(StatType.AttackRange));
        // A fraction of a target counts as a whole one: 2.5 would hit three. The array fixes the
        // choice before the first hit changes anyone's health.
        foreach (var foe in foes.OrderByDescending(foe => foe.CurrentHp).Take((int)MathF.Ceiling(Row.NumberTarget)).ToArray())
        {
            PlayVfx("bolt-{element}", foe.PosWorld);
            var hit = GetDamageInfo(PercentOf(StatType.Damage, Row.BonusAttack), foe, type: DamageType.MAGIC);
            // The row holds percent and the hit wants a fraction, so 30 becomes 0.3. It has to be
            // set before GetHit uses the hit.
            hit.MagicPenetration = Row.MagicPenetration / 100;
            foe.Interactable?.GetHit(hit);
        }
    }
}

public sealed record Eidolon9905Skill2Config(float BonusAttack, float Cooldown = 12, float Time = 5, float ReduceAttack = 15)
    : SkillData(Time, BonusAttack, ReduceAttack),
        IHasCooldown
{
    public override Eidolon9905Skill2Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * Few / 5));
}

/// <summary>Hurts and weakens foes near her for a while. Nobody is quite so sure any more.</summary>
public sealed class Eidolon9905Skill2 : ActiveSkill<Eidolon9905Skill2Config>
{
    private const float Radius = 2.5f;

    public override bool MoveToUse => true;

    protected override void Strike()
    {
        HashSet<CharacterModel> doubtful = [];
        new IntervalStaticObject
        {
            Follows = OwnerModel,
            Duration = Row.Time,
            Burst = Radius,
            OnHit = Doubt,
        }.Launch(OwnerModel.PosWorld, GetDamageInfo(PercentOf(StatType.Damage, Row.BonusAttack), type: DamageType.MAGIC));

        void Doubt(CharacterModel foe)
        {
            // Only a foe's first hit weakens him, for the full Time from then on. With 5 seconds,
            // one who walks in after 4 stays weak after the zone is gone.
            if (doubtful.Add(foe))
                Apply(Lower(foe, StatType.Damage, Row.ReduceAttack, Row.Time));
        }
    }
}

public sealed record Eidolon9905Skill3Config(
    float BonusAttack,
    float Cooldown = 12,
    float TimeSilence = 0.5f,
    float ReduceCooldown = 0.5f,
    float Duration = 5
) : SkillData(BonusAttack, TimeSilence, ReduceCooldown, Duration), IHasCooldown
{
    public override Eidolon9905Skill3Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * Few / 4));
}

/// <summary>Opens a door near the target that shoots and silences. Her attacks bring the next one closer.</summary>
public sealed class Eidolon9905Skill3 : ReflexSkill<Eidolon9905Skill3Config>
{
    private const string Door = "star-door";
    private const float Distance = 2,
        Sight = 3,
        Pace = 0.7f,
        ThresholdHeight = 0.6f;

    protected override void Begin()
    {
        // Prepares the door's art ahead without waiting for it, and only where there is a
        // Ui.Paper.
        if (Ui.Paper != null)
            ArtBaker.Prepare([Door]).Forget();
        OwnerModel.OnDealDamage += blow =>
        {
            // Every attack that deals damage takes ReduceCooldown off the running cooldown, so
            // four hits take off 2 with the default. Damage from other sources doesn't count.
            if (blow.Source.IsAttack())
                SetReduceCurrentCooldown(Row.ReduceCooldown);
        };
    }

    /// <summary>
    /// Act relies on this: it uses LiveTarget without a check of its own.
    /// </summary>
    public override bool CheckCondition() => base.CheckCondition() && LiveTarget != null;

    protected override void Act() =>
        Open(GamePlayHelper.GetValidPointInRange(LiveTarget!.PosWorld, Distance), FightLifetime.Token).Forget();

    /// <summary>
    /// Plays the door's life in order: appear, shoot in a loop for Duration, end. The place is
    /// fixed when it opens, so the door stays there if the target moves. Duration starts after the
    /// appearing, so the door stands longer than that.
    /// </summary>
    private async Task Open(Vector2 place, CancellationToken until)
    {
        SceneObject door = new(Door, Scene.Root) { Position = place };
        try
        {
            door.Add<FigureVisual>();
            var figure = door.Get<FigurePlayer>()!;
            figure.Look = Door;
            // Bound before the loop starts, so its first event already throws. The pace of the
            // animation sets the rate of fire.
            figure.On("attack_range", () => Throw(place));
            await figure.PlayAsync("appear", until);
            figure.Play("attack_range", loop: true, Pace);
            await Wait.Seconds(Row.Duration, until);
            await figure.PlayAsync("end", until);
        }
        finally
        {
            // Reached also when the fight ends early and the token cancels a wait, so no door is
            // left behind. It may be gone by then, so it is asked first.
            if (door.Exists())
                door.Destroy();
        }
    }

    private void Throw(Vector2 door)
    {
        // The owner's target comes first, however far from the door. Without one the door takes a
        // foe within Sight, and with none there it skips this throw.
        if ((LiveTarget ?? FoesAt(door, Sight).FirstOrDefault()) is not { } foe)
            return;
        // Silences at the throw, before the shot arrives.
        Apply(new SilentEffectModel(OwnerModel, foe, Row.TimeSilence));
        new StraightProjectile { Look = "shot-star" }.Launch(
            door + new Vector2(0, ThresholdHeight),
            GetDamageInfo(PercentOf(StatType.Damage, Row.BonusAttack), foe)
        );
    }
}
