/*
 * Plays hero skills in a simulated field and checks their timing, cancelling and clean-up. A test
 * places units, lets Cast build a hero that carries Probe skills, then moves time forward with
 * field.Host.Run and reads counters, events and stats. Probe only counts its strikes, while Blocks
 * sets up one of each helper that a passive skill can keep running. Time passes only inside Run,
 * so whatever is asserted straight after a call must have happened within that call. xUnit makes a
 * new instance for each case, so each gets its own field and disposes it.
 */
using System.Numerics;
using Emberhold.Config;
using Emberhold.Units;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Tests;

/// <summary>When skills are used, what breaks them off, and that nothing of them stays behind.</summary>
public sealed class SkillTests : IDisposable
{
    /// <summary>
    /// Attack stands beside ExecuteSkill so that ordinary attacks can fill the gaps between skills,
    /// and the path mover is what lets a skill walk up to its target.
    /// </summary>
    private static readonly CharacterBehaviorType[] Caster =
    [
        CharacterBehaviorType.Interactable,
        CharacterBehaviorType.DetectTarget,
        CharacterBehaviorType.ExecuteSkill,
        CharacterBehaviorType.Attack,
        CharacterBehaviorType.MoveByTransform,
        CharacterBehaviorType.MoveByPathNav,
    ];

    private readonly Field field = new();

    public void Dispose() => field.Dispose();

    private sealed record Numbers(float Cooldown) : SkillData, IHasCooldown;

    /// <summary>
    /// Strike deals no damage, so health that a foe loses in these tests comes from ordinary
    /// attacks and not from a skill.
    /// </summary>
    private class Probe : ActiveSkill<Numbers>
    {
        public int Strikes { get; private set; }
        /// <summary>
        /// Length of one cast. At 1, a run of 0.3 stops in the middle of it, which the cancelling
        /// test relies on.
        /// </summary>
        public float Lasts { get; init; } = 1;
        public bool Walks { get; init; }
        public override bool MoveToUse => Walks;

        protected override float GetDurationSkill() => Lasts;

        protected override void Strike() => Strikes++;
    }

    /// <summary>
    /// The models get SkillId 0, 1, 2 in argument order and the skills are added in that same
    /// order, so the two lists must stay in step. With no skills given, SkillModels is an empty
    /// list, not null, and a test can still add to it.
    /// </summary>
    private CharacterModel Cast(Vector2 place, float cooldown, params Probe[] skills)
    {
        var model = new HeroModel(
            50,
            1,
            0,
            TeamType.Ally,
            new(1, Field.Sheet((StatType.AttackMeleeRange, 8), (StatType.DistanceAttack, 0.8f)))
        )
        {
            SkillModels = [.. skills.Select((_, i) => new SkillModel(new Numbers(cooldown) { SkillId = i, Level = 1 }))],
        };
        // Placing comes before adding the skills, because OwnerTransform is used right afterwards
        // and has to be set by then.
        field.Place<CharacterModel>(model, place, Caster);
        foreach (var skill in skills)
            model.OwnerTransform!.Add(skill);
        return model;
    }

    /// <summary>
    /// The foe's large health keeps it alive throughout. At 0.5 only the first skill has struck; at
    /// 1.5 the second has too, and no ordinary attack has landed yet.
    /// </summary>
    [Fact]
    public void The_first_ready_skill_is_used_and_attacks_fill_the_rest()
    {
        var foe = field.Enemy(new(0.5f, 0), (StatType.Health, 100_000));
        Probe one = new(),
            other = new();
        var hero = Cast(default, 8, one, other);
        hero.BuffStat(StatType.CooldownReduction, 0.5f, StatModifyType.TotalBonus);
        field.Host.Run(0.5f);
        Assert.Equal((1, 0), (one.Strikes, other.Strikes));
        field.Host.Run(1);
        Assert.Equal((1, 1), (one.Strikes, other.Strikes));
        Assert.Equal(foe.MaxHp, foe.CurrentHp);
        // This brings the time to 6. Both skills have struck twice by then, which a cooldown of 8
        // would not allow, so the reduction of 0.5 must be at work. The foe's lost health shows
        // attacks in the pause between the two rounds.
        field.Host.Run(4.5f);
        Assert.Equal((2, 2), (one.Strikes, other.Strikes));
        Assert.True(foe.CurrentHp < foe.MaxHp);
    }

    /// <summary>
    /// The stun has to end the cast within the call itself, raising the cancellation event before
    /// the completion event.
    /// </summary>
    [Fact]
    public void Control_breaks_a_cast_off_and_its_cooldown_goes_on()
    {
        field.Enemy(new(0.5f, 0));
        Probe skill = new();
        var hero = Cast(default, 10, skill);
        List<string> told = [];
        hero.SkillCancellationEvent += _ => told.Add("cancelled");
        hero.PlaySkillCompleteEvent += _ => told.Add("over");
        field.Host.Run(0.3f);
        Assert.True(hero.IsPlayingSkill);
        hero.StartGettingStun();
        Assert.True(hero is { IsPlayingSkill: false, IsReadyToAttack: true });
        Assert.Equal(["cancelled", "over"], told);
        field.Host.Run(2);
        // About 2.3 has passed since the cast began, so 10 - 2.3 leaves roughly 7.7. A cooldown
        // that was refunded, or restarted by the stun, would fall outside the range.
        Assert.InRange(hero.SkillModels![0].CurrentCooldown, 7, 8);
    }

