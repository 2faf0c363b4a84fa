/*
 * Builds four windows that stand apart from each other: community links, the rating request, gift
 * codes and the choice of language. What must outlast a window is kept in the player's user data,
 * not in the view. The community window works in two steps: a click marks a door as tried and
 * opens its address, and the return to the game pays for it. The gift code window asks the server
 * first and gives rewards only on success. CommunityNotices passes on whether a door is still
 * unpaid.
 */
using Emberhold.App;
using Emberhold.Backend;
using Emberhold.Protocol;
using Emberhold.Shared;
using Emberhold.Town;
using Emberhold.UserData;

namespace Emberhold.Profile;

/// <summary>Where friends of the game meet. Each door that was tried pays once, when the player comes back.</summary>
[View(ScreenIds.community_modal)]
public sealed class CommunityModal : View
{
    private const int Gift = 300;

    /// <summary>
    /// The flags lie in separate properties of the setting data, so each door brings delegates that
    /// read and write its own pair. These look at the flags anew on every call, while Address is
    /// read once, when the array is made.
    /// </summary>
    private sealed record Door(
        string Name,
        string Icon,
        string Address,
        string Source,
        Func<bool> WasTried,
        Action Try,
        Func<bool> WasPaid,
        Action Pay
    );

    private static readonly Door[] Doors =
    [
        new(
            "common/community_chat",
            "speech-bubble",
            GameSetup.Settings.DiscordUrl,
            "community_discord",
            () => Player.SettingUserData.CanClaimRewardDiscord,
            () => Player.SettingUserData.CanClaimRewardDiscord = true,
            () => Player.SettingUserData.IsClaimedRewardDiscord,
            () => Player.SettingUserData.IsClaimedRewardDiscord = true
        ),
        new(
            "common/community_page",
            "open-book",
            GameSetup.Settings.FanpageUrl,
            "community_facebook",
            () => Player.SettingUserData.CanClaimRewardFb,
            () => Player.SettingUserData.CanClaimRewardFb = true,
            () => Player.SettingUserData.IsClaimedRewardFb,
            () => Player.SettingUserData.IsClaimedRewardFb = true
        ),
        new(
            "common/community_news",
            "megaphone",
            GameSetup.Settings.TweeterUrl,
            "community_tweeter",
            () => Player.SettingUserData.CanClaimRewardTweeter,
            () => Player.SettingUserData.CanClaimRewardTweeter = true,
            () => Player.SettingUserData.IsClaimedRewardTweeter,
            () => Player.SettingUserData.IsClaimedRewardTweeter = true
        ),
    ];

    /// <summary>Those that lead somewhere.</summary>
    private static IEnumerable<Door> Open => Doors.Where(door => GameSetup.HasAddress(door.Address));

    public static bool HasDoors => Open.Any();

    /// <summary>One of them was never tried.</summary>
    public static bool HasGifts => Open.Any(door => !door.WasPaid());

    public override Widget Build() =>
        new Window("popup/title_community")
        {
            new Speech("keeper-goddess", "popup/community_text"),
            Open.Select(door =>
                new Row(Frame.Card, gap: 22)
                {
                    new Icon(door.Icon, 90),
                    new Label(door.Name, Style.Value).Grow(),
                    door.WasPaid() ? null : new Cost(PathUtils.GetIconConsumable(MoneyType.Gem), Gift),
                    new Icon("next", 48),
                }
                    .Badge(!door.WasPaid())
                    .Click(() => Visit(door))
            ),
        };

    protected override void Pushed()
    {
        // Paying waits for the return to the game, when paused is false.
        EventDispatcher.Instance.RegisterListener(
            EventDispatcherIDs.ApplicationPause,
            paused =>
            {
                if (!paused)
                    PayAll();
            },
            Lifetime
        );
        // A door may have been tried and left unpaid when the window closed, so opening pays too.
        PayAll();
    }

    private void Visit(Door door)
    {
        // Marked before the address opens, since PayAll looks for that mark on return.
        door.Try();
        this.PostEvent(EventDispatcherIDs.RefreshNotify);
        GameSetup.OpenAddress(door.Address);
    }

    private void PayAll()
    {
        foreach (var door in Open.Where(door => door.WasTried() && !door.WasPaid()))
        {
            // The flag goes up before the gems are given, so a second PayAll passes this door by.
            door.Pay();
            if (RewardUtils.AddReward(new(MoneyType.Gem, Gift), door.Source) is { } given)
                PopupUtils.ShowPopupReward([given]);
            this.PostEvent(EventDispatcherIDs.RefreshNotify);
        }
        Refresh();
    }
}

/// <summary>Asks, at most twice in the life of a player, whether they like it here.</summary>
[View(ScreenIds.rating_modal)]
public sealed class RatingModal : View
{
    /// <summary>
    /// The count must be above this to stop the window: 0 and 1 earlier showings pass, 2 doesn't.
    /// </summary>
    private const int MostTimes = 1;

    /// <summary>Something good has just happened, and the player wasn't asked too often.</summary>
    public static bool IsDue
    {
        get
        {
            var record = Player.SettingUserData.RatingUserData;
            // On the first day there is enough to look at.
            if (
                !GameSetup.HasAddress(GameSetup.Settings.StoreUrl)
                || Player.SettingUserData.IsVotedGame
                || record.RatingCountShow > MostTimes
                || Player.AnalyticsUserData.DaysSinceFirstOpen < 1
            )
                return false;
            // One of these is enough. The two summon counts follow HasLuck; the other three need
            // the event to have happened and its question to be still open.
            return HasLuck(record.NumbGachaGearUr, record.ShowFirstGachaGearUr)
                || HasLuck(record.NumbGachaHeroUr, record.ShowFirstGachaHeroUr)
                || (record.showWhenFirstPurchase && !record.RatingWhenFirstPurchase)
                || (record.showFirstClearStage && !record.RatingWhenFirstClearStage)
                || (record.showWhenReachedAccLevel && !record.RatingWhenReachedAccLevel);
        }
    }

