using System.Numerics;
using Emberhold.Art;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>How a figure is seen, and the puppet that takes its poses. Nothing of this runs until somebody draws it.</summary>
internal sealed class FigureView
{
    /// <summary>Thickness of an outline, in units, and the directions in which ink is laid to make it.</summary>
    private const float Thick = 3.4f;
    private static readonly Vector2[] Around = [.. Enumerable.Range(0, 8).Select(i => new Vector2(MathF.Cos(i * MathF.PI / 4), MathF.Sin(i * MathF.PI / 4)) * Thick)];

    private static readonly Vector4 Ink = Light(Inks.Unit);

    private readonly Playing[] playing = new Playing[8];
    private readonly float age = GameRandom.Looks.Float(0, 10);
    private Puppet? puppet;
    private bool melts;

    /// <summary>Time that passed since the last pose.</summary>
    public float Unseen { get; set; }

    /// <summary>A new clip begins: the last pose melts into it.</summary>
    public void Melt() => melts = true;

    public void Draw(FigurePlayer player, string look, Pen pen)
    {
        var plates = FigurePlates.Of(look, pen.Fineness);
        if (pen.IsScout)
        {
            Pictures.Expect(plates.Work);
            return;
        }
        // Usually long done: whoever shows a figure asked for it before.
        plates.Work.Wait();
        TakePose(player, plates.Figure);

        var state = pen.State;
        if (player.FacesLeft) pen.Transform(Matrix3x2.CreateScale(-1, 1));
        float alpha = player.Tint.Alpha / 255f * state.Alpha;
        var pose = puppet!.Pose;
        var area = plates.Figure.Standing;
        area.Inflate(area.Width / 2, area.Height / 2);
        if (alpha < 1) pen.Open(area, alpha);
        var all = pose.Behind ? plates.Behind : plates.Front;
        var tint = Light(player.Tint.WithAlpha(255));

        if (player.Outline.Alpha > 0)
            foreach (var way in Around) Lay(pen, plates, all, pose, Light(player.Outline), way);
        Lay(pen, plates, all, pose, Ink * tint, default);
        foreach (ref readonly var plate in all.AsSpan())
            pen.Plate(plates.Sheet, pose.EyesClosed ? plate.Closed : plate.Paint, plates.Scale, pose.Places[plate.Bone], tint);
        if (alpha < 1) pen.Close();
        else if (player.Flash.Alpha > 0)
        {
            bool veil = player.Flash.Alpha < 255;
            if (veil) pen.Open(area, player.Flash.Alpha / 255f);
            Lay(pen, plates, all, pose, Light(player.Flash.WithAlpha(255)), default);
            if (veil) pen.Close();
        }
        pen.State = state;
    }

    /// <summary>The soft shadow on the ground: it gets small when the figure leaps.</summary>
    public void DrawShadow(FigurePlayer player, Pen pen)
    {
        if (pen.IsScout || puppet == null) return;
        var figure = puppet.Figure;
        var (x, wider) = figure.Body.Shadow(puppet.Pose);
        if (player.FacesLeft) x = -x;
        float reach = figure.Rig.Shadow, high = Math.Min(wider, 1);
        foreach (var (width, height, opacity) in ((float, float, byte)[])[(0.92f, 0.29f, 66), (0.64f, 0.185f, 96)])
            pen.Oval(new(x - reach * width * wider, -reach * height * high, x + reach * width * wider, reach * height * high), new(28, 20, 80, (byte)(opacity * player.Tint.Alpha / 255)));
    }

    private void TakePose(FigurePlayer player, Art.Figure figure)
    {
        if (puppet?.Figure != figure) (puppet, melts) = (new(figure, age), false);
        if (melts) puppet.Melt();
        melts = false;
        int count = 0;
        Vector2 wind = default;
        for (int i = 0; i < player.TrackCount && count < playing.Length; i++)
        {
            if (player[i] is not { } now) continue;
            playing[count++] = new(now.Motion, now.Share);
            wind -= now.Motion.Clip.Stride * (now.Rate / now.Length);
        }
        puppet.Move(playing.AsSpan(0, count), Unseen, wind);
        Unseen = 0;
    }

    private static void Lay(Pen pen, FigurePlates plates, BakedPlate[] all, Pose pose, Vector4 colour, Vector2 way)
    {
        foreach (ref readonly var plate in all.AsSpan())
        {
            var place = pose.Places[plate.Bone];
            place.Translation += way;
            pen.Plate(plates.Sheet, plate.Ink, plates.Scale, place, colour);
        }
    }

    private static Vector4 Light(SKColor colour)
    {
        float alpha = colour.Alpha / 255f;
        return new(colour.Red / 255f * alpha, colour.Green / 255f * alpha, colour.Blue / 255f * alpha, alpha);
    }
}
