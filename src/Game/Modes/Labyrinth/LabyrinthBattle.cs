using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Modes.Dungeons;
using Emberhold.Shared;
using Emberhold.Units;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Field;
using Emberhold.Units.States;
using Emberhold.Units.Targeting;
using Emberhold.UserData;

namespace Emberhold.Modes.Labyrinth;

/// <summary>A room of the maze, and the way that led there.</summary>
public sealed record RoomOrder(int Level, int Room, int Way) : BattleOrder(ModeType.Labyrinth)
{
    public override int MapId => Level;
    public override int StageId => Room;
    public override int StagePrefId => Way;
    public override int Number => 8_000_000 + Level * 10_000 + Room * 100 + (int)DifficultType;
}

/// <summary>
/// A walk through the maze: room after room on one screen, with the same scratches. Each step is noted when it is
/// done, so whoever leaves comes back to the same chest or door. Only the last chest gives what all of them held.
/// </summary>
public sealed class LabyrinthBattleController : BaseBattleController
{
    private const float TimerFrom = 43_200;

    /// <summary>Until it is dark between two rooms.</summary>
    public const float DuskSeconds = 0.25f;

    private static readonly string[] Rooms =
    [
        "maze-gates",
        "maze-socks",
        "maze-umbrellas",
        "maze-lake",
        "maze-time",
        "maze-prize",
        "maze-rest",
        "maze-king",
    ];

    private readonly LabyrinthLevelConfig level = Tables.GetData<LabyrinthDataConfig>().GetLevelConfig(Run.LevelCurrent)
        ?? throw new InvalidDataException($"There is no level {Run.LevelCurrent} in the maze.");

    /// <summary>What has been told of the battle so far, to add only what is new.</summary>
    private readonly Dictionary<int, (float Atk, float Heal, float Def)> told = [];

    private Lifetime room = new();

    /// <summary>The chest or the gate, once the room is swept.</summary>
    private Errand? next;

    /// <summary>Why the walk is over although nobody fell.</summary>
    private string closing = "toast_message/labyrinth_challenge_lose";

    private static LabyrinthUserData Run => Player.LabyrinthUserData;

    public int LastRoomId => level.RoomConfig[^1].RoomId;
    public override string Title => LocalizeUtils.GetFormattedText("gameplay/level_x", Battle.MapId);
    public override string Name => LocalizeUtils.GetFormattedText("common/room_x", $"{Battle.StageId}/{LastRoomId}");
    public override string GiveUpWarning => "toast_message/confirm_give_up";

    /// <summary>The team walks through a gate. For a moment the rooms on both sides stand in one place: that is done in the dark.</summary>
    public bool IsInGate { get; private set; }

    /// <summary>Told when another room is entered, or the present one is swept.</summary>
    public event Action<bool>? RoomChanged;

    private LabyrinthRoomVariantConfig Variant =>
        level.GetRoomConfig(Run.RoomIdCurrent).GetRoomVariantConfig(Run.SubRoomIdCurrent);

    /// <summary>Every corner has to be swept.</summary>
    protected override Vector2? AutoTarget => next?.Place ?? Map.NextGoal();

    private bool IsFight => Run is { RoomIdCurrent: > 0, IsRoomClear: false };

    public override Task Initialize()
    {
        EventDispatcher.Instance.RegisterListener(EventDispatcherIDs.AreaClear, GoOnByItself, Lifetime);
        return base.Initialize();
    }

    protected override string MapName => MapOf(Battle.StageId, Battle.StagePrefId);

    /// <summary>The field of a room. The way that led there has a say, but no room is like the one before: there are two ways.</summary>
    public static string MapOf(int room, int way) =>
        room < 1 ? Rooms[0]
        : room >= Rooms.Length ? Rooms[^1]
        : Rooms[(2 * room + way) % (Rooms.Length - 1)];

    protected override Task ReadDataMap() => OpenRoom(Run.RoomIdCurrent, Run.SubRoomIdCurrent, IsFight);

