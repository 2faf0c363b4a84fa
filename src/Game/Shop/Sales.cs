using Emberhold.Config;

namespace Emberhold.Shop;

/// <summary>Where sales of one kind are counted: in the record of their own event or offer, so that they begin anew with it.</summary>
/// <param name="Bought">How often it was bought.</param>
/// <param name="Count">Counts one more.</param>
public sealed record Sale(StoreBundleType Type, Func<IapConfigItem, int> Bought, Action<IapConfigItem> Count)
{
    /// <summary>How often it may be bought in all.</summary>
    public Func<IapConfigItem, int> Allowed { get; init; } = Purchases.LimitOf;

    /// <summary>What has to happen before it is sold; null where nothing stands in the way.</summary>
    public Func<IapConfigItem, string?> Missing { get; init; } = _ => null;
}

/// <summary>Counts of sales. Each folder brings those of its own; they are found wherever they are written.</summary>
public interface ISales
{
    IEnumerable<Sale> Sales { get; }
}
