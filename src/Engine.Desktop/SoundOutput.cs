using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Emberhold.Engine.Desktop;

/// <summary>
/// Lets the sound device fetch what it plays, on a thread of its own: music
/// goes on while a frame takes long. Without a device it stays silent.
/// </summary>
internal sealed unsafe class SoundOutput : IDisposable
{
    /// <summary>Samples for each request: about a fortieth of a second.</summary>
    private const int Portion = 1024;

    private static bool hasFailed;

    private readonly uint device;

    public SoundOutput()
    {
        if (!MayHaveDevice)
            return;
        Sdl.AudioFormat wanted = new()
        {
            Rate = Mixer.Rate,
            Samples = Sdl.Floats,
            Channels = 2,
            Portion = Portion,
            Fetch = &Fetch,
        };
        device = Sdl.OpenSound(wanted);
        if (device == 0)
            Log.Info("There is no sound device.");
        else
            Sdl.PauseSound(device, 0);
    }

    public void Dispose()
    {
        if (device != 0)
            Sdl.CloseSound(device);
    }

    /// <summary>A server without a sound card would only fill its console with complaints.</summary>
    private static bool MayHaveDevice =>
        !OperatingSystem.IsLinux()
        || Directory.Exists("/dev/snd")
        || Has("PULSE_SERVER")
        || Has("SDL_AUDIODRIVER")
        || Directory.Exists($"{Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR")}/pulse");

    private static bool Has(string variable) => Environment.GetEnvironmentVariable(variable) is { Length: > 0 };

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fetch(nint data, float* samples, int bytes)
    {
        Span<float> stereo = new(samples, bytes / sizeof(float));
        try
        {
            Audio.Mixer.Read(stereo);
        }
        catch (Exception e)
        {
            // Nobody could catch it behind this: rather a moment of silence.
            stereo.Clear();
            if (!hasFailed)
                Log.Exception(e, "sound");
            hasFailed = true;
        }
    }
}