    private async Task OpenRoom(int id, int way, bool isFight)
    {
        Battle.Take(new RoomOrder(Run.LevelCurrent, id, way));
        Lifetime entered = new();
        Lifetime.Add(entered);
        // The old room stays until the new one is there.
        await OpenMap(isFight ? level.GetRoomConfig(id).GetRoomVariantConfig(way).StageInfo : new() { Time = 0 }, entered);
        room.End();
        (room, next, Map.FirstErrand) = (entered, null, () => next);
    }

    protected override async Task GenTeam()
    {
        var known = Run.DictCacheHero;
        // The fittest come first: somebody has to lead.
        int[] heroes =
        [
            .. Formation
                .TeamHeroes.Where(id => id > 0)
                .OrderByDescending(id => known.TryGetValue(id, out var hero) ? hero.HpCache : float.MaxValue),
        ];
        Team.GenPreparePosMember(heroes);
        foreach (int id in heroes)
        {
            if (Team.IsMaxMember)
                break;
            if (Player.InventoryUserData.GetHero(id) is not { } hero)
                continue;
            BattleTeam.Join(
                TeamType.Ally,
                UnitsManager.Instance.CreateHero(
                    id,
                    hero.Level,
                    Team.PlaceOf(id),
                    known.TryGetValue(id, out var state) ? state.HpCache : 1
                )
            );
            await Wait.NextFrame(Lifetime.Token);
        }
        BattleTeam.AddPets(Formation.PetIds, Team.GenPosPet);
        // Pets make everybody hardier, but nobody gets well by a break.
        foreach (var hero in Team.GetAllHero(TeamType.Ally))
            if (known.TryGetValue(hero.UnitId, out var state))
                hero.SetCurrentHp(state.HpCache, DamageSource.Labyrinth);
        // Some get up only after the last blow.
        foreach (var hero in Team.GetAllHero(TeamType.Ally))
            hero.HealthChangedEvent += _ => SaveRest();
    }

    protected override void HandleGameStateChanged(GameStateEventType turn)
    {
        base.HandleGameStateChanged(turn);
        if (turn == GameStateEventType.GiveUp)
            Run.GiveUpChallenge();
        else if (turn == GameStateEventType.StartStage)
        {
            if (Run.RoomIdCurrent == 0)
                Run.ClearDataTracking();
            WatchTheDay().Forget();
            Enter();
        }
    }

    /// <summary>The room begins: with a fight, or where it was left.</summary>
    private void Enter()
    {
        RoomChanged?.Invoke(IsFight);
        if (IsFight)
        {
            ApplyMastery();
            GoOnByItself();
        }
        else if (Run.RoomHasRemainChest)
            ShowChest();
        else
            ShowPortal();
    }

    protected override bool? Decide()
    {
        if (Team.NumberHeroActive == 0)
            return false;
        if (IsFight && Map.IsSwept)
            HandleRoomClear();
        return null;
    }

    private void HandleRoomClear()
    {
        Run.SetRoomClearAndAddChest();
        Map.SendAway();
        (TimeLimit, TimeLeft) = (0, 0);
        Publish(GameStateEventType.LabyrinthClearRoom);
        // The last one's borrowed time may have ended with the room. Then the next walk begins with everybody.
        if (IsEndGame)
            return;
        SaveHeroData();
        SaveHeroTracking();
        RoomChanged?.Invoke(false);
        ShowChest();
    }

    private void ShowChest()
    {
        FieldObjects.Instance.PutChest(Map.Ground, Map.PlaceOf('C'), Variant.GetRoomRewards(), won =>
        {
            Run.AddReward(won);
            Run.SetChestOpen();
            if (Run.RoomIdCurrent == LastRoomId)
                EndGame(true);
            else
                ShowPortal();
        });
        LeadTo(Map.PlaceOf('C'), "chest");
    }

    private void ShowPortal()
    {
        // Before the gate: nobody can stand in its posts.
        var place = Map.PlaceOf('D') - new Vector2(0, 1.6f);
        new SceneObject("portal", Map.Ground) { Position = place }.Add(new LabyrinthPortal(() => GoOn().Forget()));
        LeadTo(place, "maze");
    }

