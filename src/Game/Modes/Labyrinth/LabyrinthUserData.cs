/*
 * Holds the saved state of the labyrinth: the run, the season's progress, the mastery levels and
 * the shop. A run begins with ChallengeNewLevel, moves on with RoomComplete and ends with
 * ChallengeLevelComplete or, at midnight, EndDay; losing only sends it back to the first room.
 * SetData takes the server's calendar and decides whether season or shop start over. Properties
 * report changes through their setters, so methods that alter a dictionary in place call
 * DataChanged themselves.
 */
using Emberhold.UserData;

namespace Emberhold.Modes.Labyrinth;

/// <summary>A hero's state between two rooms.</summary>
public sealed class HeroCacheUserData
{
    /// <summary>
    /// Becomes the key in DictCacheHero, so it must be unique within a team.
    /// </summary>
    [field: Saved("0")]
    public int HeroId { get; set; }

    [field: Saved("1")]
    public float HpCache { get; set; }

    [field: Saved("2")]
    public List<float> ListSkillCooldown { get; set; } = [];

    /// <summary>Which skills are used up for the whole run.</summary>
    [field: Saved("3")]
    public string[] ExtendData { get; set; } = [];
}

/// <summary>What a unit did in a whole run.</summary>
public sealed class TrackingStats
{
    [field: Saved("0")]
    public float Atk { get; set; }

    [field: Saved("1")]
    public float Heal { get; set; }

    /// <summary>
    /// Sums the damage taken, as SaveDataTracking fills it.
    /// </summary>
    [field: Saved("2")]
    public float Def { get; set; }
}

/// <summary>The labyrinth: one run at a time from room to room, one level a day, a season's mastery and a shop.</summary>
[Block("labyrinthuserdata")]
public sealed class LabyrinthUserData : ISaveRoamingData
{
    /// <summary>
    /// How many other seasons' records SetData keeps; the oldest drop out first.
    /// </summary>
    private const int SeasonsKept = 2;

