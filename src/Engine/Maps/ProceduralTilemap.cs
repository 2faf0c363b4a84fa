using System.Globalization;

namespace Emberhold.Engine;

/// <summary>
/// Drafts the ground of a new map: scattered grass, winding paths and a few tufts. The same seed gives the same draft.
/// Its tiles are letters of a map's drawing, to be copied into a file and drawn on by hand.
/// </summary>
public sealed class ProceduralTilemap(int width = 100, int height = 50)
{
    private readonly Dictionary<(int X, int Y), char> tiles = [];
    private readonly RandomSource random = new(0);
    private string? cacheSeed;

    public char GrassTile { get; init; } = '*';
    public char DirtPathTile { get; init; } = '.';

    /// <summary>Where <see cref="GenerateTilemap"/> has put nothing.</summary>
    public char EmptyTile { get; init; } = '#';

    public string Seed { get; set; } = "";
    public bool IsRandomSeed { get; set; }

    /// <summary>Paths may leave the area by two cells.</summary>
    public IReadOnlyDictionary<(int X, int Y), char> Tiles => tiles;

    /// <summary>Takes another seed, if that is wished.</summary>
    public void GetSeed()
    {
        if (IsRandomSeed)
            Seed = GameRandom.Looks.Int(-214748, 214748).ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Begins the chances of a seed. With the same seed as before they go on, for another draft.</summary>
    public void Init()
    {
        if (cacheSeed == Seed)
            return;
        cacheSeed = Seed;
        uint numericSeed = Seed.Aggregate(2166136261, (hash, letter) => (hash ^ letter) * 16777619);
        Log.Info($"Seed '{Seed}' is {numericSeed}.", this);
        random.Seed(numericSeed);
    }

    public void ClearTilemap() => tiles.Clear();

    public void GenerateTilemap()
    {
        // Also what lies beyond the edge: an older draft must not change this one.
        ClearTilemap();
        for (int x = 0; x < width; x++)
        for (int y = 0; y < height; y++)
            if (random.Share() < 0.2)
                tiles[(x, y)] = GrassTile;
        int budget = random.Int((int)(width * height * 0.2f), (int)(width * height * 0.3f));
        for (int count = 0; count < budget; )
            count += GeneratePath();
        GenerateGrass();
    }

    /// <summary>The drawing, from the top.</summary>
    public override string ToString() =>
        string.Join(
            '\n',
            Enumerable
                .Range(1, height)
                .Select(row =>
                    string.Concat(Enumerable.Range(0, width).Select(x => tiles.GetValueOrDefault((x, height - row), EmptyTile)))
                )
        );

    private int GeneratePath()
    {
        int x = random.Int(0, width),
            y = random.Int(0, height),
            painted = 0;
        for (int steps = random.Int(50, 100); steps > 0; steps--)
        {
            int arm = random.Int(3, 5) / 2;
            for (int k = -arm; k <= arm; k++)
            {
                Paint(x + k, y);
                Paint(x, y + k);
            }
            var (right, up) = random.Int(0, 4) switch
            {
                0 => (0, 1),
                1 => (0, -1),
                2 => (1, 0),
                _ => (-1, 0),
            };
            (x, y) = (Math.Clamp(x + right, 0, width - 1), Math.Clamp(y + up, 0, height - 1));
        }
        return painted;

        void Paint(int atX, int atY)
        {
            if (tiles.TryGetValue((atX, atY), out char tile) && tile != GrassTile)
                return;
            tiles[(atX, atY)] = DirtPathTile;
            painted++;
        }
    }

    private void GenerateGrass()
    {
        for (int clusters = random.Int(2, 6); clusters > 0; clusters--)
        {
            int x = random.Int(0, width),
                y = random.Int(0, height);
            var (reach, count) = random.Share() < 0.7 ? (2, random.Int(5, 11)) : (1, random.Int(1, 4));
            for (; count > 0; count--)
            {
                int right = random.Int(-reach, reach + 1),
                    up = random.Int(-reach, reach + 1);
                tiles.TryAdd((x + right, y + up), GrassTile);
            }
        }
    }
}
