using Emberhold.Engine;

namespace Emberhold.Tools;

/// <summary>A picture behind a menu: "--with title".</summary>
[View("Look/backdrop")]
public sealed class SceneryStage(string name = "title") : View
{
    public override Widget Build() => new Stack { Scenery.Of(name).Grow() };
}