    private void LeadTo(Vector2 place, string icon)
    {
        next = new(place, Icon: icon);
        GoOnByItself();
    }

    private void GoOnByItself()
    {
        if (Battle is { IsAutoBattle: true, GameState: GameState.Playing })
            this.PostEvent(EventDispatcherIDs.AutoPlay, true);
    }

    private async Task GoOn()
    {
        if (IsEndGame)
            return;
        if (Run.RoomIdCurrent > 0 && Run.RoomIdCurrent == LastRoomId)
        {
            EndGame(true);
            return;
        }
        int[] ways = Variant.SubRoom;
        int id = Run.RoomIdCurrent + 1,
            way = ways.Length == 0 ? 1 : RandomUtils.Random(ways);
        (Battle.GameState, IsInGate) = (GameState.Prepare, true);
        try
        {
            await Wait.Seconds(DuskSeconds, Lifetime.Token);
            await OpenRoom(id, way, isFight: true);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            // Nothing is noted yet: whoever comes back stands before the same gate.
            Log.Exception(e, this);
            LeaveWith("toast_message/error_support_discord");
            return;
        }
        finally
        {
            IsInGate = false;
        }
        if (IsEndGame)
            return;
        SaveRest();
        Run.RoomComplete(way);
        foreach (var hero in Team.GetAllHero(TeamType.Ally))
        {
            hero.StopMovePathNav();
            hero.Character?.SetPositionUnit(Team.PlaceOf(hero.UnitId));
            // They have rested as long as the walk through the gate took: not at all.
            if (Run.DictCacheHero.TryGetValue(hero.UnitId, out var state))
                hero.Character?.InitSkillCooldownCurrent(state.ListSkillCooldown, IsFight);
        }
        // Pets come along, and so does whoever was called.
        foreach (var unit in FieldUnits.Instance.All.ToArray())
            if (unit.CharacterModel is { TeamType: TeamType.Ally } and not HeroModel)
                unit.SetPositionUnit(Team.GenPosPet());
        Battle.GameState = GameState.Playing;
        Publish(GameStateEventType.LabyrinthStartRoom);
        Enter();
    }

    /// <summary>How the team stands in a room that is swept.</summary>
    private void SaveRest()
    {
        if (Run.IsRoomClear)
            SaveHeroData();
    }

    private void SaveHeroData()
    {
        List<HeroCacheUserData> heroes = [];
        foreach (var hero in Team.GetAllHero(TeamType.Ally))
        {
            hero.Character?.StopCooldownSkill();
            if (hero.Character?.GetBehavior<CharacterLabyrinthBehavior>()?.CreateSaveUserData() is { } state)
                heroes.Add(state);
        }
        Run.CacheDataHero(heroes);
    }

    private void SaveHeroTracking()
    {
        var side = Battle.MyTeamTracking;
        Dictionary<int, (float, float, float)> news = [];
        foreach (int id in Formation.TeamHeroes.Concat(Formation.GetListEidolon()).Where(id => id > 0))
        {
            var (now, before) = (
                (Atk: (float)side.GetTrackingAtk(id), Heal: (float)side.GetTrackingHeal(id), Def: (float)side.GetTrackingDef(id)),
                told.GetValueOrDefault(id)
            );
            news[id] = (now.Atk - before.Atk, now.Heal - before.Heal, now.Def - before.Def);
            told[id] = now;
        }
        Run.SaveDataTracking(news);
    }

    /// <summary>What helps while a room is new. It ends by itself, or with the room.</summary>
    private void ApplyMastery()
    {
        foreach (var buff in LabyrinthBuffManager.GetStartBattleBuffAlly())
        foreach (var hero in Team.GetAllTeamActive(TeamType.Ally))
            Affect(hero, new StatBuffEffectModel(null, hero, buff.ValueBuff, buff.StatType, buff.Duration, buff.StatModifyType));
        foreach (var debuff in LabyrinthBuffManager.GetStartBattleDebuffEnemy())
        foreach (var foe in Map.Foes.ToList())
            Affect(
                foe,
                new StatDebuffEffectModel(null, foe, debuff.ValueBuff, debuff.StatType, debuff.Duration, debuff.StatModifyType)
            );

        void Affect(CharacterModel unit, StatusEffectModel effect)
        {
            effect.IgnoreBlock = true;
            if (unit.Interactable?.GetAffectStatus(effect) is { } running)
                room.OnEnd(running.Stop);
        }
    }

