/*
 * Offers the next star of a unit, with its present stars and stats beside those it would have.
 * Build draws the comparison and lets Offer add the skill, the gifts and the button, or only a
 * label once all stars are reached. The button runs Promote, which leaves the purchase to Unit,
 * then calls the Promoted hook, shows the reward and opens PromotedModal. Subclasses fill in Gifts
 * and Promoted; PromotionHeroModal keeps both empty.
 */
using Emberhold.Shared;

namespace Emberhold.Heroes;

/// <summary>One star more: what it changes stands beside what is, and what it costs on the button.</summary>
public abstract class PromotionModal(int unitId) : View
{
    protected Growth Unit { get; } = Growth.Of(unitId);

    /// <summary>What this kind gets on top.</summary>
    protected virtual Widget? Gifts => null;

    /// <summary>
    /// Runs once the star has been given and before the reward is shown; a refused promotion never
    /// gets here.
    /// </summary>
    protected virtual void Promoted() { }

    public override Widget Build()
    {
        // Capped, so a unit with all its stars is compared with itself and no number turns green.
        int next = Math.Min(Unit.Stars + 1, Unit.MostStars);
        return new Window("button/name_tab_promote")
        {
            new Row(gap: 30, centred: true)
            {
                Portrait("upgrade/title_before", Unit.Stars),
                new Icon("next", 90),
                Portrait("upgrade/title_after", next),
            },
            Changes(Unit.Stats(), Unit.Stats(next)),
            Unit.HasAllStars ? [new Label("toast_message/max_promotion", Style.Value)] : Offer(Unit.NextStar),
        };
    }

    /// <summary>What comes with the next star, and the button that buys it.</summary>
    private Widget?[] Offer(StarStep star) =>
        [
            star.Skill < 0 ? null : Skill(star.Skill),
            Gifts,
            new Label(star.Skill < 0 ? "upgrade/hint_promote_level" : "upgrade/hint_promote"),
            new Button(
                "button/name_tab_promote",
                ButtonKind.Act,
                costs: [Items.Price(MoneyType.Gold, star.Gold), new(PathUtils.GetAvatar(unitId), star.Shards, Unit.Shards)]
            )
                .Named("promote")
                .Silent()
                .Size(700)
                .Click(() => Promote(star.Skill)),
        ];

    /// <summary>
    /// The skill index comes from the step that the window offered, taken before Unit.Promote
    /// changes the unit. It is below 0 when the star brings no skill, and PromotedModal then leaves
    /// that card out.
    /// </summary>
    private void Promote(int skill)
    {
        // Null means that nothing was given; the reason is told and the window stays as it is.
        if (Unit.Promote(out var why) is not { } given)
        {
            PopupUtils.Explain(why);
            return;
        }
        Promoted();
        PopupUtils.ShowPopupReward(given);
        PromotedModal.Open(unitId, skill).Forget();
    }

    /// <summary>Numbers now and then, the better ones in green.</summary>
    internal static Widget Changes(IEnumerable<StatLine> now, IEnumerable<StatLine> then) =>
        new Column(Frame.Well, gap: 14)
        {
            from after in then
            join before in now on (after.Stat, after.IsPercent) equals (before.Stat, before.IsPercent)
            select new Row(gap: 16)
            {
                // Rows keep the order of the later stats, and one that is missing on either side
                // gets no row.
                new Icon(PathUtils.GetIconStat(after.Stat), 48),
                new Label(LocalizeUtils.GetStatName(after.Stat)).Grow(),
                new Label(before.Text, Style.Value).Size(170),
                new Icon("next", 36),
                new Label(after.Text, Style.Value, after.Value > before.Value ? Tint.Good : null).Size(170),
            },
        };

    private Column Portrait(string name, int reached) =>
        new(gap: 10, centred: true) { name, new UnitCell(Unit.Look, size: 180), new Stars(reached, size: 46) };

    private Widget Skill(int index)
    {
        // This is the level after buying: a skill at 0 shows as 1 and is called new, one at the
        // maximum stays there.
        int level = Math.Min(Unit.Skills[index].Level + 1, ConfigStatic.SKILL_LEVEL_MAX);
        return new Row(Frame.Card, gap: 22)
        {
            new Medal(PathUtils.GetIconSkill(unitId, index + 1), level: level),
            new Column(gap: 4)
            {
                level == 1 ? new Label("upgrade/title_new_ability", Style.Count, Tint.Good) : null,
                new Label(Unit.SkillName(index), Style.Value),
                Unit.SkillText(index, level),
            }.Grow(),
        };
    }
}

[View(ScreenIds.promotion_hero_modal)]
public sealed class PromotionHeroModal(int heroId) : PromotionModal(heroId)
{
    public static Task Open(int heroId) => Navigator.Main.OpenAsync(() => new PromotionHeroModal(heroId));
}
