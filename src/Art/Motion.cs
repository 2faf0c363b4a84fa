using System.Collections.Concurrent;

namespace Emberhold.Art;

/// <summary>What a clip reports on its way: the blow, a leap, the start of a warning. Its value is a time in seconds.</summary>
public readonly record struct Cue(float Time, string Name, float Value);

/// <summary>A clip as a unit plays it: timed by its weight, aimed, with all that happens on the way.</summary>
public sealed record Motion(string Name, Clip Clip, Aim Aim, float Seconds, Cue[] Cues)
{
    public bool Behind => Clip.Behind || Aim.Behind;

    /// <summary>Shows only how the clip ends: lying, stunned.</summary>
    public bool Stays { get; init; }

    /// <summary>How long the bones move. After that the last pose stays until the time is over.</summary>
    public float Moving { get; init; } = Seconds;

    /// <summary>How far into it we are after some seconds.</summary>
    public float ShareAt(float seconds, bool loops) => Stays ? 1 : loops ? seconds / Moving % 1 : Math.Min(1, seconds / Moving);
}

/// <summary>
/// What a unit can play, how long it takes and what happens when. It knows no drawing: battles run without a window, and are in time.
/// Bodies of one rig, build and weapon share one.
/// </summary>
public sealed class Moves(Rig rig, string build, string weapon, IReadOnlyDictionary<string, string> ownCues)
{
    /// <summary>Warnings on the ground fill up from here until the blow. Skills of one unit listen to different ones.</summary>
    private static readonly string[] Warnings = ["cast_time", "cast_time_1", "cast_time_2"];

    /// <summary>Clips that carry a unit to another place say so when it sets off, with the seconds in the air.</summary>
    private static readonly string[] Leaps = ["jump", "dash"];

    private const float Leap = 0.4f;
    private const string Lasts = "lasts=";

    private readonly ConcurrentDictionary<string, Motion?> known = [];

    public string Weapon => weapon;
    public Rig Rig => rig;
    public float Weight { get; } = rig.Build(build).Weight;

    /// <summary>The motion for a name that the game asks for, or null when nothing answers to it.</summary>
    public Motion? this[string name] => known.TryGetValue(name, out var motion) ? motion : known.GetOrAdd(name, Find(name));

    private Motion? Find(string name)
    {
        if (rig.Find(name, weapon) is not var (clip, aim)) return null;
        string[] own = ownCues.TryGetValue(name, out string? row) ? Text.Words(row) : [];
        // Heavy ones take their time.
        float moving = Math.Max(0.05f, clip.Seconds * Weight), seconds = Math.Max(moving, own.Where(word => word.StartsWith(Lasts)).Select(word => Text.Number(word[Lasts.Length..])).FirstOrDefault());

        List<Cue> cues = [.. clip.Keys.Where(key => key.Event != null).Select(key => new Cue(key.Time * moving / seconds, key.Event == "" ? name : key.Event!, 0))];
        float blow = cues.Count > 0 ? cues[0].Time : 0;
        if (name.StartsWith("skill")) cues.AddRange(Warnings.Select(warning => new Cue(0, warning, blow * seconds)));
        foreach (string leap in Leaps)
            if (name.StartsWith(leap)) cues.Add(new(0, leap, Leap));
        cues.AddRange(own.Where(word => word.Contains('@')).Select(word => OwnCue(word, blow, seconds)));
        return new(name, clip, aim, seconds, [.. cues.OrderBy(cue => cue.Time)]) { Stays = ClipNames.Stays(name), Moving = moving };
    }

    private static Cue OwnCue(string word, float blow, float seconds)
    {
        string[] pieces = word.Split('@', '=');
        float time = Text.Number(pieces[1]) / 100;
        return new(time, pieces[0], pieces.Length > 2 ? Text.Number(pieces[2]) : Math.Max(0, blow - time) * seconds);
    }
}

/// <summary>The names that the game asks for, and the clips that answer to them.</summary>
public static class ClipNames
{
    /// <summary>Who stands in for a clip that a body doesn't have.</summary>
    private static readonly Dictionary<string, string> Relatives = new()
    {
        ["attack_melee"] = "cast", ["attack_range"] = "cast", ["attack"] = "attack_melee", ["cast"] = "attack_melee",
        ["skill"] = "cast", ["skill_1"] = "attack_melee_2", ["skill_2"] = "cast", ["skill_3"] = "cast", ["skill_4"] = "attack_range",
        ["skill_active"] = "skill_2", ["skill_passive"] = "skill_2", ["summon"] = "skill_2", ["heal"] = "skill_2", ["transform"] = "skill_4",
        ["transform_start"] = "transform", ["transform_end"] = "transform",
        ["earn_wood"] = "earn", ["earn_stone"] = "earn", ["earn"] = "attack_melee",
        ["jump"] = "run", ["jump_start"] = "jump", ["idle_to_fly"] = "jump", ["fly_to_idle"] = "jump",
        ["move"] = "run", ["fly"] = "run", ["dash"] = "run", ["run_xmas"] = "run",
        ["idle_no_fx"] = "idle", ["idle_show"] = "idle", ["appear_standby"] = "idle", ["stun_to_idle"] = "idle", ["end"] = "idle", ["loop"] = "idle",
        ["appear"] = "idle", ["appear_standup"] = "appear", ["spawn"] = "appear", ["show"] = "appear", ["start"] = "appear", ["wake_up"] = "appear",
        ["success"] = "victory", ["victory"] = "cast", ["stage_clear"] = "victory", ["upgrade_completed"] = "success",
        ["stun"] = "hurt", ["stun_start"] = "hurt", ["stun_loop"] = "stun", ["die_loop"] = "die", ["hurt"] = "idle", ["die"] = "hurt", ["fidget"] = "idle",
    };

    /// <summary>Layers of light that the game plays on top: our units glow by themselves.</summary>
    public static bool IsLayer(string name) => name is "fx" or "detail" || name.StartsWith("vfx") || name.StartsWith("fx_");

    public static bool Stays(string name) => name == "die_loop";

    /// <summary>The clip by that name, then without its numbers, then its relatives.</summary>
    public static IEnumerable<string> For(string name)
    {
        HashSet<string> seen = [];
        for (string? next = name; next != null && seen.Add(next);)
        {
            yield return next;
            next = Relatives.TryGetValue(next, out var relative) ? relative : Numberless(next);
        }
    }

    private static string? Numberless(string name) => name.LastIndexOf('_') is var cut and > 0 && name[(cut + 1)..].All(char.IsDigit) ? name[..cut] : null;
}
