/*
 * Draws recordings as PNG pictures, so that sound can be judged by eye. Song sets the notes of a
 * score as a piano roll over a spectrogram of the recording, and Effects fills a grid of cells
 * with a small spectrogram and a strip of loudness. Both hand Spectrogram a rectangle and a span
 * of seconds, and both end in Save, which writes the file.
 */
using Emberhold.Art;
using SkiaSharp;

namespace Emberhold.Sound.Checks;

/// <summary>Pictures of sound: the notes of a song over its spectrogram, and sheets of effects.</summary>
public static class Picture
{
    /// <summary>
    /// Hertz at the bottom and top edge of a spectrogram. The scale between them is logarithmic, so
    /// its nine octaves are equally high. Kept as doubles, since an int Lowest would make the
    /// division for the frequency lines a whole-number one.
    /// </summary>
    private const double Lowest = 30,
        Highest = 16000;
    private static readonly SKTypeface Face = SKTypeface.FromFile(ProgramFiles.Font("Roboto-Bold"));

    private static readonly SKColor[] Colours =
    [
        .. new[]
        {
            "#E8432A",
            "#2C8CEB",
            "#3DAE49",
            "#B865F7",
            "#F5A32E",
            "#17A79B",
            "#C0457F",
            "#7A5A3A",
            "#5B667C",
            "#8BC400",
        }.Select(SKColor.Parse),
    ];

    /// <summary>
    /// from and to count beats, and to is cut to the length of the score. from has to stay below
    /// it, since X divides by their difference.
    /// </summary>
    public static void Song(
        Score score,
        string layer,
        Recording recording,
        string path,
        double from = 0,
        double to = double.MaxValue
    )
    {
        to = Math.Min(to, score.Beats);
        const int width = 2000,
            roll = 900,
            height = 1500,
            left = 60;
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        var canvas = surface.Canvas;
        canvas.Clear(SKColors.White);
        float X(double beat) => left + (float)((beat - from) / (to - from) * (width - left));
        // A note counts by its start: one that began before from is left out even if it still
        // sounds. Parts without a layer belong to whichever layer is drawn.
        var notes = score
            .Notes.Where(note => (note.Part.Layer == "" || note.Part.Layer == layer) && note.Beat >= from && note.Beat < to)
            .ToList();
        var pitched = notes.Where(note => note.Part.Octave != 0).ToList();
        double bottom = 30,
            top = 100;
        // Pitch 30 lands at 860 and pitch 100 at 40, so a semitone is 11.7 pixels and the bars, 10
        // high, don't touch their neighbours.
        float Y(double pitch) => (float)(roll - 40 - (pitch - bottom) / (top - bottom) * (roll - 80));
        using var paint = new SKPaint { IsAntialias = true };
        for (int pitch = (int)bottom; pitch <= top; pitch++)
        {
            // The 120 keeps the remainder from going negative: pitch 30 under tonic 38 would give
            // -8, but 112 % 12 is 4.
            if (!score.Song.Mode.Contains((pitch - score.Song.Tonic + 120) % 12))
                continue;
            paint.Color = (pitch - score.Song.Tonic) % 12 == 0 ? SKColor.Parse("#BBBBBB") : SKColor.Parse("#EEEEEE");
            canvas.DrawLine(left, Y(pitch), width, Y(pitch), paint);
        }
        for (double beat = Math.Ceiling(from); beat <= to; beat++)
        {
            bool bar = beat % score.Song.BeatsPerBar == 0;
            paint.Color = SKColor.Parse(bar ? "#888888" : "#E4E4E4");
            canvas.DrawLine(X(beat), 30, X(beat), roll, paint);
            if (bar)
                Write(canvas, $"{beat / score.Song.BeatsPerBar + 1:0}", X(beat) + 2, roll - 4, 13, SKColors.Gray);
        }
        foreach (var (beat, chord) in score.Chords.Where(chord => chord.Beat >= from && chord.Beat < to))
            Write(canvas, chord.Name, X(beat) + 2, 26, 15, SKColors.Black);
        var parts = score.Song.Parts.Where(part => part.Layer == "" || part.Layer == layer).ToList();
        for (int i = 0; i < parts.Count; i++)
        {
            // The colours start over after ten parts.
            var colour = Colours[i % Colours.Length];
            Write(canvas, parts[i].Name, left + 90 * i, 12, 13, colour);
            foreach (var note in notes.Where(note => note.Part == parts[i]))
            {
                // Alpha runs from 90 for force 0 to 240 for force 1; anything louder is held
                // there, as a byte would overflow.
                paint.Color = colour.WithAlpha((byte)(90 + 150 * Math.Min(1, note.Force)));
                // Two pixels less than its length keep repeated notes apart, and at least three
                // keep a short one visible.
                canvas.DrawRoundRect(
                    X(note.Beat),
                    Y(note.Pitch) - 5,
                    Math.Max(3, X(note.Beat + note.Beats) - X(note.Beat) - 2),
                    10,
                    3,
                    3,
                    paint
                );
            }
        }
        // Beats become seconds: at tempo 120, beat 64 is second 32. The tail is added only when
        // the picture reaches the end; comparing doubles exactly works because Math.Min hands back
        // score.Beats itself.
        double a = from * 60 / score.Song.Tempo,
            b = to * 60 / score.Song.Tempo + (to == score.Beats ? score.Song.Tail : 0);
        Spectrogram(canvas, SKRect.Create(left, roll + 10, width - left, height - roll - 20), recording, a, b);
        Save(surface, path);
    }

