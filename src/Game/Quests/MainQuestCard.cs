using Emberhold.Shared;

namespace Emberhold.Quests;

/// <summary>
/// The quest that leads on, at the top of the town. A tap on its
/// sign folds it away. Nothing is left of it when the chain is done.
/// </summary>
public sealed class MainQuestCard : View
{
    private bool isFolded;
    private Widget? sign;

    public MainQuestCard()
    {
        this.RefreshOn(EventDispatcherIDs.UpdateMainQuest, EventDispatcherIDs.ClaimMainQuest, EventDispatcherIDs.PopModal);
    }

    private static MainQuestContainer? Chain => QuestManager.Instance.GetQuest<MainQuestContainer>();

    public override Widget Build()
    {
        if (Chain?.Current is not { } quest)
            return new Stack();
        sign = new Icon(QuestSign.IconOf(quest), 70)
            .Named("fold")
            .Switched(isFolded)
            .Badge(isFolded && quest.IsCanReceive)
            .Click(Fold);
        if (isFolded)
            return new Row(Frame.Paper) { sign }.At(Place.Top);
        return new Row(quest.IsCanReceive ? Frame.Ready : Frame.Paper)
        {
            sign,
            new Column(gap: 2)
            {
                new Label(QuestGuide.Title(quest, QuestContainerIds.MainQuest), colour: quest.IsCanReceive ? Tint.White : null),
                new Bar(quest.CurrentCount, quest.Count, Tint.Green, 36),
            }.Grow(),
            new Row(gap: 8) { quest.Rewards.Select(reward => Items.Cell(reward, 82)) },
            // The next one may be done, too. Another name is another button: a double click takes only what was seen.
            quest.IsCanReceive
                ? new Button("button/btn_claim", ButtonKind.Act, small: true).Named($"claim quest {quest.QuestId}").Click(Claim)
            : QuestGuide.Way(quest) is { } way ? new Button("button/go", small: true).Named("go").Click(way)
            : null,
        }
            .Size(Ui.Wide - 2 * Frame.Edge.Room)
            .At(Place.Top);
    }

    private void Fold()
    {
        isFolded = !isFolded;
        Refresh();
    }

    private void Claim() => PopupUtils.ShowTaken(Chain?.ClaimCurrent() ?? [], sign!);
}
