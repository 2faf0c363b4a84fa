/*
 * Turns the command line into one run of a tool. The words are matched against list patterns:
 * commands that measure become a delegate, which is run on one Measures object, while days,
 * evening, even and campaign start from their own branches. Arguments that fit no pattern print
 * the usage and end with exit code 1; a run that finishes gives 0.
 */
using System.Globalization;
using Emberhold.Content.Config;

// Plays without a window, and measures what heroes, teams and fights are worth. README.md tells how to ask.
const string usage = """
    campaign STAGES [TEAM [EIDOLONS [PET [FILE]]]]   a new player's way, compared with the run that FILE holds
    evening STAGES                                   the first fights of somebody who opens all that is free
    days DAYS [FILE [HOURS]]                         a whole account that looks in at these hours, 7,22
    asked TEAM BATTLE...                             the power that wins half the fights, beside what is asked
    fair FIGHTS TEAM...                              the levels with which campaign-7 or xmas are as hard as they ask
    even FILES                                       the levels with which whole accounts, played by days, lose nowhere for long
    road TEAM FROM TO EVERY [hard]                   stages 1 to 600 with exactly the power that they ask
    heroes RARITY|IDS                                the foes that each hero beats with the same two friends
    skills IDS                                       what each of their skills adds
    deeds IDS                                        how often each is cast, and whom it hits
    helpers eidolons|pets|IDS                        what each adds to three heroes
    labyrinth TEAM LEVELS                            what is left at the end
    bosses TEAM BATTLE...                            how far they wake
    mirror TEAM                                      the ring, against itself
    manners ROUNDS [FILE]                            how everybody behaves in a fight, in all modes
    """;

// Empty words and "-" are dropped, so "1,-,7" gives 1 and 7, and a lone "-" gives an empty list.
// That lets somebody leave out EIDOLONS and still name a PET. Any other word that is no whole
// number throws.
static int[] Ids(string words) =>
    [.. words.Split(',').Where(word => word is not ("" or "-")).Select(word => int.Parse(word, CultureInfo.InvariantCulture))];
static int Number(string word) => int.Parse(word, CultureInfo.InvariantCulture);

// Only chooses; the numbers are parsed when the delegate runs. A pattern must fit the whole line,
// so "asked" without a battle falls through to null, as does "skills" with a second word. For
// heroes, a number also parses as an enum value, so IsDefined is needed to let an id that is no
// defined rarity reach Ids. For road, any ending other than the single word "hard" means normal.
Action<Measures>? measure = args switch
{
    ["asked", var team, .. { Length: > 0 } battles] => with => with.Asked(Ids(team), battles),
    ["fair", var fights, .. { Length: > 0 } teams] => with => with.Fair(fights, [.. teams.Select(Ids)]),
    ["road", var team, var from, var to, var every, .. var hard] => with =>
        with.Road(
            Ids(team),
            Number(from),
            Number(to),
            Number(every),
            hard is ["hard"] ? DifficultType.Hard : DifficultType.Normal
        ),
    ["heroes", var who] => with =>
        with.Heroes(
            Enum.TryParse(who, out RarityType rarity) && Enum.IsDefined(rarity)
                ? UnitTables.Heroes.Where(row => row.Rarity == rarity).Select(row => row.Id)
                : Ids(who)
        ),
    ["skills", var who] => with => with.Skills(Ids(who)),
    ["deeds", var who] => with => with.Deeds(Ids(who)),
    ["helpers", var who] => with =>
        with.Helpers(
            who switch
            {
                "eidolons" => UnitTables.Eidolons,
                "pets" => UnitTables.Pets,
                _ => Ids(who),
            }
        ),
    ["labyrinth", var team, var levels] => with => with.Labyrinth(Ids(team), Ids(levels)),
    ["bosses", var team, .. { Length: > 0 } battles] => with => with.Bosses(Ids(team), battles),
    ["manners", var rounds, .. var file] => with => with.Manners(Number(rounds), file.FirstOrDefault()),
    ["mirror", var team] => with => with.Mirror(Ids(team)),
    _ => null,
};
// Null means either a command handled by the branches below or one that nobody knows, so usage
// must stay the last branch. There campaign fills in what is missing: heroes 1 and 1009, no
// eidolons, no pets and no file.
if (measure != null)
{
    using Measures measures = new();
    measure(measures);
}
else if (args is ["days", var days, .. var more])
{
    using Days account = new();
    // HOURS is found by its place, so it can only be given after a FILE.
    account.Play(Number(days), more.FirstOrDefault(), more.Length > 1 ? Ids(more[1]) : [7, 22]);
}
else if (args is ["evening", var evening])
{
    using Days account = new();
    account.Evening(Number(evening));
}
else if (args is ["even", .. { Length: > 0 } files])
    Walls.Even(files);
else if (args is ["campaign", var stages, .. var with])
    new Newcomer(
        with.Length > 0 ? Ids(with[0]) : [1, 1009],
        with.Length > 1 ? Ids(with[1]) : [],
        with.Length > 2 ? Ids(with[2]) : []
    ).Play(Number(stages), with.ElementAtOrDefault(3));
else
{
    // Also shown when a known command has too few or too many words.
    Console.WriteLine(usage);
    // Lets a calling script tell a mistyped command from a finished run.
    return 1;
}
return 0;
