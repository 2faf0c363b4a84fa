/*
 * Shows one piece of gear at a level and star count picked with two sliders. Build makes a new
 * GearItem from the two fields, finds its table row and draws the window from both. A slider calls
 * Set, which stores the numbers and refreshes, so the choice lives in this view alone and is gone
 * when it closes.
 */
using Emberhold.Gear;
using Emberhold.Shared;

namespace Emberhold.Codex;

/// <summary>A piece of gear, a keepsake or a rune as it would be with any level and any stars.</summary>
[View(ScreenIds.gear_codex_detail_modal)]
public sealed class CodexGearModal(int id) : View
{
    private int level,
        stars;

    public static Task Open(int id) => Navigator.Main.OpenAsync(() => new CodexGearModal(id));

    public override Widget Build()
    {
        var gear = new GearItem(id, 0) { Level = level, LevelPromote = stars };
        var row = GearLooks.RowOf(gear);
        // Both bonuses grow in a straight line: level 10 with 2 stars adds ten times the level
        // bonus and twice the star bonus, and 0 with 0 adds nothing.
        float more = level * row.StatBonusPerLevelEnhance + stars * row.StatBonusPerLevelPromote;
        return new Window(LocalizeUtils.GetTypeGear(row.Key.EquipmentType))
        {
            GearLooks.Head(gear),
            new Column(Frame.Paper) { LocalizeUtils.GetGearStory(row.Key.EquipmentType, id) },
            new Row(Frame.Card, gap: 20, centred: true)
            {
                new Icon(PathUtils.GetIconStat(row.StatBonus.StatType), 64),
                LocalizeUtils.GetStatName(row.StatBonus.StatType),
                new Label(GearLooks.Range(row.StatBonus, more), Style.Title, Tint.Good),
            },
            new Row(gap: 20)
            {
                new Icon("damage-up", 56),
                new Slider(level, ConfigStatic.GEAR_LEVEL_ENHANCE_MAX, value => Set((int)value, stars), $"+{level}")
                    .Named("level")
                    .Grow(),
            },
            new Row(gap: 20)
            {
                new Icon("star", 56),
                new Slider(stars, ConfigStatic.GEAR_LEVEL_PROMOTE_MAX, value => Set(level, (int)value), $"{stars}")
                    .Named("stars")
                    .Grow(),
            },
            GearLooks.SubStats(gear, isDrawn: false),
            GearLooks.Set(gear),
            GearLooks.Effect(gear),
            new Button("popup/title_list_quest_medal", icon: "medal")
                .Named("medals")
                .Size(620)
                .Click(() => MedalQuestsModal.Open(id)),
        };
    }

    /// <summary>
    /// Either slider hands over the other's present value, so moving one leaves the other alone.
    /// The two ranges don't depend on each other, so nothing is clamped here.
    /// </summary>
    private void Set(int newLevel, int newStars)
    {
        (level, stars) = (newLevel, newStars);
        Refresh();
    }
}
