/*
 * Builds the page that raises the town hall for hall medals, and the window that shows medals just
 * claimed. Of lays out the level, its bonuses, the unfinished medal quests and the upgrade button,
 * which runs Raise; Raise charges the medals before it touches the level. Claim is a separate way
 * in: it collects from the quests and hands the list to MedalRewardsModal. The level lives in
 * TownHallUserData and the page keeps no copy, so it has to be rebuilt through the changed
 * callback after a raise.
 */
using Emberhold.Config;
using Emberhold.Core;
using Emberhold.Quests;
using Emberhold.Ui;
using Emberhold.Units.Sheets;
using Emberhold.UserData;

namespace Emberhold.Town;

/// <summary>Hall medals raise the hall, and with it every hero. Below stands what brings the next ones.</summary>
public static class HallPage
{
    private const string Source = "hall";
    private const int Errands = 40;

    private static TownHallUserData Hall => BaseUserData.Instance.BuildingUserData.TownHallUserData;
    private static HallEnhanceConfig? Table => DataManager.ConfigData.GetData<HallEnhanceConfig>();
    private static TownHallQuestContainer? Quests => QuestManager.Instance.GetQuest<TownHallQuestContainer>();

    public static Widget Of(Action changed)
    {
        // Null when there is no table or no row above the present level; the arrow, the gains, the
        // price and the upgrade button all hang on it.
        var next = Table?.GetHallLevelConfig(Hall.HallLevel + 1);
        return new Column(gap: 20)
        {
            new Row(gap: 20, centred: true)
            {
                new Icon("medal", 72), new Label($"{LocalizeUtils.GetText("gameplay/level")} {Hall.HallLevel}", Style.Title),
                next == null ? null : new Icon("next", 60), next == null ? null : new Label($"{next.LevelHall}", Style.Title, Tint.Good),
            },
            new Column(Frame.Well, gap: 12) { Bonuses(next) },
            new Label("popup/title_list_quest_medal", Style.Value),
            new Scroll(gap: 12) { Open().Select(Errand) }.Grow(),
            next == null ? new Label("common/max_level", Style.Value) : new Button("button/btnupgrade", ButtonKind.Act, costs: Items.Price(MoneyType.HallMedal, next.MedalSpend)).Named("raise").Sounds("").Size(700).At(Place.Centre).Click(() =>
            {
                // A refusal has shown its toast and left the level as it was, so only a paid raise
                // rebuilds the page.
                if (Raise()) changed();
            }),
        }.Grow();
    }

    /// <summary>Buys the next level of the hall. Says why when it can't.</summary>
    public static bool Raise()
    {
        if (Table?.GetHallLevelConfig(Hall.HallLevel + 1) is not { } next)
        {
            PopupUtils.ShowToastMessage("common/max_level");
            return false;
        }
        // The list of goods is empty because the level itself is what is bought. Null means the
        // purchase failed, and leaving here keeps the level from rising unpaid.
        if (RewardUtils.Buy([new(MoneyType.HallMedal, next.MedalSpend)], [], Source) == null)
        {
            PopupUtils.ShowToastMessage("building/not_enough_material_notice");
            return false;
        }
        // The level rises first, since the event carries the new number and the heroes' power is
        // worked out after it.
        Hall.HallLevel++;
        Hall.PostEvent(EventDispatcherIDs.CodexUpgrade, Hall.HallLevel);
        TeamPower.UpdatePowerHeroFull();
        Audio.Play("LevelUp");
        return true;
    }

    /// <summary>Takes all medals that are due and shows what they are for.</summary>
    public static void Claim()
    {
        if (Quests?.ClaimMedals() is { Count: > 0 } claimed) Navigator.Main.LoadModalAsync(ScreenIds.reward_medal_modal, claimed).Forget();
    }

    private static IEnumerable<Row> Bonuses(HallLevel? next)
    {
        // The next level's buffs join in with a value of 0, so a stat that it introduces gets a
        // line too without swelling the present sum.
        var now = (Table?.GetBonusHallByLevel(Hall.HallLevel) ?? []).Concat(next?.BuffStats.Select(buff => buff with { ValueBuff = 0 }) ?? []);
        foreach (var same in now.GroupBy(buff => (buff.StatType, buff.StatModifyType)))
        {
            var sum = same.First() with { ValueBuff = same.Sum(buff => buff.ValueBuff) };
            // The next level's buffs are added on top of the sum: 5 now and 2 to come show as 5
            // and 7, and a stat new to the hall as 0 and 2. Without a gain the second value stays
            // null.
            float more = next?.BuffStats.Where(buff => (buff.StatType, buff.StatModifyType) == same.Key).Sum(buff => buff.ValueBuff) ?? 0;
            yield return BuffLooks.Line(sum, BuffLooks.Value(sum), more == 0 ? null : BuffLooks.Value(sum with { ValueBuff = sum.ValueBuff + more }));
        }
    }

    /// <summary>What brings medals next: what is nearly done comes first.</summary>
    private static IEnumerable<BaseQuest> Open() => (Quests?.GetQuests() ?? []).Where(quest => quest is { IsReceived: false, IsComplete: false }).OrderByDescending(quest => quest.GetProgressComplete()).Take(Errands);

    /// <summary>
    /// Only the first reward is shown, so a quest listed here must have at least one.
    /// </summary>
    private static Row Errand(BaseQuest quest) => new(Frame.Card, gap: 16)
    {
        Items.Cell(TownHallQuestContainer.SubjectOf(quest), 96, tells: false),
        new Column(gap: 8) { new Label(TownHallQuestContainer.Say(quest)), new Bar(quest.CurrentCount, quest.Count, height: 26) }.Grow(),
        new Icon("medal", 52), new Label($"{quest.Rewards[0].ResourceNumber}", Style.Value),
    };
}

/// <summary>The medals just taken, and whom they are for.</summary>
[View(ScreenIds.reward_medal_modal)]
public sealed class MedalRewardsModal(List<(BaseQuest Quest, int Medals)> claimed) : View
{
    private const int InRow = 5;

    /// <summary>
    /// The list's height follows its rows, rounded up: 6 claims give (6 + 5 - 1) / 5 = 2 rows and a
    /// height of 380. Five rows would need 950, so from there on the cap of 900 holds.
    /// </summary>
    public override Widget Build() => new Window("popup/title_reward_medal")
    {
        new Row(gap: 20, centred: true) { new Icon("medal", 96), new Label($"+{claimed.Sum(row => row.Medals)}", Style.Title, Tint.Good) },
        ListView.Cells(claimed, InRow, row => Items.Cell(TownHallQuestContainer.SubjectOf(row.Quest), 150, tells: false).Tag($"+{row.Medals}"), 26).Size(height: Math.Min(900, 190 * ((claimed.Count + InRow - 1) / InRow))),
        new Button("button/ok", ButtonKind.Act).Named("ok").Size(400).Click(() => Close()),
    };
}
