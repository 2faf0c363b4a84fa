using Emberhold.App;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Profile;

/// <summary>Few switches, large ones.</summary>
[View(ScreenIds.general_setting_modal)]
public sealed class SettingsModal(bool isInGame = true) : View
{
    private static readonly GraphicsLevel[] Levels = [GraphicsLevel.Low, GraphicsLevel.Medium, GraphicsLevel.High];

    private static SettingUserData Setting => BaseUserData.Instance.SettingUserData;

    public override Widget Build() => new Window("popup/title_general_setting")
    {
        new Column(Frame.Well, gap: 22) { Volumes(Refresh) },
        new Column(gap: 12)
        {
            "common/graphics",
            new Tabs(Array.IndexOf(Levels, Setting.GraphicQuantityType), index => Setting.GraphicQuantityType = Levels[index])
            {
                { "common/graphics_low" }, { "common/graphics_medium" }, { "common/graphics_high" },
            },
        },
        isInGame && GameRemoteConfig.Instance.GetValue(GameRemoteConfig.SETTING_CODE_ENABLE, false) ? Line("bundle-gift", "button/gift_code", "", ScreenIds.gift_code_modal) : null,
        Line("globe", "common/language", "", ScreenIds.language_setting_modal),
        !CommunityModal.HasDoors ? null : Line("speech-bubble", "popup/title_community", "", ScreenIds.community_modal),
        new Label($"v {GameSetup.Version}", Style.Text, Tint.Quiet),
    };

    /// <summary>Music and sounds: heard at once, and kept.</summary>
    public static IEnumerable<Widget> Volumes(Action<Action?> refresh)
    {
        Row Volume(string icon, string name, float now, Action<float> set) => new(gap: 20)
        {
            new Icon(icon, 64), new Label(name, Style.Value).Size(190),
            new Slider(MathF.Round(now * 100), 100, value =>
            {
                set((float)value / 100);
                SoundManager.UpdateData();
                refresh(null);
            }, step: 5).Grow(),
        };
        yield return Volume("music-note", "common/music", Setting.MusicVolume, value => Setting.MusicVolume = value);
        yield return Volume("speaker", "common/sound", Setting.SoundVolume, value => Setting.SoundVolume = value);
    }

    private static Row Line(string icon, string name, string text, string key) => new Row(Frame.Card, gap: 22)
    {
        new Icon(icon, 72), new Column(gap: 2) { new Label(name, Style.Value), text == "" ? null : new Label(text) }.Grow(), new Icon("next", 48),
    }.Named(icon).Click(() => Navigator.Main.LoadModalAsync(key).Forget());
}
