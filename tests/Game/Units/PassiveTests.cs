/*
 * Tests what lasts with a hero in battle: effects of rune sets and soulbound items, academy
 * masteries and the health he keeps between labyrinth rooms. WithRunes and WithItem write small
 * config tables, then Build puts together a hero with just the one passive behavior under test.
 * Battle mode, tables, team and player data are static and shared, so a test sets them before it
 * builds the hero who reads them. Stage and room changes are told by global messages, and Hit
 * measures what a blow really costs in health.
 */
using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Town.Training;
using Emberhold.Units;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Heroes;
using Emberhold.Units.States;

namespace Emberhold.Tests;

/// <summary>What a hero's runes and soulbound item do in a battle, and what he carries through the labyrinth.</summary>
public sealed class PassiveTests : IDisposable
{
    /// <summary>
    /// Ids of the only rune and the only item in the tables written below; equipping by these ids
    /// is what finds the rows.
    /// </summary>
    private const int Rune = 7,
        Item = 8;

    private readonly Field field = new();

    /// <summary>
    /// Runs after the field has been made by its initializer, so the state is set on a field that
    /// is ready.
    /// </summary>
    public PassiveTests() => Battle.GameState = GameState.Playing;

    public void Dispose() => field.Dispose();

    [Theory]
    [InlineData(4, 110)]
    [InlineData(3, 100)]
    public void A_set_of_runes_gives_its_stat_and_when_it_is_whole_its_deed(int count, float dealt)
    {
        // Two runes of the set already give 20 percent of the stat, so Damage is 120 with three or
        // four. The deed needs four: only then do 100 points of damage become 110.
        var unit = WithRunes(new Rune50104BuffDataItem(10) { BuffId = 50104 }, count);
        Assert.Equal(120, unit.GetTotalStatValue(StatType.Damage), 0.01f);
        Assert.Equal(dealt, Hit(field.Enemy(), 100, by: unit), 0.01f);
    }

    /// <summary>It adds to what friends give him, no foe takes it away, and it is there when he gets up.</summary>
    [Fact]
    public void What_a_hero_wears_is_his()
    {
        // Runes and item are held to the same rule, 10 percent less physical damage. Both units
        // are made before the loop body first runs.
        foreach (
            var unit in new[]
            {
                WithRunes(new Rune50204BuffDataItem(10) { BuffId = 50204 }, count: 4),
                WithItem(new Soulbound500506DataItem(10)),
            }
        )
        {
            void Put(StatusEffectModel effect) => unit.Interactable!.GetAffectStatus(effect);
            Put(new DmgTakenSubEffectModel(null, unit, DamageType.PHYSICS, 0.5f, 9));
            // The two reductions multiply: 100 * 0.9 * 0.5 = 45. Simply adding the percentages
            // would give 40.
            Assert.Equal(45, Hit(unit, 100, DamageType.PHYSICS), 0.01f);
            Put(new BlockBuffEffectModel(null, unit, 9));
            // The block takes away the friend's half, but what he wears stays, so the loss is 90.
            Assert.Equal(90, Hit(unit, 100, DamageType.PHYSICS), 0.01f);
            unit.ForceDie();
            unit.Die(DamageSource.None);
            unit.ReviveCharacter(1);
            field.Host.Run(1);
            Assert.Equal(90, Hit(unit, 100, DamageType.PHYSICS), 0.01f);
        }
    }

    [Fact]
    public void A_shield_of_runes_counts_the_health_of_their_set_and_of_those_who_come_later()
    {
        // The set raises health by a fifth to 1200, and the shield is a tenth of that. A shield of
        // 100 would mean that it was measured before the stat of the set arrived.
        var unit = WithRunes(new Rune50404BuffDataItem(10) { BuffId = 50404 }, count: 4, StatType.Health);
        Assert.Equal((1200f, 120f), (unit.MaxHp, unit.ShieldCache));
        unit.BuffStat(StatType.Health, 300, StatModifyType.TotalBonus);
        // The start of the stage measures the shield anew with the later health. It replaces the
        // first shield; adding to it would give more than a tenth of MaxHp.
        MessageManager.Instance.PublisherGlobal(new GameStateChangedMessage(GameStateEventType.StartStage));
        Assert.Equal(unit.MaxHp / 10, unit.ShieldCache, 0.01f);
    }

