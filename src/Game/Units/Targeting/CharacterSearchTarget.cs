namespace Emberhold.Units.Targeting;

/// <summary>
/// Keeps the list of foes within a circle around a unit, and one of them selected: the nearest
/// when it was chosen. It looks around ten times a second, which costs less than a trigger for
/// each unit; its object's layer says whose bodies it sees, and on layer 0 it sees nobody.
/// </summary>
public abstract class CharacterSearchTarget : Component
{
    private const float Every = 0.1f;

    private CharacterModel model = null!;
    private RangeUnit circle = null!;
    private Action changed = null!;
    private IReadOnlyList<TeamType> teams = [];
    private float radius,
        wait;

    public List<CharacterModel> Targets { get; } = [];

    public CharacterModel? TargetSelected { get; private set; }

    /// <summary>The stat that sets the radius.</summary>
    protected abstract StatType Range { get; }

    protected abstract bool Sees(CharacterState state);

    /// <param name="changed">Told when another one is selected, or nobody.</param>
    public void InitSearchTarget(CharacterModel model, IReadOnlyList<TeamType> teams, float radius, Action changed)
    {
        (this.model, this.teams, this.radius) = (model, teams, radius);
        this.changed = changed;
        // Not all in the same frame.
        wait = model.UnitUId % 6 * (Every / 6);
        circle = new Circle(this);
        Targets.Clear();
        TargetSelected = null;
        model.StatChangedEvent += (stat, value) =>
        {
            if (stat == Range)
                this.radius = value;
        };
    }

    public void SetSearchTarget(IReadOnlyList<TeamType> teams) => this.teams = teams;

    /// <summary>The selected one; without a selection the nearest, which isn't selected by that.</summary>
    public CharacterModel? TryGetTarget() => TargetSelected ?? Nearest();

    public void ClearTargets()
    {
        circle.Clear();
        Targets.Clear();
        Select(null);
    }

    /// <summary>Forgets whom it saw and looks again.</summary>
    public void Refresh()
    {
        circle.Clear();
        TargetSelected = null;
        Look();
    }

    protected override void Frame()
    {
        // A blow that is on its way goes to the next one at once.
        if (model == null || (wait -= Time.Delta) > 0 && TargetSelected is not { IsDead: true })
            return;
        wait = Every;
        Look();
    }

    private void Look()
    {
        Targets.Clear();
        Targets.AddRange(circle.Targets);
        if (Targets.Count == 0 && SeesAll && NearestOfAll() is { } far)
            Targets.Add(far);
        if (TargetSelected == null || !Targets.Contains(TargetSelected))
            Select(Nearest());
    }

    private bool IsFoe(CharacterModel other) =>
        other != model && SearchTargetExtend.Finds(Owner.Layer, teams, other) && Sees(other.CharacterState);

    private bool SeesAll => Battle.Mode.SeesAll && model.GetTotalStatValue(StatType.AttackRange) == 0;

    private CharacterModel? NearestOfAll()
    {
        CharacterModel? nearest = null;
        foreach (var unit in FieldUnits.Instance.All)
            if (unit.CharacterModel is { } other && IsFoe(other) && (nearest == null || IsNearer(other, nearest)))
                nearest = other;
        return nearest;
    }

    private CharacterModel? Nearest()
    {
        CharacterModel? nearest = null;
        foreach (var target in Targets)
            if (nearest == null || IsNearer(target, nearest))
                nearest = target;
        return nearest;
    }

    private bool IsNearer(CharacterModel one, CharacterModel other) =>
        Vector2.DistanceSquared(model.PosWorld, one.PosWorld) < Vector2.DistanceSquared(model.PosWorld, other.PosWorld);

    private void Select(CharacterModel? target)
    {
        if (target == TargetSelected)
            return;
        if (TargetSelected != null)
            TargetSelected.IsChallenged = false;
        TargetSelected = target;
        changed();
    }

    /// <summary>Skills find whose body they touch. Whoever looks for somebody to fight wants his middle inside, so that he can be reached.</summary>
    private sealed class Circle(CharacterSearchTarget search) : RangeUnit(search.model, search.radius)
    {
        protected override bool IsInside(CharacterModel unit) =>
            Vector2.DistanceSquared(search.model.PosWorld, unit.PosWorld) <= search.radius * search.radius && search.IsFoe(unit);
    }
}

/// <summary>Sees who stands on the ground.</summary>
public sealed class MeleeSearchTarget : CharacterSearchTarget
{
    protected override StatType Range => StatType.AttackMeleeRange;

    protected override bool Sees(CharacterState state) => state == CharacterState.Grounded;
}

/// <summary>Sees who stands and who flies.</summary>
public sealed class RangeSearchTarget : CharacterSearchTarget
{
    protected override StatType Range => StatType.AttackRange;

    protected override bool Sees(CharacterState state) => true;
}

/// <summary>Which sides a side fights, and which it helps.</summary>
public static class SearchTargetExtend
{
    private static readonly TeamType[] AlliesOnly = [TeamType.Ally],
        Hostile = [TeamType.Enemy, TeamType.Boss];

    public static IReadOnlyList<TeamType> GetTypeTarget(TeamType team) =>
        team switch
        {
            TeamType.Ally => Hostile,
            TeamType.Enemy or TeamType.Boss => AlliesOnly,
            _ => [],
        };

    /// <summary>Whether a search on this layer, for these sides, finds the unit at all.</summary>
    public static bool Finds(int layer, IReadOnlyList<TeamType> teams, CharacterModel unit) =>
        !unit.IsDead
        && !unit.Untargetable
        && unit.IsOnField
        && teams.Contains(unit.TeamType)
        && Layers.Meet(layer, unit.BodyCollider?.Owner.Layer ?? GamePlayHelper.GetLayerBodyByTeamType(unit.TeamType));

    public static IReadOnlyList<TeamType> GetTypeAlly(TeamType team) =>
        team switch
        {
            TeamType.Ally => AlliesOnly,
            TeamType.Enemy or TeamType.Boss => Hostile,
            _ => [],
        };
}
