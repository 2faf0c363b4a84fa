using System.Text.Json;
using Emberhold.Core;
using Emberhold.Shop;

namespace Emberhold.UserData;

/// <summary>All that is saved of the player: one root, 23 blocks.</summary>
[Saved]
public sealed class BaseUserData
{
    private static BaseUserData? instance;
    private static int epoch;

    /// <summary>The player's data; a new, empty one where none is loaded.</summary>
    public static BaseUserData Instance
    {
        get
        {
            if (instance == null || epoch != MainLoop.Epoch) (instance, epoch) = (new(), MainLoop.Epoch);
            return instance;
        }
    }

    [field: Saved("0")] public CurrencyUserData CurrencyRoamingData { get; private set; } = new();
    [field: Saved("2")] public SettingUserData SettingUserData { get; private set; } = new();
    [field: Saved("1")] public InventoryUserData InventoryUserData { get; private set; } = new();
    [field: Saved("3")] public InfoUserData InfoUserData { get; private set; } = new();
    [field: Saved("4")] public FormationUserData FormationUserData { get; private set; } = new();
    [field: Saved("5")] public BuildingUserData BuildingUserData { get; private set; } = new();
    [field: Saved("6")] public AdsUserData AdsUserData { get; private set; } = new();
    [field: Saved("7")] public CampaignUserData CampaignUserData { get; private set; } = new();
    [field: Saved("8")] public DailyUserData DailyUserData { get; private set; } = new();
    [field: Saved("9")] public ShopUserData ShopUserData { get; private set; } = new();
    [field: Saved("10")] public DungeonUserData DungeonUserData { get; private set; } = new();
    [field: Saved("11")] public TutorialUserData TutorialUserData { get; private set; } = new();
    [field: Saved("12")] public AnalyticsUserData AnalyticsUserData { get; private set; } = new();
    [field: Saved("13")] public ArenaUserData ArenaUserData { get; private set; } = new();
    [field: Saved("14")] public TowerUserData TowerUserData { get; private set; } = new();
    [field: Saved("15")] public EventUserData EventUserData { get; private set; } = new();
    [field: Saved("16")] public WorldBossUserData WorldBossUserData { get; private set; } = new();
    [field: Saved("17")] public LabyrinthUserData LabyrinthUserData { get; private set; } = new();
    [field: Saved("18")] public ChooseItemUserData ChooseItemUserData { get; private set; } = new();
    [field: Saved("19")] public SkinUserData SkinUserData { get; private set; } = new();
    [field: Saved("20")] public PetUserData PetUserData { get; private set; } = new();
    [field: Saved("21")] public PassUserData PassUserData { get; private set; } = new();
    [field: Saved("22")] public BerryUserData BerryUserData { get; private set; } = new();

    /// <summary>Blocks that could not be read when the data was loaded, and whether an earlier state of them was found. The start screen tells the player.</summary>
    public IReadOnlyList<SaveDamage> Damage { get; private set; } = [];

    public bool IsDataLoaded { get; private set; }

    /// <summary>Another player's data stands in place of the player's own.</summary>
    public bool IsCheckData { get; set; }

    /// <summary>Set once the loaded data is mended and complete; rewards that an earlier run still owed are given then.</summary>
    public bool IsCanCheckNewDay
    {
        get;
        set
        {
            field = value;
            if (value) RewardUtils.GrantOwed();
        }
    }

    public IEnumerable<ISaveRoamingData> Blocks
    {
        get
        {
            yield return CurrencyRoamingData;
            yield return SettingUserData;
            yield return InventoryUserData;
            yield return InfoUserData;
            yield return FormationUserData;
            yield return BuildingUserData;
            yield return AdsUserData;
            yield return CampaignUserData;
            yield return DailyUserData;
            yield return ShopUserData;
            yield return DungeonUserData;
            yield return TutorialUserData;
            yield return AnalyticsUserData;
            yield return ArenaUserData;
            yield return TowerUserData;
            yield return EventUserData;
            yield return WorldBossUserData;
            yield return LabyrinthUserData;
            yield return ChooseItemUserData;
            yield return SkinUserData;
            yield return PetUserData;
            yield return PassUserData;
            yield return BerryUserData;
        }
    }

