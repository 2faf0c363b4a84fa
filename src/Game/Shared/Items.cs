using Emberhold.Bag;
using Emberhold.Gear;

namespace Emberhold.Shared;

/// <summary>How rewards, prices and possessions look in cells.</summary>
public static class Items
{
    /// <summary>One item as a cell; a tap tells what it is. A choice looks like what was chosen.</summary>
    public static Widget Cell(ResourceData item, float size = 132, bool tells = true)
    {
        var asked = ResourceDataExtra.From(item);
        var extra = ItemUses.Chosen(asked) ?? asked;
        item = extra;
        string count =
            item.ResourceType == ResourceType.ItemChoose ? "?"
            // One shard without its number looks like all that a hero takes.
            : item.ResourceNumber > 1
            || item.ResourceType == ResourceType.Money
            || item is { ResourceType: ResourceType.Fragment, ResourceNumber: 1 }
                ? Texts.Number(item.ResourceNumber)
            : "";
        // Runes of all rarities share their pictures, and so do berries and shards that may become anybody.
        int grade = item.ResourceType switch
        {
            ResourceType.Rune => (int)Utils.GetRarityEquipment(item.ResourceId),
            ResourceType.Berry => GradeOf((RarityType)extra.ExtendData),
            ResourceType.Fragment => GradeOf(((FragmentType)extra.ExtendData).Rarity()),
            _ => 0,
        };
        Widget cell =
            Utils.IsIdHero(item.ResourceId) || Utils.IsIdPet(item.ResourceId) || Utils.IsIdEidolon(item.ResourceId)
                ? item.ResourceType is ResourceType.Hero or ResourceType.Pet or ResourceType.Eidolon
                    ? new UnitCell($"{item.ResourceId}", size: size)
                    : new Cell(PathUtils.GetIcon(item), count, size: size, grade: grade)
                : new Cell(PathUtils.GetIcon(item), count, size: size, grade: grade);
        if (item.ResourceType == ResourceType.Soulbound && GearLooks.MadeFor(item.ResourceId) is > 0 and var owner)
            cell = new Stack
            {
                cell,
                new UnitCell($"{owner}", size: size * 0.4f).At(Place.BottomRight, size * 0.1f, size * 0.04f),
            }.Size(size, size);
        if (SignOf(item) is { } sign)
            cell = new Stack { cell, new Icon(sign, size * 0.46f).At(Place.TopLeft, size * -0.1f, size * -0.08f) }.Size(
                size,
                size
            );
        return tells ? cell.Awake().Click(() => PopupUtils.ShowItemDetailCommon(asked)) : cell;
    }

    /// <summary>What tells a thing from the hero whose face it has: with that alone it would look as if the hero had come.</summary>
    private static string? SignOf(ResourceData item) =>
        item.ResourceType switch
        {
            ResourceType.Skin => "coat-hanger",
            ResourceType.Fragment when item.ResourceId < (int)FragmentType.Hero => ShardOf(item.ResourceId),
            _ => null,
        };

    /// <summary>The sign of a unit's shards, for its picture.</summary>
    public static string ShardOf(int unit) =>
        Utils.IsIdEidolon(unit) ? "eidolon-shard"
        : Utils.IsIdPet(unit) ? "pet-shard"
        : "hero-shard";

    /// <summary>The grade that has the colour of units of a rarity.</summary>
    private static int GradeOf(RarityType rarity) =>
        rarity switch
        {
            RarityType.None => 0,
            RarityType.Legendary => 6,
            _ => (int)rarity + 2,
        };

    /// <summary>Several in a row, or shared evenly between as many rows as a window needs for them.</summary>
    public static Widget Cells(IEnumerable<ResourceData> items, float size = 132)
    {
        const float room = 900,
            gap = 16;
        Widget[] cells = [.. items.Select(item => Cell(item, size))];
        int rows = (int)Math.Ceiling(cells.Length / Math.Clamp(MathF.Floor(room / (size + gap)), 1, 6));
        return rows < 2
            ? new Row(centred: true) { cells }
            : new Column(centred: true)
            {
                cells.Chunk((cells.Length + rows - 1) / rows).Select(row => new Row(centred: true) { row }),
            };
    }

    /// <summary>What is left of something, on a small plate that reads on any picture.</summary>
    /// <param name="text">What the time is for: "common/refresh_in".</param>
    public static Row Clock(double seconds, string text = "", Action? ended = null) =>
        new(Frame.Plate) { new Countdown(seconds, text, ended) };

    /// <summary>A bar that time fills, second by second.</summary>
    /// <param name="tells">The time stands on it.</param>
    public static Bar Filling(Func<long> seconds, long all, bool tells = true)
    {
        long shown = Now();
        Bar bar = new(shown, all, text: Text());
        bar.EachFrame(() =>
        {
            if (Now() == shown)
                return;
            shown = Now();
            bar.Set(shown, all, Text());
        });
        return bar;

        long Now() => Math.Clamp(seconds(), 0, all);
        string Text() => tells ? Texts.Time(shown) : "";
    }

    /// <summary>A money for the head of a page, with what the player holds.</summary>
    /// <param name="most">How much there is room for, where that matters.</param>
    public static (string Icon, double Number, double Most) Held(MoneyType money, double most = 0) =>
        (PathUtils.GetIconConsumable(money), Player.CurrencyRoamingData.GetMoney(money), most);

    /// <summary>What something costs, with what the player holds.</summary>
    public static Price Price(MoneyType money, double amount) =>
        new(PathUtils.GetIconConsumable(money), amount, Player.CurrencyRoamingData.GetMoney(money));

    /// <summary>Chests on a way. A tap on one that is reached takes all of these; any other shows what it holds.</summary>
    public static Milestones Chests(UserData.Presents chests, Action changed) =>
        new Milestones(
            chests.Reached,
            [
                .. chests.All.Select(chest =>
                    ((double)chest.Goal, chest == chests.All[^1] ? "bundle-chest" : "chest", chests.IsTaken(chest))
                ),
            ]
        ).Click(index =>
        {
            var tapped = chests.All[index];
            if (!chests.IsDue(tapped))
            {
                RewardPreviewModal.Open(tapped.Rewards).Forget();
                return;
            }
            PopupUtils.ShowPopupReward(chests.Take());
            changed();
        });

    /// <summary>How far one has come, and the presents on the way. A tap takes those that are reached, or shows what waits.</summary>
    /// <param name="now">Where a page only plays what has happened: how far it is.</param>
    public static Row Way(string icon, UserData.Presents presents, Action changed, int? now = null)
    {
        int reached = now ?? presents.Reached;
        var chests = presents
            .All.Where(present => present.Rewards.Count > 0)
            .Select(present =>
                (
                    (double)present.Goal,
                    SignOf(present.Rewards[0]) ?? PathUtils.GetIcon(present.Rewards[0]),
                    presents.IsTaken(present)
                )
            );
        return new Row(Frame.Well, gap: 22)
        {
            new Column(gap: 0, centred: true) { new Icon(icon, 56), new Label(reached).Counting() }.Size(96),
            new Milestones(reached, [.. chests]).Grow(),
        }
            .Named("presents")
            .Switched(presents.Wait)
            .Badge(presents.All.Any(present => reached >= present.Goal && !presents.IsTaken(present)))
            .Click(() =>
            {
                if (presents.Wait)
                    PopupUtils.ShowPopupReward(presents.Take());
                else
                    RewardPreviewModal.Open([.. presents.All.SelectMany(present => present.Rewards)]).Forget();
                changed();
            });
    }
}
