/*
 * Keeps the player's stock of money, tickets, keys, seeds and the like as one saved int apiece,
 * reached by property or by MoneyType. A static table, built once by reflection, links a kind of
 * money to the getter and setter of its property; GetMoney and AddMoney look the kind up there.
 * AddMoney clamps the new total, writes it through the property, then publishes a message and
 * logs. Each setter goes through Set, which queues the block with AutoSaveData, so a caller
 * needn't ask for a save. A new amount needs a public int property whose name is a MoneyType or is
 * listed in OtherNames; otherwise building the table throws.
 */
using System.Reflection;

namespace Emberhold.UserData;

/// <summary>How much the player owns of everything that is counted. Nothing here is ever below 0.</summary>
[Block("currencyuserdata")]
public sealed class CurrencyUserData : ISaveRoamingData
{
    /// <summary>Amounts whose name differs from that of their kind of money.</summary>
    private static readonly Dictionary<string, MoneyType> OtherNames = new()
    {
        [nameof(GearExp)] = MoneyType.GearStone,
        [nameof(EidolonRuinKey)] = MoneyType.EidolonKey,
        [nameof(XmasSnow)] = MoneyType.XmasSnowflake,
        [nameof(XmasStamina)] = MoneyType.XmasStaminaPoint,
        [nameof(LunarNyLixi)] = MoneyType.LunarNYLixi,
        [nameof(LunarNyStamina)] = MoneyType.LunarNYStaminaPoint,
        [nameof(LunarNyPassPoint)] = MoneyType.LunarNYPassPoint,
        [nameof(StarSoulbound)] = MoneyType.StarSoulboundEvent,
        [nameof(TokenSoulbound)] = MoneyType.TokenSoulboundEvent,
        [nameof(CelestiaShard)] = MoneyType.CelestialShard,
    };

    /// <summary>
    /// Has to stay below OtherNames: static fields are initialized from top to bottom, and
    /// FindAmounts reads that dictionary. Placed above it, the table would be built while
    /// OtherNames is still null, and the class would fail to initialize.
    /// </summary>
    private static readonly Dictionary<MoneyType, Amount> Amounts = FindAmounts();

