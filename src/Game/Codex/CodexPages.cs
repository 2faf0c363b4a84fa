/*
 * Shows one hero, eidolon, pet or foe at a time, and in a window of its own the medal quests of
 * one id. CodexPage lays out the screen and leaves name, colour, sign and facts to its heirs;
 * CodexUnitPage adds sliders for level and stars, which its three heirs turn into numbers through
 * StatsAt. Turning a page swaps the id within the same view, so whatever is shown has to be worked
 * out from Id at each Build, and state that belongs to the last id is reset in Turned.
 */
using Emberhold.Config;
using Emberhold.Eidolons;
using Emberhold.Heroes;
using Emberhold.Pets;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.Town;

namespace Emberhold.Codex;

/// <summary>
/// A page of the codex: a figure above, what there is to know below,
/// its story, and the way to its medals. The arrows turn the page.
/// </summary>
public abstract class CodexPage(int id, int[] among) : View
{
    /// <summary>
    /// Heirs have to read this and not their own id parameter. Turn changes the one held here,
    /// while a parameter captured by an heir would be a second copy that stays at the first page.
    /// </summary>
    protected int Id => id;

    public override bool IsFullScreen => true;

    protected abstract string Name { get; }
    protected abstract string Tag { get; }
    protected abstract string Story { get; }
    protected abstract SkiaSharp.SKColor Colour { get; }

    /// <summary>Its rarity, or that it is a boss.</summary>
    protected abstract Row? Sign { get; }

    /// <summary>Heroes are drawn at one scale, the others as large as they fit.</summary>
    protected virtual Widget Art => new Figure($"{id}").Size(660, 620);

    /// <summary>How much room the facts need.</summary>
    protected virtual float Tall => 1000;

    protected abstract IEnumerable<Widget?> Facts { get; }

    public override Widget Build()
    {
        // This is -1 for an id that isn't in among, so whoever opens a page must pass an array
        // that holds its id.
        int at = Array.IndexOf(among, id);
        // Art makes a new widget each time it is read. It is kept here so that the scale goes to
        // the very one that is placed below.
        var art = Art;
        art.Scale = new(Portrait.Size);
        return new Stack
        {
            Portrait.Rays(Colour),
            Portrait.Of(
                new Stack
                {
                    art.At(Place.Centre, 0, 100),
                    new Column(gap: 10)
                    {
                        new Row
                        {
                            new RoundButton("back").Named("back").Sounds(SoundType.Back).Click(Close),
                            new Column(gap: 0) { new Label(Name, Style.Title), new Label(Tag, Style.Text, Tint.White) }.Grow(),
                        },
                        Sign?.At(Place.Left),
                    }.At(Place.Top),
                    Portrait.Turns(at, among, Turn),
                },
                new Column(gap: 18)
                {
                    Facts,
                    new Scroll { new Column(Frame.Paper) { Story } }.Grow(),
                    new Button("popup/title_list_quest_medal", icon: "medal")
                        .Named("medals")
                        .Size(620)
                        .At(Place.Centre)
                        .Click(() => MedalQuestsModal.Open(id)),
                },
                Tall
            ),
        };
    }

    /// <summary>
    /// Runs when the page is opened. Turning keeps the same view, so Turn plays the next voice
    /// itself.
    /// </summary>
    protected override void Pushed() => SoundManager.PlayVoice(id);

    /// <summary>
    /// Called when Id is already the new one and the screen isn't refreshed yet: the place for an
    /// heir to drop what it kept for the last id.
    /// </summary>
    protected virtual void Turned() { }

    protected static Grid Numbers(IEnumerable<(StatType Stat, string Text)> numbers) =>
        new(2, gap: 12)
        {
            numbers.Select(line => new Row(Frame.Well, gap: 12)
            {
                new Icon(PathUtils.GetIconStat(line.Stat), 44),
                new Label(LocalizeUtils.GetStatName(line.Stat)).Grow(),
                new Label(line.Text, Style.Value),
            }),
        };

    /// <summary>
    /// Below 100 one decimal stays unless it is zero: 45.67 gives 45.7, and 45 stays 45. From 100
    /// on there are none, and thousands are grouped: 12345.6 becomes 12,346, with the separators of
    /// Texts.Culture.
    /// </summary>
    protected static string Say(float value) => value.ToString(value < 100 ? "0.#" : "#,##0", Texts.Culture);

    private void Turn(int other)
    {
        // The id changes first, since Turned and the voice go by it. Refresh comes last, so that
        // Build meets the new id with its state already reset.
        id = other;
        Turned();
        SoundManager.PlayVoice(id);
        Refresh();
    }
}

/// <summary>A hero, an eidolon or a pet as it would be with any level and any stars.</summary>
public abstract class CodexUnitPage(int id, int[] among) : CodexPage(id, among)
{
    private static readonly StatType[] MainStats = [StatType.Damage, StatType.Health, StatType.Armor, StatType.Resistance];

