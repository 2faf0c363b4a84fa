/*
 * Shows the player's profile and starts the backup and restore of the save. The profile is read
 * from the user data at each build, while the total power is worked out once. Pictures, name and
 * showcase are changed in other windows, opened from here. Backup and restore share one path: Ask
 * checks the connection and puts the question, SignedIn makes sure of a login, and then the chosen
 * action talks to the server. A successful restore ends by sending the game back to the start
 * scene.
 */
using Emberhold.App;
using Emberhold.Backend;
using Emberhold.Campaign;
using Emberhold.Heroes;
using Emberhold.Protocol;
using Emberhold.Shared;

namespace Emberhold.Profile;

/// <summary>The player as others see them, and the two buttons that keep everything safe.</summary>
[View(ScreenIds.player_info_modal)]
public sealed class PlayerInfoModal : View
{
    /// <summary>How many heroes the showcase holds.</summary>
    public const int ShowcaseSize = 5;

    /// <summary>
    /// Summed as long, since many heroes together may pass the range of int. As a field it is
    /// worked out when the window is made, so a Refresh doesn't go through all heroes again.
    /// </summary>
    private readonly long power = Heroes.Sum(hero => (long)new HeroDataModel(hero).GetCombatPower());
    private bool isFull;
    private static InfoUserData Info => Player.InfoUserData;
    private static IEnumerable<HeroItem> Heroes => Player.InventoryUserData.HeroItems.Where(hero => hero.Unlock);

    public override Widget Build()
    {
        var campaign = Player.CampaignUserData;
        int floor = Player.TowerUserData.CurrentStage;
        // The hard road shows only when it is the highest difficulty of the campaign. The grid
        // below then has three columns instead of two, the last one for the tower.
        DifficultType[] roads =
            campaign.GetDifficultyHighest() == (int)DifficultType.Hard
                ? [DifficultType.Normal, DifficultType.Hard]
                : [DifficultType.Normal];
        return new Window("popup/title_player_info")
        {
            new Poster(
                new Stack
                {
                    Backdrop.Rays(Tint.Rarity[3], 0.5f),
                    new Figure(PathUtils.GetLook(Info.SplashArtId), scale: 1.25f).Size(420, 330).At(Place.BottomRight, -10, -10),
                },
                350
            )
            {
                new Row(gap: 18)
                {
                    new UnitCell(PathUtils.GetLook(Info.AvatarId), $"{Info.PlayerLevel}", size: 120).Click(ChangeAvatar),
                    new Column(gap: 6)
                    {
                        Label.Typed(Info.UserName, Style.Value),
                        new Button("button/rename", icon: "quill", small: true).Click(() =>
                            Navigator.Main.LoadModalAsync(ScreenIds.change_username_modal)
                        ),
                    },
                },
                new Space(),
                new Label($"ID {OwnId()}", Style.Text, Tint.White),
                new Row(gap: 12)
                {
                    new Button("button/copy", icon: "clipboard", small: true)
                        .Disabled(Info.IsAuthenticated ? null : "toast_message/not_autheticate")
                        .Click(Copy),
                    new Button("button/poster", icon: "open-eye", small: true).Click(ChangePoster),
                },
            },
            new Row(Frame.Well)
            {
                new Icon("power", 64),
                new Label("popup/total_power").Grow(),
                new Label(isFull ? power.ToString("#,##0", Texts.Culture) : Texts.Number(power), Style.Title, Tint.Gold),
                new RoundButton("open-eye", size: 76).Click(() =>
                {
                    isFull = !isFull;
                    Refresh();
                }),
            },
            new Grid(roads.Length + 1)
            {
                roads.Select(road =>
                    Mark(
                        road == DifficultType.Hard ? "hard-map" : "campaign",
                        LocalizeUtils.GetNameDifficult(road),
                        CampaignProgress.Say(campaign.GetDifficultyHighestKey(road))
                    )
                ),
                Mark(
                    "candle-tower",
                    "popup/title_tower_main",
                    floor < 1 ? "-" : LocalizeUtils.GetFormattedText("common/title_floor", floor)
                ),
            },
            new Column(gap: 12)
            {
                new Row { new Label("popup/showcase").Grow(), new Button("button/choose", small: true).Click(Arrange) },
                new Row(centred: true)
                {
                    Enumerable
                        .Range(0, ShowcaseSize)
                        .Select(i => Portrait(Info.DisplayTeam.ElementAtOrDefault(i)).Click(Arrange)),
                },
            },
            new Row
            {
                new Button("button/restore", icon: "signpost").Grow().Click(() => Ask("popup/require_restore", Restore)),
                new Button("button/save", ButtonKind.Act, "save-disk")
                    .Grow(1.5f)
                    .Click(() => Ask("popup/require_backup", Backup)),
            },
            new Label($"v {GameSetup.Version}", Style.Text, Tint.Quiet),
        };
    }

