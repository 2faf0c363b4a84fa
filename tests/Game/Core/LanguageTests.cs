/*
 * Checks the texts of all languages, first as files and then on the screen. The file tests compare
 * each language with English, look for letters that no font has and for a button name that a quest
 * must repeat. The screen tests walk through OpenAll, which opens one window or tab after the
 * other and hands over its name while it is still open; the caller checks it before asking for the
 * next. Language, text folder and system languages are static settings, so Dispose puts them back
 * after each test.
 */
using System.Text;
using System.Text.RegularExpressions;
using Emberhold.Config;
using Emberhold.Events.Festivals;
using Emberhold.Heroes;
using Emberhold.Qa;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.Town;
using SkiaSharp;

namespace Emberhold.Tests;

/// <summary>Every language tells all that English tells, and the code itself says nothing.</summary>
public sealed partial class LanguageTests : GameTests
{
    /// <summary>
    /// The English sheets lie in this folder itself, those of another language in a subfolder named
    /// after its code.
    /// </summary>
    private static readonly string Folder = Path.Combine(AppContext.BaseDirectory, "Content", "texts");

    public override void Dispose()
    {
        // These settings outlive the test, and a later one would otherwise go on in the language
        // of this one.
        Ui.ReadLanguages = () => [];
        LocalizeUtils.SetLanguage("en");
        LocalizeUtils.Open(Folder);
        base.Dispose();
    }

    /// <summary>
    /// The codes of all languages but English, one test case each.
    /// </summary>
    public static TheoryData<string> Others =>
        [
            .. Enum.GetValues<LanguageType>()
                .Where(language => language != LanguageType.en)
                .Select(DeviceUtility.DetectLanguageByType),
        ];

    [Theory]
    [MemberData(nameof(Others))]
    public void A_language_has_every_text_with_the_same_places(string language)
    {
        List<string> faults = [];
        foreach (string file in Directory.EnumerateFiles(Folder, "*.tsv"))
        {
            string sheet = Path.GetFileNameWithoutExtension(file),
                other = Path.Combine(Folder, language, Path.GetFileName(file));
            // A language without this sheet counts as an empty one, so all its terms are reported
            // as missing.
            var (english, texts) = (Read(file), File.Exists(other) ? Read(other) : []);
            foreach (var (term, text) in english)
            {
                // Remove takes out each term that English has as well. What is left in the
                // dictionary after the loop is therefore unknown to English.
                if (!texts.Remove(term, out var own) || own.Trim() == "")
                    faults.Add($"{sheet}/{term} is missing: {text}");
                else if (Places(own) != Places(text))
                    faults.Add($"{sheet}/{term} has other places or line breaks: {own}");
            }
            faults.AddRange(texts.Keys.Select(term => $"{sheet}/{term} is of no use any more"));
        }
        Assert.Empty(faults);

        // The first line is a heading. A line is cut at its first tab only; one without a tab or a
        // term that comes twice throws.
        static Dictionary<string, string> Read(string file) =>
            File.ReadLines(file).Skip(1).Select(line => line.Split('\t', 2)).ToDictionary(cells => cells[0], cells => cells[1]);
        // Sums up the places in sorted order and the number of line breaks, written as a backslash
        // and an n. "{1} of {0}\n" and "{0}: {1}\n" both give "{0} {1}1", so a translation may
        // change the order of places or repeat one, but not drop one.
        static string Places(string text) =>
            string.Join(' ', Place().Matches(text).Select(place => place.Value).Where(place => place != "\\n").Distinct().Order())
            + Regex.Count(text, @"\\n");
    }

    /// <summary>Only that button counts, so its words must be found there.</summary>
    [Fact]
    public void The_errand_to_dress_a_hero_calls_the_button_by_its_name()
    {
        foreach (string language in Others.Select(row => (string)row).Append("en"))
        {
            LocalizeUtils.SetLanguage(language);
            LocalizeUtils.Open(Folder);
            Assert.Contains(LocalizeUtils.GetText("popup/wear_best"), LocalizeUtils.GetText("quest/main_quest_34"));
        }
    }

