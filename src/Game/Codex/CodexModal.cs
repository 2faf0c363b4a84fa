/*
 * Lists heroes, eidolons, pets, foes and gear under five tabs, and opens the page of whatever is
 * tapped. The first three shape their rows into the same tuple and share Units, while Foes and
 * Gear do their own grouping. The lists of units and foes also gather their ids in the order shown
 * and pass them to the page, whose arrows then follow that order. Volumes builds the summary from
 * which this modal is opened at a tab, so its rows must stand in the same order as the tabs in
 * Build.
 */
using Emberhold.Config;
using Emberhold.Gear;
using Emberhold.Heroes;
using Emberhold.Shared;
using Emberhold.Town;
using Emberhold.Town.Summoning;
using Emberhold.UserData;

namespace Emberhold.Codex;

/// <summary>Everybody and everything there is, met or not. It saves nothing.</summary>
/// <param name="tab">0 heroes, 1 eidolons, 2 pets, 3 foes, 4 gear.</param>
[View(ScreenIds.codex_modal)]
public sealed class CodexModal(int tab = 0) : View
{
    /// <summary>
    /// The chosen tab within Gear, numbered as KindOf numbers them. As a field it outlives a
    /// Refresh, so the choice is still there after a look at another volume.
    /// </summary>
    private int kind;

    public static Task Open(int tab = 0) => Navigator.Main.OpenAsync(() => new CodexModal(tab));

    public override Widget Build() =>
        new Page("popup/title_codex", Backdrop.Rays(Tint.Find("#7A4B2E"), 0.2f))
        {
            new Tabs(tab, index =>
            {
                // The constructor parameter serves as the state of the view. It is set before
                // Refresh because Build reads it to pick the tab.
                tab = index;
                Refresh();
            })
            {
                { "button/tab_codex_hero", "heroes", Heroes },
                { "button/tab_codex_eidolons", "eidolon-face", Eidolons },
                { "button/tab_codex_pet", "paw", Pets },
                { "button/tab_codex_enemy", "goblin-face", Foes },
                { "button/tab_codex_equipment", "sword", Gear },
            }.Grow(),
        };

    /// <summary>The five volumes as they stand in the town hall, and how full each is.</summary>
    public static Scroll Volumes()
    {
        var bag = Player.InventoryUserData;
        // The same Natives that Foes lists. Rows are counted below, not the entries of
        // EnemyUnlocks, so an unlocked id that isn't among the natives adds nothing and the bar
        // can't pass its end.
        EnemyBaseStats[] foes = [.. Tables.GetData<EnemyBaseStatConfig>().Natives];
        (string Name, string Icon, int Known, int All)[] volumes =
        [
            ("button/tab_codex_hero", "heroes", bag.GetNumberHeroUnlock(), Tables.GetAllHeroStatsBaseInfo().Length),
            ("button/tab_codex_eidolons", "eidolon-face", bag.GetAllEidolonUnlocked().Count, bag.EidolonItems.Count),
            (
                "button/tab_codex_pet",
                "paw",
                Player.PetUserData.GetListPetUnlocked().Count,
                Tables.GetAllPetStatsBaseInfo().Length
            ),
            (
                "button/tab_codex_enemy",
                "goblin-face",
                foes.Count(foe => Player.CampaignUserData.EnemyUnlocks.Contains(foe.Id)),
                foes.Length
            ),
            ("button/tab_codex_equipment", "sword", 0, 0),
        ];
        // The place of a volume in the array is the tab it opens: the fourth has index 3 and leads
        // to the foes. Gear is entered as 0 of 0, which leaves out its bar.
        return new(gap: 16)
        {
            volumes.Select(
                (volume, tab) =>
                    new Row(Frame.Card, gap: 24)
                    {
                        new Icon(volume.Icon, 96),
                        new Column(gap: 10)
                        {
                            new Label(volume.Name, Style.Value),
                            volume.All > 0 ? new Bar(volume.Known, volume.All, height: 36) : null,
                        }.Grow(),
                        new Icon("next", 56),
                    }
                        .Named($"volume {tab}")
                        .Click(() => CodexModal.Open(tab))
            ),
        };
    }