    /// <summary>Loads the player's data from the save store. Always ends with data to play with; <see cref="Damage"/> tells what was lost.</summary>
    public static void LoadAndSetData()
    {
        var store = AutoSaveData.Instance.Store;
        var damage = new List<SaveDamage>(store?.Damage ?? []);
        var root = new BaseUserData();
        if (store != null)
        {
            root.CurrencyRoamingData = Read(root.CurrencyRoamingData);
            root.SettingUserData = Read(root.SettingUserData);
            root.InventoryUserData = Read(root.InventoryUserData);
            root.InfoUserData = Read(root.InfoUserData);
            root.FormationUserData = Read(root.FormationUserData);
            root.BuildingUserData = Read(root.BuildingUserData);
            root.AdsUserData = Read(root.AdsUserData);
            root.CampaignUserData = Read(root.CampaignUserData);
            root.DailyUserData = Read(root.DailyUserData);
            root.ShopUserData = Read(root.ShopUserData);
            root.DungeonUserData = Read(root.DungeonUserData);
            root.TutorialUserData = Read(root.TutorialUserData);
            root.AnalyticsUserData = Read(root.AnalyticsUserData);
            root.ArenaUserData = Read(root.ArenaUserData);
            root.TowerUserData = Read(root.TowerUserData);
            root.EventUserData = Read(root.EventUserData);
            root.WorldBossUserData = Read(root.WorldBossUserData);
            root.LabyrinthUserData = Read(root.LabyrinthUserData);
            root.ChooseItemUserData = Read(root.ChooseItemUserData);
            root.SkinUserData = Read(root.SkinUserData);
            root.PetUserData = Read(root.PetUserData);
            root.PassUserData = Read(root.PassUserData);
            root.BerryUserData = Read(root.BerryUserData);
        }
        SetInstance(root);
        root.Damage = damage;

        T Read<T>(T fresh) where T : ISaveRoamingData
        {
            string key = fresh.KeySaveData;
            if (store.Read(key) is not { } text) return fresh;
            try
            {
                return SavedJson.Read<T>(text) ?? fresh;
            }
            catch (JsonException e)
            {
                Log.Error($"[SaveData] {key} can't be read: {e.Message}");
            }
            try
            {
                if (store.SetAside(key) is { } before && SavedJson.Read<T>(before) is { } block)
                {
                    damage.Add(new(key, IsRestored: true));
                    return block;
                }
            }
            catch (JsonException) { }
            damage.Add(new(key, IsRestored: false));
            return fresh;
        }
    }

    /// <summary>Puts other data in place: loaded, restored, or another player's to look at.</summary>
    public static void SetInstance(BaseUserData data)
    {
        // What is left of the old data may still be changed by someone; it must not reach the player's save.
        foreach (var block in instance?.Blocks ?? []) block.CanSaveData = false;
        (instance, epoch) = (data, MainLoop.Epoch);
        data.RefreshData();
        data.IsDataLoaded = true;
    }

    /// <summary>Gives every record its block, then lets every block mend itself.</summary>
    public void RefreshData()
    {
        foreach (var block in Blocks) block.SetDataSave(block);
        foreach (var block in Blocks) MainLoop.Guard(block.RefreshData, block);
    }

    public void SaveData(bool canSaveCloud = false, bool forceSave = false)
    {
        foreach (var block in Blocks) block.SaveData();
        if (forceSave) AutoSaveData.Instance.FlushToDisk(wait: true);
    }

