/*
 * Lays out effects in a grid on a green ground and plays each one over and over. Pushed turns the
 * patterns into effect names and makes a unit for each, with a figure on it unless the name starts
 * with "shot-". A Repeater on the unit then starts the effect anew whenever the last one is gone.
 */
using System.IO.Enumeration;
using System.Numerics;
using Emberhold.Art;
using Emberhold.Engine;
using SkiaSharp;

namespace Emberhold.Tools;

/// <summary>Effects on units, again and again: "--with hit-*,heal --with 3001,4001".</summary>
[View("Look/effects")]
public sealed class EffectStage(string patterns = "*", string looks = "heroes-c") : View
{
    private const int Columns = 5;

    public override Widget Build() => new Column();

    protected override void Pushed()
    {
        var stage = new SceneObject("stage", Scene.Root);
        Lifetime.OnEnd(stage.Destroy);
        new SceneObject("meadow", stage).Add<Meadow>();
        string[] wanted = patterns.Split(',');
        // A word without a star is taken as it stands, without a look into the book. The cap of 40
        // makes at most eight rows.
        string[] names = [.. wanted.SelectMany(pattern => pattern.Contains('*')
            ? new EffectBook(Path.Combine(ArtBaker.Book.Folder, "effects")).Names.Where(name => FileSystemName.MatchesSimpleExpression(pattern, name)) : [pattern]).Take(40)];
        var all = ArtBaker.Book.Select(looks);
        for (int i = 0; i < names.Length; i++)
        {
            // Item 7 lands in column 2 of row 1, at (0, 4.6). Odd ones are mirrored, so neighbours
            // in a row face opposite ways.
            var unit = new SceneObject(names[i], stage) { Position = new((i % Columns - 2) * 2.1f, 7 - i / Columns * 2.4f), Scale = new(i % 2 == 0 ? 1 : -1, 1) };
            if (!names[i].StartsWith("shot-"))
            {
                unit.Add<FigureVisual>();
                unit.Get<FigurePlayer>()!.Look = all[i % all.Count].Id;
                unit.Get<FigurePlayer>()!.Play("idle", loop: true);
            }
            unit.Add(new Repeater(names[i]));
        }
    }

    private sealed class Repeater(string name) : Component
    {
        private PlayingEffect? effect;
        private float age;

        protected override void Frame()
        {
            age += Time.Delta;
            // Speed 3 while turning 3 radians a second makes a circle of radius 1, once round in
            // about 2.1 seconds.
            if (name.StartsWith("shot-")) Owner.Position += new Vector2(MathF.Cos(age * 3), MathF.Sin(age * 3)) * (3 * Time.Delta);
            if (!effect.Exists()) effect = Effects.Play(name, Owner, aim: name.StartsWith("beam") || name.StartsWith("chain") || name.StartsWith("warn") ? new Vector2(1.6f, 0.5f) : default);
        }
    }

    private sealed class Meadow : Visual
    {
        public Meadow() => Order = -100;

        protected override void Draw(Pen pen) => pen.Round(new(-2000, -2000, 2000, 2000), 0, SKColor.Parse("#8CC94F"));
    }
}