    [Fact]
    public void Kills_of_helpers_who_come_later_count_for_runes()
    {
        var unit = WithRunes(new Rune51004BuffDataItem(3, 1) { BuffId = 51004 }, count: 4);
        int heard = 0;
        unit.EffectImpactedEvent += _ => heard++;
        var helper = field.Hero();
        // The helper joins after the runes are in force, so they must notice newcomers and not
        // only those present at the start.
        Team.AddEidolon(TeamType.Ally, helper);
        foreach (float away in new[] { 2f, 4 })
            field
                .Enemy(new(away, 0))
                .Interactable!.GetHit(
                    new()
                    {
                        Damage = 1e6f,
                        DamageType = DamageType.DIRECT,
                        Attacker = helper,
                    }
                );
        // Two kills by the helper lead to exactly one effect on the wearer.
        Assert.Equal(1, heard);
    }

    [Fact]
    public void Runes_block_hits_again_after_a_while()
    {
        var unit = WithRunes(new Rune50904BuffDataItem(2, 5) { BuffId = 50904 }, count: 4);
        // The elements are evaluated from left to right, so these are three hits in a row: two are
        // blocked, the third costs its full 10.
        Assert.Equal([0, 0, 10], [Hit(unit), Hit(unit), Hit(unit)]);
        // Just past the 5 seconds in the row, after which both blocks are back.
        field.Host.Run(5.1f);
        Assert.Equal([0, 0, 10], [Hit(unit), Hit(unit), Hit(unit)]);
    }

    [Fact]
    public void A_room_of_the_labyrinth_begins_with_one_block_of_runes()
    {
        // The mode is set before the hero is built, so that the runes meet a labyrinth from their
        // first moment.
        Battle.Take(new(ModeType.Labyrinth));
        var unit = WithRunes(new Rune50904BuffDataItem(2, 5) { BuffId = 50904 }, count: 4);
        MessageManager.Instance.PublisherGlobal(new GameStateChangedMessage(GameStateEventType.StartStage));
        // Still only two blocked hits. If the start of the stage added to what building the hero
        // had given, the third would cost nothing too.
        Assert.Equal([0, 0, 10], [Hit(unit), Hit(unit), Hit(unit)]);
    }

    /// <summary>
    /// Returns health lost, not damage dealt: a blocked hit gives 0, and so does one taken wholly
    /// by a shield. Without an attacker no bonus of a striker comes into play.
    /// </summary>
    private static float Hit(
        CharacterModel unit,
        float damage = 10,
        DamageType type = DamageType.DIRECT,
        CharacterModel? by = null
    )
    {
        float before = unit.CurrentHp;
        unit.Interactable!.GetHit(
            new()
            {
                Damage = damage,
                DamageType = type,
                Attacker = by,
            }
        );
        return before - unit.CurrentHp;
    }

    [Fact]
    public void A_health_band_holds_its_buff_also_after_a_revive()
    {
        // At 30 percent health or less, attack speed rises by 50 percent.
        var unit = WithItem(new Soulbound500507DataItem(30, 50));
        // An endless block on buffs is laid first, so the values below also show that the item's
        // own buff gets through it.
        unit.Interactable!.GetAffectStatus(new BlockBuffEffectModel(null, unit, -1));
        float Speed(float health)
        {
            unit.SetCurrentHp(health, DamageSource.FromCheat);
            return unit.GetTotalStatValue(StatType.AttackSpeed);
        }
        // Out of 1000 health, 300 is exactly 30 percent and still counts, while 305 and 310 do
        // not. The buff goes and comes back as often as the line is crossed.
        Assert.Equal([1, 1.5f, 1, 1.5f], [Speed(310), Speed(300), Speed(305), Speed(100)]);
        unit.ForceDie();
        unit.Die(DamageSource.None);
        // The dead do not keep the buff although their health is below the line. Revived with 200
        // health he is under 300 again, so it returns at once.
        Assert.Equal(1, unit.GetTotalStatValue(StatType.AttackSpeed));
        unit.ReviveCharacter(0.2f);
        Assert.Equal(1.5f, unit.GetTotalStatValue(StatType.AttackSpeed));
    }

    [Fact]
    public void An_emergency_shield_comes_once()
    {
        // 400 of 1000 health is just the 40 percent at which the shield comes, worth 25 percent of
        // the maximum, 250 points.
        var unit = WithItem(new Soulbound500502DataItem(40, 25));
        unit.SetCurrentHp(400, DamageSource.FromCheat);
        Assert.Equal(250, unit.ShieldCache);
        unit.Interactable!.GetHit(new() { Damage = 260, DamageType = DamageType.DIRECT });
        // The shield takes 250 of the 260 and health the other 10. At 390 he is still under the
        // line, but no second shield comes.
        Assert.Equal((0f, 390f), (unit.ShieldCache, unit.CurrentHp));
    }

