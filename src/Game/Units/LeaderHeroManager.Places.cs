using Emberhold.Battles;
using Emberhold.Units.Targeting;

namespace Emberhold.Units;

/// <summary>
/// Where each member stands. The object is the team's anchor: it goes with the leader while he is steered, and stands
/// where an automatic battle is bound for. The places of the others lie around it, and stragglers are fetched.
/// </summary>
public sealed partial class LeaderHeroManager
{
    private const float MaxDistanceWithLeader = 6,
        RadiusFlash = 1.3f,
        RadiusAreaTeam = 1,
        MinRadius = 1.75f,
        MaxRadius = 1.8f,
        AtPlace = 0.2f;

    /// <summary>Whom the camera keeps in the picture.</summary>
    private const float InSight = 9;

    /// <summary>Two faces closer than this can't both be seen.</summary>
    private const float FaceWidth = 0.8f,
        FaceHeight = 1.2f;

    /// <summary>Ways from the anchor to the places of a team: first to its sides, so that few stand together without covering a face.</summary>
    private static readonly float[] Degrees = [90, 18, 162, 234, 306];

    private readonly Dictionary<int, Vector2> places = [];
    private readonly List<CharacterModel> flashing = [];
    private Vector2 ownCamp,
        otherCamp;

    public Vector2 Anchor
    {
        get => Owner.WorldPosition;
        private set => Owner.WorldPosition = value;
    }

    private bool IsFar(CharacterModel unit) =>
        Vector2.DistanceSquared(unit.PosWorld, Anchor) >= MaxDistanceWithLeader * MaxDistanceWithLeader;

    /// <summary>A place on the circle around the anchor, a fifth of the way round from the next, that nobody has yet.</summary>
    private Vector2 Place(int slot) =>
        GamePlayHelper.GetFreePlace(Anchor, Round(slot, RandomUtils.Range(MinRadius, MaxRadius)), places.Values);

    /// <summary>Whoever comes after a whole circle stands between two of them, a step further out.</summary>
    private static Vector2 Round(int slot, float radius) =>
        Way(Degrees[slot % Degrees.Length] + slot / Degrees.Length * 36) * (radius + slot / Degrees.Length);

    /// <summary>The leader's is the first, wherever he is in the list of his side.</summary>
    private int SlotOf(CharacterModel member)
    {
        if (member == Leader)
            return 0;
        int index = 0;
        foreach (var mate in SideOf(member.TeamType)?.Team ?? [])
        {
            if (mate == member)
                break;
            if (mate != Leader)
                index++;
        }
        return member.TeamType == TeamType.Ally && Leader != null ? index + 1 : index;
    }

    private static Vector2 Way(float degrees) => new(MathF.Cos(degrees * MathF.PI / 180), MathF.Sin(degrees * MathF.PI / 180));

    public Vector2 GenPosMember(int memberId) => places[memberId] = Place(NumberMember);

    /// <summary>Gives the heroes of a formation their places before they are there, the leader's in the middle. 0 is an empty slot.</summary>
    public void GenPreparePosMember(IReadOnlyList<int> memberIds)
    {
        int leader = ReadFormationLeader(),
            slot = 0;
        if (memberIds.Contains(leader))
            places.TryAdd(leader, GenPosSafe(Anchor));
        foreach (int id in memberIds)
            if (id != 0 && !places.ContainsKey(id))
                places[id] = Place(++slot);
    }

    /// <summary>Moves the anchor, and everybody's place with it.</summary>
    public void CalculatePositionsAtTarget(Vector2 target)
    {
        Anchor = target;
        CalculatePositions();
    }

    private void CalculatePositions()
    {
        places.Clear();
        // The leader chooses first, and the others leave him room.
        if (Leader != null)
            places[Leader.UnitId] = GenPosSafe(Anchor);
        foreach (var hero in ally.Heroes)
            if (hero != Leader)
                places[hero.UnitId] = Place(SlotOf(hero));
    }

    /// <summary>
    /// A member's own side of a point that all of them go to, so that they don't crowd on it. Opponents come from
    /// the other side, so theirs is turned: else whoever goes ahead in one team would come last in the other.
    /// </summary>
    public Vector2 Beside(CharacterModel member, Vector2 point) =>
        GamePlayHelper.GetFreePlace(point, Round(SlotOf(member), MinRadius) * (member.TeamType == TeamType.Ally ? 1 : -1));

    /// <summary>The place that a member has in the formation, however the battle is led; the anchor for one without.</summary>
    public Vector2 PlaceOf(int id) => places.TryGetValue(id, out var place) ? place : Anchor;

    /// <summary>Where a member gathers; <see cref="Points.NoPoint"/> for one without a place.</summary>
    public Vector2 GetPointRally(int id)
    {
        if (Battle.IsAutoBattle)
            return Battle.Mode.HasLevelledBoss && FirstEnemy is { } boss ? boss.Owner.WorldPosition : Anchor;
        return places.TryGetValue(id, out var place) ? place : Points.NoPoint;
    }

