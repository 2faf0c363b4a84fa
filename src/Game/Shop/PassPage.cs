using Emberhold.Config;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Shop;

/// <summary>A pass: gifts along a road, two at each step.</summary>
/// <param name="Text">Its name and what it is for: shop/TEXT_name, shop/TEXT_des.</param>
/// <param name="Face">Who stands on its banner.</param>
/// <param name="Goal">What is counted.</param>
public sealed record Pass(string Text, string Icon, string Face, string Goal, Func<LevelPassConfig[]> Steps, Func<long> Progress, Func<(List<int> First, List<int> Second)> Taken)
{
    /// <summary>What a step asks, in the player's words: stages are told by their map.</summary>
    public Func<int, string> Say { get; init; } = level => Texts.Number(level);
}

/// <summary>All passes on one page: which one above, below it the road with a gift for everybody at each side.</summary>
public sealed class PassPage
{
    private const string Source = "pass";

    private int chosen, lookedAt = -1;

    private static BaseUserData Player => BaseUserData.Instance;
    private static ShopUserData Shop => Player.ShopUserData;
    private static PassUserData Newer => Player.PassUserData;

    /// <summary>Whoever has moved to the second edition of a pass has lists of its own there.</summary>
    private static readonly Pass[] All =
    [
        Level(0, table => Newer.IsNewLevel1 ? table.LevelPass1New : table.LevelPass1, () => Newer.IsNewLevel1), Level(1, table => Newer.IsNewLevel2 ? table.LevelPass2New : table.LevelPass2, () => Newer.IsNewLevel2),
        Level(2, table => Newer.IsNewLevel3 ? table.LevelPass3New : table.LevelPass3, () => Newer.IsNewLevel3),
        new("hero_pass_0", "hero-pass", "1010", "heroes", () => Of<HeroGrowthPassConfig>(table => Newer.IsNewHero ? table.HeroPass1New : table.HeroPass1), () => Shop.HeroSummonAccumulation,
            () => Newer.IsNewHero ? (Newer.HeroGrowthClaimed, Newer.HeroGrowthPreClaimed) : (Shop.HeroGrowthPassClaimed, Shop.HeroGrowthPassPreClaimed)),
        new("equip_pass_0", "gear-pass", "keeper-blacksmith", "sword", () => Of<EquipmentGrowthPassConfig>(table => Newer.IsNewEquipment ? table.EquipmentPass1New : table.EquipmentPass1), () => Shop.EquipmentSummonAccumulation,
            () => Newer.IsNewEquipment ? (Newer.EquipmentGrowthClaimed, Newer.EquipmentGrowthPreClaimed) : (Shop.EquipmentGrowthPassClaimed, Shop.EquipmentGrowthPassPreClaimed)),
        new("campaign_pass_0", "campaign-pass", "1001", "campaign", () => Of<CampaignPassConfig>(table => Newer.IsNewCampaign1 ? table.CampaignPass1New : table.CampaignPass1), Player.CampaignUserData.CalculateBattleIdHighest,
            () => Newer.IsNewCampaign1 ? (Newer.CampaignClaimed, Newer.CampaignPreClaimed) : (Shop.CampaignPassClaimed, Shop.CampaignPassPreClaimed)) { Say = Stage },
        new("campaign_pass_1", "IconPassesSprite/6", "1002", "campaign", () => Of<CampaignPassConfig>(table => table.CampaignPass2New), Player.CampaignUserData.CalculateBattleIdHighest, () => (Newer.CampaignClaimed, Newer.CampaignPreClaimed)) { Say = Stage },
        new("tower_pass_0", "tower-pass", "keeper-academy", "candle-tower", () => Of<TowerPassConfig>(table => Newer.IsNewTower ? table.TowerPass1New : table.TowerPass1), () => Player.TowerUserData.CurrentStage,
            () => Newer.IsNewTower ? (Newer.TowerClaimed, Newer.TowerPreClaimed) : (Shop.TowerPassClaimed, Shop.TowerPassPreClaimed)),
    ];

    public static bool HasGifts => All.Any(pass => Ready(pass).Any());

