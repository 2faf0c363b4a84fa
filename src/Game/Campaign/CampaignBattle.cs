using Emberhold.App;
using Emberhold.Backend;
using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Eidolons;
using Emberhold.Heroes;
using Emberhold.Shared;
using Emberhold.Shop;
using Emberhold.Tutorial;
using Emberhold.Units;
using Emberhold.Units.Field;
using Emberhold.UserData;

namespace Emberhold.Campaign;

/// <summary>A stage of the campaign.</summary>
public sealed record StageOrder(int Map, int Stage, DifficultType Difficulty) : BattleOrder(ModeType.Campaign)
{
    public override int MapId => Map;
    public override int StageId => Stage;
    public override DifficultType DifficultType => Difficulty;

    /// <summary>The stages that share a chest.</summary>
    public override int StagePrefId => Tables.GetStageInfo(Map, Stage, Difficulty)?.StagePrefId ?? 0;

    public override int Number => MathUtils.CalculateStageId(Map, Stage, Difficulty);
}

/// <summary>A stage of the road: wave after wave, up to the one who leads them.</summary>
public sealed class CampaignBattleController : BaseBattleController
{
    /// <summary>How much longer a way may be that leads past a tree.</summary>
    private const float MostDetour = 8;

    /// <summary>Whoever fells a tree so near a boss has him at his throat.</summary>
    private const float BossReach = 10;

    /// <summary>How often the team sets out for a thing by itself: a foe may come between, and some can't be got at.</summary>
    private const int MostVisits = 4;

    private readonly Dictionary<Component, int> visits = [];

    /// <summary>The stage has just been won for the first time.</summary>
    private bool isFirst;

    private static CampaignUserData Record => Player.CampaignUserData;

    public override string Title => CampaignProgress.TitleOf(Battle.StageDataConfig, Battle.DifficultType);
    public override string Name => CampaignProgress.NameOf(Battle.StageDataConfig);
    public override Price? Price => Items.Price(MoneyType.Bread, Battle.StageDataConfig.StaminaSpend);
    public override bool CanRetry => true;

    public override int AdvisedPower => Battle.StageDataConfig.RecCp;

    protected override string MapName => PathUtils.MapCampaign(Battle.MapId, Battle.StageId);

    public override void ReportAuto() =>
        GameAnalytics.StageClick(Battle.IsAutoBattle ? "auto_play_on" : "auto_play_off", Battle.CalculateStageId());

    protected override async Task ReadDataMap()
    {
        var (map, stage, difficult) = (Battle.MapId, Battle.StageId, Battle.DifficultType);
        Battle.ConditionStars = [.. Tables.GetStageObjectiveInfo(map, stage, difficult).Conditions];
        await OpenMap(
            Tables.GetStageInfo(map, stage, difficult) ?? throw new InvalidDataException($"There is no stage {map}-{stage}.")
        );
        Map.FirstErrand = BeforeBosses;
    }

    public override Widget Tasks =>
        new StarTasks(
            Battle.StageDataConfig,
            Battle.ConditionStars,
            Record.GetStarClear(Battle.MapId, Battle.StageId, Battle.DifficultType)
        );

    /// <summary>How many of something a star asks for that the player doesn't have yet; 0 when none does.</summary>
    internal static int AskedFor(ConditionStarCampaign task)
    {
        int at = Battle.ConditionStars.FindIndex(star => star.ConditionType == task);
        return at < 0 || Record.GetStarClear(Battle.MapId, Battle.StageId, Battle.DifficultType)[at] > 0
            ? 0
            : Battle.ConditionStars[at].ValueCondition;
    }

