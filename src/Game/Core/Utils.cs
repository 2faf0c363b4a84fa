/*
 * Reads meaning out of the digits of ids, weighs stats as combat power, and picks colours and
 * caps. Nothing is stored or looked up in a table: each method works from its arguments alone. Ids
 * are built in layers, a skin id being the hero id times 1000 plus an index, and a pair id one
 * eidolon id times 100 plus the last two digits of the other. The checks and the methods that take
 * ids apart must therefore keep to the same factors.
 */
namespace Emberhold.Core;

/// <summary>What ids say, what strength is worth, and colours for texts.</summary>
public static class Utils
{
    public static bool IsIdHero(int id) => id is >= 1 and <= 3999;

    public static bool IsIdHeroUr(int id) => id is >= 3001 and <= 3999;

    public static bool IsIdEidolon(int id) => id is >= 9901 and <= 9999;

    /// <summary>
    /// The front part must be a whole eidolon id and the last two digits not 00, since eidolon ids
    /// start at 9901.
    /// </summary>
    public static bool IsIdEidolonPair(int id) => IsIdEidolon(id / 100) && id % 100 > 0;

    public static bool IsIdPet(int id) => id is >= 9801 and <= 9899;

    public static bool IsIdBoss(int id) => id is >= 20001 and <= 29999;

    /// <summary>Only Legendary heroes have other looks.</summary>
    public static bool IsSkinId(int skinId) => IsIdHeroUr(skinId / 1000);

    public static bool IsSkinDefault(int skinId) => skinId % 1000 == 0 && IsIdHero(skinId / 1000);

    /// <summary>
    /// Hero 3005 with index 2 gives 3005002. The index must stay from 0 to 999, or it spills into
    /// the hero's digits; index 0 is the default look.
    /// </summary>
    public static int GetSkinFullId(int heroId, int skinIndex) => heroId * 1000 + skinIndex;

    public static int GetIdHeroBySkinId(int skinId) => skinId / 1000;

    /// <summary>
    /// The thousands digit is the rarity, so 3005 gives 3. Ids up to and including 1000 would give
    /// 0 or 1 by division and are set to Rare outright.
    /// </summary>
    public static RarityType GetRarityHero(int heroId) => heroId <= 1000 ? RarityType.Rare : (RarityType)(heroId / 1000 % 10);

    /// <summary>
    /// The digit of the hundred thousands is the rarity: 300012 gives 3, while 100000 and less
    /// gives None.
    /// </summary>
    public static EquipmentRarity GetRarityEquipment(int equipmentId) =>
        equipmentId <= 100_000 ? EquipmentRarity.None : (EquipmentRarity)(equipmentId / 100_000 % 10);

    public static (int Id1, int Id2) GetIdEidolonByPairId(int pairId)
    {
        // The last two digits get their 99 back: 990305 becomes 9903 and 9905. Sorting makes
        // 990503 give the same two in the same order.
        int one = pairId / 100,
            other = pairId % 100 + 9900;
        return (Math.Min(one, other), Math.Max(one, other));
    }

    /// <summary>Rates are fractions here.</summary>
    public static long GetCombatPower(
        float damage,
        float attackSpeed,
        float lifeSteal,
        float critChance,
        float critDmg,
        float armor,
        float resistance,
        float hp,
        float moveSpeed,
        float cooldown
    ) =>
        (long)(
            damage * attackSpeed * (1 + lifeSteal) * (1 + critChance * critDmg) * 3
            + armor * 30
            + resistance * 30
            + hp * 0.8f
            + moveSpeed * 40
            + cooldown * 300
        );

    /// <summary>
    /// What one stat of an item counts, with rates in percent. Chance and damage
    /// of critical hits count only together, so alone they score nothing.
    /// </summary>
    public static long GetCombatPowerGear(StatType statType, float value)
    {
        // Damage and attack speed are factors, so they stand at 1 when another stat is asked for;
        // a 0 would wipe out the product. That leaves a base of 3 under the others: 10 armor gives
        // 3 + 300 = 303.
        float Of(StatType type, float otherwise = 0, float unit = 1) => statType == type ? value / unit : otherwise;
        return GetCombatPower(
            Of(StatType.Damage, 1),
            Of(StatType.AttackSpeed, 1),
            Of(StatType.LifeSteal, unit: 100),
            Of(StatType.CritChance, unit: 100),
            Of(StatType.CritDamage, unit: 100),
            Of(StatType.Armor),
            Of(StatType.Resistance),
            Of(StatType.Health),
            Of(StatType.MoveSpeed),
            Of(StatType.CooldownReduction, unit: 100)
        );
    }

    public static string ChangeColorOrange(string text) => $"<color=\"orange\">{text}</color>";

    /// <summary>
    /// Any other rarity gives an empty text and no colour, which the caller has to expect.
    /// </summary>
    public static string GetColorByRarity(RarityType rarity) =>
        rarity switch
        {
            RarityType.Rare => "#0DBD25",
            RarityType.Epic => "#72a7ff",
            RarityType.Unique => "#ca70fd",
            RarityType.Legendary => "#fe6666",
            _ => "",
        };

    /// <summary>
    /// Without promotions the cap is 100, and each adds 5, so 3 promotions give 115.
    /// </summary>
    public static int GetEidolonLevelCapByPromote(int promote) => promote * 5 + 100;

    /// <summary>
    /// Goes by number, so whatever MoneyType has between these two ends counts as a seed.
    /// </summary>
    public static bool MoneyIsSeedBerry(MoneyType money) =>
        money is >= MoneyType.BerrySeedHpAdd and <= MoneyType.BerrySeedAtkPercent;

    public static bool IsBerryPercent(BerryType berry) =>
        berry
            is BerryType.BerryHpPercent
                or BerryType.BerryArmorPercent
                or BerryType.BerryMresPercent
                or BerryType.BerryAtkPercent;
}
