namespace Emberhold.Config;

public enum SkinRarity
{
    Normal = 0,
    Elite = 1,
    Heroic = 2,
    Mythic = 3,
}

/// <summary>A look of a hero. The id is the hero's times 1000 plus the skin's number; number 0 is the look that everybody has.</summary>
public sealed record SkinConfig
{
    public int SkinId { get; init; }
    public SkinRarity Rarity { get; init; }
    public bool Limited { get; init; }
    public BuffStatConfig[] BuffConfig { get; init; } = [];
    public PriceType PriceType { get; init; } = PriceType.None;
    public MoneyType PriceId { get; init; } = MoneyType.None;
    public int PriceNumber { get; init; }

    /// <summary>The events that offer it.</summary>
    public int[] EventId { get; init; } = [];
    public bool HideInEvent { get; init; }

    /// <summary>The picture of art/backdrops in which it is shown; without one the hero stands in the light of its rarity.</summary>
    public string Background { get; init; } = "";

    /// <summary>The store product that sells it.</summary>
    public IapConfigItem? Product { get; init; }
}

public sealed class SkinDataConfig : BaseConfig
{
    public SkinConfig[] SkinConfig { get; init; } = [];

    public SkinConfig? GetSkin(int skinId) => Array.Find(SkinConfig, skin => skin.SkinId == skinId);

    /// <summary>All looks of a hero, the one that everybody has first.</summary>
    public SkinConfig[] GetHeroArrSkinWithDefault(int heroId) =>
        [new() { SkinId = heroId * 1000 }, .. SkinConfig.Where(skin => skin.SkinId / 1000 == heroId)];
}
