using Emberhold.Config;
using Emberhold.Quests;
using Emberhold.Ui;

namespace Emberhold.Events.Festivals;

/// <summary>What the festival asks for, day by day where it has days. What is finished comes first, and one tap claims it all.</summary>
[View(ScreenIds.spring_quest_modal, ScreenIds.golden_fall_quest_modal, ScreenIds.halloween_quest_modal, ScreenIds.black_friday_quest_modal, ScreenIds.xmas_quest_modal, ScreenIds.lunar_quest_modal,
    ScreenIds.summer_1_list_quest_modal, ScreenIds.summer_2_list_quest_modal, ScreenIds.soulbound_list_quest_modal)]
public sealed class FestivalQuests : FestivalView
{
    private int? chosen;

    /// <summary>The day of the festival, from 1.</summary>
    private int Today => Festival.Entry is { } entry ? (int)Math.Max(0, (TimeManager.NowInSeconds - entry.StartTime) / ConfigStatic.TIME_SECONDS_OF_DAY) + 1 : 1;

    public override Widget Build()
    {
        var days = Festival.Season.Quests;
        int day = chosen ?? days.LastOrDefault(row => row.OpenDay <= Today)?.OpenDay ?? 1;
        var quests = EventQuests.Of(Festival.Quests, days.FirstOrDefault(row => row.OpenDay == day)?.QuestData ?? []);
        return new Page(Title, Behind, money: Items.Held(Festival.Money))
        {
            Head("game_event/page_quests", quests.Length * 172 + (days.Length > 1 ? 160 : 0) + (day > Today ? 260 : 0)),
            days.Length > 1 ? new Scroll(across: true, gap: 12) { days.Select(row => Tab(row.OpenDay, day)) }.Size(height: 132) : null,
            day > Today ? new Column(Frame.Well, gap: 14, centred: true)
            {
                new Icon("locked", 120), new Countdown(TimeSpan.FromSeconds(TimeManager.GetEndTimeOfDaySecondsRemain() + (day - Today - 1) * (long)ConfigStatic.TIME_SECONDS_OF_DAY), ended: () => Refresh()),
            } : null,
            new Scroll(gap: 16) { quests.Select(quest => EventQuests.Line(quest, Festival, day <= Today ? Claim : null)) },
        };
    }

    private Column Tab(int day, int open) => new Column(day == open ? Frame.Ready : Festival.Card, gap: 0, centred: true)
    {
        new Label(day == Today ? "common/today" : "common/day_name", Style.Count), new Label(day, Style.Value),
    }.Size(128, 124).Named($"day {day}").Disabled(day > Today).Refused(() => Choose(day)).Click(() => Choose(day));

    private void Choose(int day)
    {
        chosen = day;
        Refresh();
    }

    private void Claim() => EventQuests.Claim(Festival, () => Refresh());
}

/// <summary>How the quests of all events look.</summary>
internal static class EventQuests
{
    /// <summary>Quests of a table, those to claim first and the claimed ones last. Nobody counts them before their family is there.</summary>
    public static BaseQuest[] Of(QuestContainerIds family, QuestItemData[] rows) =>
    [
        .. rows.Select(row => QuestManager.Instance.GetQuest(family)?.GetQuest(row.QuestId) ?? (QuestKind.Find(row.QuestType, row.TargetQuestType) is { } kind ? new BaseQuest(row, kind) : null)).OfType<BaseQuest>()
            .OrderBy(quest => quest.IsReceived).ThenByDescending(quest => quest.IsCanReceive),
    ];

    /// <summary>All quests of an event without days.</summary>
    public static Scroll List(Festival festival, Action changed) => new(gap: 16)
    {
        Of(festival.Quests, [.. festival.Season.Quests.SelectMany(day => day.QuestData)]).Select(quest => Line(quest, festival, () => Claim(festival, changed))),
    };

    /// <summary>Everything that is due, in one go.</summary>
    public static void Claim(Festival festival, Action changed)
    {
        var given = QuestManager.Instance.GetQuest(festival.Quests)?.Claim() ?? [];
        changed();
        PopupUtils.ShowPopupReward(given);
    }

    /// <param name="claim">Null while the quest is still closed.</param>
    public static Row Line(BaseQuest quest, Festival festival, Action? claim) => new Row(quest.IsCanReceive && claim != null ? Frame.Ready : festival.Card, gap: 20)
    {
        new Column(gap: 12) { new Label(QuestGuide.Title(quest, festival.Quests), Style.Value), new Bar(quest.CurrentCount, quest.Count) }.Grow(),
        quest.Rewards.Select(reward => Items.Cell(reward, 104)),
        claim == null || quest.IsReceived ? null
            : quest.IsCanReceive ? new Button("button/btn_claim", ButtonKind.Act, small: true).Named("claim").Click(claim)
            : QuestGuide.Place(quest) is { } place ? new Button("button/go", small: true).Named($"go {quest.QuestId}").Click(() => DirectionGoTo.GoTo(place).Forget()) : null,
    }.Done(quest.IsReceived).Disabled(claim == null);
}