    /// <summary>What a missing star asks for, and the gem for the laurel, while the leader of the stage still stands.</summary>
    private Errand? BeforeBosses()
    {
        var place = Team.Leader?.PosWorld ?? Team.Anchor;
        float Way(Vector2 there) => Vector2.Distance(place, there);
        var foes = Battle.NumberKillEnemy < AskedFor(ConditionStarCampaign.KillAtLeastEnemy) ? Map.NextOnTheWay : null;
        bool needsWood = CountTaken(Map.Trees, Battle.TreesCut) < AskedFor(ConditionStarCampaign.CutTree);
        var thing = FieldObjects
            .Instance.Workable.Where(thing => (IsGem(thing) ? !IsInHaste : needsWood) && IsWorthAWay(thing))
            // Those beside the boss come last: his fall ends the stage.
            .OrderBy(thing => Vector2.Distance(thing.Model.PosWorld, Map.BossPoint) < BossReach)
            .ThenBy(thing => Way(thing.Model.PosWorld))
            .FirstOrDefault();
        return thing == null || (foes is { } near && Way(near.Place) < Way(thing.Model.PosWorld))
            ? foes
            : new(thing.Model.PosWorld, Icon: IsGem(thing) ? "gem" : "wood", NeedsSign: true);
    }

    private static bool IsGem(ObjectInteractable thing) => thing.Model.TeamType == TeamType.Mine;

    /// <summary>A star for haste is still missing.</summary>
    private static bool IsInHaste => AskedFor(ConditionStarCampaign.CompletedInTime) > 0;

    private bool IsWorthAWay(Component thing) => visits.GetValueOrDefault(thing) < MostVisits;

    protected override Task Intro() =>
        IsWatched && RollCall.IsDue(Battle) ? Watch(RollCall.Of(Map, Battle.StageDataConfig)) : base.Intro();

    /// <summary>What lies near the way is taken along, unless a star for haste is still missing.</summary>
    protected override Vector2? AutoTarget
    {
        get
        {
            if ((BeforeBosses()?.Place ?? base.AutoTarget) is not { } goal || Team.Leader is not { } leader || IsInHaste)
                return base.AutoTarget;
            float Way(Component thing) => Vector2.Distance(leader.PosWorld, thing.Owner.WorldPosition);
            var next = FieldObjects
                .Instance.Workable.Concat<Component>(FieldObjects.Instance.Closed)
                .Where(thing =>
                    IsWorthAWay(thing)
                    && Way(thing) + Vector2.Distance(thing.Owner.WorldPosition, goal) - Vector2.Distance(leader.PosWorld, goal)
                        < MostDetour
                )
                .MinBy(Way);
            if (next == null)
                return goal;
            // Whoever waits beside a chest doesn't set out again.
            if (next is not ChestObject { IsOpening: true })
                visits[next] = visits.GetValueOrDefault(next) + 1;
            return next is ObjectInteractable work
                ? work.Model.GetCombatPoint(leader)
                : Team.GenPosSafe(next.Owner.WorldPosition);
        }
    }

    protected override Task<BattleEnd?> Settle(bool isVictory)
    {
        PublishResult(isVictory);
        var won = isVictory ? Win() : null;
        if (won != null)
            Outcome = new(
                MathUtils.CalculateStarDataSave(won.Star),
                Record.StageClearPerfect(Battle.MapId, Battle.StageId, Battle.DifficultType)
            );
        isFirst = won is { IsFirstClear: true };
        return Task.FromResult<BattleEnd?>(
            won == null
                ? BattleEnd.Defeat
                : new(() => VictoryModal.Open(won), Battle.StageId % 10 == 0 ? BattleEnd.Long : BattleEnd.Short)
        );
    }

