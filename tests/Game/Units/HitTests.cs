/*
 * Delivers hits to units on a Field and checks what is lost, who is told and in which order. Hit
 * builds the DamageInfo, the test adds event handlers or hooks where it needs them, and GetHit on
 * the target's interactable does the work. The results can be read as soon as GetHit returns, so
 * no test here lets time pass. Unless a test sets it otherwise, a unit has 1000 health, and the
 * expected numbers are reckoned from that.
 */
using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Modes.Towers;
using Emberhold.Units;
using Emberhold.Units.Behaviors;

namespace Emberhold.Tests;

/// <summary>What becomes of a hit between an attacker and a target.</summary>
public sealed class HitTests : IDisposable
{
    /// <summary>
    /// xUnit builds the class anew for each test case, so units and handlers of one case sit on a
    /// Field of their own, which Dispose gives up afterwards.
    /// </summary>
    private readonly Field field = new();

    public void Dispose() => field.Dispose();

    private static DamageInfo Hit(
        float damage,
        DamageType type = DamageType.PHYSICS,
        CharacterModel? attacker = null,
        DamageSource source = DamageSource.FromSkill_1
    ) =>
        new()
        {
            Damage = damage,
            DamageType = type,
            DamageSource = source,
            Attacker = attacker,
        };

    /// <summary>
    /// The expected losses follow 100 * 1000 / (1000 + armor), with penetration taken off the armor
    /// first: 500 at 0.2 leaves 400, and 100000 / 1400 is 71.43. At -500 the divisor is 500 and the
    /// loss doubles. At -1000 it would be zero, and the damage stays as it was. Penetration of 2
    /// removes the armor but doesn't push it below zero.
    /// </summary>
    [Theory]
    [InlineData(DamageType.PHYSICS, 500, 0.2, 71.43)]
    [InlineData(DamageType.PHYSICS, -500, 0, 200)]
    [InlineData(DamageType.PHYSICS, -1000, 0, 100)]
    [InlineData(DamageType.PHYSICS, 500, 2, 100)]
    [InlineData(DamageType.MAGIC, 500, 0, 100)]
    [InlineData(DamageType.DIRECT, 500, 0, 100)]
    public void Armor_holds_off_physical_damage(DamageType type, float armor, float penetration, float lost)
    {
        var target = field.Enemy(default, (StatType.Armor, armor));
        target.Interactable!.GetHit(Hit(100, type) with { ArmorPenetration = penetration });
        Assert.Equal(lost, 1000 - target.CurrentHp, 0.01f);
    }

    [Fact]
    public void All_events_of_a_killing_hit_come_within_the_call_and_in_order()
    {
        var (hero, enemy) = (field.Hero(), field.Enemy());
        List<string> heard = [];
        enemy.OnGetAttacked += _ => heard.Add("attacked");
        enemy.HealthChangedEvent += change => heard.Add($"health {change.Amount}");
        hero.OnDealDamage += blow => heard.Add($"dealt {blow.Damage}");
        enemy.OnTakeDamage += blow => heard.Add($"taken {blow.Damage}");
        enemy.DeathEvent += _ => heard.Add("death");
        enemy.OnGetKilled += _ => heard.Add("killed");
        hero.OnKillTarget += _ => heard.Add("kill");

        enemy.Interactable!.GetHit(Hit(1500, attacker: hero));

        // The health event carries the whole blow of 1500, while dealt and taken carry only the
        // 1000 that the target had to lose. The attacker hears of the damage before the target
        // does, but of the kill after it.
        Assert.Equal(["attacked", "health -1500", "dealt 1000", "taken 1000", "death", "killed", "kill"], heard);
    }

    [Fact]
    public void A_passive_that_kills_inside_a_hit_does_not_kill_twice()
    {
        var (hero, enemy) = (field.Hero(), field.Enemy());
        int deaths = 0,
            kills = 0;
        enemy.DeathEvent += _ => deaths++;
        hero.OnKillTarget += _ => kills++;
        hero.OnDealDamage += blow =>
        {
            // The check for 10 keeps this handler from calling itself on and on: the inner hit
            // reports the 990 health that were left, not 10.
            if (blow.Damage == 10)
                blow.Target.Interactable!.GetHit(Hit(5000, attacker: hero, source: DamageSource.FromPassive));
        };
        enemy.Interactable!.GetHit(Hit(10, attacker: hero));
        Assert.Equal((1, 1), (deaths, kills));

        // Once revived, the unit must be able to die again, so whatever stops the second death
        // inside one hit may not outlast the revival.
        enemy.BuffHp(500, DamageType.NONE, DamageSource.FromRevive);
        enemy.Interactable.GetHit(Hit(5000));
        Assert.Equal(2, deaths);
    }

    /// <summary>
    /// The first blow costs the enemy 1 and his answer costs the hero 1. The hero's answer to that
    /// comes while the enemy's first hit is still being dealt with, and must take nothing, or the
    /// two would call each other until the stack ran out.
    /// </summary>
    [Fact]
    public void Two_who_hit_back_whatever_hits_them_come_to_an_end()
    {
        var (hero, enemy) = (field.Hero(), field.Enemy());
        foreach (var unit in new CharacterModel[] { hero, enemy })
            unit.OnTakeDamage += blow => blow.Attacker!.Interactable!.GetHit(Hit(1, attacker: unit));
        enemy.Interactable!.GetHit(Hit(1, attacker: hero));
        Assert.Equal((999, 999), (hero.CurrentHp, enemy.CurrentHp));
    }

