/*
 * Shows operators a player's saved town, with buttons to lock the player or remove reports, and
 * lists who was reported. The list opens a town through OperatorTools.Look and hands over a
 * callback that takes the player off the list. The modal keeps its state in its constructor
 * parameters: isLocked and reportGone change after the server agrees, and Refresh then builds the
 * head and buttons anew. The tabs read from the data handed in, not from the operator's own.
 */
using Emberhold.Backend;
using Emberhold.Gear;
using Emberhold.Heroes;
using Emberhold.Modes;
using Emberhold.Protocol;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Qa;

/// <summary>A player's town as they saved it last, for operators to look through.</summary>
/// <param name="player">The number that the server knows them by.</param>
/// <param name="isLocked">Null while nobody could tell.</param>
/// <param name="reportGone">Told when their reports were removed; null where there are none.</param>
[View(ScreenIds.player_info_operator_modal)]
public sealed class PlayerInfoOperatorModal(BaseUserData data, long player, bool? isLocked = null, Action? reportGone = null)
    : View
{
    /// <summary>
    /// Cells in a row of the bag; hero cards are wider and get one fewer, 5.
    /// </summary>
    private const int InRow = 6;

    /// <summary>
    /// Static, so the formation chosen for one player is still chosen when the next one is opened.
    /// </summary>
    private static readonly Field Team = Field.Of<FormationType>("Team");

    /// <summary>
    /// Kept outside Build, because Refresh makes new tabs and would otherwise fall back to the
    /// first one.
    /// </summary>
    private int tab;

    /// <summary>
    /// The view is made inside the delegate, so the navigator decides when it is constructed.
    /// </summary>
    public static Task Open(BaseUserData data, long player, bool? isLocked = null, Action? reportGone = null) =>
        Navigator.Main.OpenAsync(() => new PlayerInfoOperatorModal(data, player, isLocked, reportGone));

    /// <summary>
    /// The three tab bodies are passed as methods and not as finished widgets.
    /// </summary>
    public override Widget Build()
    {
        Tabs tabs = new(tab, index =>
        {
            tab = index;
            Refresh();
        });
        tabs.Add("town/name_btn_bag", "bag", Bag);
        tabs.Add("town/name_btn_heroes", "heroes", Heroes);
        tabs.Add("Teams", "sword", Teams);
        return new Page(Texts.Typed(data.InfoUserData.UserName)) { Head(), Buttons(), tabs.Grow() };
    }

    private Column Head()
    {
        // Map, stage and difficulty are the highest reached, not where the player stands now. The
        // floor is the main tower's, and below 1 it shows as a dash.
        var (campaign, floor) = (data.CampaignUserData, data.TowerUserData.CurrentStage);
        string map = $"{LocalizeUtils.GetText("common/map")} {campaign.GetMapIdHighest()}",
            stage = LocalizeUtils.GetFormattedText("common/stage_x", campaign.GetStageIdHighest()),
            difficulty = LocalizeUtils.GetNameDifficult((DifficultType)campaign.GetDifficultyHighest()),
            tower = floor < 1 ? "-" : LocalizeUtils.GetFormattedText("common/title_floor", floor);
        // Three states show here: a red word for locked, a quiet question for unknown, and nothing
        // when not locked. The amount is formatted invariantly, so it has a point in any language,
        // as in $4.99.
        return new(Frame.Card, gap: 8)
        {
            new Row
            {
                new Label($"Number {player}, level {data.InfoUserData.PlayerLevel}", Style.Value).Grow(),
                isLocked == true ? new Label("Locked", Style.Value, Tint.Bad)
                : isLocked == null ? new Label("Locked?", Style.Value, Tint.Quiet)
                : null,
            },
            new Label($"{map} - {stage} {difficulty}"),
            new Label($"{LocalizeUtils.GetText("popup/title_tower_main")}: {tower}"),
            new Label(FormattableString.Invariant($"Taken in the shop: ${data.ShopUserData.TotalPurchaseUsd:0.##}")),
        };
    }

    /// <summary>
    /// While the lock state is unknown, both Lock and Unlock are offered; once it is known, only
    /// the one that changes it. Only locking asks first. The button for reports is there only while
    /// a callback is held.
    /// </summary>
    private Row Buttons() =>
        new(gap: 12)
        {
            new Button("Copy Number", small: true).Click(() => Copy($"{player}")),
            new Button("Copy Name", small: true).Click(() => Copy(data.InfoUserData.UserName)),
            isLocked == true
                ? null
                : new Button("Lock", ButtonKind.Act, small: true)
                    .Named("lock")
                    .Click(() =>
                        PopupUtils.ShowPopupYesNo(
                            "Lock this player out of ring and bosses?",
                            () => Lock(true).Forget(),
                            isLoss: true
                        )
                    ),
            isLocked == false ? null : new Button("Unlock", small: true).Named("unlock").Click(() => Lock(false)),
            reportGone == null ? null : new Button("Remove Reports", small: true).Named("reports").Click(RemoveReports),
        };

    private static void Copy(string text)
    {
        Ui.WriteClipboard(text);
        PopupUtils.ShowToastDone("common/success");
    }

    /// <summary>
    /// The shown state follows the server: on a failed answer isLocked stays as it was and the same
    /// buttons remain.
    /// </summary>
    private async Task Lock(bool yes)
    {
        if (!Say(await (yes ? OperatorService.LockPlayer(player) : OperatorService.UnlockPlayer(player))))
            return;
        // The ban is reported to analytics only after it succeeded, and unlocking reports nothing.
        if (yes)
            GameAnalytics.Ban(player);
        isLocked = yes;
        Refresh();
    }

    private async Task RemoveReports()
    {
        if (!Say(await OperatorService.ArenaRemoveReport(player)))
            return;
        // The callback runs first and is then dropped, which makes the button vanish at the
        // rebuild, so the reports cannot be removed twice from here.
        reportGone!();
        reportGone = null;
        Refresh();
    }

    /// <summary>
    /// Tells the operator the outcome and passes it back, so callers only need to stop on false.
    /// The Data flag is not looked at, only the code.
    /// </summary>
    private static bool Say((GameClientCode Code, bool Data) answer)
    {
        bool isDone = HttpConstants.IsSuccess(answer.Code);
        if (isDone)
            PopupUtils.ShowToastDone("common/success");
        else
            PopupUtils.ShowToastMessage("toast_message/error_support_discord");
        return isDone;
    }

    // ---- what there is ----

    private Widget Bag()
    {
        var bag = data.InventoryUserData;
        // GetValues repeats a value for which the enum has two names, and Distinct keeps such
        // money from showing twice. Kinds of which the player has none are left out.
        var money = Enum.GetValues<MoneyType>()
            .Distinct()
            .Select(type => new ResourceDataExtra(type, data.CurrencyRoamingData.GetMoney(type)))
            .Where(held => held.ResourceNumber > 0);
        var shards = bag.GetAllShardItems()
            .OrderByDescending(shard => shard.ShardId)
            .Select(shard => new ResourceDataExtra(shard.ShardType, shard.ShardId, shard.ShardQuantity));
        // Rarest first, and within one rarity the strongest first.
        var gear = bag.GearItems.OrderByDescending(item => item.RarityType).ThenByDescending(item => item.CpGear);
        // Each cell is a function and not a widget, so that the list makes a cell when it asks for
        // it. Money comes first, then shards, then gear; only gear can be clicked, and its details
        // open with hero 0 because it is viewed from the bag.
        Func<Widget>[] cells =
        [
            .. money.Concat(shards).Select(item => (Func<Widget>)(() => Items.Cell(item))),
            .. gear.Select(item => (Func<Widget>)(() => GearLooks.Cell(item).Click(() => GearDetailModal.Open(heroId: 0, item)))),
        ];
        return ListView.Cells(cells, InRow, make => make());
    }

    private Widget Heroes() => ListView.Cells(data.InventoryUserData.GetListHeroUnlocked(), InRow - 1, Card);

    private static Widget Card(HeroItem hero) =>
        new UnitCard(hero.Look, $"{hero.Level}", hero.LevelPromote, HeroCards.IconOf(HeroCards.ClassOf(hero.HeroId)));

    /// <summary>Places that are locked stay grey.</summary>
    private Column Teams()
    {
        // The formation is read at every build, so a new choice in the drop-down shows after its
        // Refresh.
        var (teams, team, bag) = (
            data.FormationUserData,
            data.FormationUserData.GetFormationData(Team.As<FormationType>()),
            data.InventoryUserData
        );
        // The same array fills the drop-down, finds the chosen entry and turns an index back into
        // text, so the three always agree.
        string[] types = Team.Look();
        return new(gap: 20)
        {
            new DropDown(types, Array.IndexOf(types, Team.Text), index =>
            {
                Team.Text = types[index];
                Refresh();
            }),
            new Row(centred: true) { new Icon("power", 56), new Label(team.Power, Style.Title, Tint.Gold) },
            new Row(centred: true)
            {
                Enumerable
                    .Range(0, ConfigStatic.MAX_HERO_TEAM)
                    .Select(i =>
                        Place(team.TeamHeroes, i, teams.MaxHero, id =>
                            bag.GetHero(id) is { } hero ? (hero.Look, hero.Level, hero.LevelPromote) : null
                        )
                    ),
            },
            new Row(centred: true)
            {
                Enumerable
                    .Range(0, ConfigStatic.MAX_EIDOLON_TEAM)
                    .Select(i =>
                        Place(team.EidolonIds, i, teams.MaxEidolon, id =>
                            bag.GetEidolon(id) is { } eidolon ? ($"{id}", eidolon.Level, eidolon.LevelPromote) : null
                        )
                    ),
                Enumerable
                    .Range(0, ConfigStatic.MAX_PET_TEAM)
                    .Select(i =>
                        Place(team.PetIds, i, teams.MaxPet, id =>
                            data.PetUserData.GetPet(id) is { } pet ? ($"{id}", pet.Level, pet.Promote) : null
                        )
                    ),
            },
        };
    }

    /// <summary>
    /// A place beyond the end of the ids gives id 0. The pattern with three names does not match
    /// null, so an id that find does not know falls to the empty slot. With 3 places open, indices
    /// 0 to 2 are free and 3 onwards are locked.
    /// </summary>
    private static Widget Place(int[] ids, int index, int open, Func<int, (string Look, int Level, int Stars)?> find) =>
        find(ids.ElementAtOrDefault(index)) is var (look, level, stars)
            ? new UnitCell(look, $"{level}", stars, 160)
            : new Slot(size: 160).Locked(index >= open);
}

