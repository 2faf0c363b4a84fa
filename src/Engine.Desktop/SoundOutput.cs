using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Audio;

namespace Emberhold.Engine.Desktop;

/// <summary>Hands the mixed sound to the device, a tenth of a second ahead. Where there is no device it stays silent.</summary>
internal sealed class SoundOutput : IDisposable
{
    private const int Ahead = 6, Frames = Mixer.Rate / 60;

    private readonly float[] mixed = new float[Frames * 2];
    private readonly byte[] bytes = new byte[Frames * 4];
    private DynamicSoundEffectInstance? stream;

    public SoundOutput()
    {
        if (!MayHaveDevice) return;
        try
        {
            stream = new(Mixer.Rate, AudioChannels.Stereo);
            stream.Play();
        }
        catch (Exception e) when (e is NoAudioHardwareException or DllNotFoundException or TypeInitializationException)
        {
            Log.Info($"no sound device: {e.Message}");
            stream = null;
        }
    }

    /// <summary>A server without a sound card would only fill its console with complaints.</summary>
    private static bool MayHaveDevice => !OperatingSystem.IsLinux() || Directory.Exists("/dev/snd")
        || Environment.GetEnvironmentVariable("PULSE_SERVER") != null || Directory.Exists($"{Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR")}/pulse");

    public void Feed()
    {
        if (stream == null) return;
        try
        {
            while (stream.PendingBufferCount < Ahead)
            {
                Audio.Mixer.Read(mixed);
                var samples = MemoryMarshal.Cast<byte, short>(bytes.AsSpan());
                for (int i = 0; i < mixed.Length; i++) samples[i] = (short)(mixed[i] * short.MaxValue);
                stream.SubmitBuffer(bytes);
            }
        }
        catch (Exception e)
        {
            // A headset that was pulled out must not end the game.
            Log.Warning($"the sound device is gone: {e.Message}");
            Dispose();
        }
    }

    public void Dispose()
    {
        stream?.Dispose();
        stream = null;
    }
}