    public Column Of(Action changed)
    {
        var pass = All[chosen];
        var steps = pass.Steps();
        var (first, second) = pass.Taken();
        long now = pass.Progress();
        int ready = Ready(pass).Sum(step => (first.Contains(step.Level) ? 0 : 1) + (second.Contains(step.Level) ? 0 : 1)), next = Math.Max(0, Array.FindIndex(steps, step => !first.Contains(step.Level) || !second.Contains(step.Level)));
        return new Column(gap: 18)
        {
            new Scroll(gap: 12, across: true) { All.Select((other, i) => Choice(other, i, changed)) }.Size(height: 124),
            new Poster(Posters.Of(pass.Face, Tint.Find("#2F7AB5"), 240), 240)
            {
                new Label($"shop/{pass.Text}_name", Style.Title), new Label($"shop/{pass.Text}_des", Style.Text, Tint.White), new Space(), new Row(gap: 10) { new Icon(pass.Goal, 48), new Label(pass.Say((int)now), Style.Value) },
            },
            PassRoad.Heads("shop/pass_premium"),
            new ListView(steps.Length, i => Step(pass, steps[i], now, first, second)).Grow().As(out var road),
            ready == 0 ? null : new Button($"{LocalizeUtils.GetText("button/btn_claim")} {ready}", ButtonKind.Act).Named("claim").Size(560).At(Place.Centre).Click(() =>
            {
                Claim(pass);
                changed();
            }),
        }.Grow().EachFrame(JumpOnce(road, next));
    }

    /// <summary>Notes every step that is reached, on both sides, then gives all of them at once.</summary>
    private static void Claim(Pass pass)
    {
        var (first, second) = pass.Taken();
        List<ResourceDataExtra> gifts = [];
        foreach (var step in Ready(pass).ToList())
        {
            if (!first.Contains(step.Level)) gifts.AddRange(step.NormalRewards);
            if (!second.Contains(step.Level)) gifts.AddRange(step.PremiumRewards);
            foreach (var side in new[] { first, second })
                if (!side.Contains(step.Level)) side.Add(step.Level);
        }
        if (gifts.Count == 0) return;
        Shop.DataChanged();
        Newer.DataChanged();
        PopupUtils.ShowPopupReward(RewardUtils.AddRewards(gifts, Source));
        EventDispatcher.Instance.PostEvent(EventDispatcherIDs.RefreshNotify);
    }

    private static IEnumerable<LevelPassConfig> Ready(Pass pass)
    {
        var (first, second) = pass.Taken();
        long now = pass.Progress();
        return pass.Steps().Where(step => step.Level <= now && (!first.Contains(step.Level) || !second.Contains(step.Level)));
    }

    private Widget Choice(Pass pass, int index, Action changed) =>
        new Column(index == chosen ? Frame.Ready : Frame.Card, centred: true) { new Icon(pass.Icon, 76) }.Size(124, 116).Badge(Ready(pass).Any()).Named($"pass {index}").Click(() =>
        {
            chosen = index;
            changed();
        });

    private static Row Step(Pass pass, LevelPassConfig step, long now, List<int> first, List<int> second)
    {
        bool isReached = step.Level <= now;
        return PassRoad.Step(new Column(gap: 0, centred: true) { new Icon(pass.Goal, 64), new Label(pass.Say(step.Level), Style.Count, isReached ? Tint.Good : null) },
            Gift(step.NormalRewards, first), Gift(step.PremiumRewards, second));

        PassGift Gift(ResourceDataExtra[] gifts, List<int> taken) => new(gifts, isReached && !taken.Contains(step.Level), taken.Contains(step.Level));
    }

    /// <summary>Shows the step that comes next, once.</summary>
    private Action JumpOnce(ListView road, int next)
    {
        bool isThere = next < 2 || lookedAt == chosen;
        lookedAt = chosen;
        return () =>
        {
            if (isThere) return;
            isThere = true;
            road.JumpTo(next - 1);
        };
    }

    private static Pass Level(int number, Func<LevelPassAccountConfig, LevelPassConfig[]> steps, Func<bool> isNew) =>
        new($"level_pass_{number}", $"IconPassesSprite/{number}", "keeper-townhall", "account-star", () => Of(steps), () => Player.InfoUserData.PlayerLevel, () => isNew() ? (Newer.LvlAccClaimed, Newer.LvlAccPreClaimed) : (Shop.LvlAccPassClaimed, Shop.LvlAccPassPreClaimed));

    private static LevelPassConfig[] Of<T>(Func<T, LevelPassConfig[]> steps) where T : BaseConfig => DataManager.ConfigData.GetData<T>() is { } table ? steps(table) : [];

    /// <summary>"3-10" of a stage's number.</summary>
    private static string Stage(int key) => key < 10_000 ? "1-1" : $"{key % 10_000 / 100}-{key % 100}";
}
