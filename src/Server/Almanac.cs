/*
 * Works out from the date alone which live events are on, and packs them with a few settings into
 * JSON texts by key. Configuration asks Events for the schedules and lets a file of overrides
 * replace values last. Events joins three sources: the fixed list, the yearly table that Run turns
 * into dated runs, and a rotation by fortnight. The event numbers become keys of one dictionary,
 * which throws on a repeated key, so no number may come from two sources.
 */
using System.Text.Json;
using Emberhold.Protocol;

namespace Emberhold.Server;

/// <summary>The year of live events, and with it the remote configuration that every client fetches.</summary>
public static class Almanac
{
    /// <summary>
    /// These numbers go out as EventType and as keys within event_config, so changing one changes
    /// what clients read.
    /// </summary>
    private const int Arena = 1,
        Tower = 2,
        Halloween = 3,
        SkinBundle = 4,
        WorldBoss = 5,
        Xmas = 7,
        LunarNewYear = 8,
        Spring = 9,
        Labyrinth = 10,
        Summer1 = 11,
        Summer2 = 12,
        HeroEvent = 13,
        GoldenFall = 14,
        MidAutumn = 15,
        BlackFriday = 16,
        BirthDay = 17,
        Soulbound = 18,
        Eidolon = 19,
        Newbie = 20;

    private static readonly int[] Always = [Arena, Tower, WorldBoss, Labyrinth, Newbie];

    /// <summary>Event, first day, number of days.</summary>
    private static readonly (int Event, int Month, int Day, int Days)[] Year =
    [
        (HeroEvent, 1, 8, 10),
        (SkinBundle, 1, 18, 7),
        (LunarNewYear, 1, 25, 18),
        (Soulbound, 2, 18, 14),
        (Spring, 3, 10, 21),
        (BirthDay, 4, 8, 7),
        (SkinBundle, 4, 15, 7),
        (Eidolon, 4, 22, 14),
        (HeroEvent, 5, 12, 10),
        (SkinBundle, 5, 23, 12),
        (Summer1, 6, 5, 21),
        (Summer2, 7, 5, 14),
        (SkinBundle, 7, 20, 13),
        (Soulbound, 8, 3, 14),
        (GoldenFall, 8, 25, 21),
        (MidAutumn, 9, 18, 14),
        (SkinBundle, 10, 3, 13),
        (Halloween, 10, 17, 18),
        (SkinBundle, 11, 5, 14),
        (BlackFriday, 11, 20, 10),
        (Xmas, 12, 12, 22),
    ];

    /// <summary>From 3001 on. They take turns at the tavern.</summary>
    private const int LegendaryHeroes = 32;

    /// <summary>
    /// Picked by the remainder of the fortnight's number: adding, removing or moving a pair shifts
    /// at once which one is on.
    /// </summary>
    private static readonly int[] EidolonPairs = [990108, 990206, 990307, 990405, 990910, 991112, 991314];

    /// <summary>Texts by key, each a piece of JSON.</summary>
    public static Dictionary<string, string> Configuration(DateTimeOffset now, string overrides)
    {
        var values = new Dictionary<string, string>
        {
            ["version_update"] = """{"version_game":0,"version_feature":0}""",
            ["setting_code_enable"] = "true",
            ["skip_all_tut"] = "true",
            ["event_config"] = JsonSerializer.Serialize(
                new { eventConfig = Events(now).ToDictionary(entry => $"{entry.EventType}") },
                Wire.Json
            ),
        };
        // An override replaces the whole value of its key or adds a new key; one for event_config
        // takes the place of the full calendar. GetRawText keeps the JSON as written, quotes
        // included.
        if (overrides != "" && File.Exists(overrides))
            foreach (
                var (key, value) in JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(File.ReadAllText(overrides))!
            )
                values[key] = value.GetRawText();
        return values;
    }

    /// <summary>
    /// Of a yearly event only the run that began last is given, even when it is over, until the
    /// next begins: on 10 June that is still the SkinBundle of 23 May, on 2 January the Xmas of the
    /// year before.
    /// </summary>
    public static IEnumerable<EventSchedule> Events(DateTimeOffset now)
    {
        foreach (int type in Always)
            yield return new()
            {
                EventType = type,
                IsLive = true,
                StartTime = -1,
            };
        // The run that is on, else the next one: what is over must stay known for a while, so that its leftovers are cleared.
        foreach (
            var runs in Year.SelectMany(run => new[] { -1, 0, 1 }.Select(offset => Run(run, now.Year + offset)))
                .GroupBy(run => run.EventType)
        )
            yield return runs.OrderBy(run => run.StartTime).LastOrDefault(run => run.StartTime <= now.ToUnixTimeSeconds())
                ?? runs.MinBy(run => run.StartTime)!;

        // Two heroes and a pair of eidolons at a time are easier to meet.
        long fortnight = now.ToUnixTimeSeconds() / (14 * ServerSettings.Day),
            start = fortnight * 14 * ServerSettings.Day;
        // Fortnight 1000 gives 2000 % 32 = 16, so heroes 3017 and 3018, and 1000 % 7 = 6, the last
        // pair. All 32 heroes have had their turn after 16 fortnights.
        foreach (
            int type in new[]
            {
                3001 + (int)(fortnight * 2 % LegendaryHeroes),
                3001 + (int)((fortnight * 2 + 1) % LegendaryHeroes),
                EidolonPairs[fortnight % EidolonPairs.Length],
            }
        )
            yield return new()
            {
                EventType = type,
                SeasonId = (int)fortnight,
                IsLive = true,
                StartTime = start,
                EndTime = start + 14 * ServerSettings.Day,
            };
    }

    /// <summary>
    /// A SkinBundle's season is its row's place among its kind, 0 to 5, so a row put in between
    /// shifts the later ones. Others count months: December 2025 is 24312, January 2026 is 24313.
    /// </summary>
    private static EventSchedule Run((int Event, int Month, int Day, int Days) run, int year)
    {
        // Midnight UTC. A day that some years lack, such as 29 February, would throw here.
        long start = new DateTimeOffset(year, run.Month, run.Day, 0, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds();
        // The wardrobe has other outfits each time, the same ones every year.
        int season =
            run.Event == SkinBundle
                ? Year.Where(other => other.Event == SkinBundle).ToList().IndexOf(run)
                : year * 12 + run.Month;
        return new()
        {
            EventType = run.Event,
            SeasonId = season,
            IsLive = true,
            StartTime = start,
            EndTime = start + run.Days * ServerSettings.Day,
        };
    }
}