    public static void Effects(IEnumerable<(string Name, Recording Recording)> effects, string path)
    {
        // The sequence may record each effect as it is read, so it is read just once.
        var all = effects.ToList();
        const int columns = 10,
            wide = 200,
            high = 190;
        // Rows are rounded up: 23 effects need (23 + 9) / 10 = 3.
        using var surface = SKSurface.Create(new SKImageInfo(columns * wide, (all.Count + columns - 1) / columns * high));
        var canvas = surface.Canvas;
        canvas.Clear(SKColors.White);
        using var paint = new SKPaint { Color = SKColor.Parse("#2C8CEB"), IsAntialias = true };
        for (int i = 0; i < all.Count; i++)
        {
            var (name, recording) = all[i];
            float x = i % columns * wide + 4,
                y = i / columns * high;
            double seconds = recording.Seconds;
            Write(canvas, $"{name} {seconds:0.00}", x, y + 13, 13, SKColors.Black);
            Spectrogram(canvas, SKRect.Create(x, y + 18, wide - 8, 125), recording, 0, seconds);
            for (int column = 0; column < wide - 8; column++)
            {
                // One slice of the left channel for each of 192 columns, at least one sample long.
                // The product needs a long, as an int would overflow beyond some 11 million
                // samples.
                var part = recording.Left.AsSpan(
                    (int)((long)column * recording.Left.Length / (wide - 8)),
                    Math.Max(1, recording.Left.Length / (wide - 8))
                );
                float most = 0;
                foreach (float sample in part)
                    most = Math.Max(most, Math.Abs(sample));
                canvas.DrawLine(x + column, y + 165 - 20 * most, x + column, y + 166 + 20 * most, paint);
            }
        }
        Save(surface, path);
    }

    /// <summary>
    /// Each column of pixels is the spectrum of 4096 samples around its moment. Samples before the
    /// start or after the end count as silence.
    /// </summary>
    private static void Spectrogram(SKCanvas canvas, SKRect place, Recording recording, double from, double to)
    {
        const int size = 4096;
        int width = (int)place.Width,
            height = (int)place.Height;
        float[] both = [.. recording.Left.Zip(recording.Right, (l, r) => (l + r) / 2)];
        using var bitmap = new SKBitmap(width, height);
        var window = new float[size];
        for (int x = 0; x < width; x++)
        {
            int middle = (int)((from + (to - from) * x / width) * Source.Rate);
            for (int i = 0; i < size; i++)
                window[i] = middle - size / 2 + i is var at && at >= 0 && at < both.Length ? both[at] : 0;
            double[] power = Spectrum.Of(window);
            for (int y = 0; y < height; y++)
            {
                // Rows are counted downwards, so y + 1 is the lower frequency. Low rows can be
                // narrower than one bin of the spectrum; the Max gives them one to read.
                double low = At(y + 1),
                    high = Math.Max(low + 1, At(y));
                double most = 0;
                for (int i = (int)low; i < high && i < power.Length; i++)
                    most = Math.Max(most, power[i]);
                // -95 dB becomes 0 and -20 dB becomes 1. The tiny addend keeps the logarithm of
                // silence finite.
                bitmap.SetPixel(x, y, Heat((10 * Math.Log10(most + 1e-12) + 95) / 75));
            }
        }
        double At(int y) => Lowest * Math.Pow(Highest / Lowest, 1 - (double)y / height) * size / Source.Rate;
        canvas.DrawBitmap(bitmap, place.Left, place.Top, SKSamplingOptions.Default);
        using var line = new SKPaint { Color = SKColors.White.WithAlpha(60) };
        foreach (int frequency in new[] { 60, 120, 250, 500, 1000, 2000, 5000, 10000 })
        {
            // The inverse of At: 250 Hz lies about a third of the way up.
            float y = place.Top + (float)(height * (1 - Math.Log(frequency / Lowest) / Math.Log(Highest / Lowest)));
            canvas.DrawLine(place.Left, y, place.Right, y, line);
            // Labels stand left of the picture, which in a sheet of effects would be the
            // neighbouring cell.
            if (place.Width > 500)
                Write(canvas, $"{frequency}", place.Left - 44, y + 4, 12, SKColors.Gray);
        }
    }

    /// <summary>
    /// From black through green to a pale yellow: 0.5 gives hue 150 at a lightness of about 39.
    /// </summary>
    private static SKColor Heat(double value)
    {
        value = Math.Clamp(value, 0, 1);
        return SKColor.FromHsl((float)(260 - 220 * value), 90, (float)(95 * Math.Pow(value, 1.3)));
    }

    private static void Write(SKCanvas canvas, string text, float x, float y, float size, SKColor colour)
    {
        using var font = new SKFont(Face, size);
        using var paint = new SKPaint { Color = colour, IsAntialias = true };
        canvas.DrawText(text, x, y, SKTextAlign.Left, font, paint);
    }

    /// <summary>
    /// Replaces a file of that name; its folder has to exist.
    /// </summary>
    private static void Save(SKSurface surface, string path)
    {
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 90);
        using var file = File.Create(path);
        data.SaveTo(file);
    }
}
