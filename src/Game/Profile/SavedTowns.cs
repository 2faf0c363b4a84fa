using Emberhold.App;
using Emberhold.Backend;
using Emberhold.Protocol;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Profile;

/// <summary>What the server has saved of the player, for when something is lost here.</summary>
public sealed class SavedTowns : Singleton<SavedTowns>
{
    /// <summary>Seconds. The own server opens beside the game.</summary>
    private const float Patience = 10;

    private Task<bool>? asking;

    /// <summary>
    /// Something of the save was lost for good, or a new game begins where somebody
    /// has played before. It stays so until the server was asked.
    /// </summary>
    public static bool AreMissed =>
        !Player.IsCheckData
        && (
            Player.InfoUserData.KeepsBackup
            || (Player.TutorialUserData.PlanTutorial == 0 && GameLogin.Service is { IsKnown: true })
        );

    /// <summary>Says in passing what happened to the save where nothing is missed.</summary>
    public static void TellOfSave()
    {
        if (AutoSaveData.Instance.Store?.LaterCopy != null)
            PopupUtils.ShowToastMessage("toast_message/save_later");
        else if (Player.Damage.Count > 0 && Player.Damage.TrueForAll(block => block.IsRestored))
            PopupUtils.ShowToastMessage("toast_message/save_restored");
    }

    /// <summary>
    /// Asks the server for what is missed, and the player whether it shall come back. Answers whether it did.
    /// A start screen that takes the place of another one, in a new language, waits for the same answer.
    /// </summary>
    public Task<bool> BringBack() => asking is { IsCompleted: false } ? asking : asking = Ask();

    private static async Task<bool> Ask()
    {
        // Nothing that is played from now on takes the place of the backup before this is settled.
        Player.InfoUserData.KeepsBackup = true;
        bool isTorn = Player.Damage.RemoveAll(block => !block.IsRestored) > 0;
        var (code, towns, nextTime) = await Find();
        if (towns.Count > 0)
        {
            if (await SavedTownsModal.Ask(towns, isLost: true) is { } town)
            {
                Take(town);
                return true;
            }
            Player.InfoUserData.KeepsBackup = false;
            return false;
        }
        long wait = nextTime - TimeManager.NowInSeconds;
        bool isNone = HttpConstants.IsSuccess(code) && wait <= 0;
        if (isNone)
            Player.InfoUserData.KeepsBackup = false;
        string? word =
            wait > 0 ? LocalizeUtils.GetFormattedText("popup/town_waits", Texts.Time(wait))
            : isTorn ? "popup/save_damaged"
            : isNone ? null
            : "popup/town_away";
        if (word != null)
            await Navigator.Main.Answered(() => new NoticeModal(word));
        return false;
    }

    /// <summary>Puts a town in the place of this one. The game has to start again with it.</summary>
    public static void Take(BaseUserData town)
    {
        BaseUserData.SetInstance(town);
        town.SaveData();
        AutoSaveData.Instance.FlushToDisk(wait: true);
    }

    private static async Task<(GameClientCode Code, List<BaseUserData> Towns, long NextTime)> Find()
    {
        // Whoever never signed in has nothing there.
        if (!Player.InfoUserData.IsAuthenticated && GameLogin.Service is not { IsKnown: true })
            return (GameClientCode.SUCCESS, [], 0);
        double end = Time.RealNow + Patience;
        await Wait.Until(() => GameClient.Instance.ServerUrl != "" || Time.RealNow > end);
        return await GameLogin.CheckLoginAsync()
            ? await PlayerService.Instance.RestoreData()
            : (GameClientCode.REQUIRE_AUTHENTICATION, [], 0);
    }
}

/// <summary>Which of the saved towns shall come back, if any.</summary>
/// <param name="isLost">Something is missing here: the question is the game's, and must be answered.</param>
[View(ScreenIds.saved_towns_modal)]
public sealed class SavedTownsModal(IReadOnlyList<BaseUserData> towns, bool isLost) : View
{
    private BaseUserData? chosen;

    public override bool IgnoresBackKey => isLost;

    /// <summary>Null when all shall stay as it is.</summary>
    public static async Task<BaseUserData?> Ask(IReadOnlyList<BaseUserData> towns, bool isLost) =>
        (await Navigator.Main.Answered(() => new SavedTownsModal(towns, isLost)))?.chosen;

    public override Widget Build() =>
        new Window("popup/title_yes_no", closes: false)
        {
            new Speech("keeper-goddess", isLost ? "popup/town_lost" : "popup/which_town"),
            // The last of them has come furthest.
            towns.Select((town, i) => Card(town, isBest: i == towns.Count - 1)),
            new Button(isLost ? "button/no" : "button/cancel").Named("none").Size(460).Click(Close),
        };

    private Row Card(BaseUserData town, bool isBest)
    {
        var (info, campaign) = (town.InfoUserData, town.CampaignUserData);
        return new(Frame.Card, gap: 20)
        {
            new UnitCell(PathUtils.GetLook(info.AvatarId), $"{info.PlayerLevel}", size: 130),
            new Column(gap: 6)
            {
                Label.Typed(info.UserName, Style.Value),
                campaign.GetStageIdHighest() < 1
                    ? null
                    : $"{LocalizeUtils.GetNameDifficult((DifficultType)campaign.GetDifficultyHighest())} {campaign.GetMapIdHighest()}-{campaign.GetStageIdHighest()}",
            }.Grow(),
            new Button("button/restore", isBest ? ButtonKind.Act : ButtonKind.Go)
                .Named("restore")
                .Click(() =>
                {
                    chosen = town;
                    Close();
                }),
        };
    }
}
