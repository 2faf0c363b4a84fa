namespace Emberhold.Campaign;

/// <summary>The painted lands of the world map. Those that it opens with are painted before somebody looks, and kept for the next time.</summary>
public sealed class WorldLands : Singleton<WorldLands>
{
    public const int Count = CampaignProgress.Maps / CampaignProgress.MapsPerLand;

    private readonly Dictionary<(int Land, DifficultType Difficult), (Task<Panorama> Picture, Lifetime Painted)> lands = [];

    /// <summary>All of them, from the first.</summary>
    public Task<Panorama[]> All(DifficultType difficult) =>
        Task.WhenAll(Enumerable.Range(1, Count).Select(land => Of(land, difficult)));

    private Task<Panorama> Of(int land, DifficultType difficult)
    {
        if (lands.TryGetValue((land, difficult), out var known))
            return known.Picture;
        Lifetime painted = new();
        Scene.Root.Lifetime.Add(painted);
        var picture = Panorama.Open($"world-{land}", difficult == DifficultType.Hard ? "hard" : null, painted);
        lands[(land, difficult)] = (picture, painted);
        return picture;
    }

    /// <summary>Paints what is seen around a map.</summary>
    public async Task Prepare(int map, DifficultType difficult)
    {
        var all = await All(difficult);
        await Task.WhenAll(Around(map, all).Select(land => all[land - 1].Prepare()));
    }

    /// <summary>Gives back what lies further away.</summary>
    public void KeepOnly(int map, DifficultType difficult, Panorama[] all)
    {
        int[] near = [.. Around(map, all)];
        foreach (
            var (key, land) in lands.Where(land => land.Key.Difficult != difficult || !near.Contains(land.Key.Land)).ToList()
        )
        {
            land.Painted.End();
            lands.Remove(key);
        }
    }

    /// <summary>The land of a map, and its neighbour where the screen reaches over the border.</summary>
    private static IEnumerable<int> Around(int map, Panorama[] all)
    {
        int own = CampaignProgress.LandOf(map);
        var land = all[own - 1];
        float above = land[CampaignProgress.PlaceInLand(map)].Y;
        yield return own;
        if (above < WorldMapModal.Sight && own < Count)
            yield return own + 1;
        if (land.Height - above < Ui.Tall - WorldMapModal.Sight && own > 1)
            yield return own - 1;
    }
}