    /// <summary>
    /// The pattern of all the amounts here. The attribute is aimed at the backing field, which Set
    /// writes by reference before it reports the change. The setter stores whatever it is given,
    /// even an unchanged value, and checks no range; the limits of 0 and int.MaxValue are applied
    /// in AddMoney, so code that assigns directly must keep to them itself.
    /// </summary>
    [field: Saved("0")]
    public int Gold
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("1")]
    public int Gem
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("2")]
    public int Bread
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("3")]
    public int HeroExp
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>
    /// Counted as MoneyType.GearStone by way of OtherNames, so a search for the kind of money
    /// doesn't lead here by name.
    /// </summary>
    [field: Saved("4")]
    public int GearExp
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("5")]
    public int Wood
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("6")]
    public int HeroGachaTicket
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("7")]
    public int HeroRateupGachaTicket
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("8")]
    public int GearGachaTicket
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("9")]
    public int GearRateupGachaTicket
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("10")]
    public int ShardToken
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("11")]
    public int ArenaCoin
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("12")]
    public int ArenaTicket
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("13")]
    public int BigHeroExpChest
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("14")]
    public int SmallHeroExpChest
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("15")]
    public int TinyHeroExpChest
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("16")]
    public int BigGoldChest
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("17")]
    public int SmallGoldChest
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("18")]
    public int TinyGoldChest
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("19")]
    public int HallMedal
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("20")]
    public int GoblinKey
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("21")]
    public int SlimeKey
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("22")]
    public int Mileage
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("23")]
    public int MysticOrb
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("24")]
    public int CommonEquipmentRandom
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("25")]
    public int RareEquipmentRandom
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("26")]
    public int EpicEquipmentRandom
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("27")]
    public int UniqueEquipmentRandom
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("28")]
    public int LegendEquipmentRandom
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("29")]
    public int UltimateEquipmentRandom
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("30")]
    public int Amber
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("31")]
    public int BlueAmber
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("32")]
    public int DivineEssence
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("33")]
    public int AncientStone
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("34")]
    public int EidolonGachaTicket
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("35")]
    public int EidolonRuinKey
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>
    /// FindAmounts passes over this one, so GetMoney and AddMoney can't reach it by kind; code has
    /// to use the property itself.
    /// </summary>
    [field: Saved("36")]
    public int SkinMoney
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("37")]
    public int HalloweenCoin
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("38")]
    public int WorldBossCoin
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("39")]
    public int XmasSnow
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("40")]
    public int XmasStamina
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("41")]
    public int XmasPassPoint
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>
    /// Needs its entry in OtherNames although just the case of one letter differs from LunarNYLixi:
    /// Enum.Parse, as it is called in FindAmounts, is case-sensitive and would throw.
    /// </summary>
    [field: Saved("42")]
    public int LunarNyLixi
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("43")]
    public int LunarNyStamina
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("44")]
    public int LunarNyPassPoint
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("45")]
    public int SoulboundStone
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("46")]
    public int UniqueSoulboundRandom
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("47")]
    public int LegendSoulboundRandom
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("48")]
    public int UltimateSoulboundRandom
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("49")]
    public int SoulboundTicket
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("50")]
    public int LabyrinthMastery
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("51")]
    public int LabyrinthCoin
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("52")]
    public int SpringGoldenLeaf
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("53")]
    public int LegendSoulboundTicket
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("54")]
    public int StarSoulbound
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("55")]
    public int TokenSoulbound
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("56")]
    public int NormalSoul
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("57")]
    public int PremiumSoul
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("58")]
    public int SunCoin
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("59")]
    public int Summer2Exchange
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("60")]
    public int Summer2Ticket
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("61")]
    public int OliveBranch
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("62")]
    public int PetGachaTicket
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("63")]
    public int CelestiaShard
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("64")]
    public int StarShard
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("65")]
    public int Fertilizer
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>
    /// The kind of this name is where HasRemainSeed starts counting; BerrySeedAtkPercent is where
    /// it stops.
    /// </summary>
    [field: Saved("66")]
    public int BerrySeedHpAdd
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("67")]
    public int BerrySeedHpPercent
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("68")]
    public int BerrySeedArmorAdd
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("69")]
    public int BerrySeedArmorPercent
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("70")]
    public int BerrySeedMresAdd
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("71")]
    public int BerrySeedMresPercent
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("72")]
    public int BerrySeedAtkAdd
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("73")]
    public int BerrySeedAtkPercent
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("74")]
    public int BlackFridayTicket
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("75")]
    public int RuneDungeonKey
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("76")]
    public int MagicDust
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>
    /// The Saved texts go from 76 straight to 82, so a property's text can't be worked out from its
    /// place in the class. A new one must differ from all that are used here and from "key", which
    /// the base class uses.
    /// </summary>
    [field: Saved("82")]
    public int PetFood
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("83")]
    public int Lantern
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("84")]
    public int Dice
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("85")]
    public int DarkForestKey
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>
    /// A kind without an amount here reads as 0 and raises no error, so 0 may mean "none left" or
    /// "not counted here". RewardUtils.GetStock relies on this for its money prices.
    /// </summary>
    public int GetMoney(MoneyType type) => Amounts.TryGetValue(type, out var amount) ? amount.Get(this) : 0;

    /// <summary>
    /// The cast checks nothing: a number that is no MoneyType at all finds no entry and also
    /// answers 0, whereas AddMoney throws for it.
    /// </summary>
    public int GetMoney(int type) => GetMoney((MoneyType)type);

    /// <summary>Adds or, below 0, takes. Answers the new amount; what can't be counted here answers 0.</summary>
    public int AddMoney(MoneyType type, int value, string source)
    {
        // Thrown before anything changes. UnlockAllResource is a defined kind but no amount that
        // could grow or shrink, so it is turned away together with numbers that are no MoneyType.
        if (!Enum.IsDefined(type) || type == MoneyType.UnlockAllResource)
            throw new ArgumentOutOfRangeException(nameof(type), type, "There is no such money.");
        // A real kind that has no property in the table ends here: nothing is written, published
        // or logged.
        if (!Amounts.TryGetValue(type, out var amount))
            return 0;

        // The sum is made in long, as two ints could overflow and turn a large gain into a
        // negative number: 2,147,483,000 + 1,000 gives 2,147,484,000 and is cut to 2,147,483,647.
        // At the other end, 30 with a value of -50 gives -20 and becomes 0. Overspending is
        // therefore not refused; whoever charges a price has to check it first, for instance with
        // RewardUtils.IsEnough.
        int total = (int)Math.Clamp((long)amount.Get(this) + value, 0, int.MaxValue);
        // Runs the property's own setter, which also queues the save. It comes before the message,
        // so a listener that asks GetMoney gets the new total.
        amount.Set(this, total);
        // Carries the size of the requested change without its sign: -50 is sent as 50, even if
        // just 30 were there to take. The cast to long comes before Abs because Math.Abs throws
        // for int.MinValue.
        MessageManager.Instance.PublisherGlobal(new ChangeMoneyMessage(type, Math.Abs((long)value)));
        // A value of 0 takes the "Spend" branch; it has also been saved and published like any
        // other change.
        Log.Info(
            value >= 1
                ? $"Add <color=red>{type}</color>: <color=green>{value}</color> | Total <color=green>{total}</color> | Source: {source}"
                : $"Spend {type}: <color=red>{value}</color>  | Total <color=green>{total}</color> | Source: {source}"
        );
        return total;
    }

    /// <summary>
    /// Unlike the int form of GetMoney, this one throws for a number that is no MoneyType, through
    /// the check in the method it calls.
    /// </summary>
    public int AddMoney(int type, int value, string source) => AddMoney((MoneyType)type, value, source);

    /// <summary>
    /// Answers whether at least one berry seed of any sort is in stock, and stops at the first it
    /// finds.
    /// </summary>
    public bool HasRemainSeed()
    {
        // Walks the numeric values of the enum, so the seed kinds must lie between these two in
        // MoneyType. A value in between without an amount does no harm, as GetMoney answers 0 for
        // it, but another kind of money placed there would count as a seed.
        for (var seed = MoneyType.BerrySeedHpAdd; seed <= MoneyType.BerrySeedAtkPercent; seed++)
            if (GetMoney(seed) > 0)
                return true;
        return false;
    }

    /// <summary>
    /// Runs while the class is being initialized, so an exception here surfaces as a
    /// TypeInitializationException at whatever code touched the class first.
    /// </summary>
    private static Dictionary<MoneyType, Amount> FindAmounts()
    {
        var amounts = new Dictionary<MoneyType, Amount>();
        // DeclaredOnly keeps out inherited properties such as KeySaveData and CanSaveData. They
        // name no kind of money, and Enum.Parse would throw on them.
        foreach (
            var property in typeof(CurrencyUserData).GetProperties(
                BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly
            )
        )
        {
            // Skin money is kept for the day a shop takes it; no price uses it.
            if (property.Name == nameof(SkinMoney))
                continue;
            // The exceptions are tried first; any other property must be spelled exactly like its
            // MoneyType.
            if (!OtherNames.TryGetValue(property.Name, out var type))
                type = Enum.Parse<MoneyType>(property.Name);
            // The delegates are made without a target, so they take the instance as their first
            // argument and one static table serves every CurrencyUserData. Both accessors must
            // exist and work on int, or this throws. If two properties led to the same kind, the
            // later would silently replace the earlier.
            amounts[type] = new(
                property.GetMethod!.CreateDelegate<Func<CurrencyUserData, int>>(),
                property.SetMethod!.CreateDelegate<Action<CurrencyUserData, int>>()
            );
        }
        return amounts;
    }

    /// <summary>
    /// Holds no amount itself, just the way to read and write one on the instance passed in.
    /// </summary>
    private readonly record struct Amount(Func<CurrencyUserData, int> Get, Action<CurrencyUserData, int> Set);
}
