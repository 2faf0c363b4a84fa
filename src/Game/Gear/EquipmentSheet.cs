/*
 * Draws a hero's power and worn items, and lets the player change them. Build reads the hero's
 * item ids and turns them into places through Place, with Rune adding the lock for runes. A tap on
 * a filled place opens the item's details, and a tap on an empty one opens the list of candidates.
 * Wearing the best or taking all off goes through Wardrobe and then needs Refresh, since the
 * places hold the items found when they were built.
 */
using Emberhold.Heroes;
using Emberhold.Shared;

namespace Emberhold.Gear;

/// <summary>What a hero wears: four pieces of gear, the keepsake, and four runes from the tenth promotion on. A tab of the hero's page.</summary>
public sealed class EquipmentSheet(int heroId) : View
{
    private const float SlotSize = 206,
        RuneSize = 160;

    /// <summary>
    /// Matched by index with Wardrobe.Places and hero.Gears in Build: the sword at 0 goes with the
    /// first place and the first gear id. Reordering here alone would put icons and notices on the
    /// wrong places.
    /// </summary>
    private static readonly (string Icon, NotifyType Notice)[] Gears =
    [
        ("sword", NotifyType.HeroEquipmentWeapon),
        ("tunic", NotifyType.HeroEquipmentRobe),
        ("ring", NotifyType.HeroEquipmentRing),
        ("necklace", NotifyType.HeroEquipmentNecklace),
    ];

    /// <summary>
    /// Looked up anew at each use, so a tap sees the hero as he is now and not as he was at the
    /// last build. The hero must exist for this id, even when he isn't unlocked yet.
    /// </summary>
    private HeroItem Hero => Player.InventoryUserData.GetHero(heroId)!;

    public override Widget Build()
    {
        var hero = Hero;
        HeroDataModel sheet = new(hero);
        // Null while no keepsake is worn; the label below then names the kind of item instead.
        var soulbound = Player.InventoryUserData.GetGearItem(hero.MythicId);
        // Promotion reached so far opens the runes, while the most stars the hero can ever have
        // decides below whether rune places are shown at all. A hero at promotion 9 who can still
        // reach 10 sees them locked, with the hint on how to open them.
        bool hasRunes = hero.LevelPromote >= ConfigStatic.HERO_RUNE_EQUIP_LEVEL;
        return new Column(gap: 20)
        {
            new Row(Frame.Well)
            {
                new Icon("power", 64),
                new Label(sheet.GetCombatPower(), Style.Title, Tint.Gold).Rising().Grow(),
                new Label(LocalizeUtils.GetFormattedText("gameplay/level_x", $"{hero.Level}/{hero.LevelCap}"), Style.Value),
                new RoundButton("info", size: 76).Named("info").Click(() => StatHeroInfoModal.Open(sheet)),
            },
            Broad(),
            new Row(gap: 27, centred: true)
            {
                Gears.Select((place, i) => Place(Wardrobe.Places[i], hero.Gears[i], place.Icon, place.Notice)),
            },
            Broad(),
            new Row(gap: 24, centred: true)
            {
                new Column(gap: 8, centred: true)
                {
                    Place(EquipmentType.Soulbound, hero.MythicId, "soulbound", NotifyType.HeroEquipmentSoulbound),
                    new Label(
                        soulbound == null
                            ? LocalizeUtils.GetText("equipment/type_soulbound")
                            : LocalizeUtils.GetNameItem(GearLooks.AsItem(soulbound))
                    ),
                }.Size(SlotSize),
                // Whoever never gets so many stars is promised none.
                Growth.Of(heroId).MostStars < ConfigStatic.HERO_RUNE_EQUIP_LEVEL
                    ? null
                    : new Column(gap: 8, centred: true)
                    {
                        new Row(gap: 12) { hero.Runes.Select((id, slot) => Rune(id, slot, hasRunes)) },
                        hasRunes
                            ? new Label("button/summon_rune")
                            : new Row(gap: 12, centred: true)
                            {
                                new Label("toast_message/promote_hero_equip_rune"),
                                // Only five fit in a row: the tenth is told by its colour.
                                new Stars(ConfigStatic.HERO_RUNE_EQUIP_LEVEL, size: 30),
                            },
                    },
            },
            new Space(),
            !hero.Unlock
                ? null
                : new Row
                {
                    new Button("popup/take_all_off")
                        .Named("take-off")
                        .Sounds(SoundType.Unequip)
                        .Disabled(hero.MythicId == 0 && hero.Gears.Concat(hero.Runes).All(id => id == 0))
                        .Click(() =>
                        {
                            // Asks for the hero again rather than using the one captured by the
                            // build.
                            Wardrobe.TakeAllOff(Hero);
                            Refresh();
                        })
                        .Grow(),
                    new Button("popup/wear_best", ButtonKind.Act, "auto")
                        .Named("wear-best")
                        .Switched(Wardrobe.HasBetter(Hero))
                        .Notify(heroId, NotifyType.HeroEquipment, NotifyType.HeroRune)
                        .Sounds(SoundType.Equip)
                        .Click(WearBest)
                        .Grow(1.7f),
                },
        }.Grow();
    }

    /// <summary>Beside the hero there is more height to share than below.</summary>
    private static Space? Broad() => Ui.IsBroad ? new() : null;

    /// <summary>
    /// The slot is the index in hero.Runes and is also added to the first rune notice, so the
    /// notices for the slots must stay consecutive: slot 2 uses the value two after HeroRuneSlot0.
    /// A tap on a locked place tells of the promotion it needs.
    /// </summary>
    private Widget Rune(int id, int slot, bool isOpen) =>
        Place(EquipmentType.Rune, id, "rune", NotifyType.HeroRuneSlot0 + slot, slot, RuneSize)
            .Locked(!isOpen)
            .Refused(() => PopupUtils.ShowToastMessage("toast_message/promote_hero_equip_rune"));

    /// <summary>
    /// Builds any place, filled or empty; type and slot go on to the list, so that the chosen item
    /// lands where the tap was.
    /// </summary>
    private Widget Place(EquipmentType type, int itemId, string icon, NotifyType notice, int slot = 0, float size = SlotSize)
    {
        // An id without an item, such as that of an empty place, gives null, and that decides both
        // the look and what a tap does.
        var item = Player.InventoryUserData.GetGearItem(itemId);
        Widget place = item != null ? GearLooks.Shining(GearLooks.Cell(item, size), item.FullId, size) : new Slot(icon, size);
        return place
            .Named($"{type} {slot}")
            .Notify(heroId, notice)
            .Click(() =>
            {
                // Details open even for a hero who isn't unlocked, but choosing an item for an
                // empty place needs him unlocked.
                if (item != null)
                    GearDetailModal.Open(heroId, item).Forget();
                else if (Hero.Unlock)
                    EquipmentListModal.Open(heroId, type, slot).Forget();
                else
                    PopupUtils.ShowToastMessage("popup/unlock_skill_when_unlock_hero");
            });
    }

    /// <summary>
    /// When nothing changed, a toast says why. It looks at the four gear places alone: with a ring
    /// on, there is nothing better; with all four empty, there is nothing to wear, even if a rune
    /// is worn.
    /// </summary>
    private void WearBest()
    {
        if (!Wardrobe.WearBest(Hero))
            PopupUtils.ShowToastMessage(
                Hero.Gears.Any(id => id > 0) ? "toast_message/not_have_better_equipment" : "toast_message/nothing_to_wear"
            );
        Refresh();
    }
}