    /// <summary>How often a stage is lost before it is won shows whether it is too hard; who fought, and with what, shows why.</summary>
    protected override void Report(bool isVictory)
    {
        base.Report(isVictory);
        var (record, stage, battle) = (Player.AnalyticsUserData, Battle.CalculateStageId(), Battle.BattleAnalyticsId);
        if (isFirst)
            GameAnalytics.LevelUnlock(Battle.ModeType, record.GetNumberPLayBeforeVictory(stage), stage, battle);
        else if (!isVictory && !Record.StageClear((int)stage))
            record.AddNumberPlayBeforeVictory(stage);
        foreach (int id in Formation.TeamHeroes)
            if (Player.InventoryUserData.GetHero(id) is { } hero)
                GameAnalytics.BattleInfo(
                    battle,
                    id,
                    new HeroDataModel(hero).GetCombatPower(),
                    CharacterType.Hero,
                    hero.Level,
                    hero.LevelPromote,
                    hero.SoulboundId,
                    hero.Gears,
                    hero.Runes
                );
        foreach (int id in Formation.GetListEidolon())
            if (Player.InventoryUserData.GetEidolon(id) is { } eidolon)
                GameAnalytics.BattleInfo(
                    battle,
                    id,
                    new EidolonDataModel(eidolon).GetCombatPower(),
                    CharacterType.Eidolon,
                    eidolon.Level,
                    eidolon.LevelPromote
                );
    }

    /// <summary>Records, rewards and the bread, in one go.</summary>
    private RewardGamePlayData Win()
    {
        var (map, stage, difficult) = (Battle.MapId, Battle.StageId, Battle.DifficultType);
        int[] stars = Record.GetStarClear(map, stage, difficult);
        bool isFirst = stars[0] == 0;
        int before = stars.Count(star => star > 0);
        for (int i = 0; i < Math.Min(stars.Length, Battle.ConditionStars.Count); i++)
            if (stars[i] == 0 && IsEarned(Battle.ConditionStars[i]))
                stars[i] = 1;
        int after = stars.Count(star => star > 0);

        var rows = Tables.GetRewardStageInfo(map, stage, difficult);
        if (after > before)
            Record.SetStarCampaign(map, stage, difficult, MathUtils.CalculateStarDataSave(stars));
        if (Battle.NumberChestOpened > 0)
            Record.ClaimChest(map, Battle.StagePrefId, difficult);
        this.PostEvent(EventDispatcherIDs.CampaignComplete);
        NoteObjects(map, stage, difficult);
        if (isFirst)
            OpenNext(map, stage, difficult);

        var firsts = RewardUtils.AddRewards(rows.FirstClearRewards.Skip(before).Take(after - before), "campaign");
        var others = RewardUtils.AddRewards(RewardUtils.CompactGift([.. Battle.RewardDrops, .. rows.ReplayRewards]), "campaign");
        RewardUtils.SpentData(MoneyType.Bread, Battle.StageDataConfig.StaminaSpend, "campaign");
        return new()
        {
            IsFirstClear = isFirst,
            Star = stars,
            ListReward = [.. firsts, .. others],
            Firsts = firsts.Count,
        };
    }

    private bool IsEarned(ConditionStar condition) =>
        condition.ConditionType switch
        {
            ConditionStarCampaign.KilledStageBoss => true,
            ConditionStarCampaign.CompletedInTime => Battle.TimeInBattle <= condition.ValueCondition,
            ConditionStarCampaign.CompletedWithHp => Battle.GetHpPercentRemain() >= condition.ValueCondition / 100f,
            ConditionStarCampaign.CompletedWithNumberHero => Battle.GetNumberHero() <= condition.ValueCondition,
            ConditionStarCampaign.CompletedWithoutClassHero => !Battle.CheckTeamHasClass((UnitClass)condition.ValueCondition),
            ConditionStarCampaign.KillAtLeastEnemy => Battle.NumberKillEnemy >= condition.ValueCondition,
            ConditionStarCampaign.CutTree => CountTaken(Map.Trees, Battle.TreesCut) >= condition.ValueCondition,
            _ => false,
        };

    /// <summary>Now or in earlier wins: what is felled stays felled.</summary>
    internal static int CountTaken(IReadOnlyCollection<int> objects, IReadOnlyCollection<int> taken)
    {
        var before = Record.GetListObjInteractableClear(Battle.MapId, Battle.StageId, Battle.DifficultType);
        return objects.Count(id => before.Contains(id) || taken.Contains(id));
    }

