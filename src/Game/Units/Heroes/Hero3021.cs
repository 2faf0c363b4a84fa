/*
 * Gives one hero four skills that hurt foes in lines and circles and hold them back. The first
 * sends many projectiles of its own Stag class across the field at scattered times, and the second
 * shoots a single wide one and raises Damage. The third goes in steps: it remembers where he
 * stood, leaps on an animation cue, strikes, and runs back. The fourth is passive: a Tally starts
 * a beam after enough skills, and a TimedForm turns it step by step. Its damage area, its picture
 * and its angle are shared fields, set up afresh by Shine.
 */
using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;
using Emberhold.Units.Targeting;
using Emberhold.Units.Views;

namespace Emberhold.Units.Heroes;

// Hartwin, Lord of the Lantern Stags: sends a herd over foes, pushes them away, and freezes them.

public sealed record Hero3021Skill1Config(float BonusDmgPercent, float Cooldown = 12, float AntiHealDuration = 4)
    : SkillData(BonusDmgPercent, AntiHealDuration),
        IHasCooldown
{
    // The hooves meet each foe some eight times.
    public override Hero3021Skill1Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * Many / 8));
}

/// <summary>Sends a herd of stags over the target, and whoever they hit can't heal for a while. First there are little bells.</summary>
public sealed class Hero3021Skill1 : ActiveSkill<Hero3021Skill1Config>
{
    private const int Waves = 5;
    private const float RunUp = 8,
        WaveSeconds = 0.4f,
        MostDegrees = 25;

    protected override void Strike()
    {
        // With no live target the herd runs over the place where he stands.
        var goal = LiveTarget?.PosWorld ?? OwnerModel.PosWorld;
        // A random slope of up to 25 degrees either way, turned into radians for Sin and Cos.
        float slope = RandomUtils.Range(-MostDegrees, MostDegrees) * MathF.PI / 180;
        // From his side of the field.
        Vector2 way = new(goal.X < OwnerModel.PosWorld.X ? -MathF.Cos(slope) : MathF.Cos(slope), MathF.Sin(slope));
        Audio.Play("stampede");
        // Five waves of three rows make 15 stags.
        for (int wave = 0; wave < Waves; wave++)
        for (int row = -1; row <= 1; row++)
        {
            // They start 8 before the goal, and their Length is 16, so the goal lies in the middle
            // of the run. Rows are 1 apart, and each stag strays by up to a quarter.
            var start = goal - way * RunUp + new Vector2(0, row + RandomUtils.Range(-0.25f, 0.25f));
            // Each stag waits somewhere within its own wave: the first wave sets out in 0 to 0.4
            // seconds, the last in 1.6 to 2.
            float wait = (wave + RandomUtils.Range(0, 1f)) * WaveSeconds;
            After(wait, () => Put(Running(way), start, Row.BonusDmgPercent), BuildLifetime);
        }
    }

    private Stag Running(Vector2 way) =>
        new()
        {
            Direction = way,
            Length = 2 * RunUp,
            DamageOf = Damage,
            OnHit = Trample,
        };

    /// <summary>
    /// Asked for each foe, so it goes by the health that foe has left. The item's BonusDmg is the
    /// whole factor, not an addition: 150 means 1.5 times. Health must be above the trigger; at
    /// exactly the trigger the damage is plain.
    /// </summary>
    private float Damage(CharacterModel foe) =>
        PercentOf(StatType.Damage, Row.BonusDmgPercent)
        * (
            SpecialSoulbound<Soulbound600520DataItem>() is { } lamp && foe.HpPercent > lamp.HpTrigger / 100f
                ? lamp.BonusDmg / 100f
                : 1
        );

    private void Trample(CharacterModel foe) => Apply(new BlockHealEffectModel(OwnerModel, foe, Row.AntiHealDuration));

    /// <summary>One of them. It runs where the others run.</summary>
    private sealed class Stag : StraightProjectileOver
    {
        /// <summary>
        /// Look is empty because Start adds a figure of its own. With speeds of 7.5 to 9, a run of
        /// 16 takes about 1.8 to 2.1 seconds, so the herd spreads out.
        /// </summary>
        public Stag() => (Look, Radius, Speed) = ("", 0.5f, RandomUtils.Range(7.5f, 9));

        protected override Vector2 Ground => Place;

        protected override void Start()
        {
            base.Start();
            // A negative X scale mirrors the figure, so it faces left when it runs left.
            SceneObject figure = new("Figure", Owner) { Scale = new(Direction.X < 0 ? -0.72f : 0.72f, 0.72f) };
            figure.Add<FigureVisual>();
            // Fetched, not added: adding FigureVisual has to bring the FigurePlayer with it.
            var player = figure.Get<FigurePlayer>()!;
            player.Look = "Pet3021";
            player.Tint = new(0.85f, 0.96f, 1, 0.72f);
            player.Play("run", loop: true);
        }
    }
}

