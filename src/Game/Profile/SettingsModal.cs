/*
 * Builds the general settings window: volumes, graphics level, and lines that lead to further
 * modals. Choices are written straight to Player.SettingUserData, so there is no step to confirm
 * them. Lines whose feature isn't available are left out as null while building. Since the gift
 * code line hangs on the remote config, entering the modal may fetch that config and then build
 * the window again.
 */
using Emberhold.App;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Profile;

/// <summary>Few switches, large ones.</summary>
[View(ScreenIds.general_setting_modal)]
public sealed class SettingsModal(bool isInGame = true) : View
{
    /// <summary>
    /// Must keep the order of the three tabs in Build: the index of a tab picks the level here, and
    /// the current level finds its tab the same way.
    /// </summary>
    private static readonly GraphicsLevel[] Levels = [GraphicsLevel.Low, GraphicsLevel.Medium, GraphicsLevel.High];

    /// <summary>
    /// Held in fields and not made in Build, so a refresh of the window keeps the rows and the
    /// loudness they remember.
    /// </summary>
    private readonly VolumeRow music = VolumeRow.Music(),
        sound = VolumeRow.Sound();

    public static Task Open(bool isInGame = true) => Navigator.Main.OpenAsync(() => new SettingsModal(isInGame));

    public override Widget Build() =>
        new Window("popup/title_general_setting")
        {
            new Column(Frame.Well, gap: 22) { music, sound },
            new Column(gap: 12)
            {
                "common/graphics",
                new Tabs(Array.IndexOf(Levels, Player.SettingUserData.GraphicQuantityType), index =>
                    Player.SettingUserData.GraphicQuantityType = Levels[index]
                )
                {
                    { "common/graphics_low" },
                    { "common/graphics_medium" },
                    { "common/graphics_high" },
                },
            },
            isInGame && GameRemoteConfig.Instance.GetValue(GameRemoteConfig.SETTING_CODE_ENABLE, false)
                ? Line("bundle-gift", "button/gift_code", ScreenIds.gift_code_modal)
                : null,
            LocalizeUtils.Languages.Count() < 2 ? null : Line("globe", "common/language", ScreenIds.language_setting_modal),
            !CommunityModal.HasDoors ? null : Line("speech-bubble", "popup/title_community", ScreenIds.community_modal),
            GameSetup.HasLicences ? Line("open-book", "common/licences").Click(GameSetup.OpenLicences) : null,
            new Label($"v {GameSetup.Version}", Style.Text, Tint.Quiet),
        };

    /// <summary>Gift codes wait for a word of the server.</summary>
    protected override void Entered()
    {
        if (!GameRemoteConfig.Instance.IsSyncData)
            Ask().Forget();

        async Task Ask()
        {
            // The modal may have been closed during the wait, so only an open one is built again.
            if (await GameRemoteConfig.Instance.CatchUp() && IsOpen)
                Refresh();
        }
    }

    private static Row Line(string icon, string name, string key) =>
        Line(icon, name).Click(() => Navigator.Main.LoadModalAsync(key));

    private static Row Line(string icon, string name) =>
        new Row(Frame.Card, gap: 22) { new Icon(icon, 72), new Label(name, Style.Value).Grow(), new Icon("next", 48) }.Named(
            icon
        );
}
