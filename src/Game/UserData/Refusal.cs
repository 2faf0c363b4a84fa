using System.Diagnostics.CodeAnalysis;

namespace Emberhold.UserData;

/// <summary>
/// Why a rule did nothing: what to tell the player, or the price that is short. Rules
/// answer it and open no window; windows hand it to <see cref="Shared.PopupUtils.Explain"/>.
/// </summary>
/// <param name="Word">Empty where nobody needs to be told.</param>
public sealed record Refusal(string Word, ResourceData? Price = null)
{
    /// <summary>How many places the bag lacks for new things to wear. Windows offer them.</summary>
    public int Room { get; private init; }

    public static Refusal FullBag(int missing) => new("toast_message/not_enough_slot_inventory") { Room = missing };

    [return: NotNullIfNotNull(nameof(word))]
    public static implicit operator Refusal?(string? word) => word == null ? null : new(word);

    /// <summary>The first of these prices that the player can't pay, several in the same money taken together; null when there is none.</summary>
    public static Refusal? IfShort(params IEnumerable<ResourceData> prices) =>
        RewardUtils.CompactGift(prices).Find(price => !RewardUtils.IsEnough(price)) is { } price
            ? new(RewardUtils.Missing(price), price)
            : null;
}
