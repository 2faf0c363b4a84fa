using Emberhold.App;
using Emberhold.Core;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Screens.Heroes;

/// <summary>Every hero there is: the player's own first, by rarity; the others show what is still to be found.</summary>
[HomeTab(TabHomeIds.Heroes)]
public sealed class HeroesTab : HomeTab
{
    private readonly HeroFilter filter = new();

    private static InventoryUserData Bag => BaseUserData.Instance.InventoryUserData;

    public override Widget Scene => Backdrop.Night();

    public override object? Waits => UINotify.CanShowNotify([NotifyType.HeroLevelUpAll, NotifyType.HeroPromoteAll]) ? true : null;

    public override Widget Build()
    {
        var heroes = filter.Of(Bag.HeroItems).OrderByDescending(hero => hero.RarityType).ThenByDescending(hero => hero.Level).ThenBy(hero => hero.HeroId).ToList();
        var owned = heroes.Where(hero => hero.Unlock).ToList();
        var groups = owned.GroupBy(hero => hero.RarityType).Select(group => (Name: LocalizeUtils.GetRarity(group.Key), Colour: Tint.Rarity[(int)group.Key], Heroes: group.ToList()))
            .Append((LocalizeUtils.GetText("common/still_away"), Tint.Indigo, [.. heroes.Where(hero => !hero.Unlock)])).Where(group => group.Heroes.Count > 0);
        return new Column(gap: 18)
        {
            new Row
            {
                new Label($"{LocalizeUtils.GetText("town/name_btn_heroes")} <color=#C9C4F7>{Bag.GetListHeroUnlocked().Count}/{Bag.HeroItems.Count}", Style.Title).Grow(),
                new Button("button/find_more", icon: "tavern", small: true).Click(() => DirectionGoTo.GoTo(new(TabHomeIds.Town, TypeBuilding.Tavern)).Forget()),
            },
            filter.Classes(Refresh),
            filter.Rarities(Refresh),
            ListView.Groups(groups, group => new Row(Frame.Plate with { Colour = group.Colour }, centred: true) { new Label(group.Name, Style.Value) }, group => group.Heroes, 4, hero => Card(hero, owned)),
        }.Grow();
    }

    public override void Arrived(CampaignCallbackType wish) => Refresh();

    private static Widget Card(HeroItem hero, List<HeroItem> owned) => HeroCards.Card(hero).Named($"hero {hero.HeroId}").Locked(hero.Unlock ? null : "").Notify(hero.HeroId, NotifyType.HeroLevelUp, NotifyType.HeroPromote)
        .Refused(() => Open(hero.HeroId, [hero.HeroId])).Click(() => Open(hero.HeroId, [.. owned.Select(other => other.HeroId)]));

    private static void Open(int heroId, int[] among) => Navigator.Main.LoadModalAsync(ScreenIds.hero_info_main_modal, heroId, among).Forget();
}
