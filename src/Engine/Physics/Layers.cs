namespace Emberhold.Engine;

/// <summary>Who meets whom. Bodies lie on the layer of their kind, detectors on the layer of what they look for.</summary>
public static class Layers
{
    public const int Default = 0,
        Ui = 5,
        Ally = 6,
        Enemy = 7,
        Object = 8;
    public const int AllyDetector = 9,
        EnemyDetector = 10,
        ObjectDetector = 11,
        EnemyAndObjectDetector = 12;
    public const int Obstacle = 13,
        Foot = 14,
        Npc = 15,
        Town = 16,
        MiniMap = 17,
        Pet = 18,
        FarmSpot = 19;

    private static readonly int[] Seen = new int[32];

    static Layers()
    {
        Seen[AllyDetector] = 1 << Ally;
        Seen[EnemyDetector] = 1 << Enemy;
        Seen[ObjectDetector] = 1 << Object;
        Seen[EnemyAndObjectDetector] = 1 << Enemy | 1 << Object;
    }

    /// <summary>The layers that a detector on this one finds, as a mask.</summary>
    public static int SeenBy(int layer) => Seen[layer];

    public static bool Meet(int detector, int body) => (Seen[detector] >> body & 1) != 0;
}