    /// <summary>
    /// The foe stands at 5, so after 0.5 the hero must still be walking with no strike made. The
    /// status is put on only then, to catch him between choosing the skill and using it. The
    /// cooldown of 10 rules out a second strike in the time left.
    /// </summary>
    [Theory]
    [InlineData(CharacterStatus.None, 1)]
    [InlineData(CharacterStatus.Root, 0)] // held on the way: it neither arrives nor casts from afar
    [InlineData(CharacterStatus.Silent, 0)]
    public void Some_skills_walk_up_first(CharacterStatus meanwhile, int strikes)
    {
        field.Enemy(new(5, 0));
        Probe skill = new() { Walks = true };
        var hero = Cast(default, 10, skill);
        field.Host.Run(0.5f);
        Assert.Equal(0, skill.Strikes);
        Assert.True(hero.IsPathNavMoving);
        if (meanwhile == CharacterStatus.Root)
            hero.StartGettingRoot();
        else if (meanwhile == CharacterStatus.Silent)
            hero.StartGettingSilent();
        field.Host.Run(2);
        Assert.Equal(strikes, skill.Strikes);
    }

    /// <summary>
    /// There is no enemy here, so no cast disturbs the cooldown. The extension is added to what is
    /// left: 0 + 3 = 3 and 4 + 3 = 7. The full cooldown must stay 10, since only the current wait
    /// is stretched.
    /// </summary>
    [Theory]
    [InlineData(0, 3, 3)] // ready: waits exactly so long
    [InlineData(4, 3, 7)] // cooling: waits longer
    public void Cooldowns_can_be_extended(float left, float by, float expected)
    {
        Probe skill = new();
        var hero = Cast(default, 10, skill);
        field.Host.Run(0.1f);
        skill.InitSkillCooldownCurrent(left, true);
        skill.ExtendCurrentCooldown(by);
        Assert.Equal(expected, hero.SkillModels![0].CurrentCooldown);
        field.Host.Run(expected + 0.1f);
        Assert.True(hero.SkillModels[0].IsReady);
        Assert.Equal(10, hero.SkillModels[0].Cooldown);
    }

    private sealed class Blocks : PassiveSkill<Numbers>
    {
        public StackedBuff Stacked = null!;
        public TimedForm Form = null!;
        public int Saved,
            Forms;

        protected override void Begin()
        {
            // The function gets the stack count, which ends at 3: five calls of Add give 3 * 10 =
            // 30 damage, not 50.
            Stacked = new(this, 3, count => [Buff(OwnerModel, StatType.Damage, count * 10)]);
            _ = new WhileBuff(this, () => OwnerModel.HpPercent <= 0.5f, () => [Buff(OwnerModel, StatType.Armor, 7)]);
            _ = new Aura(this, AlliesIn(3), friend => Buff(friend, StatType.Resistance, 5));
            Form = new(this, () => Forms++, () => Forms--);
            // The condition holds only while Saved is 0, and the rescue itself raises it, so a
            // second deadly hit goes through.
            _ = new LastStand(this, () => Saved == 0, () => Saved++);
        }

        /// <summary>
        /// The owner and the receiving unit are passed separately because the aura puts its buff on
        /// a friend, while the others buff the owner.
        /// </summary>
        private StatBuffEffectModel Buff(CharacterModel unit, StatType stat, float value) =>
            new(OwnerModel, unit, value, stat, -1, StatModifyType.TotalBonus);
    }

    /// <summary>
    /// Brings up each helper, then kills the hero and expects the stats of both units to be back at
    /// their starting values, with the form ended.
    /// </summary>
    [Fact]
    public void What_a_skill_keeps_up_ends_with_its_unit()
    {
        var friend = field.Hero(new(1, 0));
        var hero = Cast(default, 0);
        var skill = hero.OwnerTransform!.Add(new Blocks());
        hero.SkillModels!.Add(new(new Numbers(0) { Level = 1 }));
        field.Host.Run(0.2f);
        for (int i = 0; i < 5; i++)
            skill.Stacked.Add();
        skill.Form.Begin(100);
        (float, float, float, int) State() =>
            (
                hero.GetTotalStatValue(StatType.Damage),
                hero.GetTotalStatValue(StatType.Armor),
                friend.GetTotalStatValue(StatType.Resistance),
                skill.Forms
            );
        // Damage is 100 + 30 from the full stack, armor is 0 because health is still above half,
        // the friend at distance 1 is inside the aura of 3, and one form is running.
        Assert.Equal((130, 0, 5, 1), State());

        DamageInfo hit = new() { Damage = 600, DamageType = DamageType.DIRECT };
        // The first hit brings health under half, which turns the armor on at once. The second
        // would kill but leaves 1 health, and the third does kill. No time runs in between, so the
        // clean-up has to happen during the death itself.
        hero.Interactable!.GetHit(hit);
        Assert.Equal(7, hero.GetTotalStatValue(StatType.Armor));
        hero.Interactable.GetHit(hit);
        Assert.Equal((1, 1f), (skill.Saved, hero.CurrentHp));
        hero.Interactable.GetHit(hit);
        Assert.True(hero.IsDead);
        Assert.Equal((100, 0, 0, 0), State());
    }

    /// <summary>
    /// The friend starts at distance 1, inside the radius of 3, and is moved to 9. One short run
    /// must be enough for the aura to take its buff back, with its owner still alive.
    /// </summary>
    [Fact]
    public void An_aura_lets_go_of_who_leaves()
    {
        var friend = field.Hero(new(1, 0));
        var hero = Cast(default, 0);
        hero.OwnerTransform!.Add(new Blocks());
        hero.SkillModels!.Add(new(new Numbers(0) { Level = 1 }));
        field.Host.Run(0.2f);
        friend.Character!.SetPositionUnit(new(9, 0));
        field.Host.Run(0.1f);
        Assert.Equal(0, friend.GetTotalStatValue(StatType.Resistance));
    }
}
