/*
 * Supplies a complete figure from text held in constants: a rig with its clips, a drawing and a
 * set of colours. Moves is built once from the rig text and shared by the figures made here, while
 * each call to Figure hands the drawing to the caller's reader and takes the caller's palette.
 */
namespace Emberhold.Art;

/// <summary>Who appears where a unit's own data is broken: a surprised sack. It is part of the program, so nothing can be missing.</summary>
internal static class StandIn
{
    /// <summary>
    /// The closing quotes set the margin: the columns before them are cut from each row, and only
    /// the extra indent of the key rows under a clip stays.
    /// </summary>
    private const string Body = """
        height 130
        shadow 46
        bone root - 0,0
        bone body root 0,0
        face body -65,-130 130
        gait 45 26 root 0
        slot body
        clip idle 1.5 loop
          50  body:0,0,0,1.04,0.95
        clip run 0.5 loop stride 120
          0   body:6,0,0,1.1,0.88
          45  body:-4,0,0,0.92,1.1
          100 body:6,0,0,1.1,0.88
        clip attack_melee 0.6
          26  body:-16,-12,0
          38  ! body:20,26,-8
          60  body:8,18,0
        clip cast 0.8
          30  body:0,0,0,1.16,0.8
          46  ! body:0,0,-24,0.92,1.14
          62  body:0,0,0,1.1,0.88
        clip hurt 0.3 closed
          30  body:-14,-10,0
        clip die 0.9 closed
          40  body:-60,0,0
          55  body:-88,0,0
          100 body:-88,0,0
        """;

    /// <summary>
    /// Its classes leather, trim and eye have their colours in Colours, so rename them in both.
    /// </summary>
    private const string Drawing = """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="-50 -125 100 130">
          <g id="body">
            <polygon class="leather" points="-34,-2 -44,-30 -34,-66 -14,-84 -24,-104 -4,-98 14,-108 16,-84 36,-62 44,-28 32,-2 0,3"/>
            <polyline class="trim" stroke-width="5" points="-17,-84 0,-80 17,-84"/>
            <ellipse class="eye glossy" cx="-4" cy="-44" rx="8" ry="11"/>
            <ellipse class="eye glossy" cx="20" cy="-44" rx="7" ry="10"/>
            <ellipse class="flat" fill="#4A2230" cx="9" cy="-22" rx="5" ry="6"/>
          </g>
        </svg>
        """;

    public const string Colours = """
        .main { color: #3F73C9 }
        .leather { color: #8A5533 }
        .trim { color: #F4BE45; --finish: metal }
        .skin { color: #FFD9BC; --finish: skin }
        .gem { color: #46D3F5; --finish: gem }
        .eye { color: #3E8FD8 }
        """;

    /// <summary>
    /// No cues of its own are given, so each motion lasts as long as its clip and weight say.
    /// </summary>
    public static Moves Moves { get; } = new(Rig.Parse(Body), "", "rest", new Dictionary<string, string>());

    public static Figure Figure(PartReader parts, Palette palette) =>
        new(Moves, "", 0, palette, [parts.Parse("stand-in", Drawing)]);
}
