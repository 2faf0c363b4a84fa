using System.ComponentModel;
using System.Globalization;
using System.Numerics;
using System.Reflection;
using Emberhold.App;
using Emberhold.Art;
using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Engine.Desktop;
using Emberhold.Qa;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.Tools;
using SkiaSharp;

// Opens a view in the real window, taps at the given places one after the other, saves a picture and ends:
//   dotnet run --project tools/Look -- Screens/gallery --size 1080x1920 --tap Skills --tap 540,300 --out look.png
// A tap goes to what is named so or says so, or to a place in a window of 1080 by 1920, whatever its size.
// Each waits half a second, or --rest seconds: screens that open something by themselves need more.
// Then --wheel 5 turns the wheel so far in the middle of the window, which slides a list down.
// What sticks out or has too little room is named.
// With --film 8 the sheet shows the middle of the window eight times, --wait
// seconds apart: a whole skill at a glance. Of a screen it shows all.
// With --won 5 a team of five has won the first five maps of the campaign.
// With --events all events are in their fifth day, and with --rich the player owns everything besides.
// Or paints sheets of units and parts without a window; see ArtSheets.
const string usage = """
    Look KEY [--with WORD]... [--size WIDTHxHEIGHT] [--tap NAME|X,Y]... [--wheel NOTCHES] [--rest SECONDS] [--wait SECONDS]
             [--out FILE.png] [--film NUMBER] [--events] [--rich] [--won MAPS] [--server ADDRESS] [--language CODE] [--stay]
    KEY is one of:
    """;

static Vector2 Pair(string text, char between) =>
    text.Split(between) is [var x, var y]
        ? new(float.Parse(x, CultureInfo.InvariantCulture), float.Parse(y, CultureInfo.InvariantCulture))
        : throw new FormatException($"'{text}' should be two numbers with '{between}' between them.");

// The game's own views are found once its assemblies are there, and show what its tables and texts say.
foreach (string part in new[] { "Emberhold.Game", "Emberhold.Content" })
    Assembly.Load(part);
DefaultTables.Open();
LocalizeUtils.Open();

string? key = args.FirstOrDefault(word => !word.StartsWith("--"));
if (key == null)
{
    Console.WriteLine(ArtSheets.Usage);
    Console.WriteLine(usage);
    foreach (string known in ViewBook.Keys.Concat(Emberhold.Qa.TestBattles.Usage))
        Console.WriteLine("  " + known);
    return 1;
}
if (ArtSheets.Save(args) is { } sheet)
{
    Console.WriteLine(sheet);
    return 0;
}
Vector2 size = new(540, 960);
List<string> with = [];
List<string> taps = [];
string file = "look.png",
    server = "",
    language = "en";
float wait = 1,
    rest = 0.5f,
    wheel = 0;
int film = 0,
    won = 0;
bool stays = args.Contains("--stay");
for (int i = 0; i < args.Length - 1; i++)
    switch (args[i])
    {
        case "--size":
            size = Pair(args[++i], 'x');
            break;
        case "--with":
            with.Add(args[++i]);
            break;
        case "--tap":
            taps.Add(args[++i]);
            break;
        case "--wheel":
            wheel = float.Parse(args[++i], CultureInfo.InvariantCulture);
            break;
        case "--wait":
            wait = float.Parse(args[++i], CultureInfo.InvariantCulture);
            break;
        case "--rest":
            rest = float.Parse(args[++i], CultureInfo.InvariantCulture);
            break;
        case "--out":
            file = args[++i];
            break;
        case "--film":
            film = int.Parse(args[++i], CultureInfo.InvariantCulture);
            break;
        case "--won":
            won = int.Parse(args[++i], CultureInfo.InvariantCulture);
            break;
        case "--server":
            server = args[++i];
            break;
        case "--language":
            language = args[++i];
            break;
    }

bool isOpen = false,
    isDone = false;
List<Pixels> shots = [];
double nextShot = 0;
using var window = new GameWindow(new("Look", (int)size.X, (int)size.Y), () => Try().Forget());
window.Shown += () =>
{
    if (film > 0 && Time.RealNow >= nextShot && isOpen)
    {
        nextShot = Time.RealNow + wait;
        shots.Add(window.TakePicture());
        isDone = shots.Count >= film;
    }
    if (!isDone || stays)
        return;
    if (film > 0)
        SaveFilm(shots, file, key!.StartsWith("Screens/"));
    else
        Save(window.TakePicture(), file);
    Console.WriteLine(file);
    window.Exit();
};
window.Run();
return 0;

// A view that can't open has no picture to wait for.
async Task Try()
{
    try
    {
        await Play();
    }
    catch (Exception e)
    {
        Console.Error.WriteLine(e.Message);
        Environment.Exit(1);
    }
}