    /// <summary>
    /// Levels run from 1 to MostLevels, stars from 0 to Unit.MostStars. As the first limit depends
    /// on the stars, both are changed together, in Set or Turned.
    /// </summary>
    private int level = 1,
        stars;

    /// <summary>
    /// Looked up at each reading and not kept, so it follows Id when the page turns.
    /// </summary>
    private Growth Unit => Growth.Of(Id);
    /// <summary>
    /// One cap by stars serves heroes and pets here as well as eidolons.
    /// </summary>
    private int MostLevels => Utils.GetEidolonLevelCapByPromote(stars);

    protected override string Name => Unit.Name;
    protected override string Tag => Utils.IsIdPet(Id) ? "" : Unit.Tag;
    protected override SkiaSharp.SKColor Colour => Tint.Rarity[(int)Unit.Rarity];
    protected override Row Sign =>
        new(Frame.Plate, gap: 12)
        {
            new Icon(HeroCards.IconOf(Unit.Role), 56),
            new Column(gap: 2) { new Label(LocalizeUtils.GetRarity(Unit.Rarity), Style.Count), new Stars(stars, size: 38) },
        };

    /// <summary>
    /// Pairs of a stat and its finished text. Facts asks for them at each Build with the chosen
    /// level and stars, so an heir needs no state of its own.
    /// </summary>
    protected abstract IEnumerable<(StatType, string)> StatsAt(int level, int stars);

    protected override IEnumerable<Widget?> Facts =>
        [
            new Row(gap: 20)
            {
                new Icon("damage-up", 56),
                new Slider(level, MostLevels, value => Set((int)value, stars), $"{level}", least: 1).Named("level").Grow(),
            },
            new Row(gap: 20)
            {
                new Icon("star", 56),
                new Slider(stars, Unit.MostStars, value => Set(level, (int)value), $"{stars}").Named("stars").Grow(),
            },
            Numbers(StatsAt(level, stars)),
            new Row(gap: 18, centred: true) { Unit.Skills.Select((_, skill) => Medal(skill)) },
        ];

    /// <summary>
    /// For sheets that know the four main stats, as those of heroes and eidolons do. Pets make
    /// their own lines instead.
    /// </summary>
    protected static IEnumerable<(StatType, string)> Main(StatSheet sheet) =>
        MainStats.Select(stat => (stat, Say(sheet.GetTotalStatValue(stat))));

    /// <summary>
    /// The next unit may have fewer stars to give or another set of skills, so the sliders go back
    /// to their start.
    /// </summary>
    protected override void Turned() => (level, stars) = (1, 0);

    private Medal Medal(int skill)
    {
        // Counts the stars so far that went into this skill. If the first and third of 3 stars
        // raise skill 0, a hero has 1 + 2 = 3 there and a pet 2. At 0 the medal is locked, but it
        // still explains itself when tapped.
        int reached = LevelOf(skill);
        // The levels of all skills go along, worked out for the chosen stars, so the details agree
        // with the row of medals.
        void Explain() => SkillDetailModal.Open(Id, skill, [.. Unit.Skills.Select((_, i) => LevelOf(i))]).Forget();
        // Skills are counted from 0 in this class, but from 1 in the icons and in the names of the
        // widgets.
        return new Medal(PathUtils.GetIconSkill(Id, skill + 1), level: reached, size: 124)
            .Locked(reached == 0)
            .Refused(Explain)
            .Click(Explain)
            .Named($"skill {skill + 1}");
    }

    /// <summary>With so many stars as are chosen; the first skill of heroes and eidolons is there from the start.</summary>
    private int LevelOf(int skill) =>
        (skill == 0 && !Utils.IsIdPet(Id) ? 1 : 0)
        + Enumerable.Range(0, stars).Count(star => Unit.StarAfter(star).Skill == skill);

    private void Set(int newLevel, int newStars)
    {
        // Stars go first, because MostLevels reads them. Fewer stars can pull the level down: if
        // the cap falls from 60 to 40, level 55 becomes 40. More stars raise the cap but leave the
        // level where it was.
        stars = newStars;
        level = Math.Min(newLevel, MostLevels);
        Refresh();
    }
}

/// <summary>
/// The figure's box is 740 high and stands at the bottom of one that is 590, so the upper 150 reach
/// out above it without taking room in the layout.
/// </summary>
[View(ScreenIds.hero_codex_info_modal)]
public sealed class HeroCodexPage(int id, int[] among) : CodexUnitPage(id, among)
{
    public static Task Open(int id, int[] among) => Navigator.Main.OpenAsync(() => new HeroCodexPage(id, among));

    protected override string Story => LocalizeUtils.GetHeroStory(Id);

    /// <summary>An orchard on somebody's head stays below the name.</summary>
    protected override Widget Art =>
        new Stack
        {
            new Figure($"{Id}", scale: 2.3f) { IsWhole = true }
                .Size(700, 740)
                .At(Place.Bottom),
        }.Size(700, 590);