public sealed record Hero3021Skill2Config(
    float BonusDmgPercent,
    float BuffAtkPercent,
    float Cooldown = 10,
    float SlowPercent = 25,
    float SlowDuration = 3,
    float BuffAtkDuration = 5
) : SkillData(BonusDmgPercent, SlowPercent, SlowDuration, BuffAtkPercent, BuffAtkDuration), IHasCooldown
{
    public override Hero3021Skill2Config At(SkillWorth w) =>
        new(Tidy(w.Hit(Cooldown) * Many * 0.8f), Tidy(w.Boost(Cooldown, BuffAtkDuration) * 0.3f));
}

/// <summary>Hits, pushes back and slows foes in a line, and strengthens himself and a mage. It is a long branch.</summary>
public sealed class Hero3021Skill2 : ActiveSkill<Hero3021Skill2Config>
{
    private const float Length = 12,
        HalfWidth = 1,
        ShoveDistance = 1,
        ShoveSeconds = 0.5f;

    protected override void Strike()
    {
        StopKept();
        if (LiveTarget is { } target)
        {
            // Taken once at the cast. Every foe is pushed along the line of the shot, not away
            // from him or to its side.
            var way = (target.PosWorld - OwnerModel.PosWorld).Direction();
            Shoot(
                new StraightProjectileOver
                {
                    Length = Length,
                    Radius = HalfWidth,
                    OnHit = foe => Shove(foe, way),
                },
                target,
                Row.BonusDmgPercent
            );
        }
        // Outside the test for a target: the buffs come even when there is nobody to hit.
        ApplyAndKeep(Raise(OwnerModel, StatType.Damage, Row.BuffAtkPercent, Row.BuffAtkDuration));
        // The first mage in the order of Heroes. Without one he alone is strengthened.
        if (Heroes.FirstOrDefault(hero => hero != OwnerModel && hero.ClassHero == UnitClass.Mage) is { } mage)
            ApplyAndKeep(Raise(mage, StatType.Damage, Row.BuffAtkPercent, Row.BuffAtkDuration));
    }

    private void Shove(CharacterModel foe, Vector2 way)
    {
        // OnHit also comes for a foe that the hit has just beaten, and there is nothing left to
        // push or slow.
        if (foe.IsDead)
            return;
        Apply(new KnockBackEffectModel(OwnerModel, foe, foe.PosWorld + way * ShoveDistance, ShoveSeconds));
        Slow(foe, Row.SlowPercent, Row.SlowDuration);
    }
}

public sealed record Hero3021Skill3Config(float BonusDmgPercent, float Cooldown = 15, float Duration = 1, float SpeedPercent = 30)
    : SkillData(BonusDmgPercent, Duration),
        IHasCooldown
{
    /// <summary>
    /// StunningAll is taken off first, so Few scales what is left of the worth.
    /// </summary>
    public override Hero3021Skill3Config At(SkillWorth w) => new(Tidy((w.Hit(Cooldown) - StunningAll) * Few));
}

/// <summary>Leaps at a foe, freezes all around it, and runs back before anybody has seen him.</summary>
public sealed class Hero3021Skill3 : NearSkill<Hero3021Skill3Config>
{
    private const float Radius = 3,
        Height = 1.6f,
        StandSeconds = 0.4f;

    /// <summary>
    /// Where he stood at the cast. Execute must set it before the leap, or RunHome would have
    /// nowhere to go back to.
    /// </summary>
    private Vector2 home;

    protected override float Reach => 5;
    protected override bool IsSteady => true;

    /// <summary>Until he is back.</summary>
    protected override bool CooldownWaits => IsCasting;

    /// <summary>
    /// Only sets up the answer to the cue; the leap comes when the cast reaches it. The cue brings
    /// the seconds, so the leap keeps time with the animation.
    /// </summary>
    protected override void Begin() => OnCue("jump", seconds =>
        {
            if (Near.SelectTarget() is { } foe)
                DashAfter(foe, seconds, Height);
        });

    protected override void Execute()
    {
        home = OwnerModel.PosWorld;
        PlayCast();
    }

    protected override void Strike()
    {
        // Whoever is called away before he lands may leap again.
        StartCooldown();
        PlayVfx("freeze-up", OwnerModel.PosWorld, Radius);
        foreach (var foe in FoesAt(OwnerModel.PosWorld, Radius))
            if (Hit(foe, Row.BonusDmgPercent))
                Apply(new FreezeEffectModel(OwnerModel, foe, Row.Duration));
        After(StandSeconds, RunHome);
    }

    private void RunHome()
    {
        var way = home - OwnerModel.PosWorld;
        // Distance by speed: 5.2 away with a MoveSpeed of 4 at 130 percent takes 1 second.
        // Math.Max keeps the speed at 1 or more, so a hero with no speed doesn't divide by zero.
        float seconds = way.Length() / Math.Max(PercentOf(StatType.MoveSpeed, 100 + Row.SpeedPercent), 1);
        // Holds back his attacks for as long as the run takes.
        CooldownReadyToAttack(seconds);
        // Whoever casts doesn't turn as he goes.
        OwnerModel.Face(way);
        Figure?.SetAnimation(Figure.GetAnimationName(AnimationType.Move), loop: true);
        Dash(home, seconds);
    }
}

