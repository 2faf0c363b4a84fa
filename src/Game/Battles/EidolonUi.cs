using Emberhold.Config;
using Emberhold.Units;

namespace Emberhold.Battles;

public enum EidolonUiState
{
    None = 0,
    Cooldown = 1,
    Ready = 2,
    Exist = 3,
}

/// <summary>What a side needs to call one eidolon.</summary>
/// <param name="TimeCooldown">Seconds between its leaving and the next call.</param>
/// <param name="TimeExist">Seconds that it stays.</param>
/// <param name="Create">Brings it to a place on the field; null when that can't be done.</param>
public sealed record EidolonCall(int Id, float TimeCooldown, float TimeExist, Func<Vector2, SceneObject?> Create);

/// <summary>One eidolon of a side in a battle: it recovers, waits for its call, stays for a while, and recovers again.</summary>
public sealed class EidolonUi(EidolonCall call)
{
    /// <summary>However much the altar has taught.</summary>
    internal const float LeastCooldown = 10;

    private float length = 1,
        time;
    private int unitUId;

    public int EidolonId => call.Id;
    public EidolonUiState State { get; private set; }

    /// <summary>How far it has recovered, or how much of its visit is left.</summary>
    public float Charge =>
        State switch
        {
            EidolonUiState.Ready => 1,
            EidolonUiState.Cooldown or EidolonUiState.Exist => Math.Clamp(time / length, 0, 1),
            _ => 0,
        };

    /// <param name="seconds">Instead of its own time: the first call of a battle has another.</param>
    public void CooldownReadyCall(float? seconds = null) =>
        (State, length, time) = (
            EidolonUiState.Cooldown,
            Math.Max(seconds ?? Math.Max(call.TimeCooldown, LeastCooldown), 0.01f),
            0
        );

    /// <summary>Somebody else was called: this one waits at least so long.</summary>
    public void ExtendCooldown(float seconds)
    {
        if (State == EidolonUiState.Ready || State == EidolonUiState.Cooldown && length - time < seconds)
            (State, length, time) = (EidolonUiState.Cooldown, Math.Max(length, seconds), Math.Max(length, seconds) - seconds);
    }

    /// <summary>Sends it home, and does nothing until a cooldown starts.</summary>
    public void ForceKillEidolon()
    {
        State = EidolonUiState.None;
        if (unitUId > 0)
            this.PostEvent(EventDispatcherIDs.TimeoutEidolon, unitUId);
        unitUId = 0;
    }

    public void HandleCharacterDie(CharacterModel dead)
    {
        if (unitUId == 0 || dead.UnitUId != unitUId)
            return;
        unitUId = 0;
        CooldownReadyCall();
    }

    /// <summary>Answers whether it has just recovered.</summary>
    public bool Tick(float seconds)
    {
        if (State == EidolonUiState.Cooldown && (time += seconds) >= length)
        {
            State = EidolonUiState.Ready;
            return true;
        }
        if (State == EidolonUiState.Exist && (time -= seconds) <= 0)
        {
            ForceKillEidolon();
            CooldownReadyCall();
        }
        return false;
    }

    public void SpawnEidolon(TeamType team, Vector2 place)
    {
        // If it can't come, the next try is only a matter of time.
        CooldownReadyCall();
        if (call.Create(place)?.Get<Character>() is not { } character)
            return;
        Audio.Play($"eidolon-{call.Id}");
        Team.AddEidolon(team, character.CharacterModel);
        unitUId = character.CharacterModel.UnitUId;
        (State, length, time) = (EidolonUiState.Exist, Math.Max(call.TimeExist, 0.01f), call.TimeExist);
    }
}

/// <summary>
/// The eidolons that one side can call. The player taps for his, unless
/// the battle is automatic; the other side's come by themselves.
/// Whoever is called keeps the others away for a few seconds.
/// </summary>
public sealed class EidolonUiController
{
    private const float Apart = 5;

    private readonly TeamType team;
    private readonly Vector2? place;
    private readonly float first;
    private bool isRunning;

