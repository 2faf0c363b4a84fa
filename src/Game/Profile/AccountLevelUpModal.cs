using Emberhold.Campaign;
using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Town;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Profile;

/// <summary>The account has risen: one moment for all levels at once, with what they bring and what they open.</summary>
[View(ScreenIds.levelup_modal)]
public sealed class AccountLevelUpModal : GreatMoment
{
    private const float Comes = 0.4f, Middle = 1270;
    private const int MostNews = 4;

    private readonly string leader = HeroCards.LookOf(Math.Max(ConfigStatic.FIRST_HERO_ID, BaseUserData.Instance.FormationUserData.GetFormationData(FormationType.Campaign).GetLeaderId()));
    private List<ResourceDataExtra> gifts = [];
    private readonly int before = Info.LevelTold > 0 ? Info.LevelTold : Info.PlayerLevel - 1;
    private Widget? medal;

    public AccountLevelUpModal() : base(Comes, 1)
    {
        Take();
        // What pays experience in several steps raises the next level while the moment lasts.
        EventDispatcher.Instance.RegisterListener(EventDispatcherIDs.AccLevelUp, (_, _) =>
        {
            Take();
            Refresh();
        }, Lifetime);
    }

    private static InfoUserData Info => BaseUserData.Instance.InfoUserData;
    private static AccountLevelData? RowOf(int level) => DataManager.ConfigData.GetData<AccountLevelConfig>()?.GetAccountLevelData(level);

    protected override string Title => "popup/title_levelup";

    protected override Widget Place => new Stack
    {
        Scenery.Living("podium"), Beat == 0 ? null : Rays(Tint.Gold, Middle),
        new Figure(leader, Beat == 0 ? "idle" : "victory", 1.9f).Size(560, 520).At(Engine.Place.Bottom, 0, -560),
        new Medal("account-level", "light", size: 270).Glow().At(Engine.Place.Bottom, 0, 135 - Middle).As(out medal),
    };

    protected override Widget Crown => new Row(Frame.Plate, gap: 14)
    {
        new Label("gameplay/level", Style.Title), new Label($"{before}", Style.Title), new Icon("next", 48), new Label($"{Info.PlayerLevel}", Style.Title, Tint.Good),
    }.At(Engine.Place.Centre);

    protected override IEnumerable<Widget?> Gains
    {
        get
        {
            List<Widget> news = [.. News().Take(MostNews)];
            if (news.Count > 0) yield return new Column(Frame.Well, gap: 12) { news };
            if (gifts.Count > 0) yield return new Row(centred: true) { gifts.Select(gift => Items.Cell(gift, 130)) };
        }
    }

    protected override void Began()
    {
        if (medal == null) return;
        if (Beat == 0)
        {
            (medal.Position, medal.Scale) = (new(0, -700), new(2.2f));
            medal.TweenMove(default, Comes).Ease(Ease.InCubic).RealTime();
            medal.TweenScale(1, Comes).Ease(Ease.InCubic).RealTime();
        }
        else if (!IsTold)
        {
            Audio.Play("AccLevelUp");
            medal.Jump();
            Engine.Effects.Play("ui-upgrade", medal, scale: 1.6f);
            Engine.Effects.Play("ui-confetti", medal, scale: 2.4f);
        }
    }

    private void Take() => gifts = RewardUtils.CompactGift([.. gifts, .. RewardUtils.GrantOwed()]);

    /// <summary>What may be built now or grows on, places that let the player in, and more bread to take along.</summary>
    private IEnumerable<Widget> News()
    {
        foreach (var feature in BuildingManager.OpensAt(before + 1, Info.PlayerLevel)) yield return FeatureLooks.Line(feature);
        foreach (var building in Enum.GetValues<TypeBuilding>())
            if (BuildingManager.RowsOf(building)?.BuildingUpgradeDatas.LastOrDefault(row => row.LevelBuilding > 1 && row.ConditionUpgrades.Any(Opens)) is { } row)
                yield return Line(KeeperButtons.IconOf(building), LocalizeUtils.GetNameBuilding(building), $"{LocalizeUtils.GetText("gameplay/level")} {row.LevelBuilding}").Named($"opens {building}");
        if (RowOf(before) is not { } old || RowOf(Info.PlayerLevel) is not { } now) yield break;
        if (now.MapMax > old.MapMax) yield return Line("campaign", $"{now.MapMax} {LocalizeUtils.GetNameMap(now.MapMax)}", LocalizeUtils.GetText("common/new"));
        if (now.StaminaMax > old.StaminaMax) yield return Line(PathUtils.GetIconConsumable(MoneyType.Bread), LocalizeUtils.GetNameConsumable(MoneyType.Bread), $"{old.StaminaMax} > {now.StaminaMax}");

        bool Opens(ConditionUnlockBuilding condition) => condition.TypeCondition == TypeCondition.AccountLevel && condition.ValueCondition > before && condition.ValueCondition <= Info.PlayerLevel;
        static Row Line(string icon, string name, string value) => new(gap: 16) { new Icon(icon, 56), new Label(name).Grow(), new Label(value, Style.Value, Tint.Good) };
    }
}
