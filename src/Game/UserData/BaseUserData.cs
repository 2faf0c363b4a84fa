using System.Reflection;
using System.Text.Json;
using Emberhold.Backend;
using Emberhold.Bag;
using Emberhold.Campaign;
using Emberhold.Events;
using Emberhold.Heroes;
using Emberhold.Modes.Arena;
using Emberhold.Modes.Dungeons;
using Emberhold.Modes.Labyrinth;
using Emberhold.Modes.Towers;
using Emberhold.Modes.WorldBoss;
using Emberhold.Pets;
using Emberhold.Profile;
using Emberhold.Quests;
using Emberhold.Shop;
using Emberhold.Teams;
using Emberhold.Town;
using Emberhold.Tutorial;

namespace Emberhold.UserData;

/// <summary>All that is saved of the player: one root, 23 blocks.</summary>
[Saved]
public sealed class BaseUserData
{
    private static readonly PropertyInfo[] Places =
    [
        .. typeof(BaseUserData).GetProperties().Where(property => property.PropertyType.IsSubclassOf(typeof(ISaveRoamingData))),
    ];

    private static BaseUserData? instance;
    private static int epoch;

    /// <summary>The player's data; a new, empty one where none is loaded.</summary>
    public static BaseUserData Instance
    {
        get
        {
            if (instance == null || epoch != MainLoop.Epoch)
                (instance, epoch) = (new(), MainLoop.Epoch);
            return instance;
        }
    }

    [field: Saved("0")]
    public CurrencyUserData CurrencyRoamingData { get; private set; } = new();

    [field: Saved("2")]
    public SettingUserData SettingUserData { get; private set; } = new();

    [field: Saved("1")]
    public InventoryUserData InventoryUserData { get; private set; } = new();

    [field: Saved("3")]
    public InfoUserData InfoUserData { get; private set; } = new();

    [field: Saved("4")]
    public FormationUserData FormationUserData { get; private set; } = new();

    [field: Saved("5")]
    public BuildingUserData BuildingUserData { get; private set; } = new();

    [field: Saved("6")]
    public AdsUserData AdsUserData { get; private set; } = new();

    [field: Saved("7")]
    public CampaignUserData CampaignUserData { get; private set; } = new();

    [field: Saved("8")]
    public DailyUserData DailyUserData { get; private set; } = new();

    [field: Saved("9")]
    public ShopUserData ShopUserData { get; private set; } = new();

    [field: Saved("10")]
    public DungeonUserData DungeonUserData { get; private set; } = new();

    [field: Saved("11")]
    public TutorialUserData TutorialUserData { get; private set; } = new();

    [field: Saved("12")]
    public AnalyticsUserData AnalyticsUserData { get; private set; } = new();

    [field: Saved("13")]
    public ArenaUserData ArenaUserData { get; private set; } = new();

    [field: Saved("14")]
    public TowerUserData TowerUserData { get; private set; } = new();

    [field: Saved("15")]
    public EventUserData EventUserData { get; private set; } = new();

    [field: Saved("16")]
    public WorldBossUserData WorldBossUserData { get; private set; } = new();

    [field: Saved("17")]
    public LabyrinthUserData LabyrinthUserData { get; private set; } = new();

    [field: Saved("18")]
    public ChooseItemUserData ChooseItemUserData { get; private set; } = new();

    [field: Saved("19")]
    public SkinUserData SkinUserData { get; private set; } = new();

    [field: Saved("20")]
    public PetUserData PetUserData { get; private set; } = new();

    [field: Saved("21")]
    public PassUserData PassUserData { get; private set; } = new();

    [field: Saved("22")]
    public BerryUserData BerryUserData { get; private set; } = new();

    /// <summary>
    /// Blocks that could not be read when the data was loaded, and whether an earlier
    /// state of them was found. The start screen tells the player what is lost, once.
    /// </summary>
    public List<SaveDamage> Damage { get; } = [];

