/*
 * Plays the clips of all looks outside the group "things" and gathers each mistake as a line of
 * text, so that one run shows them all. The test picks one figure for each set of moves; Mistakes
 * steps through a clip bone by bone and compares neighbouring frames. For the feet in "idle",
 * HeightOf poses a whole puppet.
 */
using System.Numerics;
using Emberhold.Art;

namespace Emberhold.Tests;

/// <summary>Finds what is easily overlooked in clips: a blow without its event, a loop that jerks, a foot that leaves the ground.</summary>
public sealed class ClipTests
{
    /// <summary>How far a bone may turn and move within a frame: always, and in the moment of a blow.</summary>
    private static readonly (float Degrees, float Way) Calm = (45, 45), Strike = (90, 110);

    /// <summary>
    /// The first part yields 24 names, such as "attack_melee", "attack_melee_90" and
    /// "attack_range_3_270". A clip listed here must have a cue of its own name; those in Others
    /// need none.
    /// </summary>
    private static readonly string[] Blows =
    [
        .. from attack in new[] { "attack_melee", "attack_range" }
           from number in new[] { "", "_1", "_2", "_3" }
           from aim in new[] { "", "_90", "_270" }
           select attack + number + aim,
        "skill_1", "skill_2", "skill_3", "skill_4", "skill_2_1", "earn_wood", "earn_stone",
    ];

    private static readonly string[] Others =
        ["idle", "fidget", "run", "run_90", "run_270", "appear", "hurt", "die", "die_loop", "stun_start", "stun_loop", "victory", "success", "transform_start", "jump", "fx"];

    [Fact]
    public void Every_unit_moves_well_in_every_clip()
    {
        List<string> reports = [];
        LookBook book = new(ArtFolder.Path, reports.Add);
        // Units that move alike are looked at once.
        var mistakes =
            (from look in book.Groups.Where(file => file.Key != "things").SelectMany(file => file.Value)
             let figure = book.FigureOf(look.Id)
             group (look, figure) by figure.Body.Moves into alike
             from clip in Blows.Concat(Others)
             from mistake in Mistakes(alike.First().figure, clip)
             select $"{alike.First().look.Name} ({alike.First().look.Body} {alike.First().look.Build}), {clip}: {mistake}").ToList();
        // Checked only after the query has run to its end, because the book can still report while
        // figures are made.
        Assert.Empty(reports);
        Assert.True(mistakes.Count == 0, string.Join('\n', mistakes));
    }

    private static IEnumerable<string> Mistakes(Figure figure, string clip)
    {
        var body = figure.Body;
        if (body.Moves[clip] is not { } motion)
        {
            yield return "nothing answers to it.";
            yield break;
        }
        if (Blows.Contains(clip) && motion.Cues.All(blow => blow.Name != clip)) yield return "no key says ! when the blow falls.";

        // Sixty steps for each unit of Moving, and one more: 0.5 gives 31. There is at least one,
        // so the divisions below never meet zero.
        int frames = (int)(motion.Moving * 60) + 1;
        foreach (var track in body.Tracks(motion))
        {
            string name = body.NameOf(track.Bone);
            // From the last pose back to the first; only clips that loop must have them nearly
            // equal.
            var gap = track.At(0).WayTo(track.At(1));
            if (motion.Clip.Loops && (Math.Abs(gap.Degrees) > 1 || Way(gap) > 1)) yield return $"{name} jumps where the loop closes.";
            for (int i = 1; i <= frames; i++)
            {
                float time = i / (float)frames;
                // Times are shares of the clip. Around a cue at 0.5 the wider limit holds between
                // 0.3 and 0.55, whichever cue it is.
                var limit = motion.Cues.Any(blow => time > blow.Time - 0.2f && time < blow.Time + 0.05f) ? Strike : Calm;
                var turn = track.At(time) - track.At((i - 1f) / frames);
                if (Math.Abs(turn.Degrees) <= limit.Degrees && Way(turn) <= limit.Way) continue;
                yield return $"{name} turns {turn.Degrees:0} degrees and moves {Way(turn):0} within a frame, at {time * 100:0}%.";
                // One line for each bone is enough; without this a single bad curve could fill the
                // report.
                break;
            }
        }
        // Standing feet may stray by at most 1 from where they were drawn, upwards or downwards.
        if (clip == "idle")
            foreach (var leg in figure.Rig.Limbs.Where(limb => limb.Stands))
                if (Enumerable.Range(0, frames).Any(i => Math.Abs(HeightOf(leg.End, figure, motion, i / (float)frames)) > 1)) yield return $"{body.NameOf(leg.End)} leaves the ground.";
    }

    private static float Way(Turn turn) => new Vector2(turn.X, turn.Y).Length();

    /// <summary>How high a foot is above where it was drawn.</summary>
    private static float HeightOf(int foot, Figure figure, Motion motion, float share)
    {
        // A new puppet for each sample, so nothing of an earlier pose carries over.
        Puppet puppet = new(figure);
        puppet.Move([new(motion, share)], 0);
        // Y grows downwards, so a raised foot gives a positive number.
        return figure.Body.At(foot, figure.Body.Drawn).Y - figure.Body.At(foot, puppet.Pose).Y;
    }
}