    [Fact]
    public void Academy_masteries_count_in_the_battles_they_were_meant_for()
    {
        // Both are plain field heroes of the same class, which the lesson against an opponent's
        // class relies on.
        var (unit, foe) = (field.Hero(), field.Hero());
        var own = unit.ClassHero;
        (StatType, float, AcademyBuffConditionType, float)[] lessons =
        [
            (StatType.DmgDeal, 5, AcademyBuffConditionType.HpPercentBelow, 30),
            (StatType.DmgDeal, 10, AcademyBuffConditionType.HpPercentBelow, 70),
            (StatType.DmgDeal, 50, AcademyBuffConditionType.ModePvp, 0),
            (StatType.DmgTaken, -4, AcademyBuffConditionType.OpponentClass, (int)own),
            (StatType.Damage, 10, AcademyBuffConditionType.HeroSameClassInParty, 2),
            (StatType.Armor, 7, AcademyBuffConditionType.None, 0),
            (StatType.Resistance, 15, AcademyBuffConditionType.HpPercentBelow, 40),
        ];
        AcademyNodeConfig[] nodes =
        [
            .. lessons.Select(
                (lesson, i) =>
                    new AcademyNodeConfig(i, 9, 0, new(lesson.Item1, lesson.Item2), new(lesson.Item3, lesson.Item4), [], [])
            ),
        ];
        Tables.Set(
            new AcademyBuildingConfig { MasteryConfigs = [.. nodes.Select((node, i) => new AcademyMasteryConfig(i, [node]))] }
        );
        AcademyClassMasteryUserData learned = new();
        foreach (var node in nodes)
            learned.SetMasteryLevel(node.Id, 2);
        Dictionary<UnitClass, AcademyClassMasteryUserData> academy = new() { [own] = learned };
        // Only the lesson without a condition is given outside of battle: Armor 7 * 2 = 14.
        Assert.Equal([new BuffStatConfig(StatType.Armor, 14)], AcademyMastery.Always(academy, own));

        // Campaign is not player against player, so the bonus of 50 has to stay out of the sums
        // below.
        Battle.Take(new(ModeType.Campaign));
        // Two heroes of the same class meet the condition that asks for two in the party.
        for (int i = 0; i < 2; i++)
            Team.AddHero(TeamType.Ally, i == 0 ? unit : field.Hero());
        AcademyMastery.Begin(academy);
        AcademyMastery.Begin(academy); // a battle that begins forgets the last one
        // Sets health first and then asks for the bonus, so conditions on health are judged anew.
        // Rounding removes float noise from the sum.
        float At(float health)
        {
            unit.SetCurrentHp(health, DamageSource.FromCheat);
            return MathF.Round(HitModifiers.Instance.Deal(unit, foe), 3);
        }
        float calm = unit.GetTotalStatValue(StatType.Resistance);
        // At 71 percent health nothing applies. At 50 the lesson for 70 gives 10 * 2 = 20 percent.
        // At 30, which still counts, the other adds 5 * 2 for 30 percent in all.
        Assert.Equal([0, 0.2f, 0.3f], [At(710), At(500), At(300)]);
        // The last call left him at 300 health, below the 40 percent for Resistance. Going back to
        // 500 has to take that bonus away again.
        Assert.True(unit.GetTotalStatValue(StatType.Resistance) > calm);
        At(500);
        Assert.Equal(calm, unit.GetTotalStatValue(StatType.Resistance));
        // -4 * 2 percent is -0.08, but only against the matching class; the plain enemy brings no
        // change.
        Assert.Equal((-0.08f, 0f), (HitModifiers.Instance.Taken(unit, foe), HitModifiers.Instance.Taken(unit, field.Enemy())));
        Assert.Equal(140, unit.GetTotalStatValue(StatType.Damage)); // 100, and 20 at each start
    }

