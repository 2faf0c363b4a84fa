using Emberhold.Config;
using Emberhold.Units;
using Emberhold.Units.Targeting;

namespace Emberhold.Battles;

/// <summary>
/// The eidolons that one side can call. The player taps for his, unless
/// the battle is automatic; the other side's come by themselves.
/// Whoever is called keeps the others away for a few seconds.
/// </summary>
public sealed class EidolonUiController
{
    private const float Apart = 5,
        Step = 1.2f;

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
        eidolon.SpawnEidolon(team, Beside(at));
    }

    /// <summary>Near it, where nobody is: whoever comes down on others pushes them aside while they fight.</summary>
    private static Vector2 Beside(Vector2 place) =>
        GamePlayHelper.GetFreePlace(
            place,
            new(Step, 0),
            from unit in FieldUnits.Instance.All
            where unit.CharacterModel is { IsDead: false } and not PetModel
            select unit.CharacterModel.PosWorld
        );
}
