/*
 * Keeps which shell the player digs on, and the tiles and small finds of that shell alone. Digging
 * notes tiles and finds until NextShell moves on and empties both lists. Exchanges and quest
 * payments last longer, until ClearSeason; a new day resets just the quests on top of what the
 * base resets.
 */
using Emberhold.UserData;

namespace Emberhold.Events;

/// <summary>Digging for shells: the big find of a shell leads on to the next.</summary>
public sealed class Summer2EventUserData : CheckinEventUserData, ISummerEventUserData
{
    [field: Saved("12")]
    public Dictionary<int, int> DictExchange
    {
        get;
        private set => Set(ref field, value);
    } = [];

    [field: Saved("13")]
    public int ShellMatrixId
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Tiles dug on this shell.</summary>
    [field: Saved("15")]
    public List<int> ListSeashellSecretsOpened
    {
        get;
        private set => Set(ref field, value);
    } = [];

    /// <summary>Small finds already made on it.</summary>
    [field: Saved("16")]
    public List<int> ListRewardNormalClaimed
    {
        get;
        private set => Set(ref field, value);
    } = [];

    [field: Saved("17")]
    public int NumberSpin
    {
        get;
        set => Set(ref field, value);
    }

    protected override Dictionary<int, int> Exchanged => DictExchange;

    public void ClaimRewardNormal(int reward) => this.Note(ListRewardNormalClaimed, reward);

    /// <summary>
    /// Notes a dug tile, not a reward, and doesn't change the shell; that is left to NextShell.
    /// </summary>
    public void ClaimRewardSpecial(int tile) => this.Note(ListSeashellSecretsOpened, tile);

    /// <summary>
    /// The lists must empty together with the step, or tiles dug on shell 2 would count as dug on
    /// shell 3.
    /// </summary>
    public void NextShell() => (ShellMatrixId, ListRewardNormalClaimed, ListSeashellSecretsOpened) = (ShellMatrixId + 1, [], []);

    public override void ResetNewDay()
    {
        base.ResetNewDay();
        ResetQuest();
    }

    protected override void ClearSeason()
    {
        base.ClearSeason();
        DictExchange = [];
        ShellMatrixId = 0;
        ListSeashellSecretsOpened = [];
        ListRewardNormalClaimed = [];
        NumberSpin = 0;
    }
}
