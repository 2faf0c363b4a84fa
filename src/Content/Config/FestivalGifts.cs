/*
 * Lists the gifts for each festival's check-in, one a day, for two or three weeks. A calendar is a
 * plain list of gifts in which the place is the day: Of makes the gift, and Days numbers them from
 * 1 and wraps each in its own one-item array. Adding or removing a row therefore moves every later
 * gift, and the weekly high points on days 7, 14 and 21 with them. The calendars are properties
 * that build a new array at each read.
 */
using Emberhold.Config;
using Emberhold.Core;
using static Emberhold.Core.MoneyType;

namespace Emberhold.Content.Config;

/// <summary>
/// What there is for coming by, a week in a row. Between the festival's own money lies
/// something else, each week ends with its largest gift, and the last one is the best.
/// </summary>
internal static class FestivalGifts
{
    /// <summary>It ends with a friend from the pet tree.</summary>
    public static CheckinDayConfig[] Spring =>
        Days([
            Of(SpringGoldenLeaf, 20),
            Of(Bread, 10),
            Of(SpringGoldenLeaf, 20),
            Of(SpringGoldenLeaf, 30),
            Of(TinyGoldChest, 1),
            Of(SpringGoldenLeaf, 30),
            Of(SpringGoldenLeaf, 60),
            Of(SpringGoldenLeaf, 25),
            Of(TinyHeroExpChest, 1),
            Of(SpringGoldenLeaf, 25),
            Of(SpringGoldenLeaf, 35),
            Of(Bread, 10),
            Of(SpringGoldenLeaf, 35),
            Of(SpringGoldenLeaf, 100),
            Of(SpringGoldenLeaf, 35),
            Of(TinyGoldChest, 1),
            Of(SpringGoldenLeaf, 40),
            Of(SpringGoldenLeaf, 45),
            Of(TinyHeroExpChest, 1),
            Of(SpringGoldenLeaf, 50),
            Of(PetGachaTicket, 1),
        ]);

    /// <summary>Warm from the oven, and at last a guest for the altar.</summary>
    public static CheckinDayConfig[] GoldenFall =>
        Days([
            Of(Bread, 15),
            Of(OliveBranch, 20),
            Of(OliveBranch, 30),
            Of(GearStone, 25),
            Of(OliveBranch, 25),
            Of(OliveBranch, 35),
            Of(OliveBranch, 60),
            Of(Bread, 15),
            Of(OliveBranch, 25),
            Of(OliveBranch, 35),
            Of(TinyGoldChest, 1),
            Of(OliveBranch, 30),
            Of(OliveBranch, 40),
            Of(OliveBranch, 100),
            Of(Bread, 15),
            Of(OliveBranch, 35),
            Of(OliveBranch, 40),
            Of(TinyHeroExpChest, 1),
            Of(OliveBranch, 40),
            Of(OliveBranch, 45),
            Of(EidolonGachaTicket, 1),
        ]);

    /// <summary>
    /// Two weeks that hand out 13 dice, 6 in the first and 7 in the second, and 40 lanterns.
    /// Whoever changes a row changes how far a player gets in the festival on check-ins alone.
    /// </summary>
    public static CheckinDayConfig[] MidAutumn =>
        Days([
            Of(Dice, 1),
            Of(Bread, 10),
            Of(Dice, 1),
            Of(Lantern, 15),
            Of(Dice, 1),
            Of(TinyGoldChest, 1),
            Of(Dice, 3),
            Of(Dice, 1),
            Of(TinyHeroExpChest, 1),
            Of(Dice, 2),
            Of(Lantern, 25),
            Of(Dice, 1),
            Of(Dice, 3),
            Of(GearGachaTicket, 1),
        ]);

    /// <summary>
    /// Three weeks with 18 sun coins in all: 7, 7 and then 4, as the last week closes with a hero
    /// ticket instead of coins.
    /// </summary>
    public static CheckinDayConfig[] Summer1 =>
        Days([
            Of(SunCoin, 1),
            Of(Bread, 10),
            Of(SunCoin, 2),
            Of(TinyGoldChest, 1),
            Of(SunCoin, 1),
            Of(GearStone, 25),
            Of(SunCoin, 3),
            Of(TinyHeroExpChest, 1),
            Of(SunCoin, 1),
            Of(Bread, 10),
            Of(SunCoin, 2),
            Of(TinyGoldChest, 1),
            Of(SunCoin, 1),
            Of(SunCoin, 3),
            Of(GearStone, 25),
            Of(SunCoin, 1),
            Of(TinyHeroExpChest, 1),
            Of(SunCoin, 1),
            Of(Bread, 10),
            Of(SunCoin, 2),
            Of(HeroGachaTicket, 1),
        ]);

    /// <summary>
    /// Two moneys run side by side here: 13 tickets and 90 of the exchange money over two weeks.
    /// The exchange gifts grow from 20 to 30 to 40, while the tickets peak at 3 on days 7 and 13.
    /// </summary>
    public static CheckinDayConfig[] Summer2 =>
        Days([
            Of(Summer2Ticket, 1),
            Of(Summer2Exchange, 20),
            Of(Summer2Ticket, 1),
            Of(Bread, 10),
            Of(Summer2Ticket, 1),
            Of(Summer2Exchange, 30),
            Of(Summer2Ticket, 3),
            Of(Summer2Ticket, 1),
            Of(TinyGoldChest, 1),
            Of(Summer2Ticket, 2),
            Of(Summer2Exchange, 40),
            Of(Summer2Ticket, 1),
            Of(Summer2Ticket, 3),
            Of(GearGachaTicket, 1),
        ]);

    /// <summary>
    /// Keeps the rows above short; it passes both values on to Reward.Of unchanged.
    /// </summary>
    private static ResourceDataExtra Of(MoneyType money, int number) => Reward.Of(money, number);

    /// <summary>
    /// The index starts at 0 and days at 1, hence the added one: the seventh row becomes day 7. An
    /// empty list would give a calendar without days.
    /// </summary>
    private static CheckinDayConfig[] Days(ResourceDataExtra[] gifts) =>
        [.. gifts.Select((gift, i) => new CheckinDayConfig(i + 1, [gift]))];
}