    private static Column Heroes() =>
        Units(
            Tables
                .GetAllHeroStatsBaseInfo()
                .Select(row => (row.Id, row.Rarity, row.ClassHero, Player.InventoryUserData.IsUnlockedHero(row.Id))),
            LocalizeUtils.GetNameHero,
            HeroCodexPage.Open,
            SummonType.Hero
        );

    /// <summary>
    /// Every row is given Legendary here, so Units makes a single group of them and its header
    /// counts all the eidolons.
    /// </summary>
    private static Column Eidolons() =>
        Units(
            Tables
                .GetData<EidolonBaseStatConfig>()
                .EidolonBaseStats.Select(row =>
                    (row.Id, RarityType.Legendary, row.ClassEidolon, Player.InventoryUserData.IsUnlockedEidolon(row.Id))
                ),
            LocalizeUtils.GetNameEidolon,
            EidolonCodexPage.Open,
            SummonType.Eidolon
        );

    /// <summary>
    /// A pet counts as here when GetPet finds one. Volumes counts through GetListPetUnlocked, so a
    /// change to what owning a pet means has to reach both.
    /// </summary>
    private static Column Pets() =>
        Units(
            Tables
                .GetAllPetStatsBaseInfo()
                .Select(row => (row.Id, row.Rarity, row.ClassPet, Player.PetUserData.GetPet(row.Id) != null)),
            LocalizeUtils.GetNamePet,
            PetCodexPage.Open,
            SummonType.Pet
        );

    /// <summary>
    /// By rarity; whoever isn't here yet is grey, and can be read about
    /// all the same. Below is the way to where more of them are met.
    /// </summary>
    private static Column Units(
        IEnumerable<(int Id, RarityType Rarity, UnitClass Role, bool IsHere)> units,
        Func<int, string> nameOf,
        Func<int, int[], Task> open,
        SummonType kind
    )
    {
        // The highest rarity comes first, and within a group the order of the table is kept. The
        // lists are made at once, so that headers, cards and the array of ids share one result and
        // the unlock checks don't run again for each of them.
        var groups = units
            .GroupBy(unit => unit.Rarity)
            .OrderByDescending(group => group.Key)
            .Select(group => (Rarity: group.Key, Units: group.ToList()))
            .ToList();
        // Flattened as shown, with those not owned included, since their pages open too. Groups of
        // [7, 9] and [3] give [7, 9, 3], so 9 has 7 and 3 as its neighbours.
        int[] among = [.. groups.SelectMany(group => group.Units).Select(unit => unit.Id)];
        // The place that belongs to this kind of summoning gives the button below both its icon
        // and its target, so the two can't disagree.
        var home = new SummonCall(kind).Place;
        // Refused and Click are handed the same Open, which is how a disabled card still leads to
        // its page. With 3 of 12 units here, a header ends in 3/12.
        return new Column
        {
            ListView
                .Groups(
                    groups,
                    group =>
                        Header(
                            $"{LocalizeUtils.GetRarity(group.Rarity)}  {group.Units.Count(unit => unit.IsHere)}/{group.Units.Count}",
                            Tint.Rarity[(int)group.Rarity]
                        ),
                    group => group.Units,
                    4,
                    unit =>
                        new UnitCard($"{unit.Id}", role: HeroCards.IconOf(unit.Role), foot: nameOf(unit.Id))
                            .Named($"page {unit.Id}")
                            .Disabled(!unit.IsHere)
                            .Refused(() => Open(unit.Id))
                            .Click(() => Open(unit.Id))
                )
                .Grow(),
            new Button("codex/meet_more", icon: House.Of(home.BuildingTarget).Icon)
                .Named("more")
                .Size(620)
                .At(Place.Centre)
                .Click(() => DirectionGoTo.GoTo(home)),
        }.Grow();

        // All cards share the one array. The task is let go, as a tap has nothing to do once the
        // page is open.
        void Open(int id) => open(id, among).Forget();
    }

