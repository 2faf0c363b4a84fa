/*
 * Checks that lookups by id lead to the right rows, and how growth tables behave at and past their
 * ends. The first test fills its own ConfigDataManager; the others ask a table directly.
 */
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Units;

namespace Emberhold.Tests;

public sealed class LookupTests
{
    [Fact]
    public void Every_unit_and_item_finds_the_tables_of_its_own()
    {
        var tables = new ConfigDataManager();
        foreach (var (key, make) in DefaultTables.All)
            tables.Set(make(), key);

        Assert.All(UnitTables.Heroes, hero => Assert.NotNull(tables.GetHeroSkills(hero.Id)?.GetLevelData(0, 1)));
        Assert.All(UnitTables.Eidolons, id => Assert.NotNull(tables.GetEidolonSkills(id)?.GetLevelData(0, 1)));
        Assert.All(UnitTables.Pets, id =>
            Assert.True(tables.GetPetLevelBuffs(id)!.GetTotalBuff(1).Count > 0 && tables.GetPetSkills(id)!.GetNumberSkill() > 0)
        );
        // Each foe needs a skill table, or this throws, but only a boss must have a first skill at
        // level 137.
        Assert.All(EnemyTables.All, foe =>
            Assert.True(tables.GetEnemySkills(foe.Id)!.GetLevelData(0, 137) != null || foe.Role != EnemyRole.Boss)
        );
        Assert.All(SkillTables.Bosses, id =>
            Assert.True(tables.GetBossStats(id)!.GetLevelMax() > 0 && tables.GetBossSkills(id)!.GetNumberSkill() > 0)
        );
        Assert.All(ItemTables.RuneSets, id => Assert.NotNull(tables.GetRuneBuff(id)));
        // The hero follows from the id: 597500 belongs to hero 1.
        Assert.All(ItemTables.HeroSoulbounds, id => Assert.Equal(id - 597499, tables.GetSoulboundEffect(id)!.VictimHero));
        Assert.Null(tables.GetHeroSkills(9999));
    }

    [Fact]
    public void Promotions_end_with_their_last_step()
    {
        var steps = GrowthTables.HeroPromote();
        int top = steps.GetLevelMax(RarityType.Legendary);
        // Steps count from 0, so the last is top - 1, and any level beyond must be answered with
        // that same step.
        Assert.Equal(steps.GetPromoteHero(RarityType.Legendary, top - 1), steps.GetPromoteHero(RarityType.Legendary, top + 5));
        Assert.Equal(300, steps.GetTotalFragmentToLevelMax(RarityType.Legendary, 0));
        Assert.Equal(0, steps.GetTotalFragmentToLevelMax(RarityType.Legendary, top));
        // Unlike the lookup above, the list of steps reached holds None at index top.
        Assert.Equal(PromoteConfig.None, steps.GetPromoteHeroLevelReached(RarityType.Legendary, top + 1)[top]);
    }

    [Fact]
    public void A_pets_buffs_add_up_by_stat()
    {
        BuffStatConfig flat = new(StatType.Health, 10),
            share = new(StatType.Health, 5, StatModifyType.TotalMultiply);
        var table = new PetBaseLevelBuffConfig
        {
            Config = [new(9801, [new(1, [flat]), new(5, [flat, share]), new(10, [share])])],
        };
        // At level 9 the rows of levels 1 and 5 count and that of 10 doesn't: flat 10 + 10 = 20,
        // and the share of 5 once. Both land in one entry for Health.
        Assert.Equal(new BuffCombineStat(StatType.Health, 20, 5), Assert.Single(table.GetTotalBuff(9)).Value);
        Assert.Empty(table.GetTotalBuff(0));
    }
}
