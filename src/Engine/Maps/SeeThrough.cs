using System.Numerics;

namespace Emberhold.Engine;

/// <summary>Lets those shine through the trees and houses of a map who are behind them.</summary>
/// <param name="people">Where they stand.</param>
public sealed class SeeThrough(Func<IEnumerable<Vector2>> people) : Component
{
    private const float LookSeconds = 0.1f,
        FadeSeconds = 0.25f,
        Sheer = 0.4f;

    /// <summary>What is lower hides nobody.</summary>
    private const float Tall = 1.3f;

    private static readonly Vector2 Middle = new(0, 0.6f);

    private readonly HashSet<Prop> sheer = [];
    private Prop[] tall = [];
    private float lookIn;

    protected internal override void Started()
    {
        if (Ui.Paper != null)
            tall = [.. Owner.Children.Select(thing => thing.Get<Prop>()).OfType<Prop>().Where(prop => prop.Size.Y > Tall)];
    }

    protected internal override void Frame()
    {
        if ((lookIn -= Time.Delta) > 0)
            return;
        lookIn = LookSeconds;
        Vector2[] all = [.. people()];
        foreach (var prop in tall)
        {
            if (!prop.Exists())
                continue;
            bool hides = Hides(prop, all);
            if (hides ? sheer.Add(prop) : sheer.Remove(prop))
                prop.Owner.TweenFade(hides ? Sheer : 1, FadeSeconds);
        }
    }

    private static bool Hides(Prop prop, Vector2[] people)
    {
        float foot = prop.Owner.WorldPosition.Y;
        foreach (var at in people)
            if (at.Y > foot && prop.Covers(at + Middle))
                return true;
        return false;
    }
}