    /// <summary>Deletes everything and begins anew.</summary>
    public static void ClearData()
    {
        AutoSaveData.Instance.Forget();
        foreach (var block in Instance.Blocks) AutoSaveData.Instance.Store?.Delete(block.KeySaveData);
        AutoSaveData.Instance.FlushToDisk(wait: true);
        Log.Info("Clear data");
        LoadAndSetData();
    }

    /// <summary>A new day has begun: each block resets what is due. A reset that fails stops no other.</summary>
    public void RefreshNewDayData()
    {
        if (!IsDataLoaded || !TimeManager.IsSyncedTime) return;
        var town = BuildingUserData;
        Action[] resets =
        [
            AdsUserData.ResetNewDay,
            DailyUserData.ResetNewDay,
            DailyUserData.DailyQuestUserData.ResetNewDay,
            DailyUserData.WeeklyQuestUserData.ResetNewWeek,
            DailyUserData.CheckinUserData.ResetNewDay,
            () => DailyUserData.FirstPurchaseUserData.ResetNewDay().Forget(),
            town.TavernUserData.ResetNewDay,
            town.AltarUserData.ResetNewDay,
            town.BlackMarketUserData.ResetNewDay,
            town.AirshipUserData.ResetNewDay,
            town.PetTreeUserData.ResetNewDay,
            town.BerryFarmUserData.ResetNewDay,
            ShopUserData.ResetNewDay,
            ShopUserData.ResetNewWeek,
            ShopUserData.ResetNewMonth,
            () => ShopUserData.ClaimCampaignBundleFree = false,
            () => ArenaUserData.ResetNewDay().Forget(),
            WorldBossUserData.ResetNewDay,
            DungeonUserData.ResetNewDay,
            .. EventUserData.NewDayResets,
            () => this.PostEvent(EventDispatcherIDs.RefreshNewDay),
            () => this.PostEvent(EventDispatcherIDs.Online),
        ];
        foreach (var reset in resets) MainLoop.Guard(reset, reset.Target ?? this);
        Log.Info("Next day");
    }

    /// <summary>The whole data as one text, for a backup. Throws rather than answer half of it.</summary>
    public string GetDataJson() => SavedJson.Write(this);

    /// <summary>Data from a backup, not yet in place; null when the text holds none.</summary>
    public static BaseUserData? ParseDataJson(string json)
    {
        try
        {
            var data = SavedJson.Read<BaseUserData>(json);
            foreach (var block in data?.Blocks ?? []) block.SetDataSave(block);
            return data;
        }
        catch (JsonException e)
        {
            Log.Exception(e);
            return null;
        }
    }

    /// <summary>While another player's data is looked at nothing of it may reach the disk.</summary>
    public void DisableSaveData() => SetCanSave(false);

    public void EnableSaveData() => SetCanSave(true);

    public BuildingUpgradeData? GetBuildingUpgradeDataByType(TypeBuilding building)
    {
        var town = BuildingUserData;
        var data = building switch
        {
            TypeBuilding.TownHall => town.TownHallUserData.BuildingData,
            TypeBuilding.Blacksmith => town.BlacksmithUserData.BuildingData,
            TypeBuilding.Tavern => town.TavernUserData.BuildingData,
            TypeBuilding.Bakery => town.BakeryUserData.BuildingData,
            TypeBuilding.Goldmine => town.GoldmineUserData.BuildingData,
            TypeBuilding.BlackMarket => town.BlackMarketUserData.BuildingData,
            TypeBuilding.Academy => town.AcademyUserData.BuildingData,
            TypeBuilding.PetTree => town.PetTreeUserData.BuildingData,
            TypeBuilding.Altar => town.AltarUserData.BuildingData,
            TypeBuilding.Airship => town.AirshipUserData.BuildingData,
            TypeBuilding.BerryFarm => town.BerryFarmUserData.BuildingData,
            _ => null,
        };
        if (data == null) Log.Error("Feature not implement");
        return data;
    }

    private void SetCanSave(bool canSave)
    {
        foreach (var block in Blocks) block.CanSaveData = canSave;
    }
}
