/*
 * Celebrates a star that the unit has already been given, so unit.Stars counts as the new number
 * and one fewer as the old. Beat drives the scene: at 0 the old stars stand alone, at 1 the new
 * one falls, from 2 on it is counted in. Setting and Crown build the widgets and keep figure and
 * star in fields, which Began then animates. Gains tells the skill, if there is one, and the stats
 * that rose.
 */
using Emberhold.Shared;

namespace Emberhold.Heroes;

/// <summary>A star falls from the sky and lands above whoever earned it; then stands there what it brought.</summary>
/// <param name="skill">The one that was learned or grew; below 0 none.</param>
[View(ScreenIds.promoted_modal)]
public sealed class PromotedModal(int unitId, int skill = -1) : GreatMoment(0.5f, Falls, 1)
{
    /// <summary>
    /// Falls goes to the base class and is also the length of the three tweens, so both change
    /// together.
    /// </summary>
    private const float Falls = 0.5f,
        Star = 108;

    private readonly Growth unit = Growth.Of(unitId);
    private Figure? figure;
    private Icon? star;

    public static Task Open(int unitId, int skill = -1) => Navigator.Main.OpenAsync(() => new PromotedModal(unitId, skill));

    protected override string Title => "upgrade/title_promoted";

    protected override Widget Setting =>
        new Stack
        {
            Scenery.Living("podium"),
            Beat < 2 ? null : Rays(Tint.Rarity[Math.Max(0, (int)unit.Rarity)], 900),
            new Figure(unit.Look, Beat == 2 ? "victory" : "idle").Size(820, 780).At(Place.Bottom, 0, -500).As(out figure),
        };

    /// <summary>
    /// The row shows the old count until the loose icon has landed on the new star's place. Stars
    /// come in groups of five: with 8 stars, (8 - 1) / 5 picks sprite 1 and 7 % 5 - 2 = 0 puts it
    /// in the middle; with 6 stars it is sprite 1 at slot -2, shifted by -190. From 16 stars on the
    /// sprite stays at 3.
    /// </summary>
    protected override Widget Crown =>
        new Stack
        {
            new Stars(Beat < 2 ? unit.Stars - 1 : unit.Stars, size: Star).At(Place.Centre),
            new Icon($"StarPromoteSprites/{Math.Min((unit.Stars - 1) / 5, 3)}", Star) { Alpha = Beat == 0 ? 0 : 1 }
                .At(Place.Centre, ((unit.Stars - 1) % 5 - 2) * Star * 0.88f)
                .As(out star),
        }.Size(height: Star);

    protected override IEnumerable<Widget?> Gains
    {
        get
        {
            var (now, before) = (unit.Stats(), unit.Stats(unit.Stars - 1));
            if (skill >= 0)
            {
                int level = Math.Max(1, unit.Skills[skill].Level);
                yield return new Row(Frame.Card, gap: 24)
                {
                    new Medal(PathUtils.GetIconSkill(unitId, skill + 1), level: level, size: Ui.IsBroad ? 130 : 170),
                    new Column(gap: 4)
                    {
                        new Label(
                            level == 1 ? "upgrade/title_new_ability" : "upgrade/title_better_ability",
                            Style.Count,
                            Tint.Gold
                        ),
                        // Beside the hero there is less room than below.
                        new Label(unit.SkillName(skill), Ui.IsBroad ? Style.Value : Style.Title),
                        unit.SkillText(skill, level),
                    }.Grow(),
                };
            }
            // Matching on IsPercent too keeps a flat bonus from being compared with a percentage
            // of the same stat. Stats that stayed equal, or weren't there before, are left out.
            var grown =
                from after in now
                join old in before on (after.Stat, after.IsPercent) equals (old.Stat, old.IsPercent)
                where after.Value > old.Value
                select new Row(Frame.Plate, gap: 8)
                {
                    new Icon(PathUtils.GetIconStat(after.Stat), 44),
                    new Label(after.Text, Style.Value, Tint.Good),
                };
            foreach (var row in grown.Chunk(Ui.IsBroad ? 2 : 4))
                yield return new Row(gap: 30, centred: true) { row };
        }
    }

    protected override void Began()
    {
        // Without both widgets there is nothing to move, so the beat passes without sound or
        // effects.
        if (star == null || figure == null)
            return;
        if (Beat == 0)
            SoundManager.PlaySound(SoundType.GachaStart);
        else if (Beat == 1)
        {
            (star.Position, star.Scale, star.Rotation) = (new(380, -620), new(3.4f), -300);
            // The values set above are where the fall starts; the tweens bring position, scale and
            // turn back to rest within the same time.
            star.TweenMove(default, Falls).Ease(Ease.InCubic).RealTime();
            star.TweenScale(1, Falls).Ease(Ease.InCubic).RealTime();
            star.TweenRotate(0, Falls).RealTime();
        }
        else if (Beat == 2)
        {
            Audio.Play("summon-unique");
            SoundManager.PlayVoice(unitId);
            star.Jump();
            Effects.Play("ui-upgrade", star);
            Effects.Play("ui-confetti", figure, scale: 2.4f);
        }
        else
            SoundManager.PlaySound(SoundType.Reward);
    }
}
