using Emberhold.Config;
using Emberhold.Town;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Profile;

/// <summary>The account has risen: one window for all levels at once, and what they bring.</summary>
[View(ScreenIds.levelup_modal)]
public sealed class AccountLevelUpModal : View
{
    private readonly List<Widget> shown = [];
    private readonly int before = Info.LevelTold > 0 ? Info.LevelTold : Info.PlayerLevel - 1;
    private List<ResourceDataExtra> gifts = [];

    private static InfoUserData Info => BaseUserData.Instance.InfoUserData;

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
        shown.Add(new Label(Info.PlayerLevel, Style.Title, Tint.Gold));
        shown.AddRange(gifts.Select(gift => Items.Cell(gift, 150)));
        return new Window("popup/title_levelup")
        {
            new Column(gap: 8, centred: true) { shown[..2] },
            new Column(centred: true) { shown.Skip(2).Chunk(5).Select(row => new Row(centred: true) { row }) },
            new Column(Frame.Well, gap: 10) { Room(), BuildingManager.OpensAt(before + 1, Info.PlayerLevel).Take(4).Select(FeatureLooks.Line) },
            new Button("button/collect", ButtonKind.Act).Size(460).Click(() => Close()),
        };
    }

    /// <summary>Each level makes the bread bin larger.</summary>
    private Row Room()
    {
        int Bread(int level) => DataManager.ConfigData.GetData<AccountLevelConfig>()?.GetAccountLevelData(level)?.StaminaMax ?? 0;
        return new() { new Icon(PathUtils.GetIconConsumable(MoneyType.Bread), 56), new Label(LocalizeUtils.GetNameConsumable(MoneyType.Bread)).Grow(), new Label(Bread(before), Style.Value), new Icon("next", 36), new Label(Bread(Info.PlayerLevel), Style.Value, Tint.Good) };
    }

    private void Take() => gifts = RewardUtils.CompactGift([.. gifts, .. RewardUtils.GrantOwed()]);

    protected override void Entered()
    {
        Audio.Play("AccLevelUp");
        Motion.Reward(shown, Lifetime);
    }
}