/// <summary>Who was reported in the ring, the latest first.</summary>
[View(Name)]
public sealed class ReportsModal : View
{
    public const string Name = "Qa/reports";

    /// <summary>
    /// Starts empty, so Build has a list even before an answer has come.
    /// </summary>
    private List<ArenaPlayerRecord> reported = [];

    public override async Task Initialize()
    {
        // A failure shows a toast, and the window still opens: a null list becomes an empty one,
        // which Build shows as such.
        var (code, found) = await OperatorService.ArenaGetReport();
        if (!HttpConstants.IsSuccess(code))
            PopupUtils.ShowToastMessage("toast_message/error_support_discord");
        // Turned round because the latest report is wanted on top.
        reported = [.. Enumerable.Reverse(found ?? [])];
    }

    public override Widget Build() =>
        new Window($"Reported: {reported.Count}")
        {
            reported.Count == 0 ? new Label("common/empty") : new Scroll { reported.Select(Row) }.Size(height: 1100),
        };

    /// <summary>
    /// A player without a name is shown by their number, which is also part of the button's name,
    /// so that each row's button can be told apart.
    /// </summary>
    private Row Row(ArenaPlayerRecord player) =>
        new(Frame.Card)
        {
            Standing.Face(player),
            Label.Typed(player.Name ?? $"{player.PlayerId}", Style.Value).Grow(),
            new Label(player.Score, Style.Count),
            new Button("Look", small: true).Named($"look {player.PlayerId}").Click(() => Look(player)),
        };

    /// <summary>
    /// The callback is carried through to the town's modal and runs once reports were removed
    /// there, so this list changes without asking the server again.
    /// </summary>
    private Task Look(ArenaPlayerRecord player) => OperatorTools.Look(player.PlayerId, () =>
        {
            reported.Remove(player);
            Refresh();
        });
}
