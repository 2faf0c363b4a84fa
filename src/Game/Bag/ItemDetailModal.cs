/*
 * Shows one item with its description and at most one main button, whose job WayOf derives from
 * the item's type and from what the player already owns. Initialize has to run before Build,
 * because it loads the box and the pool that the grid of choices draws from. Build settles number,
 * the count shared by the slider and the handlers, and Action ties the button to Open, Pick, GoTo,
 * Combine or a sale. A refused action explains itself and leaves the window open. Picking and
 * combining end in Finish, which closes the window, reports through done and shows the reward.
 */
using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Gear;
using Emberhold.Heroes;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Bag;

/// <summary>What a thing is, and what can be done with it: open, pick, combine, sell, or go where it is used.</summary>
[View(ScreenIds.item_detail_modal)]
public sealed class ItemDetailModal(
    ResourceDataExtra item,
    ResourceData? gift = null,
    bool isPreview = false,
    Action<ActionItemType, int>? done = null
) : View
{
    /// <summary>
    /// Copy is how many shards one combine costs; InRow is the number of cells in a row of the
    /// pool.
    /// </summary>
    private const int Copy = ConfigStatic.NUMBER_SHARD_PER_HERO,
        InRow = 6;

    /// <summary>
    /// Places in pool, not item ids, with the oldest pick first, so that Mark can drop the first
    /// one.
    /// </summary>
    private readonly List<int> picked = [];
    private SelectItemConfig? box;
    /// <summary>
    /// Stays empty for anything but a box of choice, and Build and Told take an empty pool as the
    /// sign to leave their rows out.
    /// </summary>
    private ResourceDataExtra[] pool = [];
    private ResourceDataExtra? told;
    /// <summary>
    /// How many to open, pick or combine at once. Zero means that Build hasn't set it yet; after
    /// that it is at least 1.
    /// </summary>
    private int number;
    /// <summary>
    /// Set by Mark alone, once exactly box.NumberUse places are marked. A choice loaded by
    /// Initialize shows as selected but leaves this false.
    /// </summary>
    private bool hasPicked;

    /// <summary>What the main button does.</summary>
    private enum Way
    {
        None,
        Open,
        Pick,
        GoTo,
        Combine,
        Sell,
    }

    public static Task Open(
        ResourceDataExtra item,
        ResourceData? gift = null,
        bool isPreview = false,
        Action<ActionItemType, int>? done = null
    ) => Navigator.Main.OpenAsync(() => new ItemDetailModal(item, gift, isPreview, done));

    /// <summary>
    /// ExtendData holds a FragmentType only for fragments, so check ResourceType before trusting
    /// this value.
    /// </summary>
    private FragmentType Shards => (FragmentType)item.ExtendData;
    private bool IsBox => item.ResourceType is ResourceType.ItemSelect or ResourceType.ItemChoose;

    /// <summary>
    /// Read anew on each call for money, fragments, select boxes and skins, so it falls as soon as
    /// some are spent. Other types report the number that the item was passed in with. A skin
    /// counts as 1 or 0, for unlocked or not.
    /// </summary>
    private int Held =>
        item.ResourceType switch
        {
            ResourceType.Money or ResourceType.Fragment or ResourceType.ItemSelect => RewardUtils.GetStock(item),
            ResourceType.Skin => Player.SkinUserData.IsUnlockSkin(item.ResourceId) ? 1 : 0,
            _ => item.ResourceNumber,
        };

    public override Task Initialize()
    {
        // Only boxes of choice need a pool, and only their ResourceId is a SelectItemType.
        if (!IsBox)
            return Task.CompletedTask;
        box = Tables.GetData<InventoryDataConfig>().GetSelectItem((SelectItemType)item.ResourceId);
        pool = box == null ? [] : ItemUses.PoolOf(box);
        // A choice made earlier is marked again. IdSelected is a place in PoolOf, the same kind of
        // number that picked holds.
        if (
            item.ResourceType == ResourceType.ItemChoose
            && Player.ChooseItemUserData.GetChooseItems(item.ResourceId, item.ExtendData) is { } before
        )
            picked.Add(before.IdSelected);
        return Task.CompletedTask;
    }

    public override Widget Build()
    {
        var way = isPreview ? Way.None : WayOf();
        // The most that one press may use. A choice of the ItemChoose type, a single unit, a sale
        // and a visit all come to 1, which also hides the slider. Held / Copy drops the remainder,
        // so shards for two and a half combines give 2.
        int most = way switch
        {
            Way.Open => Held,
            Way.Pick when item.ResourceType == ResourceType.ItemSelect => Held,
            Way.Combine when !IsUnit => Held / Copy,
            _ => 1,
        };
        // Crates are opened all together, and so are shards that may become anybody, unless the player keeps some.
        if (number == 0 && way is Way.Open or Way.Combine)
            number = most;
        // Keeps number valid when the stock has shrunk since the last Build. With nothing held
        // most is 0, and the inner Max lifts the upper bound to 1, since Math.Clamp throws when
        // the upper bound lies below the lower one.
        number = Math.Clamp(number, 1, Math.Max(1, most));
        return new Window(LocalizeUtils.GetTitleItem(item))
        {
            new Row(gap: 24)
            {
                // The cell shows the live stock, not the number passed in, so it is right after a
                // part of the stack was opened. A preview keeps its own number, as the player may
                // not own the item.
                Items.Cell(isPreview ? item : item with { ResourceNumber = Held }, 170, tells: false),
                new Column(gap: 8)
                {
                    Descriptions.GetDescItem(item),
                    item.ResourceType == ResourceType.ItemChoose
                        ? null
                        : new Label(
                            LocalizeUtils.GetFormattedText("common/owned_x", Texts.Show($"{Held:#,###0}")),
                            Style.Value,
                            Tint.Gold
                        ),
                }.Grow(),
            },
            pool.Length == 0
                ? null
                : new Column(Frame.Well) { Pool() },
            Told(),
            most <= 1
                ? null
                : new Row(gap: 20)
                {
                    "popup/how_many",
                    new Slider(
                        number,
                        most,
                        value =>
                        {
                            // The price on the combine button is worked out from number during
                            // Build, so a new value needs the Refresh that follows.
                            number = (int)value;
                            Refresh();
                        },
                        least: 1
                    ).Grow(),
                },
            way == Way.None ? null : Action(way).Named("use"),
        };
    }

    /// <summary>What was tapped last. Its place is kept from the start, so that no button jumps away from under the finger.</summary>
    private Row? Told()
    {
        if (pool.Length == 0)
            return null;
        // Before the first tap the row is filled with the words for pool[0] and made invisible by
        // an Alpha of 0, which is how it keeps its room.
        var words = GearLooks.Tell(told ?? pool[0]);
        words.Alpha = told == null ? 0 : 1;
        return words;
    }

    /// <summary>A sale came through: this thing isn't what it was.</summary>
    private void Sold()
    {
        done?.Invoke(ActionItemType.SellItem, 0);
        Close();
    }

    /// <summary>
    /// Shards of one certain hero, pet or eidolon. These combine one at a time through
    /// RewardUtils.Call, while other kinds go through UseQuickly with a count.
    /// </summary>
    private bool IsUnit => Shards is FragmentType.Hero or FragmentType.Pet or FragmentType.Eidolon;

    /// <summary>
    /// Shards of a unit combine only while that unit is still locked. Once it is unlocked, heroes
    /// and pets go by Promotion, and eidolons lead to where they are used. Shard kinds that the
    /// enum doesn't define get no button, and types not named here can at most be sold.
    /// </summary>
    private Way WayOf() =>
        item.ResourceType switch
        {
            ResourceType.Money => ItemUses.CanOpen(item.MoneyType) ? Way.Open
            : DirectionGoTo.CanUse(item.MoneyType) ? Way.GoTo
            : Way.None,
            ResourceType.ItemSelect or ResourceType.ItemChoose => Way.Pick,
            ResourceType.Fragment => Shards switch
            {
                FragmentType.Hero => Player.InventoryUserData.IsUnlockedHero(item.ResourceId) ? Promotion : Way.Combine,
                FragmentType.Pet => Player.PetUserData.IsUnlockedPet(item.ResourceId) ? Promotion : Way.Combine,
                FragmentType.Eidolon => Player.InventoryUserData.IsUnlockedEidolon(item.ResourceId) ? Way.GoTo : Way.Combine,
                _ => Enum.IsDefined(Shards) ? Way.Combine : Way.None,
            },
            _ => Sale,
        };

    /// <summary>Who has all stars needs no more shards.</summary>
    private Way Promotion => Growth.Of(item.ResourceId).HasAllStars ? Sale : Way.GoTo;

    /// <summary>
    /// Without a gift there is no price to offer, so the sell button is left out.
    /// </summary>
    private Way Sale => gift == null ? Way.None : Way.Sell;

    /// <summary>
    /// Build doesn't call this for Way.None, so the last arm stands for Way.Sell. The combine price
    /// is Copy * number against Held: at number 3 it asks for three times Copy.
    /// </summary>
    private Widget Action(Way way) =>
        way switch
        {
            Way.Open => new Button("button/open", ButtonKind.Act)
                .Size(460)
                .Switched(Held)
                .Sounds(SoundType.ChestUnlock)
                .Click(Open),
            Way.Pick => new Button("button/choose", ButtonKind.Act).Size(460).Click(Pick),
            Way.GoTo => new Button("button/use").Size(460).Click(GoTo),
            Way.Combine => new Button(
                "button/combine",
                ButtonKind.Act,
                costs: new Price(PathUtils.GetIcon(item), Copy * number, Held)
            )
                .Size(460)
                .Click(Combine),
            _ => new Button("button/sell", icon: "coin-hand").Size(460).Click(() => SellOneItemConfirmModal.Open(item, Sold)),
        };

    // ---- boxes of choice ----

    /// <summary>Whoever is here already and can grow comes first; what was picked is remembered by its place in the box.</summary>
    private Widget Pool()
    {
        // Places are noted before sorting, so a tap still points into pool. If only the last of A,
        // B and C can grow, they show as C, A, B with places 2, 0, 1. The sort is stable, so
        // equals keep the order of the pool.
        var cells = pool.Select((thing, i) => (Thing: thing, Place: i))
            .OrderByDescending(entry => CanGrow(entry.Thing))
            .Select(entry => Cell(entry.Thing).Selected(picked.Contains(entry.Place)).Click(() => Mark(entry.Place)));
        // Up to four rows, or 24 cells, are shown whole; from 25 on the grid scrolls within a
        // fixed height.
        return pool.Length <= InRow * 4
            ? new Grid(InRow, gap: 14) { cells }
            : new Scroll { new Grid(InRow, gap: 14) { cells } }.Size(height: 560);
    }

    private static bool CanGrow(ResourceDataExtra thing) =>
        thing.ResourceType == ResourceType.Fragment && Growth.Of(thing.ResourceId) is { IsOwned: true, HasAllStars: false };

    private static Widget Cell(ResourceDataExtra thing) =>
        thing.ResourceType == ResourceType.Fragment ? Candidate(thing) : Items.Cell(thing, 124, tells: false);

    /// <summary>Below everybody stand the shards that the player holds, and how many are asked for next: green for who is here already.</summary>
    private static Column Candidate(ResourceDataExtra shards)
    {
        var unit = Growth.Of(shards.ResourceId);
        // Somebody not owned yet asks for the Copy shards of a first combine, and an owned unit
        // for those of its next star.
        int asked = unit.IsOwned ? unit.NextStar.Shards : Copy;
        return new(gap: 2, centred: true)
        {
            new UnitCell(
                unit.Look,
                shards.ResourceNumber > 1 ? $"{shards.ResourceNumber}" : "",
                unit.IsOwned ? unit.Stars : 0,
                124
            ),
            new Label(
                unit.IsOwned && unit.HasAllStars ? $"{unit.Shards}" : $"{unit.Shards}/{asked}",
                Style.Count,
                unit.IsOwned ? Tint.Good : Tint.Quiet
            ),
        };
    }

    /// <summary>Who picks one too many gives up the first.</summary>
    private void Mark(int index)
    {
        // A tap tells about the thing even in a preview, where nothing may be picked.
        told = pool[index];
        Refresh();
        if (isPreview || picked.Contains(index))
            return;
        picked.Add(index);
        // With NumberUse 2, taps on places 3, 5 and 8 leave 5 and 8. Since the list is trimmed
        // after each tap, it can't run more than one over. The box is there, because a cell to tap
        // exists only when Initialize found one.
        if (picked.Count > box!.NumberUse)
            picked.RemoveAt(0);
        hasPicked = picked.Count == box.NumberUse;
    }

    private void Pick()
    {
        // The ItemChoose branch gives nothing itself: it hands the picked place to done. The other
        // branch spends number boxes, and a null from ItemUses.Pick leaves the window open with
        // the picks in place.
        if (!hasPicked)
            PopupUtils.ShowToastMessage("toast_message/please_select_item");
        else if (!Connection.IsConnect())
            return;
        else if (item.ResourceType == ResourceType.ItemChoose)
            Finish([], ActionItemType.ChooseItem, picked[^1]);
        else if (ItemUses.Pick(box!.SelectType, picked.Select(index => pool[index]), number) is { } given)
            Finish(given, ActionItemType.UseItem, number);
    }

    // ---- everything else ----

    private void Open()
    {
        // Null means that nothing was opened, so number and the window stay as they were.
        if (ItemUses.Open(item.MoneyType, number, out var why) is not { } given)
        {
            PopupUtils.Explain(why);
            return;
        }
        // What was kept back isn't opened by one tap too many.
        number = 1;
        if (Held == 0)
            Close();
        else
            Refresh();
        PopupUtils.ShowPopupReward(given);
    }

    private void GoTo()
    {
        if (item.ResourceType == ResourceType.Money)
        {
            DirectionGoTo.UseResourceMoney(item.MoneyType);
            return;
        }
        // Only fragments get here besides money. Heroes fall to the last arm, whose
        // FeatureType.None names no feature of its own to be unlocked.
        var (feature, place) = Shards switch
        {
            FragmentType.Pet => (FeatureType.PetFeature, new QuestGoToMessage(TabHomeIds.Town, TypeBuilding.PetTree)),
            FragmentType.Eidolon => (FeatureType.GachaEidolon, new(TabHomeIds.Town, TypeBuilding.Altar)),
            _ => (FeatureType.None, new(TabHomeIds.Heroes, TypeBuilding.TownHall)),
        };
        if (FeatureUnlockUtils.CheckFeatureUnlock(feature, isShowPopup: true))
            DirectionGoTo.GoTo(place).Forget();
    }

    private void Combine()
    {
        // Both ways of combining come down to one list, where empty means refused and why holds
        // the reason. A unit ignores number and yields a single entry.
        List<ResourceDataExtra> given =
            !IsUnit ? RewardUtils.UseQuickly(Shards, number, out var why)
            : RewardUtils.Call(Shards, item.ResourceId, out why) is { } unit ? [unit]
            : [];
        if (given.Count == 0)
        {
            PopupUtils.Explain(why);
            return;
        }
        // ItemUses.Swap does these two steps for opening and picking, but combining doesn't pass
        // through it, so they are done here.
        this.PostEvent(EventDispatcherIDs.RefreshInventory);
        PlayerService.Instance.AutoBackupData(isForce: true).Forget();
        Finish(given, ActionItemType.CombineItem, 0);
    }

    private void Finish(List<ResourceDataExtra> given, ActionItemType what, int detail)
    {
        // The window is closed before done runs and before the reward opens. The meaning of detail
        // follows what: a place in the pool for ChooseItem, a count for UseItem, and 0 for
        // CombineItem.
        Close();
        done?.Invoke(what, detail);
        PopupUtils.ShowPopupReward(given);
    }
}