    /// <summary>Trees, mines and the chest are taken for good. Whoever has them all has cleared the stage perfectly.</summary>
    private void NoteObjects(int map, int stage, DifficultType difficult)
    {
        Record.ClaimResourceObject(map, stage, difficult, [.. Battle.MinesDestroyed, .. Battle.TreesCut]);
        if (Record.StageClearPerfect(map, stage, difficult))
            return;
        bool hasChest = Map.Chests.Count == 0 || Record.CheckChestClaimed(map, Battle.StagePrefId, difficult);
        if (hasChest && Record.GetNumberObjInteractableClear(map, stage, difficult) >= Map.Trees.Count + Map.Mines.Count)
            Record.SetStageClearPerfect(map, stage, difficult);
    }

    /// <summary>The last stage of a map: the team waits on the next idle map from now on, and there may be something new in the shop.</summary>
    internal static void OpenNext(int map, int stage, DifficultType difficult)
    {
        if (Tables.GetAllStageInMap(map, difficult) is not [.., var last] || last.StageId != stage)
            return;
        int idle = CampaignProgress.LandOf(map + 1);
        if (difficult == DifficultType.Hard)
            Record.HardMapIdIdle = idle;
        else
            Record.MapIdIdle = idle;
        if (
            Tables
                .GetData<IapDataConfig>()
                .CampaignBundleConfigItems.Any(bundle => bundle.LevelUnlock == Record.CalculateMapKey(map, stage, difficult))
        )
            Player.ShopUserData.IsHasNewCampaignBundle = true;
    }
}

[View(ScreenIds.battle_campaign_scene)]
public sealed class BattleCampaignScene() : BattleScene(new CampaignBattleController())
{
    private const int LastGuided = 5;

    /// <summary>Nobody leaves the road before they know where it leads.</summary>
    protected override bool CanPause { get; } = Player.CampaignUserData.StageClear(1, LastGuided, DifficultType.Normal);

    /// <summary>Gone with the fight: a star that has just been won asks for nothing more, and all would be counted anew.</summary>
    protected override Widget? Goals =>
        Battle.GameState == GameState.EndGame
            ? null
            : new Row
            {
                Goal(
                    "wood",
                    BattleController.Map.Trees,
                    Battle.TreesCut,
                    CampaignBattleController.AskedFor(ConditionStarCampaign.CutTree)
                ),
                Goal("gem", BattleController.Map.Mines, Battle.MinesDestroyed),
                Foes(),
            };

    protected override Widget Prologue => BattleController.Opening == null ? base.Prologue : new Stack();

    protected override void Pushed()
    {
        base.Pushed();
        this.RefreshOn(EventDispatcherIDs.CutTree, EventDispatcherIDs.ClaimMine);
    }

    /// <param name="asked">So many bring a star that is still missing; without one all of them count.</param>
    private static Widget? Goal(string icon, IReadOnlyCollection<int> objects, IReadOnlyCollection<int> taken, int asked = 0)
    {
        int all = asked > 0 ? asked : objects.Count;
        return objects.Count == 0 ? null : Count(icon, Math.Min(CampaignBattleController.CountTaken(objects, taken), all), all);
    }

    /// <summary>Only while a star asks for them.</summary>
    private Widget? Foes()
    {
        int asked = CampaignBattleController.AskedFor(ConditionStarCampaign.KillAtLeastEnemy),
            shown = Battle.NumberKillEnemy;
        return asked == 0
            ? null
            : Count("attack", Math.Min(shown, asked), asked)
                .EachFrame(() =>
                {
                    if (shown != Battle.NumberKillEnemy)
                        Refresh();
                });
    }

    private static Row Count(string icon, int done, int all) =>
        new Row(Frame.Plate, gap: 8)
        {
            new Icon(icon, 44),
            new Label($"{done}/{all}", Style.Count, done >= all ? Tint.Good : null),
        }.At(Place.Left);
}

