namespace Emberhold.Gear;

public sealed class GearItem : BaseItemInventory
{
    /// <summary>Each five levels open one more sub-stat.</summary>
    public const int LevelsPerSubStat = 5;

    private EquipmentRarity? rarity;
    private float power;

    public GearItem() { }

    public GearItem(int fullId, int id) => (FullId, ID) = (fullId, id);

    [field: Saved("10")]
    public StatEquipment MainStat
    {
        get;
        set => Set(ref field, value);
    } = new();

    [field: Saved("11")]
    public List<StatEquipment> SubStats
    {
        get;
        set
        {
            foreach (var stat in value)
                stat.SetDataSave(RoamingData);
            Set(ref field, value);
        }
    } = [];

    /// <summary>Percentage points that failed attempts add to the next one.</summary>
    [field: Saved("12")]
    public float EnhanceBonus
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("13")]
    public bool IsLock
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The hero a soulbound item is made for; 0 for any.</summary>
    public int VictimHero { get; set; }

    public EquipmentRarity RarityType => rarity ??= (EquipmentRarity)Utils.GetRarityEquipment(FullId);

    /// <summary>The power as last computed; <see cref="UpdateCp"/> computes it anew.</summary>
    public float CpGear => power == 0 ? power = CalculateCp() : power;

    public void UpdateCp() => power = CalculateCp();

    public float CalculateCp() => GetStatData().Sum(stat => Utils.GetCombatPowerGear(stat.StatType, stat.Value));

    /// <summary>The main stat and the sub-stats that the level has opened.</summary>
    public List<StatEquipment> GetStatData() => [MainStat, .. SubStats.Take(Level / LevelsPerSubStat)];
}
