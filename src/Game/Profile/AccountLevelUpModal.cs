using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Profile;

/// <summary>The account has risen: one window for all levels at once, and what they bring.</summary>
[View(ScreenIds.levelup_modal)]
public sealed class AccountLevelUpModal : View
{
    private readonly List<Widget> shown = [];
    private List<ResourceDataExtra> gifts = [];

    public AccountLevelUpModal()
    {
        Take();
        // What pays experience in several steps raises the next level while the window stands.
        EventDispatcher.Instance.RegisterListener(EventDispatcherIDs.AccLevelUp, (_, _) =>
        {
            Take();
            Refresh();
        }, Lifetime);
    }

    public override Widget Build()
    {
        shown.Clear();
        shown.Add(new Medal("account-level", "light", size: 260).Glow());
        shown.Add(new Label(BaseUserData.Instance.InfoUserData.PlayerLevel, Style.Title, Tint.Gold));
        shown.AddRange(gifts.Select(gift => Items.Cell(gift, 150)));
        return new Window("popup/title_levelup")
        {
            new Column(gap: 8, centred: true) { shown[..2] },
            new Column(centred: true) { shown.Skip(2).Chunk(5).Select(row => new Row(centred: true) { row }) },
            new Button("button/collect", ButtonKind.Act).Size(460).Click(() => Close()),
        };
    }

    private void Take() => gifts = RewardUtils.CompactGift([.. gifts, .. RewardUtils.GrantOwed()]);

    protected override void Entered()
    {
        Audio.Play("AccLevelUp");
        Motion.Reward(shown, Lifetime);
    }
}
