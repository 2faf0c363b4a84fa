/*
 * Explains one skill of a unit: its level, its text and its cooldown, if it has one. Build reads
 * everything afresh from the unit and the skill index. The arrows change that index through Turn
 * and refresh, so one open window serves all the unit's skills.
 */
using Emberhold.Config;
using Emberhold.Shared;

namespace Emberhold.Heroes;

/// <summary>One skill in plain words, its numbers in colour. The arrows lead to the others.</summary>
/// <param name="levels">Those to tell about; without them it is the player's own.</param>
[View(ScreenIds.skill_detail_modal)]
public sealed class SkillDetailModal(int unitId, int skill, int[]? levels = null) : View
{
    public static Task Open(int unitId, int skill, int[]? levels = null) =>
        Navigator.Main.OpenAsync(() => new SkillDetailModal(unitId, skill, levels));

    public override Widget Build()
    {
        var unit = Growth.Of(unitId);
        // Given levels win over the player's own, and a unit that isn't owned counts as 0. Such an
        // array needs an entry for every skill, since the arrows can reach them all. A level of 0
        // still shows the text and cooldown of level 1, with the unlock condition above instead of
        // stars.
        int level = levels?[skill] ?? (unit.IsOwned ? unit.Skills[skill].Level : 0),
            shown = Math.Max(1, level);
        string cooldown = unit.SkillTable?.GetSkillCooldown(skill, shown) ?? "";
        return new Window(unit.SkillName(skill))
        {
            new Row(gap: 40, centred: true)
            {
                // Turn doesn't check its range; disabling the arrows at both ends is what keeps
                // the index valid.
                new RoundButton("back").Disabled(skill == 0).Click(() => Turn(-1)),
                new Medal(PathUtils.GetIconSkill(unitId, skill + 1), size: 230),
                new RoundButton("next").Disabled(skill == unit.Skills.Count - 1).Click(() => Turn(1)),
            },
            level > 0
                ? new Row(gap: 10, centred: true)
                {
                    new Label(LocalizeUtils.GetFormattedText("gameplay/level_x", level), Style.Value, Tint.Gold),
                    new Stars(level),
                }
                : new Label(
                    unit.IsOwned || levels != null
                        ? LocalizeUtils.GetFormattedText("popup/unlock_skill_requirement", unit.StarOf(skill))
                        : LocalizeUtils.GetText("popup/unlock_skill_when_unlock_hero"),
                    Style.Value,
                    Tint.Bad
                ),
            new Column(Frame.Paper) { unit.SkillText(skill, shown) },
            cooldown == ""
                ? null
                : new Row(gap: 10, centred: true)
                {
                    new Icon("cooldown", 48),
                    "popup/skill_cooldown_name",
                    new Label(LocalizeUtils.GetFormattedText("common/seconds_x", cooldown), Style.Value),
                },
        };
    }

    private void Turn(int by)
    {
        skill += by;
        Refresh();
    }
}
