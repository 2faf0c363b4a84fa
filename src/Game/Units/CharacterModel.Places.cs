using Emberhold.Units.Targeting;

namespace Emberhold.Units;

/// <summary>Where it stands to strike: in reach, and where others leave it room.</summary>
public abstract partial class CharacterModel
{
    /// <summary>Nobody strikes so far up or down, whatever the reach.</summary>
    private const float StrikeHeight = 0.75f;

    /// <summary>How far somebody walks round a foe for a place of his own.</summary>
    private const float Crowding = 4;

    /// <summary>Whoever is on his way to one place goes to another only when that saves him so much.</summary>
    private const float Wavering = 0.8f;

    /// <summary>Who is so much more in others' way than elsewhere steps aside, if that doesn't take him longer.</summary>
    private const float Crowded = 0.3f,
        AsideSeconds = 0.5f;

    /// <summary>Where one can stand around a target: on which side, and in which row.</summary>
    private static readonly (int Side, int Row)[] StrikeSpots = [(-1, 0), (1, 0), (-1, -1), (1, -1), (-1, 1), (1, 1)];

    /// <summary>How far it and its target may stand apart for a blow; less when one is much higher than the other.</summary>
    public float GetDistantAttack(CharacterModel target) => ReachFrom(PosWorld, target);

    public bool IsInReach(CharacterModel target) => Vector2.Distance(PosWorld, target.PosWorld) <= GetDistantAttack(target);

    /// <summary>Whether a normal blow would land from there.</summary>
    public bool CanStrikeFrom(Vector2 place, CharacterModel target) =>
        Math.Abs(place.Y - target.PosWorld.Y) < StrikeHeight
        && Vector2.Distance(place, target.PosWorld) <= ReachFrom(place, target);

    private float ReachFrom(Vector2 place, CharacterModel target)
    {
        float reach = LongerReach(target);
        return Math.Abs(place.Y - target.PosWorld.Y) >= 0.75f * reach ? 0.75f * reach : reach;
    }

    private float LongerReach(CharacterModel target) =>
        Math.Max(GetBaseStatValue(StatType.DistanceAttack), target.GetBaseStatValue(StatType.DistanceAttack));

    /// <summary>
    /// A place beside the target, well in reach, that is near and that nobody else has. Blows are seen from the side, and both stand
    /// level while there is room: who always stepped a little higher than the other would lead the fight off the field.
    /// </summary>
    public Vector2 PointToStrike(CharacterModel target)
    {
        float reach = LongerReach(target),
            distance = Math.Max(reach - 0.2f, reach / 2),
            between = Math.Min(0.4f * reach, 0.6f),
            least = float.MaxValue;
        Vector2 best = target.PosWorld,
            ground = PathMap.Current?.Nearest(best) ?? best;
        foreach (var (side, row) in StrikeSpots)
        {
            float up = row * between;
            var spot = target.PosWorld + new Vector2(side * MathF.Sqrt(distance * distance - up * up), up);
            // Before a wall one stands closer to the target: behind it, or stopped by it, one would be out of reach.
            var place = GamePlayHelper.GetValidPointInSafeArea(ground, spot, 0);
            float cost =
                Vector2.Distance(PosWorld, place)
                + MathF.Abs(up)
                + Crowding * (FieldUnits.Instance.CrowdAt(place, this, target) + Vector2.Distance(place, spot))
                + (IsPathNavMoving && Vector2.Distance(place, MoveDestination) > between ? Wavering : 0);
            if (cost < least)
                (least, best) = (cost, place);
        }
        return best;
    }

    private bool ReachesFrom(Vector2 place, CharacterModel target) =>
        Aim.Type == AttackType.AttackRange
            ? Vector2.Distance(place, target.PosWorld) < GetTotalStatValue(StatType.AttackRange) - 0.05f
            : CanStrikeFrom(place, target);

    /// <summary>A step aside, to where others leave it more room and it still reaches its target; none when it stands well.</summary>
    public Vector2? FreerPlace(CharacterModel target)
    {
        const int around = 8;
        float least = FieldUnits.Instance.CrowdAt(PosWorld, this, target) - Crowded;
        Vector2? best = null;
        if (least < 0)
            return null;
        foreach (float far in (ReadOnlySpan<float>)[0.5f, 0.9f, 1.4f])
            for (int i = 0; i < around && far < WalkSpeed * AsideSeconds; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / around);
                var place = PosWorld + far * new Vector2(cos, sin);
                // Further than a step he would run backwards, or turn round twice.
                if (
                    far > LastSeconds * WalkSpeed
                    && Vector2.Dot(place - PosWorld, (target.PosWorld - PosWorld).Direction()) < -far / 2
                )
                    continue;
                if (!ReachesFrom(place, target) || !GamePlayHelper.ValidatePointInAreaSafe(PosWorld, place))
                    continue;
                float crowd = FieldUnits.Instance.CrowdAt(place, this, target) + 0.1f * far;
                if (crowd < least)
                    (least, best) = (crowd, place);
            }
        return best;
    }
}
