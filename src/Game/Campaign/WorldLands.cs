namespace Emberhold.Campaign;

/// <summary>The painted lands of the world map. Those that it opens with are painted before somebody looks, and kept for the next time.</summary>
public sealed class WorldLands : Singleton<WorldLands>
{
    public const int Count = CampaignProgress.Maps / CampaignProgress.MapsPerLand;

    private readonly Dictionary<(int Land, DifficultType Difficult), (Panorama Picture, Lifetime Painted)> lands = [];

    /// <param name="land">From 1.</param>
    public Panorama Of(int land, DifficultType difficult)
    {
        if (lands.TryGetValue((land, difficult), out var known))
            return known.Picture;
        Lifetime painted = new();
        Scene.Root.Lifetime.Add(painted);
        return (
            lands[(land, difficult)] = (new($"world-{land}", difficult == DifficultType.Hard ? "hard" : null, painted), painted)
        ).Picture;
    }

    /// <summary>Paints what is seen around a map.</summary>
    public Task Prepare(int map, DifficultType difficult) =>
        Task.WhenAll(Around(map, difficult).Select(land => Of(land, difficult).Prepare()));

    /// <summary>Gives back what lies further away.</summary>
    public void KeepOnly(int map, DifficultType difficult)
    {
        int[] near = [.. Around(map, difficult)];
        foreach (
            var (key, land) in lands.Where(land => land.Key.Difficult != difficult || !near.Contains(land.Key.Land)).ToList()
        )
        {
            land.Painted.End();
            lands.Remove(key);
        }
    }

    /// <summary>The land of a map, and its neighbour where the screen reaches over the border.</summary>
    private IEnumerable<int> Around(int map, DifficultType difficult)
    {
        int own = CampaignProgress.LandOf(map);
        var land = Of(own, difficult);
        float above = land[CampaignProgress.PlaceInLand(map)].Y;
        yield return own;
        if (above < WorldMapModal.Sight && own < Count)
            yield return own + 1;
        if (land.Height - above < Engine.Ui.Tall - WorldMapModal.Sight && own > 1)
            yield return own - 1;
    }
}