    /// <summary>The maze closes at midnight, and moves when its season ends, if anybody has told when that is.</summary>
    private async Task WatchTheDay()
    {
        bool isDay = Run.SeasonTimeRemain <= 0 || Run.LevelResetRemain < Run.SeasonTimeRemain;
        long left = isDay ? Run.LevelResetRemain : Run.SeasonTimeRemain;
        if (left > TimerFrom)
            return;
        await Wait.RealSeconds(Math.Max(left, 0), Lifetime.Token);
        closing = isDay ? "toast_message/labyrinth_challenge_time_end" : "toast_message/labyrinth_season_end";
        EndGame(false);
    }

    protected override Task<BattleEnd?> Settle(bool isVictory)
    {
        PublishResult(isVictory);
        if (!isVictory)
        {
            SaveHeroTracking();
            Run.LoseChallenge();
            PopupUtils.ShowToastMessage(closing);
            return Task.FromResult<BattleEnd?>(BattleEnd.Defeat);
        }
        bool isFirst = Run.LevelHighest < Run.LevelCurrent;
        var given = RewardUtils.AddRewards(
            RewardUtils.CompactGift([.. GetClearResourceData(), .. isFirst ? level.LevelRewards : []]),
            "labyrinth_complete_room_reward"
        );
        Run.ChallengeLevelComplete();
        this.PostEvent(EventDispatcherIDs.ClearLabyrinth, Run.GetLevelHighest());
        return Task.FromResult<BattleEnd?>(new(() => VictoryDungeonModal.Open(given, "popup/title_victory_maze")));
    }

    /// <summary>What all chests of the walk gave.</summary>
    private IEnumerable<ResourceDataExtra> GetClearResourceData() =>
        from entry in Run.RoomRewardSaved.OrderBy(entry => entry.Key)
        where entry.Key <= LastRoomId && entry.Value.Length > 1
        let rows = level.GetRoomConfig(entry.Key).GetRoomVariantConfig(entry.Value[0]).RoomRewards
        from index in entry.Value.Skip(1)
        where index >= 0 && index < rows.Length
        select rows[index].Reward;
}

[View(ScreenIds.battle_labyrinth_scene)]
public sealed class BattleLabyrinthScene() : BattleScene(new LabyrinthBattleController())
{
    private float darkness;

    private new LabyrinthBattleController BattleController => (LabyrinthBattleController)base.BattleController;

    protected override Widget Goals => new Row { new Row(Frame.Plate) { new Label(BattleController.Name, Style.Count) } };

    public override Widget Build() => new Stack { new Drawing(DrawDarkness).At(Place.Fill), base.Build().At(Place.Fill) };

    public override async Task Initialize()
    {
        await base.Initialize();
        BattleController.RoomChanged += isFight =>
        {
            Eidolons?.SetActive(isFight);
            if (!isFight)
                HideHealthBar();
            Refresh();
        };
    }

    protected override void HandleGameStateChanged(GameStateEventType turn)
    {
        base.HandleGameStateChanged(turn);
        if (turn == GameStateEventType.LabyrinthClearRoom)
            ShowTitle("gameplay/room_clear", 2).Forget();
        else if (turn == GameStateEventType.LabyrinthStartRoom)
            ShowTitle(Introduction, 2).Forget();
    }

    protected override void Tick()
    {
        float step = Time.Delta / LabyrinthBattleController.DuskSeconds;
        darkness = Math.Clamp(darkness + (BattleController.IsInGate ? step : -step), 0, 1);
    }

    private void DrawDarkness(Pen pen, SkiaSharp.SKRect box)
    {
        if (darkness > 0)
            pen.Round(box, 0, Tint.Night.WithAlpha((byte)(255 * darkness)));
    }
}
