namespace Emberhold.Units.Targeting;

/// <summary>
/// The units inside a circle, or on a strip of ground: foes or friends of whoever
/// asks, never himself. It looks when it is read, so what it answers is always true;
/// <see cref="UnitInRange"/> and <see cref="UnitOutRange"/> are told
/// by <see cref="Update"/>, which whoever listens calls every frame.
/// </summary>
public class RangeUnit(CharacterModel attacker, float radius, bool findsAllies = false)
{
    private const float ClosestLimit = 10;

    private readonly List<CharacterModel> targets = [];
    private bool isLooking;

    public float Radius { get; set; } = radius;

    /// <summary>Somewhere else than around the unit itself.</summary>
    public Vector2? Place { get; set; }

    /// <summary>A strip from there on, so far and twice the radius wide, instead of a circle.</summary>
    public Vector2 Way { get; set; }

    /// <summary>The way on which a circle has just come to its place: it finds whom it has touched there, too.</summary>
    public Vector2 Trail { get; set; }

    /// <summary>The side in whose name it looks; shots of charmed units look for the other one.</summary>
    public TeamType Team { get; set; } = attacker.TeamType;

    /// <summary>The only unit it finds.</summary>
    public CharacterModel? Target { get; set; }

    public bool FindsAllies { get; set; } = findsAllies;

    /// <summary>Doesn't reach up to those who fly.</summary>
    public bool OnlyGrounded { get; set; }

    /// <summary>Told before the unit is on the list.</summary>
    public event Action<CharacterModel>? UnitInRange;

    /// <summary>Told while the unit is still on the list: it left, died or hid.</summary>
    public event Action<CharacterModel>? UnitOutRange;

    /// <summary>In the order in which they came. Walk a copy when what you do may kill.</summary>
    public IReadOnlyList<CharacterModel> Targets
    {
        get
        {
            Update();
            return targets;
        }
    }

    public bool IsEmpty => Targets.Count == 0;

    /// <summary>Looks again.</summary>
    public void Update()
    {
        if (isLooking)
            return;
        isLooking = true;
        for (int i = targets.Count - 1; i >= 0; i--)
            if (!IsInside(targets[i]))
                Leave(i);
        var field = FieldUnits.Instance.All;
        for (int i = 0; i < field.Count; i++)
        {
            if (field[i].CharacterModel is not { } unit || targets.Contains(unit) || !IsInside(unit))
                continue;
            UnitInRange?.Invoke(unit);
            targets.Add(unit);
        }
        isLooking = false;
    }

    /// <summary>Lets go of everybody.</summary>
    public void Clear()
    {
        for (int i = targets.Count - 1; i >= 0; i--)
            Leave(i);
    }

    private void Leave(int at)
    {
        UnitOutRange?.Invoke(targets[at]);
        targets.RemoveAt(at);
    }

    protected virtual bool IsInside(CharacterModel unit)
    {
        if (unit == attacker || Target != null && unit != Target || OnlyGrounded && unit.CharacterState == CharacterState.Flying)
            return false;
        var (layer, teams) = FindsAllies
            ? (GamePlayHelper.GetLayerDetectAlly(Team), SearchTargetExtend.GetTypeAlly(Team))
            : (GamePlayHelper.GetLayerDetectTarget(Team), SearchTargetExtend.GetTypeTarget(Team));
        return Touches(unit.PosWorld - (Place ?? attacker.PosWorld), unit.Character?.BodyRadius ?? 0)
            && SearchTargetExtend.Finds(layer, teams, unit);
    }

    /// <summary>It finds whose body it touches.</summary>
    private bool Touches(Vector2 to, float body)
    {
        float reach = Radius + body;
        if (Trail != default)
            to += Trail * Math.Clamp(-Vector2.Dot(to, Trail) / Trail.LengthSquared(), 0, 1);
        if (Way == default)
            return to.LengthSquared() <= reach * reach;
        float length = Way.Length(),
            along = Vector2.Dot(to, Way) / length,
            aside = MathF.Abs(to.X * Way.Y - to.Y * Way.X) / length;
        return along >= -body && along <= length + body && aside <= reach;
    }

    // --- choosing among them ---

    public CharacterModel? SelectTarget() => Targets.Count > 0 ? targets[0] : null;

    /// <summary>Nobody who is ten away or more.</summary>
    public CharacterModel? GetClosestTarget(Vector2 from)
    {
        var closest = Targets.MinBy(unit => Vector2.DistanceSquared(from, unit.PosWorld));
        return closest != null && Vector2.Distance(from, closest.PosWorld) < ClosestLimit ? closest : null;
    }

    public CharacterModel? GetLowestPercentHealthTarget() => Targets.MinBy(unit => unit.HpPercent);

    public List<CharacterModel> GetListClosestTarget(Vector2 from, int numberGet) =>
        First(numberGet, unit => Vector2.DistanceSquared(from, unit.PosWorld));

    public List<CharacterModel> GetListLowestCurrentHealthTarget(int numberGet) => First(numberGet, unit => unit.CurrentHp);

    private List<CharacterModel> First(int numberGet, Func<CharacterModel, float> by) => [.. Targets.OrderBy(by).Take(numberGet)];
}
