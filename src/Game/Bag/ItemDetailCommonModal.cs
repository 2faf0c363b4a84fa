/*
 * Shows one item and, if showLocation is set and the item is money, a card for each place that
 * ItemSources.Of lists for that currency. Build picks the places, and Source turns each one into a
 * card with its sign and, where ItemSources.Way finds a route, a button.
 */
using Emberhold.Config;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.Shop;

namespace Emberhold.Bag;

/// <summary>What a thing is and, when asked, the places where more of it is found, each with the way there.</summary>
[View(ScreenIds.item_detail_common_modal)]
public sealed class ItemDetailCommonModal(ResourceDataExtra item, bool showLocation = false) : View
{
    public override Widget Build()
    {
        // ResourceId is read as a MoneyType, which holds for money alone, so any other type gets
        // an empty list and no column.
        var places = showLocation && item.ResourceType == ResourceType.Money ? ItemSources.Of((MoneyType)item.ResourceId) : [];
        return new Window(LocalizeUtils.GetTitleItem(item))
        {
            new Row(gap: 24) { Items.Cell(item, 170, tells: false), new Label(Descriptions.GetDescItem(item)).Grow() },
            places.Length == 0
                ? null
                : new Column(gap: 14) { places.Select(Source) },
        };
    }

    private Widget Source(LocationConfig place)
    {
        // The number becomes part of the text key, so 4 reads items/source_sub_title_4; 0 has no
        // subtitle.
        int sub = (int)place.SubSourceLocationType;
        var (icon, name) = ItemSources.SignOf(place);
        return new Row(Frame.Card, gap: 20)
        {
            new Icon(icon, 72),
            new Column(gap: 4)
            {
                new Label(name, Style.Value),
                sub == 0 ? null : new Label($"items/source_sub_title_{sub}"),
            }.Grow(),
            ItemSources.Way(place, (MoneyType)item.ResourceId) is { } way
                ? new Button("button/go", small: true).Click(way)
                : null,
        };
    }
}