public sealed record Hero3021Skill4Config(
    float BonusDmgPercent,
    int Stack = 5,
    float LifeTime = 4,
    float Interval = 0.5f,
    float SlowPercent = 20,
    float InstantKillPercent = 8
) : SkillData(Stack, LifeTime, BonusDmgPercent, Interval, SlowPercent, InstantKillPercent)
{
    /// <summary>
    /// The divisor equals LifeTime by Interval at their defaults, 4 / 0.5 = 8. It is written out
    /// here, so it doesn't follow if either of them changes.
    /// </summary>
    public override Hero3021Skill4Config At(SkillWorth w) => new(Tidy(w.Hit(20) * Few / 8));
}

/// <summary>Every few skills a beam turns around him, slows foes and beats the weakest at once. It's the lamp on his antlers.</summary>
public sealed class Hero3021Skill4 : PassiveSkill<Hero3021Skill4Config>
{
    private const float Reach = 6,
        HalfWidth = 0.6f,
        WaitSeconds = 0.5f,
        TurnSpeed = MathF.PI / 2;

    private RangeUnit range = null!;
    private TimedForm lamp = null!;
    private IntervalStaticObject beam = null!;
    private PlayingEffect? light;
    /// <summary>
    /// Where the beam points, in radians. Shine sets it towards the target, Turn moves it, and Way
    /// is worked out from it.
    /// </summary>
    private float angle;

    protected override void Begin()
    {
        range = FoesIn(Reach);
        lamp = new(this) { Step = Turn };
        // The beam comes half a second after the skill that fills the tally.
        Tally skills = new(this, Row.Stack, () => After(WaitSeconds, Shine, FightLifetime));
        OwnerModel.OnExecuteSkill += _ => skills.Count();
    }

    private void Shine()
    {
        // Nothing is carried over: if nobody is there to aim at, this beam is lost and the tally
        // counts anew.
        if (LiveTarget is not { } target)
            return;
        // Ends a beam that is still on, through the OnEnd below. That was bound to the old beam,
        // so it must run its course before the new one takes over the fields.
        lamp.End();
        var way = target.PosWorld - OwnerModel.PosWorld;
        angle = MathF.Atan2(way.Y, way.X);
        beam = new()
        {
            Look = "",
            Impact = "",
            Follows = OwnerModel,
            Way = Way,
            Burst = HalfWidth,
            Duration = Row.LifeTime + Row.Interval,
            Interval = Row.Interval,
            OnHit = Dazzle,
        };
        Put(beam, OwnerModel.PosWorld, Row.BonusDmgPercent);
        // Begins only when beam is set, since Turn writes to it at each step. The Lifetime used
        // below is the one begun here.
        lamp.Begin(Row.LifeTime);
        lamp.Lifetime.OnEnd(beam.Finish);
        light = PlayVfx("light-ray", Antlers, aim: Way).Until(lamp.Lifetime);
    }

    private Vector2 Way => Reach * new Vector2(MathF.Cos(angle), MathF.Sin(angle));

    private Vector2 Antlers => OwnerModel.PosWorld + OwnerModel.EffectHeadPosition;

    /// <summary>To whoever is nearest to the light.</summary>
    private void Turn()
    {
        // The foe that needs the smallest turn to either side, with its sign kept. With nobody in
        // range this is 0, and the beam stays as it is.
        float least = range.Targets.Select(Aside).OrderBy(MathF.Abs).FirstOrDefault();
        // At most a quarter turn a second: a step of 0.02 seconds allows 1.8 degrees. A smaller
        // turn is made in full, so the beam doesn't swing past the foe.
        angle += Math.Clamp(least, -TurnSpeed * Time.Delta, TurnSpeed * Time.Delta);
        beam.Way = Way;
        // Comes after beam.Way, so the damage goes on turning even when the picture is gone.
        if (!light.Exists())
            return;
        light.Owner.WorldPosition = Antlers;
        // The ray starts up at the antlers but ends where the beam does on the ground, so the
        // height is taken out of its aim.
        light.Aim = OwnerModel.PosWorld + Way - Antlers;
    }

    private float Aside(CharacterModel foe)
    {
        var way = foe.PosWorld - OwnerModel.PosWorld;
        // Brings the difference into half a turn either way. From 170 to -170 degrees it is -340,
        // which becomes 20: the short way round.
        return MathF.IEEERemainder(MathF.Atan2(way.Y, way.X) - angle, MathF.Tau);
    }

    private void Dazzle(CharacterModel foe)
    {
        if (foe.IsDead)
            return;
        // Lasts until the next hit is due, so a foe is free of it soon after the beam has passed.
        Slow(foe, Row.SlowPercent, Row.Interval);
        if (!foe.IsBoss && foe.HpPercent <= Row.InstantKillPercent / 100)
            KnockOut(foe);
    }
}