    /// <summary>Whoever looks for their number shall find one.</summary>
    protected override void Pushed() => GameLogin.CheckLogin(_ => Refresh());

    /// <summary>A hero of the showcase with level and stars, or a free place.</summary>
    internal static Widget Portrait(int heroId, float size = 160) =>
        heroId > 0 && Player.InventoryUserData.GetHero(heroId) is { } hero
            ? new UnitCell(hero.Look, $"{hero.Level}", hero.LevelPromote, size)
            : new Slot(size: size);

    /// <summary>What a player may tell others. The token that signs them in can't be found from it.</summary>
    private static string OwnId() => Info.IsAuthenticated ? $"{PublicId.Of(Info.AuthToken):0000 0000}" : "-";

    private static Column Mark(string icon, string name, string value) =>
        new(Frame.Card, gap: 4, centred: true) { new Icon(icon, 90), name, new Label(value, Style.Value) };

    /// <summary>
    /// The button for this is disabled without a login, so the "-" that OwnId gives then isn't
    /// copied. The text keeps its leading zeros and its gap: the number 1234567 is copied as "0123
    /// 4567".
    /// </summary>
    private static void Copy()
    {
        Ui.WriteClipboard(OwnId());
        PopupUtils.ShowToastDone("common/success");
    }

    /// <summary>
    /// The setter of AvatarId also publishes ChangeAvatarMessage, so whoever listens learns of the
    /// new picture.
    /// </summary>
    private static Task ChangeAvatar() =>
        SelectHeroDisplayModal2.Open("popup/title_change_avatar", Info.AvatarId, id => Info.AvatarId = id);

    /// <summary>
    /// The same window as for the avatar, but the setter of SplashArtId publishes no message.
    /// </summary>
    private static Task ChangePoster() =>
        SelectHeroDisplayModal2.Open("popup/title_splash_art_display", Info.SplashArtId, id => Info.SplashArtId = id);

    private static Task Arrange() => Navigator.Main.LoadModalAsync(ScreenIds.select_hero_modal);

    /// <summary>
    /// Without a connection the question isn't put at all. The action is passed as a function, so
    /// nothing of it runs before the player says yes.
    /// </summary>
    private static void Ask(string question, Func<Task> yes)
    {
        if (Connection.IsConnect())
            PopupUtils.ShowPopupYesNo(question, () => SignedIn(yes).Forget());
    }

    private static async Task SignedIn(Func<Task> then)
    {
        // The block ends with the login, before the action runs: Backup and Restore ask the
        // service for a loading display of their own.
        bool isIn;
        using (Ui.Block(30))
            isIn = await GameLogin.CheckLoginAsync();
        if (isIn)
            await then();
        else
            PopupUtils.ShowToastMessage("toast_message/not_autheticate");
    }

    private async Task Backup()
    {
        // The login may have just brought a token, and the shown id and the copy button depend on
        // it.
        Refresh();
        var code = await PlayerService.Instance.BackupData(Player, showLoading: true);
        if (HttpConstants.IsSuccess(code))
            PopupUtils.ShowToastDone("common/success");
        else
            PopupUtils.ShowToastMessage("toast_message/error_support_discord");
    }

    /// <summary>Puts the town from the server in the place of this one, and starts again with it.</summary>
    private static async Task Restore()
    {
        var (code, towns, nextTime) = await PlayerService.Instance.RestoreData(showLoading: true);
        // Seconds until a restore is allowed. With nextTime at 1000 and the clock at 940 the
        // player must wait 60; 0 or less lets it pass.
        long wait = nextTime - TimeManager.NowInSeconds;
        // A failed code is dealt with first, so that the wait and the towns are judged only for a
        // good answer. A single town is taken at once, several are put to the player, and a null
        // choice ends here with the save untouched.
        if (!HttpConstants.IsSuccess(code))
            PopupUtils.ShowToastMessage("toast_message/error_support_discord");
        else if (wait > 0)
            PopupUtils.ShowToastMessage(LocalizeUtils.GetFormattedText("toast_message/remain_time_load_data", Texts.Time(wait)));
        else if (towns.Count == 0)
            PopupUtils.ShowToastMessage("toast_message/data_empty");
        else if ((towns.Count == 1 ? towns[0] : await SavedTownsModal.Ask(towns, isLost: false)) is { } town)
        {
            // The town must be in place before the start scene loads. The toast gets a second to
            // be seen, and listeners of RestoreDataComplete are told before the scene change
            // begins.
            SavedTowns.Take(town);
            PopupUtils.ShowToastDone("common/success");
            await Wait.RealSeconds(1);
            EventDispatcher.Instance.PostEvent(EventDispatcherIDs.RestoreDataComplete);
            DirectionGoTo.GoToStartScene(LoadingType.RestoreData).Forget();
        }
    }
}