    /// <summary>
    /// How far the town has come, to hold one state of it against another. It
    /// only grows, and a large block that is lost shows in it.
    /// </summary>
    public long Progress =>
        InfoUserData.PlayerLevel
        + CampaignUserData.GetNumberStageClear()
        + InventoryUserData.HeroItems.Count(hero => hero.Unlock)
        + House.All.Sum(house => house.Record(BuildingUserData)?.BuildingLevel ?? 0);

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
            if (value)
                RewardUtils.GrantOwed();
        }
    }

    public IEnumerable<ISaveRoamingData> Blocks => Places.Select(place => (ISaveRoamingData)place.GetValue(this)!);

    /// <summary>Loads the player's data from the save store. Always ends with data to play with; <see cref="Damage"/> tells what was lost.</summary>
    public static void LoadAndSetData()
    {
        // What was done last may still be on its way to the disk, and would be missing in what comes back.
        if (!AutoSaveData.Instance.IsDone)
            AutoSaveData.Instance.FlushToDisk(wait: true);
        var root = new BaseUserData();
        if (AutoSaveData.Instance.Store is { } store)
        {
            root.Damage.AddRange(store.Damage);
            store.Damage.Clear();
            // The store can't know what else two torn files held. Where no block is missing, it was nothing.
            if (Array.TrueForAll(Places, place => store.Has(ISaveRoamingData.KeyOf(place.PropertyType))))
                root.Damage.RemoveAll(loss => loss.Key == "");
            foreach (var place in Places)
                if (root.Load(place.PropertyType, store) is { } block)
                    place.SetValue(root, block);
        }
        SetInstance(root);
        if (root.Damage.Exists(block => !block.IsRestored))
            root.InfoUserData.KeepsBackup = true;
        if (AutoSaveData.Instance.Store?.LaterCopy is { } copy)
            Log.Warning($"The save is of a later version; it is kept as {copy}", nameof(BaseUserData));
    }

    /// <summary>Puts other data in place: loaded, restored, or another player's to look at, which never reaches the disk.</summary>
    public static void SetInstance(BaseUserData data, bool isOwn = true)
    {
        // What the player did last is saved; what is left of the old data may still be changed by someone and must not be.
        AutoSaveData.Instance.FlushToDisk(wait: false);
        instance?.SetCanSave(false);
        data.SetCanSave(isOwn);
        (instance, epoch) = (data, MainLoop.Epoch);
        data.RefreshData();
        data.IsDataLoaded = true;
    }

    /// <summary>Gives every record its block, then lets every block mend itself.</summary>
    public void RefreshData()
    {
        foreach (var block in Blocks)
            block.SetDataSave(block);
        foreach (var block in Blocks)
            MainLoop.Guard(block.RefreshData, block);
    }

    /// <summary>
    /// Makes the data agree with the tables of this version, once they are loaded: every
    /// hero and eidolon has a record, the starters are owned and stand in the first team.
    /// Run it after every load and restore; a second time changes nothing.
    /// </summary>
    public void Complete()
    {
        InventoryUserData.Complete();
        SkinUserData.ConvertDataSkin(InventoryUserData.SkinUnlocked);
        BuildingUserData.Complete();
        FormationUserData.Complete();

        var team = FormationUserData.GetFormationData(FormationType.Campaign);
        if (team.GetNumberHeroInTeam() > 0)
            return;
        for (int slot = 0; slot < ConfigStatic.listHeroDefaults.Length; slot++)
            team.SetTeamHero(slot, ConfigStatic.listHeroDefaults[slot]);
        team.LeadSlot = Array.IndexOf(ConfigStatic.listHeroDefaults, ConfigStatic.FIRST_HERO_ID);
    }

    public void SaveData(bool forceSave = false)
    {
        foreach (var block in Blocks)
            block.SaveData();
        if (forceSave)
            AutoSaveData.Instance.FlushToDisk(wait: true);
    }

    /// <summary>Deletes everything and begins anew. While another player's town is open, what is saved is still the own one: it stays.</summary>
    public static void ClearData()
    {
        if (Instance.IsCheckData)
            return;
        AutoSaveData.Instance.Drop();
        foreach (var block in Instance.Blocks)
            AutoSaveData.Instance.Store?.Delete(block.KeySaveData);
        Log.Info("Clear data");
        LoadAndSetData();
    }

    /// <summary>Lets a new day begin when it is time, once the data is in order.</summary>
    public void CheckNewDay()
    {
        if (IsCanCheckNewDay && DailyUserData.CheckResetNewDay())
            RefreshNewDayData();
    }

    /// <summary>A new day has begun: each block resets what is due. A reset that fails stops no other.</summary>
    public void RefreshNewDayData()
    {
        if (!IsDataLoaded || !TimeManager.IsSyncedTime)
            return;
        Action[] resets =
        [
            .. Blocks.SelectMany(block => block.NewDayResets),
            () => this.PostEvent(EventDispatcherIDs.RefreshNewDay),
            () => this.PostEvent(EventDispatcherIDs.Online),
        ];
        foreach (var reset in resets)
            MainLoop.Guard(reset, reset.Target ?? this);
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
            data?.SetCanSave(false);
            return data;
        }
        catch (JsonException e)
        {
            Log.Exception(e, nameof(BaseUserData));
            return null;
        }
    }

    /// <summary>How far a building is; null for those that don't grow.</summary>
    public BuildingUpgradeData? GetBuildingUpgradeDataByType(TypeBuilding building) =>
        House.Find(building)?.Record(BuildingUserData);

    /// <summary>A block from the store; what can't be read is set aside, and the state before it taken if there is one.</summary>
    private ISaveRoamingData? Load(Type type, SaveStore store)
    {
        string key = ISaveRoamingData.KeyOf(type);
        try
        {
            return store.Read(key) is { } text ? (ISaveRoamingData?)SavedJson.Read(type, text) : null;
        }
        catch (JsonException e)
        {
            Log.Error($"[SaveData] {key} can't be read: {e.Message}", this);
        }
        ISaveRoamingData? before = null;
        try
        {
            if (store.SetAside(key) is { } text)
                before = (ISaveRoamingData?)SavedJson.Read(type, text);
        }
        catch (JsonException) { }
        Damage.Add(new(key, IsRestored: before != null));
        return before;
    }

    private void SetCanSave(bool canSave)
    {
        foreach (var block in Blocks)
            block.CanSaveData = canSave;
    }
}
