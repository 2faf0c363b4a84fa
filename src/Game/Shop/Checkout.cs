using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Shop;

/// <param name="Transaction">Its number with whoever took the money; "" where nothing was taken.</param>
public sealed record Receipt(string Transaction = "");

/// <summary>Where offers with a price in money are paid.</summary>
public interface ICheckout
{
    /// <summary>Null when it wasn't paid.</summary>
    Task<Receipt?> Pay(IapConfigItem offer);

    /// <summary>What its button says; null where it is a present.</summary>
    string? PriceOf(IapConfigItem offer);
}

/// <summary>Nothing costs money here: an offer is a present.</summary>
public sealed class GiftCheckout : ICheckout
{
    public Task<Receipt?> Pay(IapConfigItem offer) => Task.FromResult<Receipt?>(new());

    public string? PriceOf(IapConfigItem offer) => null;
}
