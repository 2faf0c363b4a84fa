using Emberhold.Teams;

namespace Emberhold.Battles;

/// <summary>
/// What is to be fought. A mode with something to choose has an order of its own, which stands with it
/// and gives the choices names; the numbers are what tables, reports and saved data know a battle by.
/// </summary>
public record BattleOrder(ModeType Mode)
{
    protected const int NumbersPerMode = 100_000;

    public virtual int MapId => 0;
    public virtual int StageId => 0;
    public virtual int StagePrefId => 0;
    public virtual DifficultType DifficultType => DifficultType.Normal;

    /// <summary>One number for one battle of any mode. It is saved and reported, so it never changes.</summary>
    public virtual int Number => (int)Mode * NumbersPerMode + StageId;

    /// <summary>Who is sent out, when it isn't the mode's own formation.</summary>
    public virtual FormationData? Lent => null;

    /// <summary>The view that offered it, where the way leads back there.</summary>
    public virtual string ModalSource => "";
}