    /// <summary>By land. Those that were never met keep their secrets.</summary>
    private static ListView Foes()
    {
        var met = Player.CampaignUserData.EnemyUnlocks;
        // Lands go by the value of LandType and foes by id, so the order here doesn't hang on that
        // of the table.
        var lands = Tables
            .GetData<EnemyBaseStatConfig>()
            .Natives.GroupBy(foe => foe.LandType)
            .OrderBy(land => land.Key)
            .Select(land => (Land: land.Key, Foes: land.OrderBy(foe => foe.Id).ToList()))
            .ToList();
        // Unlike in Units, those not met are left out, so that turning pages can't reveal them. If
        // 2 isn't met, 1, 2, 3 and 4 become [1, 3, 4]. The cards of the others answer with a
        // message, so a page is opened with an id that is in this array.
        int[] among = [.. lands.SelectMany(land => land.Foes).Select(foe => foe.Id).Where(met.Contains)];
        return ListView.Groups(
            lands,
            land =>
                Header(
                    $"{LocalizeUtils.GetNameLand(land.Land)}  {land.Foes.Count(foe => met.Contains(foe.Id))}/{land.Foes.Count}",
                    Tint.Indigo
                ),
            land => land.Foes,
            4,
            foe =>
                new UnitCard(
                    $"{foe.Id}",
                    role: foe.IsBoss ? "crown" : "",
                    foot: met.Contains(foe.Id) ? LocalizeUtils.GetNameEnemy(foe.Id) : "?"
                )
                    .Named($"page {foe.Id}")
                    .Locked(!met.Contains(foe.Id))
                    .Refused(() => PopupUtils.ShowToastMessage("codex/not_met"))
                    .Click(() => FoeCodexPage.Open(foe.Id, among))
        );
    }

    /// <summary>
    /// Not static like its siblings, because it reads and sets kind. The inner tabs have no content
    /// of their own: the list below them is filtered by the chosen one.
    /// </summary>
    private Column Gear()
    {
        // KindOf sends whatever is neither soulbound nor a rune to tab 0, so a new EquipmentType
        // turns up under gear until it gets a case there.
        var groups = Tables
            .GetData<EquipmentBaseStatConfig>()
            .ItemEquipments.Where(item => KindOf(item.Key.EquipmentType) == kind)
            .GroupBy(item => item.Key.RarityType)
            .OrderByDescending(group => group.Key)
            .Select(group => (Rarity: group.Key, Items: group.ToList()))
            .ToList();
        // Grades are counted from 0 and rarities from 1, so rarity 1 takes the first colour and 6
        // the sixth. The clamp keeps the index within 0 to 5: rarity 0 would give -1 and takes the
        // first, and 8 takes the sixth. Tint.Grade therefore needs six colours at least.
        return new Column
        {
            new Tabs(kind, index =>
            {
                kind = index;
                Refresh();
            })
            {
                { "button/tab_gear", "sword" },
                { "button/summon_soulbound", "soulbound" },
                { "button/tab_runes", "rune" },
            },
            ListView
                .Groups(
                    groups,
                    group =>
                        Header(
                            LocalizeUtils.GetEquipmentRarity(group.Rarity),
                            Tint.Grade[Math.Clamp((int)group.Rarity - 1, 0, 5)]
                        ),
                    group => group.Items,
                    5,
                    item =>
                        Items
                            .Cell(GearLooks.AsItem(item), 170, tells: false)
                            .Named($"page {item.Key.Id}")
                            .Click(() => CodexGearModal.Open(item.Key.Id)),
                    20
                )
                .Grow(),
        }.Grow();
    }

    /// <summary>The tab on which it stands.</summary>
    private static int KindOf(EquipmentType type) =>
        type switch
        {
            EquipmentType.Soulbound => 1,
            EquipmentType.Rune => 2,
            _ => 0,
        };

    /// <summary>
    /// The with makes a recoloured copy, so the shared Frame.Plate keeps its colour for everybody
    /// else.
    /// </summary>
    private static Row Header(string name, SkiaSharp.SKColor colour) =>
        new(Frame.Plate with { Colour = colour }, centred: true) { new Label(name, Style.Value) };
}
