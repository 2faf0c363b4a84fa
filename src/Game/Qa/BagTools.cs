/*
 * Offers the tools of the bag page: each group ties input fields to buttons, and the buttons run
 * the private methods below or helpers such as TestGrants. The fields are static, so an action
 * reads what was typed when it is pressed. Wrong input is answered by throwing ToolRefusal. Gear
 * takes one path, from AddGear or AddEach into Add, which makes the pieces and puts them into the
 * inventory. Tools that change the whole save lead to the start scene or a reload afterwards.
 */
using Emberhold.Config;
using Emberhold.Gear;
using Emberhold.Shared;
using Emberhold.Tutorial;
using Emberhold.UserData;

namespace Emberhold.Qa;

/// <summary>Fills and empties what the player holds, moves the clock, and begins anew.</summary>
public sealed class BagTools : ITools
{
    /// <summary>
    /// The level and promotion limits hold for Add All Gear, MostPieces for copies and for chosen
    /// pieces. The last two are seconds: two minutes after midnight and one minute before it.
    /// </summary>
    private const int MostLevel = 20,
        MostPromotion = 5,
        MostPieces = 100,
        AfterMidnight = 120,
        BeforeMidnight = 60;

    private static readonly Field Type = Field.Of<ResourceType>("Type"),
        Id = new("Id"),
        Number = new("Number"),
        Extra = new("Extra"),
        Gear = new("Gear"),
        Copies = new("Copies", "1"),
        Level = new("Level"),
        Promotion = new("Promotion");

    /// <summary>
    /// Left out by Remove All, which spends every other kind of money.
    /// </summary>
    private static readonly MoneyType[] Kept =
    [
        MoneyType.None,
        MoneyType.AccountExp,
        MoneyType.DailyPoint,
        MoneyType.WeeklyPoint,
        MoneyType.RemoveAllTutorial,
        MoneyType.UnlockAllResource,
    ];

    /// <summary>
    /// Add All Gear cuts the typed values down, so level 35 becomes 20 and promotion 9 becomes 5.
    /// Keepsakes and the single Add take them without that upper limit.
    /// </summary>
    public IEnumerable<ToolGroup> Groups =>
        [
            new(
                ToolPage.Bag,
                "The Clock",
                [],
                new("Next Day", () => GoTo(AfterMidnight)),
                new("Almost Midnight", () => GoTo(-BeforeMidnight))
            ),
            new(ToolPage.Bag, "Anything", [Type, Id, Number, Extra], new Tool("Add", AddChosen)),
            new(
                ToolPage.Bag,
                "Money",
                [],
                new("Add All", AddAll),
                new("Remove All", RemoveAll) { Question = "Throw all money away?" },
                new("Remove Shards", () => Player.InventoryUserData.RemoveAllShard())
            ),
            new(
                ToolPage.Bag,
                "Gear, runes, keepsakes",
                [Gear, Copies, Level, Promotion],
                new("Add", AddGear),
                new("100 at Random", TestGrants.AddRandomGear),
                new("Add All Gear", () =>
                    AddEach(
                        type => type != EquipmentType.Soulbound,
                        Math.Min(Level.Number, MostLevel),
                        Math.Min(Promotion.Number, MostPromotion)
                    )
                ),
                new("Add All Keepsakes", () => AddEach(type => type == EquipmentType.Soulbound, Level.Number, Promotion.Number))
            ),
            new(
                ToolPage.Bag,
                "Outfits",
                [],
                new("Add All", TestGrants.AddAllSkin),
                new("Remove All", () => Player.SkinUserData.RemoveAllSkin())
            ),
            new(
                ToolPage.Bag,
                "Everything",
                [],
                new("Unlock All", UnlockAll) { IsSilent = true },
                new("Skip Tutorial", SkipTutorial) { IsSilent = true },
                new("Reload", DirectionGoTo.ReloadGame) { IsSilent = true },
                new("Clear Data", ClearData) { Question = "Delete this town, and begin anew?" }
            ),
        ];

    /// <summary>What the four fields say. Gifts of the operators are put together with them too.</summary>
    internal static ResourceDataExtra Chosen
    {
        // Built anew from the fields at each read, and the read itself may throw. For gear, runes
        // and soulbound items 100 passes and 101 is refused; other resources have no limit here.
        get
        {
            ResourceDataExtra chosen = new(Type.As<ResourceType>(), Id.Number, Number.Number, Extra.Number);
            // Each piece is made and saved on its own: a slip of the finger would fill the memory.
            return
                chosen.ResourceType is ResourceType.Gear or ResourceType.Rune or ResourceType.Soulbound
                && chosen.ResourceNumber > MostPieces
                ? throw new ToolRefusal($"No more than {MostPieces} pieces at once.")
                : chosen;
        }
    }

