using Emberhold.Ui;

namespace Emberhold.Events.Festivals;

/// <summary>All that an event has besides its game, on one page: quests, perhaps a market, parcels.</summary>
/// <param name="tab">0 quests, 1 market where there is one, the last one parcels.</param>
[View(ScreenIds.eidolon_event, ScreenIds.event_hero, ScreenIds.mid_autumn_festival_features_modal)]
public sealed class SmallEvent(int tab = 0) : FestivalView
{
    public override Widget Build()
    {
        Tabs tabs = new(tab, to =>
        {
            tab = to;
            Refresh();
        });
        bool hasMarket = Festival.Season.Shelves.Length > 0;
        tabs.Add("button/tab_quests", "quest", () => QuestRows.List(Festival, () => Refresh()));
        if (hasMarket) tabs.Add("button/tab_market", PathUtils.GetIconConsumable(Festival.Money), () => FestivalGoods.Shelves(Festival, () => Refresh()));
        tabs.Add("button/tab_bundles", "bundle-gift", () => FestivalGoods.Parcels(Festival));
        return new Page(Title, Behind, money: Items.Held(hasMarket && tab < 2 ? Festival.Money : MoneyType.Gem)) { Head(Festival.Line, 1150), tabs.Grow() };
    }
}
