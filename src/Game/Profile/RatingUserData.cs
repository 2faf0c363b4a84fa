using Emberhold.UserData;

namespace Emberhold.Profile;

/// <summary>When the player was asked to rate the game, and what gives reason to ask again.</summary>
public sealed class RatingUserData : IRoamingDataChange
{
    private const int SummonsBetween = 3;

    /// <summary>What happened in this run; not saved.</summary>
    public bool showWhenFirstPurchase,
        showFirstClearStage,
        showWhenReachedAccLevel;

    [field: Saved("0")]
    public int RatingCountShow
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Summons, not heroes: two at once are one happy moment.</summary>
    [field: Saved("1")]
    public int NumbGachaHeroUr
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("2")]
    public int NumbGachaGearUr
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("3")]
    public bool RatingWhenFirstPurchase
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("4")]
    public bool RatingWhenFirstClearStage
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("5")]
    public bool RatingWhenReachedAccLevel
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("6")]
    public bool ShowFirstGachaHeroUr
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("7")]
    public bool ShowFirstGachaGearUr
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The player is being asked: the reasons to do so are used up.</summary>
    public void ResetRating()
    {
        if (showWhenFirstPurchase)
            RatingWhenFirstPurchase = true;
        if (showFirstClearStage)
            RatingWhenFirstClearStage = true;
        if (showWhenReachedAccLevel)
            RatingWhenReachedAccLevel = true;
        if (NumbGachaGearUr == 1)
            ShowFirstGachaGearUr = true;
        if (NumbGachaGearUr % SummonsBetween == 0)
            NumbGachaGearUr = 0;
        if (NumbGachaHeroUr == 1)
            ShowFirstGachaHeroUr = true;
        if (NumbGachaHeroUr % SummonsBetween == 0)
            NumbGachaHeroUr = 0;
    }
}