    private static Character? FirstEnemy => FieldUnits.Instance.All.Find(unit => unit.CharacterModel.TeamType == TeamType.Enemy);

    /// <summary>Two teams fight on their own: here and there is where they came from.</summary>
    public void MeetBetween(Vector2 own, Vector2 others) => (ownCamp, otherCamp) = (own, others);

    /// <summary>Where a side of them gathers: in the middle, a step towards its own camp.</summary>
    public Vector2 GetPointRallyArena(TeamType side) =>
        (ownCamp + otherCamp) / 2 + (ownCamp - otherCamp).Direction() * (side == TeamType.Ally ? 1 : -1);

    public bool CheckHeroInsideAreaTeam(int unitId, Vector2 place) =>
        Vector2.Distance(GetPointRally(unitId), place) < RadiusAreaTeam;

    /// <summary>Whether one of two faces disappears behind the other because a member stopped short of the very place that is its own.</summary>
    public bool IsCrowding(CharacterModel member)
    {
        var at = member.PosWorld;
        if (Vector2.Distance(GetPointRally(member.UnitId), at) < AtPlace)
            return false;
        foreach (var hero in ally.Heroes)
            if (
                hero != member
                && IsActive(hero)
                && MathF.Abs(hero.PosWorld.X - at.X) < FaceWidth
                && MathF.Abs(hero.PosWorld.Y - at.Y) < FaceHeight
            )
                return true;
        return false;
    }

    public Vector2 GenPosEidolon() => NearLeader(2.2f);

    public Vector2 GenPosPet() => NearLeader(0.5f);

    private Vector2 NearLeader(float distance) =>
        GamePlayHelper.GetFreePlace(Leader?.PosWorld ?? Anchor, Way(RandomUtils.Range(0, 10) * 36) * distance);

    /// <summary>The point itself, or the nearest one where nothing is in the way.</summary>
    public Vector2 GenPosSafe(Vector2 point) => PathMap.Current?.Nearest(point) ?? point;

    /// <summary>Sends everybody but the leader after him, each to a place of his own.</summary>
    public void MoveAllyFollowLeader(CharacterModel owner, Vector2 point)
    {
        var team = GetAllAllyActive(owner.TeamType, false);
        for (int i = 1; i < team.Count; i++)
            team[i].MoveFollowLeader(i, point);
    }

    // --- keeping together ---

    /// <summary>Between the leader and those of his friends who fight, so that nobody falls unseen; null without a leader.</summary>
    public Vector2? MiddleOfFight
    {
        get
        {
            if (Leader is not { } leader)
                return null;
            Vector2 least = leader.PosWorld,
                most = least;
            foreach (var hero in ally.Heroes)
                if (hero.HasTarget && IsActive(hero) && Vector2.Distance(hero.PosWorld, leader.PosWorld) < InSight)
                    (least, most) = (Vector2.Min(least, hero.PosWorld), Vector2.Max(most, hero.PosWorld));
            return Vector2.Lerp(leader.PosWorld, (least + most) / 2, 0.8f);
        }
    }

    /// <summary>Between all heroes of both sides who still stand; null without any.</summary>
    public Vector2? MiddleOfBoth
    {
        get
        {
            Vector2 least = new(float.MaxValue),
                most = new(float.MinValue);
            Include(ally.Heroes);
            Include(opponent.Heroes);
            return least.X > most.X ? null : (least + most) / 2;

            void Include(List<CharacterModel> heroes)
            {
                foreach (var hero in heroes)
                    if (IsActive(hero))
                        (least, most) = (Vector2.Min(least, hero.PosWorld), Vector2.Max(most, hero.PosWorld));
            }
        }
    }

    protected override void LateFrame()
    {
        // A labyrinth team may come in with its leader already fallen.
        if (Leader is { IsDead: true } or { Character: null })
            LeadOn();
        if (Leader is not { IsMoving: true })
            return;
        Anchor = CameraController.Instance?.TeamCentre ?? Leader.PosWorld;
        for (int i = 0; i < ally.Heroes.Count; i++)
            if (ally.Heroes[i] is { IsMoveable: true } straggler && IsFar(straggler))
                Flash(straggler, Anchor).Forget();
    }

    /// <summary>Whoever fell too far behind fades away and comes back beside the others.</summary>
    public async Task Flash(CharacterModel unit, Vector2 near)
    {
        if (flashing.Contains(unit) || !Battle.UnitsAct || unit.Character is not { } character)
            return;
        flashing.Add(unit);
        try
        {
            await Fade(1, 0);
            character.SetPositionUnit(GamePlayHelper.GetValidPointInRange(near, RadiusFlash));
            await Fade(0, 1);
        }
        finally
        {
            flashing.Remove(unit);
            Show(1);
        }

        void Show(float alpha)
        {
            if (character.Animation is { } figure)
                figure.ColorTint = figure.ColorTint with { W = alpha };
        }

        async Task Fade(float from, float to)
        {
            for (float at = 0; at < 1; at += Time.Delta / 0.35f)
            {
                Show(from + (to - from) * at);
                await Wait.NextFrame(character.BuildLifetime.Token);
            }
        }
    }
}