async Task Play()
{
    // As if the system spoke it.
    Ui.ReadLanguages = () => [language];
    LocalizeUtils.SetLanguage(DeviceUtility.DetectLanguageDevice());
    new SceneObject(nameof(ScreenNavigator), Scene.Root).Add<ScreenNavigator>();
    Player.Complete();
    if (args.Contains("--events") || args.Contains("--rich"))
    {
        TimeManager.Setup(DateTime.UtcNow, isSynced: true);
        TestGrants.OpenEvents();
    }
    QuestManager.Instance.Initialized();
    if (args.Contains("--rich"))
        TestGrants.UnlockAllResource();
    if (args.Contains("--rich"))
        TestGrants.AddCompanions();
    for (int map = 1; map <= won; map++)
        TestGrants.ClearMap(map, DifficultType.Normal);
    if (won > 0)
    {
        TestBattles.MakeTeams([2009, 3005, 3018, 3016, 1009], 40, []);
        // As far as the road brings the keeper by then: the next map is open.
        Player.InfoUserData.PlayerLevel = Tables
            .GetData<AccountLevelConfig>()
            .AccountLevelData.Last(row => row.MapMax <= won + 1)
            .Level;
    }
    if (server != "")
    {
        GameClient.Instance.ServerUrl = server;
        GameLogin.Service = new LocalSignIn(Path.Combine(Path.GetTempPath(), "emberhold-look-identity"));
        await PlayerService.Instance.SetupTimeAndVerify();
    }
    // Windows and messages stand over something.
    bool isWindow = key.EndsWith("_modal"),
        isToast = key.Contains("/toast_");
    if (key.StartsWith(BattleStage.Prefix))
        await BattleStage.Open(key[BattleStage.Prefix.Length..], with);
    else
        await Navigator.Main.ReloadScreenAsync(() => isWindow || isToast ? ViewBook.Make("Screens/gallery") : MakeView());
    if (isWindow)
        await Navigator.Main.OpenAsync<View>(MakeView);
    if (isToast)
        Navigator.Main.ShowToast(MakeView());
    foreach (string tap in taps)
    {
        await Wait.RealSeconds(rest);
        Ui.Tap(PlaceOf(tap));
    }
    if (wheel != 0)
    {
        await Wait.RealSeconds(rest);
        Ui.Wheel(new(Ui.Size.Width / 2, Ui.Size.Height / 2), -wheel);
    }
    isOpen = true;
    if (film > 0)
        return;
    await Wait.RealSeconds(wait);
    foreach (string fault in Check.Faults(Navigator.Main.TopModal ?? Navigator.Main.Screen!).Distinct())
        Console.WriteLine(fault);
    isDone = true;
}

static Vector2 PlaceOf(string tap)
{
    if (char.IsAsciiDigit(tap[0]) && tap.Contains(','))
        return Pair(tap, ',');
    var all = Check.Reachable().Where(thing => thing.Name != "").ToList();
    int found = all.FindIndex(thing => thing.Name.Equals(tap, StringComparison.OrdinalIgnoreCase));
    return found >= 0
        ? all[found].At
        : throw new ArgumentException(
            $"Nothing here is called '{tap}'. There are: {string.Join(", ", all.Select(thing => thing.Name).Distinct())}"
        );
}

// The words are what its constructor asks for, in order.
View MakeView()
{
    if (with.Count == 0 || ViewBook.TypeOf(key) is not { } type)
        return ViewBook.Make(key);
    var given = type.GetConstructors()[0]
        .GetParameters()
        .Select(
            (asked, i) =>
                i < with.Count ? TypeDescriptor.GetConverter(asked.ParameterType).ConvertFromInvariantString(with[i])
                : asked.HasDefaultValue ? asked.DefaultValue
                : throw new ArgumentException($"'{key}' must be told its {asked.Name}, too.")
        );
    return (View)Activator.CreateInstance(type, [.. given])!;
}

static SKImage Image(Pixels picture) =>
    SKImage.FromPixelCopy(new(picture.Width, picture.Height, SKColorType.Rgba8888, SKAlphaType.Opaque), picture.Bytes);

static void Save(Pixels picture, string file)
{
    using var image = Image(picture);
    SaveImage(image, file);
}

static void SaveImage(SKImage image, string file)
{
    using var data = image.Encode(SKEncodedImageFormat.Png, 100);
    using var stream = File.Create(file);
    data.SaveTo(stream);
}

// The middle of each picture, four in a row; of a screen all of it, smaller.
static void SaveFilm(List<Pixels> shots, string file, bool isWhole)
{
    int row = isWhole ? 8 : 4,
        size = Math.Min(shots[0].Width, shots[0].Height);
    SKSizeI part = isWhole ? new(shots[0].Width, shots[0].Height) : new(size, size),
        place = isWhole ? new(part.Width * 3 / 5, part.Height * 3 / 5) : part;
    using var sheet = SKSurface.Create(
        new SKImageInfo(place.Width * Math.Min(row, shots.Count), place.Height * ((shots.Count + row - 1) / row))
    );
    for (int i = 0; i < shots.Count; i++)
    {
        using var image = Image(shots[i]);
        sheet.Canvas.DrawImage(
            image,
            SKRect.Create((image.Width - part.Width) / 2, (image.Height - part.Height) / 2, part.Width, part.Height),
            SKRect.Create(i % row * place.Width, i / row * place.Height, place.Width, place.Height),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
        );
    }
    using var film = sheet.Snapshot();
    SaveImage(film, file);
}
