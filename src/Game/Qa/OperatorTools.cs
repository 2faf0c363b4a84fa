/*
 * Gives operators tools to look up and lock players, enter a player's town, and create gift codes.
 * Most actions turn the Who field into a server number through Whom, ask OperatorService, and let
 * Check turn a failed answer into a ToolRefusal. Entering a town swaps the game's user data and
 * blocks requests until GoHome brings the own data back. The guest number and the gift list are
 * static, so they last from one press to the next.
 */
using Emberhold.App;
using Emberhold.Backend;
using Emberhold.Protocol;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Qa;

/// <summary>What the keepers of the game do for players, and about them. All of it is the server's to allow.</summary>
public sealed class OperatorTools : ITools
{
    /// <summary>
    /// Upper limit for a code's life in days, ten years of 365.
    /// </summary>
    private const int MostDays = 3650;

    private static readonly Field Who = new("ID, or number"),
        Score = new("Score"),
        Code = new("Code"),
        Uses = new("Uses", "1"),
        Days = new("Days", "7");
    /// <summary>
    /// What the next code will contain; AddGift and RemoveGift work at its end, and creating a code
    /// does not empty it, so the same gifts can go into another.
    /// </summary>
    private static readonly List<GiftCodeItem> Gifts = [];

    /// <summary>Whose town stands in the place of the own one.</summary>
    private static long guest;

    /// <summary>
    /// Silent tools are those that open something of their own. Locking a player and overwriting a
    /// town ask a question first.
    /// </summary>
    public IEnumerable<ToolGroup> Groups =>
        [
            new(
                ToolPage.Operators,
                "A player",
                [Who, Score],
                new("Look", async () => await Look(await Whom())) { IsSilent = true },
                new("Lock", () => Check(OperatorService.LockPlayer)) { Question = "Lock this player out of ring and bosses?" },
                new("Unlock", () => Check(OperatorService.UnlockPlayer)),
                new("Set Ring Score", SetScore),
                new("Restores Again", () => Check(OperatorService.ResetLoadPlayer)),
                new("Codes Used", ShowCodes) { IsSilent = true }
            ),
            new(
                ToolPage.Operators,
                "A player's town",
                [],
                new("Open", OpenTown) { IsSilent = true },
                new("Save on Server", SaveTown) { Question = "Put this town in the place of the one that the player saved?" },
                new("Back to Mine", GoHome) { IsSilent = true }
            ),
            new(
                ToolPage.Operators,
                "A gift code",
                [Code, Uses, Days, .. BagTools.ChosenBy],
                new("Add Gift", AddGift),
                new("Remove Gift", RemoveGift),
                new("Create", CreateGift)
            )
            {
                Shown = () => Gifts.Count == 0 ? null : Items.Cells(Gifts.Select(AsItem), 110),
            },
            new(
                ToolPage.Operators,
                "The server",
                [],
                new("Reports", () => Navigator.Main.LoadModalAsync(ReportsModal.Name)) { IsSilent = true },
                new("Clean Cache", () => Check(OperatorService.CleanCache()))
            ),
        ];

    private static ResourceDataExtra AsItem(GiftCodeItem gift) =>
        new((ResourceType)gift.ResourceType, gift.ResourceId, gift.ResourceNumber, gift.ExtendData);

    /// <summary>Shows what a player saved last.</summary>
    /// <param name="reportGone">Told when the player's reports were removed; null where there are none.</param>
    public static async Task Look(long player, Action? reportGone = null)
    {
        // Without data there is nothing to show, so a toast comes instead and the ban is not asked
        // about.
        if ((await OperatorService.LoadDataPlayer(player)).Data is { } data)
            await PlayerInfoOperatorModal.Open(data, player, await OperatorService.CheckUserBanned(player), reportGone);
        else
            PopupUtils.ShowToastMessage("toast_message/error_support_discord");
    }

    /// <summary>
    /// Only the code decides: the data is dropped, even when it is a bool that says false.
    /// </summary>
    private static async Task Check<T>(Task<(GameClientCode Code, T Data)> asked)
    {
        if (!HttpConstants.IsSuccess((await asked).Code))
            throw Trouble;
    }

    /// <summary>
    /// Makes a new exception each time it is read, so every throw has its own.
    /// </summary>
    private static ToolRefusal Trouble => new(LocalizeUtils.GetText("toast_message/error_support_discord"));