    /// <summary>
    /// The same field objects that Chosen reads. Another group that shows them therefore shares
    /// their input with the Anything group.
    /// </summary>
    internal static Field[] ChosenBy => [Type, Id, Number, Extra];

    /// <summary>So many seconds from the end of this day. What a new day brings follows by itself.</summary>
    private static void GoTo(int seconds) =>
        TimeManager.AddTimeServer(TimeManager.EndTimeOfDaySeconds - TimeManager.NowInSeconds + seconds);

    private static void AddChosen()
    {
        // A null answer and an empty resource both count as nothing given, so the tester hears of
        // a wrong type or id.
        if (RewardUtils.AddReward(Chosen, TestGrants.Source) is not { } given || given == new ResourceDataExtra())
            throw new ToolRefusal("There is no such thing.");
    }

    private static void AddAll()
    {
        TestGrants.AddAllResourceConsumable();
        TestGrants.AddBerries();
    }

    private static void RemoveAll()
    {
        // Spends exactly the amount held of each kind, under the test source.
        foreach (var money in Enum.GetValues<MoneyType>().Except(Kept))
            RewardUtils.SpentData(money, Player.CurrencyRoamingData.GetMoney(money), TestGrants.Source);
    }

    private static void AddGear()
    {
        // Looks for the id alone, so the first row that has it is taken, whatever its equipment
        // type.
        if (Table.ItemEquipments.FirstOrDefault(row => row.Key.Id == Gear.Number) is not { } row)
            throw new ToolRefusal("There is no such thing.");
        Add(row, Level.Number, Promotion.Number);
    }

    /// <summary>
    /// Copies counts for each matching row: with 3 copies and 40 rows, 120 pieces are made.
    /// </summary>
    private static void AddEach(Func<EquipmentType, bool> isWanted, int level, int promotion)
    {
        foreach (var row in Table.ItemEquipments.Where(row => isWanted(row.Key.EquipmentType)))
            Add(row, level, promotion);
    }

    private static void Add(EquipmentBaseStatConfigItem row, int level, int promotion)
    {
        // At least one piece is made even when Copies is 0 or negative, and at most 100 for each
        // row.
        for (int i = 0; i < Math.Clamp(Copies.Number, 1, MostPieces); i++)
        {
            // Wish and piece are made inside the loop, so each copy goes through the generator by
            // itself and is added as its own piece.
            var wish = GearLooks.AsItem(row);
            var made = wish.ResourceType switch
            {
                ResourceType.Soulbound => RewardUtils.GenSoulboundItem(wish),
                ResourceType.Rune => RewardUtils.GenRuneItem(wish),
                _ => RewardUtils.GenGearItem(wish),
            };
            (made.Level, made.LevelPromote) = (Math.Max(level, made.Level), Math.Max(promotion, 0));
            // Adds the growth for the levels just set, so it must come after them. At level 10 and
            // promotion 2 this is ten times the enhance bonus plus twice the promote bonus. The
            // level used is never below the one the generator gave, and a negative promotion
            // counts as 0.
            made.MainStat.AddStatValue(
                row.StatBonusPerLevelEnhance * made.Level + row.StatBonusPerLevelPromote * made.LevelPromote
            );
            Player.InventoryUserData.AddGear(made);
        }
    }

    private static Task UnlockAll()
    {
        TestGrants.UnlockAllResource();
        return DirectionGoTo.GoToStartScene();
    }

    private static Task SkipTutorial()
    {
        TutorialManager.SkipAllTutorial();
        return DirectionGoTo.ReloadGame();
    }

    private static Task ClearData()
    {
        // Checked before anything is deleted, so a refusal leaves the data as it was.
        if (Player.IsCheckData)
            throw new ToolRefusal("This is another player's town.");
        BaseUserData.ClearData();
        // Leaves the current scene for the start scene once the data is cleared.
        return DirectionGoTo.GoToStartScene();
    }

    private static EquipmentBaseStatConfig Table => Tables.GetData<EquipmentBaseStatConfig>();
}