    [Fact]
    public void Heroes_come_to_the_next_room_as_they_left_the_last()
    {
        Battle.Take(new(ModeType.Labyrinth));
        // Stored under hero number 1, the number Build gives its model. It has to be there before
        // the hero is built, since he reads his health on arrival.
        Player.LabyrinthUserData.DictCacheHero = new()
        {
            [1] = new() { HeroId = 1, HpCache = 120 },
        };
        var unit = Build(_ => { }, CharacterBehaviorType.Labyrinth);
        Assert.Equal(120, unit.CurrentHp);
        // Whom he calls bears his number, not his wounds.
        HeroPetModel helper = new(9, 1, 0, 60, TeamType.Ally, new(Field.Sheet()));
        Assert.Equal(
            1000,
            field.Place(helper, default, CharacterBehaviorType.Interactable, CharacterBehaviorType.Labyrinth).CurrentHp
        );

        void Tell(GameStateEventType state) => MessageManager.Instance.PublisherGlobal(new GameStateChangedMessage(state));
        Tell(GameStateEventType.WinStage);
        Tell(GameStateEventType.LabyrinthClearRoom);
        // Between rooms he can neither be hurt nor affected: the effect is refused and null comes
        // back. What would be saved is the health he has now.
        Assert.False(unit.IsDamageable);
        Assert.Null(unit.Interactable!.GetAffectStatus(new RootEffectModel(null, unit, 1)));
        Assert.Equal(120, unit.Character!.GetBehavior<CharacterLabyrinthBehavior>()!.CreateSaveUserData()!.HpCache);
        Tell(GameStateEventType.LabyrinthStartRoom);
        Assert.True(unit.IsDamageable);
    }

    /// <summary>
    /// The deed's BuffId names both the set's reward and the table in which its row is looked up,
    /// so it must match the number in the row's class. With fewer than four runes only the stat is
    /// given.
    /// </summary>
    private CharacterModel WithRunes(RuneBuffData deed, int count, StatType stat = StatType.Damage)
    {
        Tables.Set(
            new EquipmentBaseStatConfig
            {
                ItemEquipments =
                [
                    new(
                        new(Rune, EquipmentRarity.Rare, EquipmentType.Rune, SetId: 1),
                        new(StatType.None, 0, 0, StatModifyType.BaseBonus),
                        0,
                        0
                    ),
                ],
            }
        );
        Tables.Set(
            new EquipmentSetConfig
            {
                Sets =
                [
                    new(
                        1,
                        [Rune],
                        [
                            new(2, 1, 20, SetBuffType.Stat, stat, StatModifyType.TotalMultiply),
                            new(4, deed.BuffId, 0, SetBuffType.Behavior),
                        ]
                    ),
                ],
            }
        );
        Tables.Set(new RuneBuffConfig { DataItems = [deed] }, ConfigDataManager.KeyOf($"Rune{deed.BuffId}BuffData"));
        // Puts the given number of copies of the one rune after the first entry, so the count
        // decides which rewards of the set are reached.
        return Build(hero => hero.EquipRune([0, .. Enumerable.Repeat(Rune, count)]), CharacterBehaviorType.RuneBuff);
    }

    /// <summary>
    /// The table key is formed from the item's id and not from the number in the row's class, so
    /// different rows can be tested under the same item.
    /// </summary>
    private CharacterModel WithItem(SoulboundData row)
    {
        Tables.Set(
            new EquipmentBaseStatConfig
            {
                ItemEquipments =
                [
                    new(
                        new(Item, EquipmentRarity.Rare, EquipmentType.Soulbound),
                        new(StatType.None, 0, 0, StatModifyType.BaseBonus),
                        0,
                        0,
                        HasSpecialEffect: true
                    ),
                ],
            }
        );
        Tables.Set(new SoulboundDataConfig { DataItems = [row] }, ConfigDataManager.KeyOf($"Soulbound{Item}Data"));
        return Build(hero => hero.EquipSoulbound(Item), CharacterBehaviorType.ExecuteSoulbound);
    }

    /// <summary>
    /// The object stays inactive while equipment and model are put in, and is switched on last, so
    /// that behaviors which begin on activation find both. Equipment has to come before hero.Build.
    /// The model is returned, as the tests work with that.
    /// </summary>
    private CharacterModel Build(Action<Hero> equip, CharacterBehaviorType passive)
    {
        var thing = new SceneObject("hero", Scene.Root);
        thing.SetActive(false);
        var hero = thing.Add(
            new Hero { BehaviorTypes = [CharacterBehaviorType.Interactable, CharacterBehaviorType.Die, passive] }
        );
        equip(hero);
        HeroModel model = new(1, 1, 0, TeamType.Ally, new(1, Field.Sheet()));
        hero.Build(model, default);
        thing.SetActive(true);
        return model;
    }
}
