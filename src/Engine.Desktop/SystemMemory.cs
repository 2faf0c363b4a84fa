using System.Runtime.InteropServices;

namespace Emberhold.Engine.Desktop;

/// <summary>How Linux gives out memory to the libraries below the game.</summary>
internal static unsafe class SystemMemory
{
    /// <summary>Numbers of the settings in the C library.</summary>
    private const int KeepAtEnd = -1,
        LargestOnHeap = -3;

    /// <summary>
    /// Drivers that draw without a card keep every texture here. By itself the library soon lays them
    /// on its heap, where one small block behind them holds all of it. Now large ones go back to the
    /// system as soon as they are dropped. Other C libraries don't know this, and need it less.
    /// </summary>
    public static void ReturnLargeBlocks()
    {
        if (
            !OperatingSystem.IsLinux()
            || !NativeLibrary.TryLoad("libc.so.6", out nint library)
            || !NativeLibrary.TryGetExport(library, "mallopt", out nint address)
        )
            return;
        var set = (delegate* unmanaged[Cdecl]<int, int, int>)address;
        set(LargestOnHeap, 1 << 20);
        // The painters' small blocks come and go all the time: their room stays.
        set(KeepAtEnd, 8 << 20);
    }
}
