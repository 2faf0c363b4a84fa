namespace Emberhold.Units.Targeting;

/// <summary>
/// All units that are on the field, in the order in which they came. It also keeps them from standing inside each other:
/// whoever is too close makes room, slowly enough to look like a step aside.
/// </summary>
public sealed class FieldUnits : Singleton<FieldUnits>, IUpdatable
{
    /// <summary>How much of an overlap is gone after a second.</summary>
    private const float Haste = 4;

    /// <summary>Bodies are seen from the side, so they need less room up and down than left and right.</summary>
    private const float Flatness = 1.1f;

    /// <summary>Mates leave each other so much more room: every face is to be seen.</summary>
    private const float Elbows = 1.6f;

    public FieldUnits() => UpdateManager.Instance.Register(this);

    public List<Character> All { get; } = [];

    public void UpdateManually()
    {
        if (!Battle.UnitsAct)
            return;
        float step = Math.Min(Haste * Time.Delta, 0.5f);
        for (int i = 0; i < All.Count; i++)
        for (int j = i + 1; j < All.Count; j++)
            MakeRoom(All[i], All[j], step);
    }

    private static void MakeRoom(Character one, Character other, float step)
    {
        var way = other.CharacterModel.PosCache - one.CharacterModel.PosCache;
        float room = Room(one, other);
        if (MathF.Abs(way.X) >= room || MathF.Abs(way.Y) * Flatness >= room)
            return;
        way.Y *= Flatness;
        float distance = way.Length();
        if (distance >= room)
            return;
        // A pet that roams about nudges nobody from his place.
        bool oneYields = Yields(one) && other.CharacterModel is not PetModel,
            otherYields = Yields(other) && one.CharacterModel is not PetModel;
        if (!oneYields && !otherYields)
            return;
        // On one spot chance would make them tremble; their numbers decide.
        var aside = distance > 0.01f ? way / distance : new(0, one.UnitUId < other.UnitUId ? 1 : -1);
        var push = aside * ((room - distance) * step);
        push.Y /= Flatness;
        float share =
            !oneYields ? 0
            : !otherYields ? 1
            : other.BodyRadius / (one.BodyRadius + other.BodyRadius);
        if (share > 0)
            Shift(one, -push * share);
        if (share < 1)
            Shift(other, push * (1 - share));
    }

    /// <summary>Foes must stay in each other's reach.</summary>
    private static float Room(Character one, Character other)
    {
        float bodies = one.BodyRadius + other.BodyRadius;
        var (a, b) = (one.CharacterModel, other.CharacterModel);
        return a.TeamType == b.TeamType
            ? (a, b) is (HeroModel, HeroModel)
                ? bodies * (a.HasTarget || b.HasTarget ? 1.25f : Elbows)
                : bodies
            : Math.Min(
                bodies,
                0.8f * Math.Max(a.GetBaseStatValue(StatType.DistanceAttack), b.GetBaseStatValue(StatType.DistanceAttack))
            );
    }

    /// <summary>The player's leader goes where he is steered, and nobody moves in the middle of a blow.</summary>
    private static bool Yields(Character unit) =>
        unit.CharacterModel is { IsDead: false, IsPlayingSkill: false, IsInAttack: false, IsInMovementLockedStatus: false } model
        && !(model.IsLeader && model.IsMoving);

    private static void Shift(Character unit, Vector2 by)
    {
        // Whoever is on his way steps aside, never back: a few who stand close would hold him up for good.
        if (unit.CharacterModel is { IsMoving: true } or { IsPathNavMoving: true })
        {
            var way = unit.CharacterModel.MoveDirection.Direction();
            by -= way * Math.Min(Vector2.Dot(by, way), 0);
        }
        // From where he is now, or the step that he has just taken would be undone.
        var place = unit.CharacterModel.PosWorld + by;
        if (PathMap.Current?.Contains(place) != false)
            unit.SetPositionUnit(place);
    }
}