    /// <summary>A letter that no shipped font has is a box on most machines.</summary>
    [Fact]
    public void Every_letter_of_the_texts_is_in_a_font_of_the_game()
    {
        var fonts = Directory
            .EnumerateFiles(Path.Combine(AppContext.BaseDirectory, "Fonts"), "*.ttf")
            .Select(file => new SKFont(SKTypeface.FromFile(file)))
            .ToList();
        // Runes instead of chars, so that a letter made of two chars is looked up as one. The
        // subfolders bring in the other languages.
        var letters = Directory
            .EnumerateFiles(Folder, "*.tsv", SearchOption.AllDirectories)
            .SelectMany(file => File.ReadAllText(file).EnumerateRunes())
            .Distinct();
        // One font that has the letter is enough. Control characters, white space and the two
        // invisible characters U+200B and U+2060 need no picture.
        Assert.Empty(
            letters
                .Where(letter =>
                    !Rune.IsControl(letter)
                    && !Rune.IsWhiteSpace(letter)
                    && letter.Value is not ('\u200B' or '\u2060')
                    && !fonts.Exists(font => font.ContainsGlyph(letter.Value))
                )
                .Select(letter => $"{letter} U+{letter.Value:X}")
        );
    }

    /// <summary>In a made-up language nothing can be read; what still can, was written in code, or its text is missing.</summary>
    [Fact]
    public void No_word_is_written_in_code()
    {
        HashSet<string> words = [];
        // Collects what LocalizeUtils itself logs, so that its messages fail the test along with
        // the readable words.
        void Note(LogLevel level, string text, object? source)
        {
            if (source is nameof(LocalizeUtils))
                words.Add(text);
        }
        Log.Written += Note;
        string folder = Path.Combine(Path.GetTempPath(), $"emberhold-{Guid.NewGuid():N}");
        Directory.CreateDirectory(folder);
        try
        {
            // Writes a copy of the English sheets in which each Latin letter of a text becomes ж,
            // while tags, places and line breaks stay whole: "Level {0}" turns into "жжжжж {0}".
            // The terms are kept, so the lookups still work.
            foreach (string file in Directory.EnumerateFiles(Folder, "*.tsv"))
                File.WriteAllLines(
                    Path.Combine(folder, Path.GetFileName(file)),
                    File.ReadLines(file)
                        .Select(line => line.Split('\t', 2))
                        .Select(cells =>
                            $"{cells[0]}\t{Readable().Replace(cells[1], part => part.Length == 1 ? "ж" : part.Value)}"
                        )
                );
            LocalizeUtils.Open(folder);
            var find = Texts.Find;
            // Wraps the lookup to see each text on its way to the screen. Tags and places are cut
            // out first, as their Latin letters would count as words; the player's name may be
            // readable. The key of the top window tells where the text was met.
            Texts.Find = key =>
            {
                string text = find(key);
                if (
                    Word().IsMatch(Readable().Replace(text, part => part.Length == 1 ? part.Value : ""))
                    && !text.Contains(Player.InfoUserData.UserName)
                )
                    words.Add($"{Navigator.Main.TopModal?.Key}: {text}");
                return text;
            };
            // Counting is what opens the windows, as OpenAll is lazy, so it has to come before the
            // check of the words. The number guards against a walk that hardly opened anything.
            Assert.True(OpenAll().Count() > 100);
            Assert.Empty(words);
        }
        finally
        {
            Log.Written -= Note;
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>Long words, high letters and wide ones, on one page and on two.</summary>
    [Theory]
    [MemberData(nameof(Others))]
    public void Every_window_has_room_for_its_texts(string language)
    {
        LocalizeUtils.SetLanguage(language);
        LocalizeUtils.Open(Folder);
        List<string> faults = [];
        // The window stays open while the loop body runs, and both sizes are tried on it. Turning
        // OpenAll into a list first would leave nothing open to check.
        foreach (string window in OpenAll())
        foreach (var (width, height) in new[] { (2160, 1440), (1080, 1920) })
        {
            Ui.Resize(width, height);
            // Gives the new size a moment to reach the layout before the check.
            host.Run(0.1f);
            if (Navigator.Main.TopModal is { } view)
                faults.AddRange(Check.Faults(view).Select(fault => $"{window}, {width}x{height}: {fault}"));
        }
        Assert.Empty(faults);
    }

    /// <summary>Each window in turn and all its tabs, for a player who owns everything and meets the same guests every time.</summary>
    private IEnumerable<string> OpenAll()
    {
        // Both random sources start from the same seed each time, so a fault shows up again at the
        // next run.
        GameRandom.Rules.Seed(7);
        GameRandom.Looks.Seed(7);
        QuestManager.Instance.Initialized();
        TestGrants.UnlockAllResource();
        TestGrants.AddCompanions();
        TestGrants.OpenEvents();
        // A copy of the shared dictionary, so that the entries added here don't reach other tests.
        Dictionary<string, Func<Task>> about = new(ViewTests.About)
        {
            // With all that can be done there: fight, sweep, choose the team.
            ["review of a rift"] = OpenRift,
            ["a guest of the tavern"] = () => BuildingModal.Open(ScreenIds.tavern_modal, page: "", guest: 3001),
        };
        foreach (var hero in Tables.GetAllHeroStatsBaseInfo())
            about[$"hero {hero.Id}"] = () => HeroInfoModal.Open(hero.Id);
        foreach (string key in ViewTests.Windows.Select(row => row.Data).Concat(about.Keys))
        {
            // Keys with an entry of their own open through it, the others are loaded by their key
            // alone.
            host.Run(about.GetValueOrDefault(key) ?? (() => Navigator.Main.LoadModalAsync(key)));
            host.Run(0.2f);
            // Some close again without a server.
            if (Navigator.Main.TopModal is { } window)
            {
                yield return key;
                // The names are fixed before the first tap, but each tab is sought anew, since a
                // tap may rebuild the window and its widgets. Tabs that are gone or grey by then
                // are passed over.
                foreach (string tab in Tabs(window.Owner!).Select(tab => tab.Name).Distinct().ToList())
                    if (Tabs(window.Owner!).FirstOrDefault(one => one.Name == tab) is { IsGrey: false } other)
                    {
                        other.Tap();
                        host.Run(0.3f);
                        yield return $"{key}, {tab}";
                    }
            }
            // Closes everything, so that the next window doesn't open on top of this one.
            host.Run(() => Navigator.Main.PopAllModalAsync(animate: false));
        }
    }

    /// <summary>
    /// Opens the review for the first stage of the Xmas rules. The two callbacks do nothing, as the
    /// test is about the look of the window.
    /// </summary>
    private static Task OpenRift()
    {
        var fair = Festival.Find(EventOnlineType.Xmas)!;
        var stage = ((RiftEventConfig)fair.Rules!).StageConfig[0];
        return RiftReview.Open(new(() => { }, new(fair.Key, 1), _ => { }), fair.Type, stage);
    }

    /// <summary>
    /// Goes through the whole tree below the given object, each child before its own children. The
    /// object itself isn't among the results.
    /// </summary>
    private static IEnumerable<Widget> Tabs(SceneObject under) =>
        under
            .Children.SelectMany(child => Tabs(child).Prepend(child))
            .OfType<Widget>()
            .Where(widget => widget.Name.StartsWith("tab "));

    [Theory]
    [InlineData("th-TH", "th")]
    [InlineData("nb-NO pt_BR.UTF-8 en-US", "pt")]
    [InlineData("zh-Hant-HK", "zh-TW")]
    [InlineData("zh-CN", "zh")]
    [InlineData("C.UTF-8", "en")]
    [InlineData("", "en")]
    public void The_game_speaks_the_first_language_of_the_system_that_it_knows(string system, string expected)
    {
        // The languages are tried in the order of the system's list: nb-NO isn't one of the
        // game's, so pt_BR.UTF-8 gives "pt". Region and encoding are dropped, but Traditional
        // Chinese is kept apart as zh-TW.
        Ui.ReadLanguages = () => system.Split(' ');
        Assert.Equal(expected, Player.SettingUserData.CountryCode);
        // A language set by hand wins over the system's list, and the texts follow without being
        // opened again.
        Player.SettingUserData.CountryCode = "de";
        Assert.Equal("de", Player.SettingUserData.CountryCode);
        Assert.Equal("Speichern", LocalizeUtils.GetText("button/save"));
    }

    [GeneratedRegex(@"\{[^}]*\}|\\n")]
    private static partial Regex Place();

    /// <summary>Single letters; tags and places are taken whole.</summary>
    [GeneratedRegex(@"<[^>]*>|\\n|\{[^}]*\}|[A-Za-z]")]
    private static partial Regex Readable();

    /// <summary>"v 1.0", "ID 7", "x10" and "12K" are the same everywhere.</summary>
    [GeneratedRegex("(?<![A-Za-z])(?!(v|ID|x|K|M|B)(?![A-Za-z]))[A-Za-z]+")]
    private static partial Regex Word();
}
