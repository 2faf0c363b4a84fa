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
