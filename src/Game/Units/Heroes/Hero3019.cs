/*
 * Gives one hero four active skills that weaken foes or strengthen friends, each with a config
 * record whose At works out its percents. The first puts a moving area around him, and its
 * callbacks note who is inside, let them go and heal the heroes. The second and third choose
 * friends, and CheckCondition holds them back until somebody fits. The fourth shoots, leaves a
 * light where the shot lands, and raises the mages' Damage as more foes come into it. Friends'
 * buffs go through ApplyAndKeep, so StopKept can end them before the next ones come.
 */
using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Serico, The Emperor Moth: takes foes their strength and gives it to his strongest friends, mages above all.

public sealed record Hero3019Skill1Config(
    float HealAtkPercent,
    float Cooldown = 15,
    float SkillDuration = 5,
    float AspdReducePercent = 20,
    float DebuffDuration = 2
) : SkillData(SkillDuration, AspdReducePercent, DebuffDuration, HealAtkPercent), IHasCooldown
{
    public override Hero3019Skill1Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * 0.027f));
}

/// <summary>Takes buffs and speed from foes nearby, and heals the team for each. His smaller relatives eat whatever they have put on.</summary>
public sealed class Hero3019Skill1 : ActiveSkill<Hero3019Skill1Config>
{
    /// <summary>
    /// Also how near a foe must be to count as inside, since it is the Burst of the area.
    /// </summary>
    private const float Radius = 2.8f;

    /// <summary>
    /// What each foe inside is under. These effects are applied with -1 for their time, so they
    /// have to be kept here for Leave to stop.
    /// </summary>
    private readonly Dictionary<CharacterModel, IStatusEffect?[]> eaten = [];

    public override bool MoveToUse => true;

    /// <summary>
    /// The area itself does no damage, hence the 0; all it does is in the callbacks.
    /// </summary>
    protected override void Strike() => Put(Moths(), OwnerModel.PosWorld, 0, FightLifetime);

    private IntervalStaticObject Moths() =>
        new()
        {
            Follows = OwnerModel,
            Burst = Radius,
            Impact = "",
            Duration = Row.SkillDuration,
            Interval = 1,
            OnEnter = Settle,
            OnLeave = Leave,
            OnLand = Feed,
        };

    /// <summary>
    /// Apply may give null when an effect doesn't take. The null is kept in its place, and Leave
    /// steps over it.
    /// </summary>
    private void Settle(CharacterModel foe) =>
        eaten[foe] = [Apply(new BlockBuffEffectModel(OwnerModel, foe, -1)), Apply(Holes(foe, -1))];

    private void Leave(CharacterModel foe)
    {
        // Remove finds the foe and forgets it in one step, so a second Leave for the same foe does
        // nothing.
        if (!eaten.Remove(foe, out var effects))
            return;
        foreach (var effect in effects)
            effect?.Stop();
        // The lasting slow is stopped by now, and the same slow follows with a time of its own, 2
        // seconds by default. Buffs are no longer blocked from here on.
        Apply(Holes(foe, Row.DebuffDuration));
    }

    private StatDebuffEffectModel Holes(CharacterModel foe, float seconds) =>
        new(OwnerModel, foe, Row.AspdReducePercent / 100, StatType.AttackSpeed, seconds, StatModifyType.TotalMultiply);

    private void Feed(Vector2 place, int foes)
    {
        if (foes == 0)
            return;
        // The heal grows with the foes caught: at a HealAtkPercent of 4, three foes give each hero
        // 12 percent of his Damage.
        foreach (var hero in Heroes)
            Heal(hero, PercentOf(StatType.Damage, foes * Row.HealAtkPercent));
    }
}

public sealed record Hero3019Skill2Config(float AtkBuffPercent, float Cooldown = 12, int NumberTarget = 2, int Duration = 6)
    : SkillData(Duration, AtkBuffPercent, NumberTarget),
        IHasCooldown
{
    public override Hero3019Skill2Config At(SkillWorth w) => new(Tidy(w.Boost(Cooldown, Duration) * 0.7f));
}

/// <summary>Adds his own Damage to the strongest friends for a while, tied to them by a thread.</summary>
public sealed class Hero3019Skill2 : ActiveSkill<Hero3019Skill2Config>
{
    /// <summary>
    /// The threads of the last cast. One that has stopped stays in the list until the next Strike,
    /// so Pull has to check each.
    /// </summary>
    private readonly List<(CharacterModel Friend, PlayingEffect Thread)> threads = [];
    private TimedForm web = null!;
    private Predicate<CharacterModel> isFriend = null!;

    protected override void Begin()
    {
        // Asked twice: CheckCondition needs one such hero, and Strike filters by it again.
        isFriend = hero => hero != OwnerModel && !hero.IsDead;
        web = new(this, off: StopKept) { Step = Pull };
    }

    public override bool CheckCondition() => base.CheckCondition() && Team.FindHero(OwnerModel.TeamType, isFriend) != null;

    protected override void Strike()
    {
        // Ending the web runs StopKept, which takes off the old ties. Only then may the list be
        // cleared and the new web begin; a later End would take the new ties with it.
        web.End();
        threads.Clear();
        web.Begin(Row.Duration);
        // The filters come before Take, so a friend who can't be buffed doesn't use up a place,
        // and the next strongest gets it.
        foreach (var friend in Strongest(Heroes).Where(hero => isFriend(hero) && !hero.IsInBlockBuff).Take(Row.NumberTarget))
            Tie(friend);
    }

