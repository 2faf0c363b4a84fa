using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Teams;
using Emberhold.Town;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Profile;

/// <summary>The account has risen: one moment for all levels at once, what they bring, and what they open.</summary>
[View(ScreenIds.levelup_modal)]
public sealed class AccountLevelUpModal : GreatMoment
{
    private const float Ground = 820;

    private readonly string hero = HeroCards.LookOf(BaseUserData.Instance.FormationUserData.GetFormationData(FormationType.Campaign) is var team && team.TeamHeroes.ElementAtOrDefault(team.LeadSlot) is > 0 and var leader ? leader : ConfigStatic.FIRST_HERO_ID);
    private List<ResourceDataExtra> gifts = [];
    private Widget? level, figure;
    private Widget[] cells = [];

    public AccountLevelUpModal() : base(0.7f, 1.1f)
    {
        Take();
        // What pays experience in several steps raises the next level while the window stands.
        EventDispatcher.Instance.RegisterListener(EventDispatcherIDs.AccLevelUp, (_, _) =>
        {
            Take();
            Refresh();
        }, Lifetime);
    }

    private static InfoUserData Info => BaseUserData.Instance.InfoUserData;

    protected override string Title => "popup/title_levelup";

    protected override Widget Place => new Stack
    {
        Scenery.Living("podium"), Beat == 0 ? null : Rays(Tint.Gold, Ground + 300), new Figure(hero, Beat == 1 ? "victory" : "idle").Size(760, 720).At(Engine.Place.Bottom, 0, 140 - Ground).As(out figure),
    };

    protected override Widget Crown => new Medal("account-level", "light", Beat == 0 ? Info.ToldLevel : Info.PlayerLevel, 240).At(Engine.Place.Centre).As(out level);

    protected override IEnumerable<Widget?> Gains
    {
        get
        {
            var opened = AccountLevels.Opened(Info.ToldLevel, Info.PlayerLevel).ToList();
            cells = [.. gifts.Select(gift => Items.Cell(gift, 150))];
            yield return new Row(gap: 20, centred: true) { cells };
            if (opened.Count > 0) yield return new Column(Frame.Well, gap: 12) { opened };
        }
    }

    private void Take() => gifts = RewardUtils.CompactGift([.. gifts, .. RewardUtils.GrantOwed()]);

    protected override void Began()
    {
        if (level == null || figure == null) return;
        if (Beat == 1)
        {
            Audio.Play("AccLevelUp");
            level.Pop();
            Engine.Effects.Play("ui-upgrade", level);
            Engine.Effects.Play("ui-confetti", figure, scale: 2.4f);
        }
        else if (IsTold) Motion.Reward(cells, Lifetime);
    }
}

/// <summary>What the levels of an account open.</summary>
internal static class AccountLevels
{
    /// <summary>A line for everything that comes with the levels above one, up to another.</summary>
    public static IEnumerable<Row> Opened(int from, int to)
    {
        var tables = DataManager.ConfigData;
        if (tables.GetData<AccountLevelConfig>() is { } table && table.GetAccountLevelData(from) is { } before && table.GetAccountLevelData(to) is { } now && now.StaminaMax > before.StaminaMax)
            yield return new Row { new Icon("bread", 56), new Label("popup/levelup_bread").Grow(), new Label(before.StaminaMax, Style.Value), new Icon("next", 36), new Label(now.StaminaMax, Style.Value, Tint.Good) };
        foreach (var building in tables.GetData<BuildingDataConfig>()?.BuildingDataConfigs ?? [])
        {
            if (IsReached(building.ConditionUnlocks)) yield return FeatureLooks.Line(new(FeatureUnlockType.UnlockBuilding, FeatureType.None, 0, (int)building.TypeBuilding));
            foreach (var step in building.BuildingUpgradeDatas.Where(step => step.LevelBuilding > 1 && IsReached(step.ConditionUpgrades)))
                yield return new Row { new Icon(KeeperButtons.IconOf(building.TypeBuilding), 56), new Label(LocalizeUtils.GetNameBuilding(building.TypeBuilding)).Grow(), new Label($"{LocalizeUtils.GetText("gameplay/level")} {step.LevelBuilding}", Style.Value, Tint.Good) };
        }

        bool IsReached(ConditionUnlockBuilding[] conditions) => Array.Exists(conditions, condition => condition.TypeCondition == TypeCondition.AccountLevel && condition.ValueCondition > from && condition.ValueCondition <= to);
    }
}