    [Fact]
    public void Hooks_change_the_damage_and_their_own_hit_only()
    {
        var (hero, one, other) = (field.Hero(), field.Enemy(), field.Enemy());
        // The hook gets the hit by reference, yet the Extra flag it sets must not show in the
        // caller's DamageInfo, which is used again for the second target.
        hero.OnCalculateDealDamage += (ref float damage, ref DamageInfo hit) =>
            (damage, hit.DamageSource) = (damage * 2, hit.DamageSource | DamageSource.Extra);
        one.OnCalculateTakeDamage += (ref float damage, ref DamageInfo _) => damage -= 500;
        var source = DamageSource.None;
        other.OnTakeDamage += blow => source = blow.Source;
        var hit = Hit(100, attacker: hero);

        one.Interactable!.GetHit(hit);
        other.Interactable!.GetHit(hit);

        // For the first target 100 is doubled to 200 and lowered by 500, and the -300 must not
        // heal. The second has no hook of its own and loses the full 200.
        Assert.Equal((1000, 800), (one.CurrentHp, other.CurrentHp));
        Assert.Equal((DamageSource.FromSkill_1 | DamageSource.Extra, DamageSource.FromSkill_1), (source, hit.DamageSource));
    }

    /// <summary>
    /// The damage is only 1, so a health of 0 shows that the kind of hit killed, not its size. KO
    /// gets through only when its source is Expire.
    /// </summary>
    [Theory]
    [InlineData(DamageType.PHYSICS, DamageSource.FromSkill_1, 1000)]
    [InlineData(DamageType.INSTANT_KILL, DamageSource.FromSkill_1, 0)]
    [InlineData(DamageType.KO, DamageSource.FromSkill_1, 1000)]
    [InlineData(DamageType.KO, DamageSource.Expire, 0)]
    public void Only_some_hits_reach_the_immortal(DamageType type, DamageSource source, float left)
    {
        var target = field.Enemy(default, (StatType.DodgeChance, 0));
        target.IsImmortal = true;
        target.Interactable!.GetHit(Hit(1, type, source: source));
        Assert.Equal(left, target.CurrentHp);
    }

    /// <summary>
    /// With life steal 0.5 a hit of 80 gives back 40, but only if its source is a normal attack:
    /// the skill leaves the hero at 100, the melee blow brings him to 140. He is set to 100 first
    /// so that there is room to heal.
    /// </summary>
    [Fact]
    public void Normal_attacks_heal_by_what_they_took_from_health()
    {
        var hero = field.Hero(default, (StatType.LifeSteal, 0.5f));
        var enemy = field.Enemy();
        hero.SetCurrentHp(100, DamageSource.Labyrinth);
        enemy.Interactable!.GetHit(Hit(80, attacker: hero));
        Assert.Equal(100, hero.CurrentHp);
        enemy.Interactable.GetHit(Hit(80, attacker: hero, source: DamageSource.FromMeleeAttack));
        Assert.Equal(140, hero.CurrentHp);
    }

    /// <summary>
    /// The ratios are percentages taken off: 30 turns 100 into 70 in the arena, and 60 turns it
    /// into 40 in the tower. The tower type decides which damage counts at all. The map number is
    /// used by the tower rows only.
    /// </summary>
    [Theory]
    [InlineData(ModeType.Campaign, 1, DamageType.PHYSICS, 900)]
    [InlineData(ModeType.Arena, 0, DamageType.PHYSICS, 930)]
    [InlineData(ModeType.Tower, 1, DamageType.PHYSICS, 1000)]
    [InlineData(ModeType.Tower, 1, DamageType.MAGIC, 960)]
    [InlineData(ModeType.Tower, 2, DamageType.MAGIC, 1000)]
    public void Some_modes_weaken_hits_or_ignore_them(ModeType mode, int map, DamageType type, float left)
    {
        Tables.Set(new ArenaModeConfig { ArenaConfig = new() { RatioReduceAtk = 30 } });
        Tables.Set(new TowerConfigData { TowerConfigItems = [new() { RatioReduceAtk = 60 }] });
        Battle.Take(mode == ModeType.Tower ? new TowerOrder((TowerModeType)map, 1) : new BattleOrder(mode));
        var target = field.Enemy();
        target.Interactable!.GetHit(Hit(100, type));
        Assert.Equal(left, target.CurrentHp, 0.01f);
    }

    [Fact]
    public void A_dummy_reports_hits_and_stays_whole()
    {
        var model = field.Place(new HeroModel(99, 1, 0, TeamType.Enemy, new(1, Field.Sheet())));
        var dummy = new DummyInteractableBehavior();
        dummy.InitBehavior(model, model.OwnerTransform!);
        float reported = 0;
        model.OnTakeDamage += blow => reported += blow.Damage;
        dummy.GetHit(Hit(120));
        dummy.GetHit(Hit(5000));
        // The second hit reports 1000 and not 5000, because a report is capped by the health there
        // is. That it isn't 880 shows that the first 120 did not stay lost.
        Assert.Equal((1120, 1000), (reported, model.CurrentHp));
    }
}