    protected override IEnumerable<(StatType, string)> StatsAt(int level, int stars) =>
        Main(new HeroDataModel(Id, level, stars, 0, isPreview: true));
}

[View(ScreenIds.eidolon_codex_info_modal)]
public sealed class EidolonCodexPage(int id, int[] among) : CodexUnitPage(id, among)
{
    public static Task Open(int id, int[] among) => Navigator.Main.OpenAsync(() => new EidolonCodexPage(id, among));

    protected override string Story => LocalizeUtils.GetQuoteEidolon(Id);

    protected override IEnumerable<(StatType, string)> StatsAt(int level, int stars) =>
        Main(new EidolonDataModel(Id, level, stars));
}

[View(ScreenIds.pet_codex_info_modal)]
public sealed class PetCodexPage(int id, int[] among) : CodexUnitPage(id, among)
{
    public static Task Open(int id, int[] among) => Navigator.Main.OpenAsync(() => new PetCodexPage(id, among));

    protected override string Story => LocalizeUtils.GetPetStory(Id);

    /// <summary>
    /// A stat can give two lines, one for its flat part and one for its percentage: 12 and 5 become
    /// +12 and +5%. Parts that are zero are left out, so a stat with neither gives no line.
    /// </summary>
    protected override IEnumerable<(StatType, string)> StatsAt(int level, int stars) =>
        from sum in new PetDataModel(Id, level, stars, []).DictCombineStat.Values
        from line in new[] { (Value: sum.ValueAdd, Unit: ""), (Value: sum.ValuePercent, Unit: "%") }
        where line.Value != 0
        select (sum.StatType, Texts.Show($"+{Say(line.Value)}{line.Unit}"));
}

/// <summary>A foe that was met.</summary>
[View(ScreenIds.enemy_codex_info_modal)]
public sealed class FoeCodexPage(int id, int[] among) : CodexPage(id, among)
{
    /// <summary>
    /// Null if the table has no such foe. The page still opens then: it isn't taken for a boss, its
    /// tag is empty, and the numbers are left out.
    /// </summary>
    private EnemyBaseStats? Row => Tables.GetData<EnemyBaseStatConfig>().GetEnemy(Id);
    private bool IsBoss => Row?.IsBoss == true;

    public static Task Open(int id, int[] among) => Navigator.Main.OpenAsync(() => new FoeCodexPage(id, among));

    /// <summary>
    /// Less than the default, as there are four numbers here but no sliders or skills.
    /// </summary>
    protected override float Tall => 640;

    /// <summary>Some are giants, and a wide window is low.</summary>
    protected override Widget Art => Ui.IsBroad ? new Figure($"{Id}").Size(700, 780) : new Figure($"{Id}").Size(900, 940);
    protected override string Name => LocalizeUtils.GetNameEnemy(Id);
    protected override string Tag => Row is { } row ? LocalizeUtils.GetNameLand(row.LandType) : "";
    protected override string Story => LocalizeUtils.GetText($"codex/story_enemy_{Id}");
    protected override SkiaSharp.SKColor Colour => IsBoss ? Tint.Red : Tint.Indigo;
    protected override Row? Sign =>
        IsBoss
            ? new(Frame.Plate with { Colour = Tint.Red }, gap: 12) { new Icon("crown", 48), new Label("codex/boss", Style.Value) }
            : null;

    /// <summary>
    /// Straight from the table, without level or stars. The page keeps no state between foes, so it
    /// has no need of Turned.
    /// </summary>
    protected override IEnumerable<Widget?> Facts =>
        [
            Row is { } row
                ? Numbers([
                    (StatType.Damage, Say(row.Damage)),
                    (StatType.Health, Say(row.Hp)),
                    (StatType.Armor, Say(row.Armor)),
                    (StatType.Resistance, Say(row.Resistance)),
                ])
                : null,
        ];
}

/// <summary>What the hall pays medals for, with one unit or thing.</summary>
[View(ScreenIds.list_quest_medal_modal)]
public sealed class MedalQuestsModal(int subject) : View
{
    public static Task Open(int subject) => Navigator.Main.OpenAsync(() => new MedalQuestsModal(subject));

    /// <summary>
    /// Without a quest container the list is empty and the window opens all the same. Quests are
    /// matched by the bare id, whether it came from a unit or from gear. Those already received
    /// stay in the list, marked through Done.
    /// </summary>
    public override Widget Build() =>
        new Window("popup/title_list_quest_medal")
        {
            new Scroll(gap: 12)
            {
                (QuestManager.Instance.GetQuest<TownHallQuestContainer>()?.GetQuests() ?? [])
                    .Where(quest => quest.Victim == subject)
                    .Select(quest => HallPage.Errand(quest).Done(quest.IsReceived)),
            },
        };
}