    public override Widget Build() =>
        new Window("popup/title_rating")
        {
            new Speech("keeper-goddess", "popup/rating_text"),
            new Row
            {
                new Button("button/ignore").Grow().Click(Close),
                new Button("button/rate", ButtonKind.Act, "star").Grow(1.5f).Click(Vote),
            },
        };

    protected override void Pushed()
    {
        GameAnalytics.ShowRating();
        // The showing counts, not the answer, so a player who ignores the window has used up a
        // turn as well.
        Player.SettingUserData.RatingUserData.RatingCountShow++;
        Player.SettingUserData.RatingUserData.ResetRating();
    }

    /// <summary>
    /// While wasAsked is false, 1 gives true, 2 false and 3 true. Once it is set, 1 gives false,
    /// but multiples of 3 still give true. The test for at least 1 is needed because 0 % 3 is 0
    /// too.
    /// </summary>
    private static bool HasLuck(int summons, bool wasAsked) => (summons == 1 && !wasAsked) || (summons >= 1 && summons % 3 == 0);

    private void Vote()
    {
        // With this set IsDue is false, whether or not the player writes anything in the store.
        Player.SettingUserData.IsVotedGame = true;
        Close();
        GameSetup.OpenAddress(GameSetup.Settings.StoreUrl);
    }
}

/// <summary>Takes a code that was handed out, and gives what the server says it is worth.</summary>
[View(ScreenIds.gift_code_modal)]
public sealed class GiftCodeModal : View
{
    /// <summary>
    /// The text lives here because Refresh builds the input anew and fills it from this field.
    /// </summary>
    private string typed = "";
    private TextInput? input;

    public override Widget Build() =>
        new Window("popup/title_gift_code")
        {
            new TextInput(typed, Note, LocalizeUtils.GetText("popup/gift_code_hint"), submitted: _ => Confirm().Forget())
                .Named("code")
                .As(out input),
            new Button("button/confirm", ButtonKind.Act, "bundle-gift").Named("confirm").Click(Confirm),
        };

    protected override void Entered() => Ui.Focus(input);

    private void Note(string text)
    {
        typed = text;
        Refresh();
    }

    private async Task Confirm()
    {
        if (typed == "")
            return;
        // Upper case without regard to the device's language: under Turkish rules "i" would become
        // a dotted capital and the code a different one. The local copy also keeps what was sent,
        // should typed change during the waits.
        string code = typed.ToUpperInvariant();
        using var block = Ui.Block(30);
        if (!await GameLogin.CheckLoginAsync())
        {
            PopupUtils.ShowToastMessage("toast_message/not_autheticate");
            return;
        }
        var (answer, rewards) = await PlayerService.Instance.ClaimGiftCode(code);
        if (HttpConstants.IsSuccess(answer))
        {
            // NoteGift stores the trimmed code and marks the data as changed. A null list of
            // rewards counts as empty below.
            Player.InfoUserData.NoteGift(code);
            Note("");
            PopupUtils.ShowPopupReward(RewardUtils.AddRewards(rewards ?? [], RewardUtils.GiftCodeSource));
        }
        else
        {
            PopupUtils.ShowToastMessage(
                answer switch
                {
                    GameClientCode.ERROR_TIME or GameClientCode.NOT_ENOUGH_REMAIN => "toast_message/gift_code_expire",
                    GameClientCode.NOT_AVAILABLE => "toast_message/gift_code_used",
                    _ => "toast_message/error_support_discord",
                }
            );
            // A refused code stays in the field, so it can be corrected at once.
            Ui.Focus(input);
        }
    }
}

/// <summary>The languages that the game's texts exist in. A new one starts the game again.</summary>
[View(ScreenIds.language_setting_modal)]
public sealed class LanguageSettingModal : View
{
    public override Widget Build() =>
        new Window("common/language")
        {
            new Grid(2, gap: 16)
            {
                LocalizeUtils.Languages.Select(language =>
                    new Button(LocalizeUtils.GetNameLanguage(language))
                        .Size(420)
                        .Selected(IsCurrent(language))
                        .Click(() => Choose(language))
                ),
            },
            new Label("popup/language_text", Style.Text, Tint.Quiet),
        };

    /// <summary>
    /// Compares language codes, as the setting holds a code and not a LanguageType.
    /// </summary>
    private static bool IsCurrent(LanguageType language) =>
        Player.SettingUserData.CountryCode == DeviceUtility.DetectLanguageByType(language);

    private void Choose(LanguageType language)
    {
        if (IsCurrent(language))
            return;
        // The setting comes first, so that listeners of the message and the start scene find the
        // new language in it.
        Player.SettingUserData.CountryCode = DeviceUtility.DetectLanguageByType(language);
        MessageManager.Instance.PublisherGlobal(new ChangeLanguageMessage(language));
        Close();
        DirectionGoTo.GoToStartScene().Forget();
    }
}

public sealed class CommunityNotices : INotices
{
    /// <summary>
    /// The test ignores its number: one unpaid door that leads somewhere is enough for the notice.
    /// </summary>
    public IEnumerable<(NotifyType, Func<int, bool>)> Tests => [(NotifyType.Setting, _ => CommunityModal.HasGifts)];
}
