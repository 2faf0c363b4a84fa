namespace Emberhold.Engine;

/// <summary>Sound ready to be heard: left and right in turn. Music goes round unless it ends.</summary>
public sealed record Clip(string Name, ReadOnlyMemory<short> Samples, bool Ends = true)
{
    public int Frames => Samples.Length / 2;
}
