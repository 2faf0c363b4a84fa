namespace Emberhold.Core;

/// <summary>Who finds whom. Bodies lie on the layer of their kind, searches on the layer of what they look for.</summary>
public static class Layers
{
    public const int Default = 0,
        Ally = 6,
        Enemy = 7,
        Object = 8,
        Pet = 18;
    public const int AllyDetector = 9,
        EnemyDetector = 10;

    /// <summary>Whether a search on the one layer finds bodies on the other.</summary>
    public static bool Meet(int detector, int body) => (detector, body) is (AllyDetector, Ally) or (EnemyDetector, Enemy);
}
