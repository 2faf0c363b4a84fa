using System.Numerics;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>
/// A thing on a map. Trees can be felled, mines broken and chests opened;
/// all of them come back. Tweens of its object turn and stretch it.
/// </summary>
public sealed class Prop : Visual
{
    private static readonly string[] Afterwards = ["-stump", "-broken", "-open"];

    private readonly PropPictures? pictures;
    private readonly int tint;
    private readonly bool deep;
    private Painted? picture;

    /// <summary>In the colours of the map that is played.</summary>
    public Prop(string part)
        : this(null, part) { }

    internal Prop(PropPictures? pictures, string part, int tint = 0, bool deep = false)
    {
        (this.pictures, this.tint, this.deep) = (pictures, tint, deep);
        Part = part;
    }

    private PropPictures Source => pictures ?? PropPictures.Current;

    /// <summary>Read when it is first seen: a battle without a window draws nothing.</summary>
    private Painted Picture => picture ?? (pictures == null ? Source.Of(Part) : picture = pictures.Of(Part, tint, deep));

    /// <summary>What it looks like now: a file of art/parts.</summary>
    public string Part
    {
        get;
        set
        {
            if (field == value)
                return;
            (field, picture) = (value, null);
            Source.Changes++;
        }
    } = "";

    public Vector4 Tint { get; set; } = Vector4.One;

    /// <summary>Felled, broken or open.</summary>
    public bool IsSpent { get; private set; }

    /// <summary>How large it is, in units of the world.</summary>
    public Vector2 Size => new Vector2(Picture.Box.Width, Picture.Box.Height) * Owner.Scale / Stage.Pixels;

    protected internal override SKRect Body
    {
        get
        {
            var (box, scale) = (Picture.Box, Owner.Scale);
            return new(box.Left * scale.X, box.Top * scale.Y, box.Right * scale.X, box.Bottom * scale.Y);
        }
    }

    protected internal override float Reach => Math.Max(Picture.Box.Height, Picture.Box.Width) * MathF.Abs(Owner.Scale.Y);

    /// <summary>Somebody works on it.</summary>
    public void Hit()
    {
        Effects.Play(Blow, Owner, scale: 1 / Owner.Scale.X);
        Owner.TweenShake(0.05f, 0.25f);
    }

    /// <summary>A tree falls, a mine breaks, a chest opens.</summary>
    public void Spend()
    {
        if (IsSpent || Afterwards.FirstOrDefault(end => Exists(Part + end)) is not { } end)
            return;
        IsSpent = true;
        string before = Part;
        Effects.Play(Blow, Owner, scale: 1 / Owner.Scale.X);
        if (end == "-open")
        {
            Part = before + "-opening";
            Owner.TweenPunchScale(Owner.Scale * 0.15f, 0.35f).OnDone(() => Part = before + end);
            return;
        }
        Part = before + end;
        if (end != "-stump")
            return;
        // What was the tree falls beside its stump.
        var trunk = new SceneObject(before, Owner.Parent) { Position = Owner.Position, Scale = Owner.Scale };
        trunk.Add(new Prop(pictures, before, tint, deep) { DepthShift = 0.01f });
        trunk.TweenRotate(GameRandom.Looks.Chance(0.5) ? 84 : -84, 0.7f).Ease(Ease.InQuad);
        trunk.TweenFade(0, 0.4f).Delay(0.75f).OnDone(trunk.Destroy);
    }

    /// <summary>It has grown again.</summary>
    public void Restore()
    {
        if (!IsSpent)
            return;
        IsSpent = false;
        Part = Afterwards.Append("-opening").Aggregate(Part, (part, end) => part.EndsWith(end) ? part[..^end.Length] : part);
        var scale = Owner.Scale;
        Owner.Scale = scale * 0.2f;
        Owner.TweenScale(scale, 0.4f).Ease(Ease.OutBack);
    }

    private string Blow =>
        Part.Contains("timber") ? "chop"
        : Part.Contains("chest") ? "open"
        : "dig";

    private static bool Exists(string part) => File.Exists(Path.Combine(ArtBaker.Book.Parts.Folder, part + ".svg"));

    protected internal override void Draw(Pen pen)
    {
        var place = Owner.WorldMatrix;
        // Up is down on the screen.
        Picture.Show(pen, new(place.M11, -place.M12, -place.M21, place.M22, 0, 0), new(Tint.AsVector3() * Tint.W, Tint.W));
    }

    /// <summary>Of things that change; the others have theirs painted on the ground.</summary>
    internal sealed class Shadow : Visual
    {
        private readonly Prop prop;

        public Shadow(Prop prop) => (this.prop, Order) = (prop, -20);

        protected internal override void Draw(Pen pen)
        {
            float width = prop.Picture.Box.Width * MathF.Abs(prop.Owner.Scale.X);
            pen.Oval(new(width * -0.4f, width * -0.12f, width * 0.54f, width * 0.13f), new(60, 50, 130, 110));
        }
    }
}