    /// <summary>Whom the field means: players tell the eight digits of their profile, lists show the server's number.</summary>
    private static async Task<long> Whom()
    {
        // Spaces are taken out first, so "1234 5678" is read as 12345678.
        string digits = Who.Text.Replace(" ", "");
        if (!long.TryParse(digits, out long player))
            throw new ToolRefusal("Which player?");
        // The length of the text decides, not the value: "1234567" is taken as a server number as
        // it stands, while "00000012" has eight digits and is looked up as a profile ID.
        if (digits.Length < 8)
            return player;
        // EXIST means here that the ID fits more than one player; other failures are told as
        // nobody found.
        var (code, found) = await OperatorService.FindPlayer(player);
        return HttpConstants.IsSuccess(code)
            ? found
            : throw new ToolRefusal(code == GameClientCode.EXIST ? "Several players have this ID." : "Nobody has this ID.");
    }

    /// <summary>
    /// For actions that need just the player: finds the number first, so a bad ID is refused before
    /// the server is asked to act.
    /// </summary>
    private static async Task Check(Func<long, Task<(GameClientCode, bool)>> ask) => await Check(ask(await Whom()));

    private static Task SetScore()
    {
        // Read before the player is looked up, so the score is settled before any request goes
        // out.
        int score = Score.Needed;
        return Check(player => OperatorService.UpdateArenaScore(player, score));
    }

    private static async Task ShowCodes()
    {
        // Cannot go through Check, because the codes themselves are wanted.
        var (code, codes) = await OperatorService.GetCodeReceived(await Whom());
        if (!HttpConstants.IsSuccess(code))
            throw Trouble;
        PopupUtils.ShowPopupInfo(codes.Length == 0 ? "None." : string.Join(", ", codes));
    }

    // ---- another's town ----

    /// <summary>The game goes on with the player's town. Nothing of it is saved here, and nothing is sent in anybody's name.</summary>
    private static async Task OpenTown()
    {
        // The player and their data are fetched while requests are still allowed and before
        // anything is swapped, so a failure up to here leaves the operator in their own town.
        long player = await Whom();
        var data = (await OperatorService.LoadDataPlayer(player)).Data ?? throw Trouble;
        // What the operator did last is on the disk before somebody else moves in.
        AutoSaveData.Instance.FlushToDisk(wait: true);
        // Marks the data as a guest's; SaveTown relies on the mark to refuse the operator's own
        // town.
        data.IsCheckData = true;
        // Set as not the operator's own, and requests are stopped before the restart, so the start
        // scene already runs under both.
        BaseUserData.SetInstance(data, isOwn: false);
        guest = player;
        GameClient.Instance.CanRequest = false;
        await Restart();
    }

    private static async Task SaveTown()
    {
        // Without this check, the operator's own data would be sent to the number in guest, which
        // is 0 at home.
        if (!Player.IsCheckData)
            throw new ToolRefusal("This is your own town.");
        await Check(OperatorService.SaveOverrideDataPlayer(guest, Player));
    }

    private static Task GoHome()
    {
        // Takes the own data from where OpenTown had it flushed, so changes made just before the
        // visit come back. Requests are allowed again before the restart, once the own data is in
        // place.
        BaseUserData.LoadAndSetData();
        (guest, GameClient.Instance.CanRequest) = (0, true);
        return Restart();
    }

    /// <summary>
    /// The event goes out before the start scene loads, in both directions, so listeners hear of
    /// the exchanged data first.
    /// </summary>
    private static Task Restart()
    {
        EventDispatcher.Instance.PostEvent(EventDispatcherIDs.RestoreDataComplete);
        return DirectionGoTo.GoToStartScene(LoadingType.RestoreData);
    }

    // ---- gifts ----

    private static void AddGift()
    {
        // The chosen item is copied field by field into the server's form, with its type as a
        // number; AsItem turns it back for display.
        var gift = BagTools.Chosen;
        Gifts.Add(
            new()
            {
                ResourceType = (int)gift.ResourceType,
                ResourceId = gift.ResourceId,
                ResourceNumber = gift.ResourceNumber,
                ExtendData = gift.ExtendData,
            }
        );
    }

    /// <summary>
    /// Takes away the gift added last, and does nothing on an empty list.
    /// </summary>
    private static void RemoveGift()
    {
        if (Gifts.Count > 0)
            Gifts.RemoveAt(Gifts.Count - 1);
    }

    private static async Task CreateGift()
    {
        // The code must not be blank, uses start at 1, and days run from 1 to 3650 with both ends
        // allowed.
        if (Code.Text.Trim() == "" || Uses.Number < 1 || Days.Number is < 1 or > MostDays)
            throw new ToolRefusal("Input error");
        // The code is trimmed and put in capitals whatever was typed. The gifts are copied, so
        // later changes to the list do not reach this request.
        await Check(
            OperatorService.CreateGiftCode(
                new()
                {
                    Code = Code.Text.Trim().ToUpperInvariant(),
                    Number = Uses.Number,
                    Data = [.. Gifts],
                    TimeCreated = TimeManager.Now,
                    TimeExpired = TimeManager.Now.AddDays(Days.Number),
                }
            )
        );
    }
}
