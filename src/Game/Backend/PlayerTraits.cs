/*
 * Reports a fixed table of player figures to GameAnalytics, passing on only what differs from the
 * last report. Tell walks the table, reads each figure from the current Player, turns it into text
 * and compares that with the text remembered under the same name.
 */
using System.Globalization;
using Emberhold.UserData;

namespace Emberhold.Backend;

/// <summary>What reports know of a player: how far they are and what they hold. Each is told at the start, and again when it has changed.</summary>
public static class PlayerTraits
{
    /// <summary>
    /// Each name is also the key of the remembered value, so it has to be unique: two entries
    /// sharing one would overwrite each other's memory. The day count rounds halves to the even
    /// number, so 1.5 and 2.5 days both give 2.
    /// </summary>
    private static readonly (string Name, Func<BaseUserData, object> Of)[] All =
    [
        ("online_time", player => player.AnalyticsUserData.TimePlaySeconds),
        ("day_playing", player =>
            Math.Round(
                (TimeManager.NowInSeconds - player.AnalyticsUserData.TimeFirstOpenSeconds)
                    / (double)ConfigStatic.TIME_SECONDS_OF_DAY
            )
        ),
        ("stage_current", player => player.CampaignUserData.CalculateBattleIdHighest()),
        Held("gem", MoneyType.Gem),
        Held("gold", MoneyType.Gold),
        Held("bread", MoneyType.Bread),
        Held("hero_ticket", MoneyType.HeroGachaTicket),
        Held("hero_ticket_rateup", MoneyType.HeroRateupGachaTicket),
        Held("gear_ticket", MoneyType.GearGachaTicket),
        Held("gear_rateup_ticket", MoneyType.GearRateupGachaTicket),
        Held("mileage", MoneyType.Mileage),
        Held("arena_coin", MoneyType.ArenaCoin),
        ("hero", player => player.InventoryUserData.GetNumberHeroUnlock()),
        ("ult_equipment", player =>
            player.InventoryUserData.GearItems.Count(gear => gear.RarityType == EquipmentRarity.Ultimate)
        ),
        ("legend_equipment", player =>
            player.InventoryUserData.GearItems.Count(gear => gear.RarityType == EquipmentRarity.Legendary)
        ),
        ("account_level", player => player.InfoUserData.PlayerLevel),
        ("power", player => player.FormationUserData.GetFormationData(FormationType.Campaign).Power),
        ("iap_count", player => player.ShopUserData.GetTotalPurchasedCount()),
        ("total_purchase", player => player.ShopUserData.TotalPurchaseUsd),
    ];

    private sealed class Told
    {
        public readonly Dictionary<string, string> Values = [];
    }

    public static void Tell()
    {
        var told = Singleton<Told>.Instance.Values;
        foreach (var (name, of) in All)
        {
            // The invariant culture writes 4.99 with a point whatever the device's language, so
            // the text depends on the figure alone.
            string value = string.Create(CultureInfo.InvariantCulture, $"{of(Player)}");
            // A name not told yet yields null, which equals no text, so even a first "0" is sent.
            if (told.GetValueOrDefault(name) == value)
                continue;
            told[name] = value;
            GameAnalytics.Describe(name, value);
        }
    }

    /// <summary>
    /// The balance is read whenever the returned function runs, not when the table is built.
    /// </summary>
    private static (string, Func<BaseUserData, object>) Held(string name, MoneyType money) =>
        (name, player => player.CurrencyRoamingData.GetMoney(money));
}