    private void Tie(CharacterModel friend)
    {
        // Declared before the tie because FinishedEvent captures the variable, not its value: the
        // thread drawn further down is the one it stops.
        PlayingEffect? thread = null;
        // RaiseBy gets an amount, not a percent: at 30 percent and 1000 Damage of his own, the
        // friend gets 300.
        var tie = RaiseBy(friend, StatType.Damage, PercentOf(StatType.Damage, Row.AtkBuffPercent), Row.Duration);
        tie.FinishedEvent = () => thread?.Stop();
        // No thread is drawn to a friend who didn't take the buff.
        if (ApplyAndKeep(tie) != null && (thread = PlayVfx("silk-thread", OwnerModel)) != null)
            threads.Add((friend, thread));
        // Aims the new thread at once, so it doesn't point elsewhere until the first step.
        Pull();
    }

    private void Pull()
    {
        foreach (var (friend, thread) in threads)
            if (thread.Exists())
                thread.Aim = friend.PosWorld - OwnerModel.PosWorld;
    }
}

public sealed record Hero3019Skill3Config(
    float RegenAtkPercent,
    float Cooldown = 12,
    float PercentHpTrigger = 50,
    float Interval = 1,
    float ReduceDmgTakenPercent = 20,
    float Duration = 5
) : SkillData(PercentHpTrigger, Duration, RegenAtkPercent, ReduceDmgTakenPercent), IHasCooldown
{
    public override Hero3019Skill3Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * 0.18f));
}

/// <summary>Heals and protects the most hurt hero when one has little health. Whoever falls, falls into silk.</summary>
public sealed class Hero3019Skill3 : ActiveSkill<Hero3019Skill3Config>
{
    private Predicate<CharacterModel> isFalling = null!;

    /// <summary>
    /// At exactly the trigger a hero counts: 50 becomes 0.5. The dead are left out, or their empty
    /// health would let the skill go.
    /// </summary>
    protected override void Begin() => isFalling = hero => !hero.IsDead && hero.HpPercent <= Row.PercentHpTrigger / 100;

    public override bool CheckCondition() => base.CheckCondition() && Team.FindHero(OwnerModel.TeamType, isFalling) != null;

    protected override void Strike()
    {
        StopKept();
        // CheckCondition only says that somebody is low and doesn't hand the hero on, so the
        // choice is made afresh. First throws on an empty sequence: somebody must be there.
        var weakest = MostHurt.First();
        ApplyAndKeep(
            new RegenEffectModel(OwnerModel, weakest, PercentOf(StatType.Damage, Row.RegenAtkPercent), Row.Duration, Row.Interval)
        );
        ApplyAndKeep(TakesLess(weakest, Row.ReduceDmgTakenPercent, Row.Duration));
    }
}

public sealed record Hero3019Skill4Config(
    float StackBuffPercent,
    float MaxStackBuffPercent,
    float Cooldown = 15,
    float SkillDuration = 6,
    float RootDuration = 1.5f,
    float NumberAllyBuff = 2
) : SkillData(SkillDuration, StackBuffPercent, MaxStackBuffPercent, NumberAllyBuff), IHasCooldown
{
    /// <summary>
    /// The most is five times the tidied step, not tidied again, so the two stay in step: 8 for
    /// each foe gives a cap of 40, reached at the fifth.
    /// </summary>
    public override Hero3019Skill4Config At(SkillWorth w) => new(Tidy(20 * w.Share), 5 * Tidy(20 * w.Share));
}

/// <summary>
/// Roots foes around the target, and mages get Damage for each of
/// them. Nobody can look away from the light, and mages read by it.
/// </summary>
public sealed class Hero3019Skill4 : ActiveSkill<Hero3019Skill4Config>
{
    private const float Radius = 2;

    protected override void Strike()
    {
        // Comes before the look for a target, so the mages lose the old buff even if there is
        // nobody to shoot at.
        StopKept();
        if (LiveTarget is { } target)
            Shoot(new StraightProjectile { Impact = "", OnLand = (place, _) => Glow(place) }, target, 0);
    }

    /// <summary>Also roots whoever comes while it lies there.</summary>
    private void Glow(Vector2 place)
    {
        // New for each light, so the count starts at nothing. A foe who leaves and comes back is
        // rooted again but counts once.
        HashSet<CharacterModel> dazzled = [];
        IntervalStaticObject light = new()
        {
            Burst = Radius,
            Impact = "",
            Duration = Row.RootDuration,
            OnEnter = foe =>
            {
                Apply(new RootEffectModel(OwnerModel, foe, Row.RootDuration));
                // Who can't be rooted looks at it all the same.
                if (dazzled.Add(foe))
                    Inspire(dazzled.Count);
            },
        };
        Put(light, place, 0, FightLifetime);
    }

    private void Inspire(int foes)
    {
        // Each new foe replaces the buff with a larger one and starts its time again. Without this
        // the steps would add up: 8, then 8 and 16.
        StopKept();
        float each = Row.StackBuffPercent * (SpecialSoulbound<Soulbound600518DataItem>()?.BuffMultiply ?? 1);
        // The item multiplies the step but not the cap: doubled from 8 to 16 with a cap of 40,
        // three foes are enough.
        float more = PercentOf(StatType.Damage, Math.Min(foes * each, Row.MaxStackBuffPercent));
        // The first mages in the order of Heroes, not the strongest. NumberAllyBuff is a float,
        // and the cast drops any fraction.
        foreach (var mage in Heroes.Where(hero => hero.ClassHero == UnitClass.Mage).Take((int)Row.NumberAllyBuff))
            ApplyAndKeep(RaiseBy(mage, StatType.Damage, more, Row.SkillDuration));
    }
}