    /// <param name="place">Where they appear by themselves; without one, near the team.</param>
    public EidolonUiController(TeamType team, IEnumerable<EidolonCall> calls, Vector2? place, Lifetime lifetime)
    {
        (this.team, this.place, EidolonUis) = (team, place, [.. calls.Select(call => new EidolonUi(call))]);
        first = Tables.GetData<EidolonBattleConfig>().EidolonBattleConfigs.FirstOrDefault()?.TimeSummon
            ?? EidolonUi.LeastCooldown;
        if (EidolonUis.Count == 0)
            return;
        MainLoop.Modules.Add(Tick, lifetime);
        MessageManager.Instance.SubscriberGlobal<GameStateChangedMessage>(HandleGameStateChanged, lifetime);
        MessageManager.Instance.SubscriberGlobal<CharacterDiedMessage>(
            message => EidolonUis.ForEach(eidolon => eidolon.HandleCharacterDie(message.CharacterModel)),
            lifetime
        );
        EventDispatcher.Instance.RegisterListener(
            EventDispatcherIDs.AutoPlay,
            isOn =>
            {
                if (isOn)
                    EidolonUis.ForEach(AutoCall);
            },
            lifetime
        );
    }

    public List<EidolonUi> EidolonUis { get; }

    /// <summary>Not in a room that is swept, for one.</summary>
    public bool IsActive { get; private set; } = true;

    private bool IsAutomatic => team == TeamType.Enemy || Battle.ModeCanAutoPlay || Battle.IsAutoBattle && !Battle.Mode.HasRooms;

    /// <summary>The player's own eidolons of a formation, with what the altar has taught them.</summary>
    public static IEnumerable<EidolonCall> CallsOf(IEnumerable<int> eidolonIds)
    {
        var (inventory, altar) = (Player.InventoryUserData, Player.BuildingUserData.AltarUserData);
        float sooner = Battle.Mode.IsPvp ? altar.TimeSummonReducePvp : altar.TimeSummonReducePve;
        foreach (int id in eidolonIds)
            if (inventory.GetEidolon(id) is { Unlock: true } item && StatsOf(id) is { } stats)
                yield return new(id, stats.TimeRespawn - sooner, stats.TimeExist + altar.TimeExistBuff, at =>
                    UnitsManager.Instance.CreateEidolon(id, item.Level, at)
                );
    }

    public static EidolonBaseStats? StatsOf(int id) =>
        Array.Find(Tables.GetData<EidolonBaseStatConfig>().EidolonBaseStats, row => row.Id == id);

    /// <summary>The player's tap.</summary>
    public void EidolonCall(EidolonUi eidolon)
    {
        if (eidolon.State == EidolonUiState.Ready && Battle.GameState == GameState.Playing)
            Call(eidolon, Team.GenPosEidolon());
    }

    /// <summary>The next fight of the same battle begins, or has ended.</summary>
    public void SetActive(bool isActive)
    {
        IsActive = isActive;
        if (isActive)
            EidolonUis.ForEach(eidolon => eidolon.CooldownReadyCall(first));
        else
            ForceKillAllEidolon();
    }

    public void ForceKillAllEidolon() => EidolonUis.ForEach(eidolon => eidolon.ForceKillEidolon());

    private void HandleGameStateChanged(GameStateChangedMessage message)
    {
        switch (message.GameStateType)
        {
            case GameStateEventType.StartStage:
                isRunning = true;
                if (IsActive)
                    EidolonUis.ForEach(eidolon => eidolon.CooldownReadyCall(first));
                break;
            case GameStateEventType.WinStage
            or GameStateEventType.LoseStage
            or GameStateEventType.QuitGame
            or GameStateEventType.ReplayGame:
                isRunning = false;
                ForceKillAllEidolon();
                break;
        }
    }

    private void Tick()
    {
        if (!isRunning || !IsActive || Battle.GameState != GameState.Playing)
            return;
        foreach (var eidolon in EidolonUis)
            if (eidolon.Tick(Time.Delta) && IsAutomatic)
                AutoCall(eidolon);
    }

    private void AutoCall(EidolonUi eidolon)
    {
        if (eidolon.State != EidolonUiState.Ready || !isRunning)
            return;
        Call(eidolon, place ?? (Battle.IsAutoBattle && Team.Leader is { } leader ? leader.PosWorld : Team.GenPosEidolon()));
    }

    private void Call(EidolonUi eidolon, Vector2 at)
    {
        foreach (var other in EidolonUis)
            if (other != eidolon)
                other.ExtendCooldown(Apart);
        eidolon.SpawnEidolon(team, at);
    }
}