    [field: Saved("0")]
    public int SeasonId
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("1")]
    public long SeasonTimeEnd
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("2")]
    public int LevelHighest
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The level of the run; 0 is none.</summary>
    [field: Saved("3")]
    public int LevelCurrent
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("4")]
    public int RoomIdCurrent
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>
    /// The variant of the current room, which AddReward stores in front of the reward indexes.
    /// </summary>
    [field: Saved("5")]
    public int SubRoomIdCurrent
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("6")]
    public bool IsRoomClear
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("7")]
    public bool RoomHasRemainChest
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The midnight at which the run ends.</summary>
    [field: Saved("8")]
    public long LevelResetTime
    {
        get => Until(ref field, TimeManager.GetEndTimeOfDaySecondsRemain() + 1);
        set => Set(ref field, value);
    }

    /// <summary>A level was completed; the next run waits for the midnight.</summary>
    [field: Saved("9")]
    public bool IsClaimReward
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>By room: its variant, then the index of each reward its chest gave.</summary>
    [field: Saved("10")]
    public Dictionary<int, int[]> RoomRewardSaved
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("11")]
    public Dictionary<int, int> DictMastery
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("12")]
    public Dictionary<int, HeroCacheUserData> DictCacheHero
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("14")]
    public Dictionary<int, TrackingStats> TrackingData
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("15")]
    public long ShopResetTime
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>
    /// Keyed by the shop row's id. Emptied with each new stock, so the limits count per stock.
    /// </summary>
    [field: Saved("16")]
    public Dictionary<int, int> DictBought
    {
        get;
        set => Set(ref field, value);
    } = [];

    /// <summary>What was drawn for each random slot of the shop.</summary>
    [field: Saved("17")]
    public Dictionary<int, int> DictSlotRandomId
    {
        get;
        set => Set(ref field, value);
    } = [];

    /// <summary>What was drawn the time before.</summary>
    [field: Saved("18")]
    public int[] CachedRandomId
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("20")]
    public int LevelHighestSaved
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The season's money, while another one runs.</summary>
    [field: Saved("21")]
    private int Purse
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>
    /// Whole records of other seasons, each written while this list was empty, so that records
    /// don't nest inside one another.
    /// </summary>
    [field: Saved("22")]
    private List<LeftSeason> Left
    {
        get;
        set => Set(ref field, value);
    } = [];

    /// <summary>
    /// These three go negative once their time has passed or was set to 0, which is why callers
    /// test for less than 1 and not for 0.
    /// </summary>
    public long LevelResetRemain => LevelResetTime - TimeManager.NowInSeconds;
    public long SeasonTimeRemain => SeasonTimeEnd - TimeManager.NowInSeconds;
    public long ShopResetRemain => ShopResetTime - TimeManager.NowInSeconds;

    /// <summary>
    /// Takes the server's calendar. Another season begins anew, or goes
    /// on where it was left: a clock that was wrong once takes nothing.
    /// </summary>
    public void SetData(int season, long seasonTimeEnd, long shopResetTime)
    {
        if (SeasonId != season)
        {
            // GetLevelHighest has to run before ResetSeason sets LevelHighest to 0, or the best
            // level of the ending season would be lost.
            var (left, highest) = (Left, GetLevelHighest());
            (Left, Purse) = ([], Player.CurrencyRoamingData.GetMoney(MoneyType.LabyrinthMastery));
            // Written after Left is emptied and Purse filled, so the record carries the season's
            // money. A player without a season yet has nothing to keep.
            if (SeasonId > 0)
                left.Add(new(SeasonId, SavedJson.Write(this)));
            Purse = 0;
            // Also spends the season's money, which by now stands in the record.
            ResetSeason();
            // Going from season 7 to 8 with 5 and 6 kept gives 5, 6, 7, and the cut leaves 6 and
            // 7. Going back to 7 then adds 8, takes 7 out to be restored, and leaves 6 and 8.
            if (left.Find(one => one.Id == season) is { } before)
            {
                left.Remove(before);
                SavedJson.Fill(this, before.Record);
                // The restored record knows only the best level of its own time, so the higher
                // value wins.
                LevelHighestSaved = Math.Max(LevelHighestSaved, highest);
                if (Purse > 0)
                    RewardUtils.EarnData(MoneyType.LabyrinthMastery, Purse, "labyrinth_season");
            }
            (Left, Purse) = ([.. left.TakeLast(SeasonsKept)], 0);
        }
        (SeasonTimeEnd, SeasonId) = (seasonTimeEnd, season);
        // The same time means the same stock, so asking the server again doesn't wipe what was
        // bought.
        if (ShopResetTime == shopResetTime)
            return;
        ShopResetSeason();
        ShopResetTime = shopResetTime;
    }

    /// <summary>
    /// A SeasonTimeEnd of 0 makes LabyrinthService.IsOutdated true until SetData brings a new one.
    /// </summary>
    public void ResetSeason()
    {
        LeaveRooms();
        LevelHighest = 0;
        LevelCurrent = 0;
        LevelResetTime = 0;
        SeasonTimeEnd = 0;
        ClearDataHero();
        ClearDataMastery();
        ClearDataTracking();
        ClearSeasonResource();
    }

    public void ShopResetSeason()
    {
        // A stock for which nothing was drawn leaves the older memory in place, so the shop can
        // still avoid those items.
        if (DictSlotRandomId.Count > 0)
            CachedRandomId = [.. DictSlotRandomId.Values];
        (DictSlotRandomId, DictBought) = ([], []);
    }

    public void ClearSeasonResource() => SpendData(MoneyType.LabyrinthMastery);

    /// <summary>Takes all the player has of a season's money.</summary>
    public void SpendData(MoneyType type)
    {
        int amount = Player.CurrencyRoamingData.GetMoney(type);
        if (amount >= 1)
            RewardUtils.SpentData(type, amount, "clear_res_end_event");
    }

    /// <summary>
    /// With LevelHighest 4, levels 1 to 5 pass while no run is on; during a run only its own level
    /// does. It doesn't look at the clock, so EndDay should run first.
    /// </summary>
    public bool CheckCanChallenge(int level) =>
        level <= LevelHighest + 1 && (LevelCurrent <= 0 || LevelCurrent == level) && !IsClaimReward;

    public void ChallengeNewLevel(int level)
    {
        LeaveRooms();
        // The start of today plus one day is the coming midnight, however late the run begins.
        LevelResetTime = TimeManager.StartTimeOfDaySeconds + ConfigStatic.TIME_SECONDS_OF_DAY;
        LevelCurrent = level;
        IsClaimReward = false;
        RoomRewardSaved = [];
        ClearDataTracking();
    }

    /// <summary>Lets go of a run, or of what is left of it, once its midnight has come.</summary>
    public void EndDay()
    {
        // IsClaimReward is tested too, because a completed level has already set LevelCurrent to 0
        // and its lock must also end at midnight.
        if ((LevelCurrent > 0 || IsClaimReward) && LevelResetRemain < 1)
            ResetLevelData();
    }

    public void ResetLevelData()
    {
        LeaveRooms();
        LevelCurrent = 0;
        LevelResetTime = 0;
        IsClaimReward = false;
        RoomRewardSaved = [];
        ClearDataHero();
        ClearDataTracking();
    }

    /// <summary>The highest level of all seasons.</summary>
    public int GetLevelHighest()
    {
        // The best value is only raised when somebody asks for it, so ask before LevelHighest is
        // lowered.
        if (LevelHighestSaved < LevelHighest)
            LevelHighestSaved = LevelHighest;
        return LevelHighestSaved;
    }

    public void SetRoomClearAndAddChest() => (IsRoomClear, RoomHasRemainChest) = (true, true);

    public void SetChestOpen() => RoomHasRemainChest = false;

    public void AddReward(List<int> indexes)
    {
        // Room 3 in variant 2 with rewards 0 and 4 is stored as 3: [2, 0, 4]. A second call for
        // the same room keeps the first entry. Call it before RoomComplete, which moves the room
        // on.
        if (RoomRewardSaved.TryAdd(RoomIdCurrent, [SubRoomIdCurrent, .. indexes]))
            DataChanged();
        else
            Log.Error("Room Reward Already Exist");
    }

    public void RoomComplete(int nextSubRoomId)
    {
        IsRoomClear = false;
        RoomHasRemainChest = false;
        SubRoomIdCurrent = nextSubRoomId;
        RoomIdCurrent++;
    }

    public void ChallengeLevelComplete()
    {
        // A repeated lower level changes nothing. Since a run may start at most one above the
        // highest, adding one gives exactly LevelCurrent.
        if (LevelHighest < LevelCurrent)
            LevelHighest++;
        // LevelResetTime is left alone, because EndDay needs it to lift IsClaimReward. The
        // statistics stay as well, until the next run or the reset.
        LeaveRooms();
        (LevelCurrent, IsClaimReward, RoomRewardSaved) = (0, true, []);
        ClearDataHero();
    }

    /// <summary>Back to the first room of the same level.</summary>
    public void LoseChallenge()
    {
        // LevelCurrent and LevelResetTime stay, so the same level can be tried again until
        // midnight.
        LeaveRooms();
        RoomRewardSaved = [];
        ClearDataHero();
    }

    public void GiveUpChallenge()
    {
        LoseChallenge();
        ClearDataTracking();
    }

    /// <summary>
    /// Replaces the whole cache; a hero who appears twice makes ToDictionary throw.
    /// </summary>
    public void CacheDataHero(IEnumerable<HeroCacheUserData> heroes) => DictCacheHero = heroes.ToDictionary(hero => hero.HeroId);

    public void ClearDataHero() => DictCacheHero = [];

    /// <summary>Adds a battle's damage, healing and damage taken, by unit.</summary>
    public void SaveDataTracking(Dictionary<int, (float, float, float)> battle)
    {
        foreach (var (unit, (damage, heal, taken)) in battle)
        {
            // TrackingStats is a class, so the sums below change the stored object and needn't be
            // put back.
            if (!TrackingData.TryGetValue(unit, out var total))
                TrackingData[unit] = total = new();
            total.Atk += damage;
            total.Heal += heal;
            total.Def += taken;
        }
        DataChanged();
    }

    public void ClearDataTracking() => TrackingData = [];

    public int GetMasteryLevel(int id) => DictMastery.GetValueOrDefault(id);

    public void AddMasteryLevel(int id) => this.Count(DictMastery, id, 1);

    public void ClearDataMastery() => DictMastery = [];

    public void AddShopNumberBought(int slotId, int number) => this.Count(DictBought, slotId, number);

    public int GetNumberBought(int slotId) => DictBought.GetValueOrDefault(slotId);

    public void SetSlotRandomId(int slotId, int rewardId)
    {
        DictSlotRandomId[slotId] = rewardId;
        DataChanged();
    }

    /// <summary>
    /// Gives -1 for a slot without a draw; the shop takes only values above 0 as drawn.
    /// </summary>
    public int GetSlotRandomId(int slotId) => DictSlotRandomId.GetValueOrDefault(slotId, -1);

    public void CheatRoom(int roomId, int subRoomId) => (RoomIdCurrent, SubRoomIdCurrent) = (roomId, subRoomId);

    public void CheatLevelHighest(int level) => LevelHighest = level;

    public void CheatResetChallengeTime() => LevelResetTime = TimeManager.NowInSeconds + 5;

    public void CheatClearData()
    {
        // SeasonId is kept, so the next SetData for that season fills in its end without archiving
        // or restoring a record.
        ResetLevelData();
        (LevelHighest, SeasonTimeEnd) = (0, 0);
        ClearDataMastery();
        CheatClearDataShop();
    }

    public void CheatClearDataShop()
    {
        // At 0 it differs from the server's time, so the next SetData treats the stock as new.
        ShopResetTime = 0;
        CachedRandomId = [];
        DictSlotRandomId = [];
        DictBought = [];
    }

    /// <summary>
    /// Clears only the place within a run; the level, its rewards and the heroes are left to the
    /// caller.
    /// </summary>
    private void LeaveRooms()
    {
        RoomIdCurrent = 0;
        SubRoomIdCurrent = 0;
        IsRoomClear = false;
        RoomHasRemainChest = false;
    }
}
