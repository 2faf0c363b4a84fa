/*
 * Shows one volume as an icon and a slider, working on a getter and a setter handed in, so music
 * and sound share the code. Both the slider and the icon end in Take, which stores the volume,
 * updates the sound and redraws.
 */
using Emberhold.Shared;

namespace Emberhold.Profile;

/// <summary>A volume: heard at once, and kept. A tap on its icon silences it, another one brings it back.</summary>
public sealed class VolumeRow(string icon, string name, Func<float> get, Action<float> set) : View
{
    /// <summary>
    /// What a tap brings back. A row that starts silent has nothing to remember and goes to 1, the
    /// full volume.
    /// </summary>
    private float loud = get() is > 0 and var now ? now : 1;

    private static SettingUserData Setting => Player.SettingUserData;

    public static VolumeRow Music() =>
        new("music-note", "common/music", () => Setting.MusicVolume, value => Setting.MusicVolume = value);

    public static VolumeRow Sound() =>
        new("speaker", "common/sound", () => Setting.SoundVolume, value => Setting.SoundVolume = value);

    public override Widget Build() =>
        new Row(gap: 20)
        {
            new Icon(icon, 64) { Alpha = get() > 0 ? 1 : 0.35f }
                .Named(icon)
                .Click(Switch),
            new Label(name, Style.Value).Size(190),
            new Slider(MathF.Round(get() * 100), 100, value => Take((float)value / 100), step: 5).Grow(),
        };

    private void Switch()
    {
        float now = get();
        if (now > 0)
            loud = now;
        Take(now > 0 ? 0 : loud);
    }

    private void Take(float volume)
    {
        set(volume);
        // UpdateData is given no volume, so the new one has to be stored before this call.
        SoundManager.UpdateData();
        Refresh();
    }
}
