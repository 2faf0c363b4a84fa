using System.Buffers;
using System.IO.MemoryMappedFiles;

namespace Emberhold.Engine;

/// <summary>
/// A recording that stays in its file. The system reads what is heard, and takes the
/// memory back when others need it. The file is let go when nobody holds the samples.
/// </summary>
internal sealed unsafe class SamplesOnDisk : MemoryManager<short>
{
    private readonly MemoryMappedViewAccessor view;
    private readonly short* first;
    private readonly int count;

    public SamplesOnDisk(string file)
    {
        count = (int)(new FileInfo(file).Length / sizeof(short));
        using var mapped = MemoryMappedFile.CreateFromFile(file, FileMode.Open, null, 0, MemoryMappedFileAccess.Read);
        view = mapped.CreateViewAccessor(0, 0, MemoryMappedFileAccess.Read);
        first = (short*)view.SafeMemoryMappedViewHandle.DangerousGetHandle();
    }

    public override Span<short> GetSpan() => new(first, count);

    public override MemoryHandle Pin(int elementIndex = 0) => new(first + elementIndex, pinnable: this);

    public override void Unpin() { }

    protected override void Dispose(bool disposing) => view.Dispose();
}