/// <summary>The reward first, then the way on.</summary>
[View(ScreenIds.victory_modal)]
public sealed class VictoryModal(RewardGamePlayData result) : VictoryView("popup/title_victory", result.ListReward)
{
    /// <summary>Sales that begin with this win.</summary>
    private readonly List<StoreBundleType> sales = Player.ShopUserData.OpenDue();

    /// <summary>This fight was lost before. Whoever grew for it should hear that it was seen.</summary>
    private readonly bool isComeback =
        result.IsFirstClear && Player.AnalyticsUserData.GetNumberPLayBeforeVictory(Battle.CalculateStageId()) > 0;

    private Widget? stars;

    /// <summary>Nothing is left on this map.</summary>
    private bool IsMapDone =>
        result.IsFirstClear
        && Tables.GetAllStageInMap(Battle.MapId, Battle.DifficultType) is [.., var last]
        && last.StageId == Battle.StageId;

    public static Task Open(RewardGamePlayData result) => Navigator.Main.OpenAsync(() => new VictoryModal(result));

    protected override Widget Crown => new Stars(result.Star.Count(star => star > 0), of: 3, size: 180).As(out stars);

    protected override Widget Deeds => new StarTasks(Battle.StageDataConfig, Battle.ConditionStars, result.Star);

    private StoreBundleType? Begun =>
        Player.ShopUserData.CheckCanPopupFlashSale().Intersect(sales).ToList() is [.., var last] ? last : null;

    protected override bool HasNews => isComeback || Begun != null;

    protected override Widget Word =>
        isComeback ? new Speech("keeper-tavern", "popup/victory_comeback")
        : Begun is not { } sale ? base.Word
        : new Row(Frame.Card, gap: 20)
        {
            new Icon("bundle-gift", 72),
            new Label("shop/sale_began", Style.Value).Grow(),
            new Icon("next", 48),
        }
            .Named("sale")
            .Click(() => FlashSaleModal.Open(sale));

    /// <summary>The gifts for new stars come first, and those for the last star at their end.</summary>
    protected override Widget Marked(Widget cell, int index, float size) =>
        index < result.Firsts
            ? StarTasks.Gift(result.Star.Count(star => star > 0) - result.Firsts + index + 1, cell, size)
            : cell;

    protected override Button? Next =>
        CampaignProgress.After(Battle.MapId, Battle.StageId, Battle.DifficultType) == null
            ? null
            : new Button("button/next_stage", LeadsHome ? ButtonKind.Go : ButtonKind.Act, "next")
                .Click(() => Go(CampaignCallbackType.GoNextStage))
                .Named("next");

    protected override bool LeadsHome => TutorialManager.PointsAt(Key) == "confirm";

    /// <summary>The end of a place comes first. A sale that begins has its line, and never comes between players and what they won.</summary>
    protected override async Task ShowGains()
    {
        if (IsMapDone)
        {
            // It paints its land first: a tap meanwhile would lead away from below it.
            using (Ui.Block())
                await ChapterEndModal.Open(Battle.MapId, Battle.DifficultType);
            await Wait.Until(() => Navigator.Main.TopModal == this, Lifetime.Token);
        }
        await base.ShowGains();
        if (isComeback && stars.Exists())
            Effects.Play("ui-confetti", stars, scale: 3);
    }

    protected override void Confirm() => Go(CampaignCallbackType.GoSelectStage);

    private void Go(CampaignCallbackType wish) => PopupUtils.ShowPopupReward(Newcomers, () =>
        {
            MessageManager.Instance.PublisherGlobal(new GameStateChangedMessage(GameStateEventType.QuitGame));
            bool isShut =
                Battle.MapId == CampaignProgress.Maps
                || Battle.DifficultType == DifficultType.Hard
                    && Tables.GetData<CampaignHardLockMapsConfig>().IsLocked(Battle.MapId + 1);
            DirectionGoTo.GotoCampaign(IsMapDone && !isShut ? CampaignCallbackType.GoWorldMap : wish).Forget();
        });
}
