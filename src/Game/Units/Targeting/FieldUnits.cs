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

    /// <summary>Heroes leave each other so much more room, and most up and down: every face is to be seen, on both sides.</summary>
    private const float Elbows = 1.5f,
        FaceFlatness = 0.8f;

    /// <summary>In the middle of a blow nobody moves faster than a foot shuffles.</summary>
    private const float Shuffle = 0.6f;

    /// <summary>How fast whoever stands steps aside. He has no clip for more: it would look like gliding.</summary>
    private const float SideStep = 0.6f;

    /// <summary>Whoever walks steps aside with this share of his pace at most.</summary>
    private const float Yielding = 0.7f;

    /// <summary>So far ahead his way stays free.</summary>
    private const float Sight = 0.3f;

    /// <summary>So much inside a range is surely inside it.</summary>
    private const float Hair = 0.01f;

    /// <summary>Where its neighbours want each unit to go, in the order of <see cref="All"/>.</summary>
    private readonly List<Vector2> pushes = [];

    public FieldUnits() => UpdateManager.Instance.Register(this);

    public List<Character> All { get; } = [];

    public void UpdateManually()
    {
        if (!Battle.UnitsAct)
            return;
        float step = Math.Min(Haste * Time.Delta, 0.5f);
        pushes.Clear();
        foreach (var _ in All)
            pushes.Add(default);
        for (int i = 0; i < All.Count; i++)
        for (int j = i + 1; j < All.Count; j++)
            MakeRoom(i, j, step);
        // All pushes are one step: a step for each neighbour would make whoever stands in a crowd glide.
        for (int i = 0; i < All.Count; i++)
            if (pushes[i] != default)
                Shift(All[i], pushes[i]);
    }

    /// <summary>How much of a place others have already, or are on their way to: 1 for all of it.</summary>
    public float CrowdAt(Vector2 place, CharacterModel who, CharacterModel target)
    {
        float crowd = 0;
        foreach (var unit in All)
        {
            if (unit.CharacterModel is not { IsDead: false } other || other == who || other == target || other is PetModel)
                continue;
            var way = (other.IsPathNavMoving && other.HasTarget ? other.MoveDestination : other.PosWorld) - place;
            way.Y *= FlatnessOf(who.Character!, unit);
            crowd += Math.Max(0, 1 - way.Length() / Room(who.Character!, unit));
        }
        return crowd;
    }

    private void MakeRoom(int first, int second, float step)
    {
        var (one, other) = (All[first], All[second]);
        // The dead push nobody aside who fights over them.
        if (one.CharacterModel.IsDead || other.CharacterModel.IsDead)
            return;
        var way = other.CharacterModel.PosWorld - one.CharacterModel.PosWorld;
        float room = Room(one, other),
            flatness = FlatnessOf(one, other);
        // Whoever fights keeps his stand, unless somebody disappears behind him: he finds a better one by himself.
        if (Stands(one.CharacterModel) && Stands(other.CharacterModel))
            room *= one.CharacterModel.TeamType == other.CharacterModel.TeamType ? 0.75f : 0.8f;
        if (MathF.Abs(way.X) >= room)
            return;
        // Whoever disappears behind the other comes out beside him. Further back he would stay hidden for longer, and out of reach.
        bool isHidden = (IsFoe(one) || IsFoe(other)) && (one.Hides(other, way) || other.Hides(one, -way));
        way.Y *= isHidden ? 0 : flatness;
        float distance = way.Length();
        if (distance >= room)
            return;
        float oneYields = Yields(one, other),
            otherYields = Yields(other, one);
        if (oneYields + otherYields == 0)
            return;
        // Nobody keeps his place before somebody who can't leave his own.
        var stays = oneYields > 0 && otherYields > 0 ? WhoStays(one, other, isHidden) : null;
        // On one spot chance would make them tremble; their numbers decide.
        var aside =
            distance > 0.01f
                ? way / distance
                : (isHidden ? Vector2.UnitX : Vector2.UnitY) * (one.UnitUId < other.UnitUId ? 1 : -1);
        var push = aside * ((room - distance) * step);
        push.Y /= flatness;
        float share =
            oneYields == 0 || stays == one ? 0
            : otherYields == 0 || stays == other ? 1
            : other.BodyRadius / (one.BodyRadius + other.BodyRadius);
        if (share > 0)
            pushes[first] -= push * (share * oneYields);
        if (share < 1)
            pushes[second] += push * ((1 - share) * otherYields);
    }

    /// <summary>Whom the other one leaves where he is; none when both make room.</summary>
    private static Character? WhoStays(Character one, Character other, bool isHidden)
    {
        // Whoever walks goes round those who stand: he would push them along before him.
        if (one.CharacterModel.IsOnItsWay != other.CharacterModel.IsOnItsWay)
            return one.CharacterModel.IsOnItsWay ? other : one;
        // The player's side keeps its stands, and foes come out: nobody slides along while he shoots.
        if (isHidden && IsFoe(one) != IsFoe(other))
            return IsFoe(one) ? other : one;
        return null;
    }

    private static bool IsFoe(Character unit) => unit.CharacterModel is EnemyModel;

    private static bool AreHeroes(Character one, Character other) =>
        one.CharacterModel is HeroModel && other.CharacterModel is HeroModel;

    private static float FlatnessOf(Character one, Character other) => AreHeroes(one, other) ? FaceFlatness : Flatness;

    /// <summary>Foes must stay in each other's reach.</summary>
    private static float Room(Character one, Character other)
    {
        float room = (one.BodyRadius + other.BodyRadius) * (AreHeroes(one, other) ? Elbows : 1);
        var (a, b) = (one.CharacterModel, other.CharacterModel);
        return a.TeamType == b.TeamType
            ? room
            : Math.Min(
                room,
                0.8f * Math.Max(a.GetBaseStatValue(StatType.DistanceAttack), b.GetBaseStatValue(StatType.DistanceAttack))
            );
    }

    private static bool Stands(CharacterModel unit) => unit.Aim.HasTarget && !unit.IsOnItsWay;

    private static bool IsHandToHand(CharacterModel unit) => unit.Aim is { HasTarget: true, Type: AttackType.AttackMelee };

    /// <summary>
    /// How readily: the player's leader goes where he is steered, no crowd pushes a boss off the field, whoever strikes only
    /// shuffles, and a pet that roams about nudges nobody from his place.
    /// </summary>
    private static float Yields(Character unit, Character other) =>
        other.CharacterModel is PetModel
        || unit.CharacterModel is not { IsPlayingSkill: false, IsInMovementLockedStatus: false } model
        || model is { IsLeader: true, IsMoving: true } or { IsBoss: true }
            ? 0
        : model.IsInAttack ? Shuffle
        : 1;

    /// <summary>Whoever shoots stops where he can just see his target, and one step back would lose it. He goes round it.</summary>
    private static Vector2 StayInRange(CharacterModel shooter, Vector2 place, CharacterModel target)
    {
        float range = shooter.GetTotalStatValue(StatType.AttackRange),
            distance = Vector2.Distance(shooter.PosWorld, target.PosWorld);
        var way = place - target.PosWorld;
        return distance <= range && way.Length() > range - Hair
            ? target.PosWorld + way.Direction() * Math.Min(distance, range - Hair)
            : place;
    }

    private static void Shift(Character unit, Vector2 by)
    {
        var model = unit.CharacterModel;
        bool isWalking = model.IsOnItsWay;
        var way = isWalking ? model.MoveDirection.Direction() : default;
        // Whoever is on his way steps aside, never back, and less than he gets on: a few who stand close would hold him up for good.
        by -= way * Math.Min(Vector2.Dot(by, way), 0);
        by = by.Direction() * Math.Min(by.Length(), (isWalking ? model.WalkSpeed * Yielding : SideStep) * Time.Delta);
        var place = model.PosWorld + by;
        // Who has somebody in reach doesn't step away from him, only round him.
        if (IsHandToHand(model) && model.CurrentTargetedTarget is { } foe && model.CanStrikeFrom(model.PosWorld, foe))
        {
            if (!model.CanStrikeFrom(place, foe))
                place = model.PosWorld + by with { X = 0 };
            if (!model.CanStrikeFrom(place, foe))
                place = model.PosWorld + by with { Y = 0 };
            if (!model.CanStrikeFrom(place, foe))
                return;
        }
        else if (model is { Aim: (true, AttackType.AttackRange), CurrentTargetedTarget: { } target })
            place = StayInRange(model, place, target);
        // Nor does anybody step behind a corner that he has just come round: he would go back for it, and be pushed there again.
        if (PathMap.Current?.CanSee(place, place + way * Sight) != false)
            unit.SetPositionUnit(place);
    }
}
