/*
 * Gives things that happen in the game an object each to stand for them, made once and kept in a
 * static readonly field. The field's type says whether a value goes with the news and of what
 * type, so a mismatch shows at compile time. Events compare by reference, since neither class
 * defines equality: two with the same name are still two events. Their names come from the fields
 * and serve only as text.
 */
using System.Runtime.CompilerServices;

namespace Emberhold.Core;

/// <summary>Something that happens now and then.</summary>
public abstract class AnyEvent(string name)
{
    /// <summary>
    /// The name is for reading, in a log for example. It takes no part in telling events apart.
    /// </summary>
    public override string ToString() => name;
}

/// <summary>
/// The compiler fills in the name of the member that calls the constructor, and for a field
/// initializer that is the field. Online = new() therefore reads "Online", and renaming the field
/// renames the event. Made inside a method, an event would get the method's name instead.
/// </summary>
public sealed class GameEvent([CallerMemberName] string name = "") : AnyEvent(name);

/// <summary>The same, told with a value.</summary>
public sealed class GameEvent<T>([CallerMemberName] string name = "") : AnyEvent(name);

/// <summary>What has happened, for whoever listens.</summary>
public static class EventDispatcherIDs
{
    public static readonly GameEvent Online = new();
    /// <summary>
    /// A separate event from RefreshInventory below: neither stands for the other, so whoever cares
    /// about both needs both.
    /// </summary>
    public static readonly GameEvent RefreshInventoryAfterSell = new();
    public static readonly GameEvent RefreshInventory = new();
    /// <summary>
    /// A type argument makes this a GameEvent&lt;bool&gt;, which shares only AnyEvent with the
    /// plain GameEvent. Neither can be passed where the other is wanted.
    /// </summary>
    public static readonly GameEvent<bool> ApplicationPause = new();
    public static readonly GameEvent RefreshNewDay = new();
    public static readonly GameEvent<int> UnlockHero = new();
    public static readonly GameEvent<int> UnlockGear = new();
    public static readonly GameEvent<int> UnlockEnemy = new();
    public static readonly GameEvent<int> CutTree = new();
    public static readonly GameEvent<int> ClaimMine = new();
    public static readonly GameEvent<int> OpenChest = new();
    /// <summary>
    /// Carries a long, unlike the int events around it; a handler written for int doesn't fit.
    /// </summary>
    public static readonly GameEvent<long> TimeInBattle = new();
    public static readonly GameEvent<int> AreaClear = new();
    public static readonly GameEvent CampaignComplete = new();
    public static readonly GameEvent CollectGoldOrBakery = new();
    public static readonly GameEvent CollectIdle = new();
    public static readonly GameEvent<int> FirstClearCampaign = new();
    public static readonly GameEvent<int> CollectGear = new();
    public static readonly GameEvent<int> CodexUpgrade = new();
    public static readonly GameEvent AccLevelUp = new();
    public static readonly GameEvent UpdatePlayerExp = new();
    public static readonly GameEvent BuyAtBlackMarket = new();
    public static readonly GameEvent LoadingBattleDone = new();
    public static readonly GameEvent ChangeMapWorldSelected = new();
    public static readonly GameEvent ClickFightCampaign = new();
    public static readonly GameEvent ClaimMainQuest = new();
    /// <summary>
    /// From here to ClearRuneDungeon each of five dungeons has a Win and a Clear event. They are
    /// separate objects with the same value type, so the compiler won't notice when one is taken
    /// for the other.
    /// </summary>
    public static readonly GameEvent<int> WinSlimeCave = new();
    public static readonly GameEvent<int> ClearSlimeCave = new();
    public static readonly GameEvent<int> WinGoblinLair = new();
    public static readonly GameEvent<int> ClearGoblinLair = new();
    public static readonly GameEvent<int> WinEidolonRuin = new();
    public static readonly GameEvent<int> ClearEidolonRuin = new();
    public static readonly GameEvent<int> WinDarkForest = new();
    public static readonly GameEvent<int> ClearDarkForest = new();
    public static readonly GameEvent<int> WinRuneDungeon = new();
    public static readonly GameEvent<int> ClearRuneDungeon = new();
    public static readonly GameEvent ClickTabEquipmentGacha = new();
    public static readonly GameEvent ClickButtonAutoEquip = new();
    public static readonly GameEvent CollectBakery = new();
    public static readonly GameEvent RefreshNotify = new();
    public static readonly GameEvent UpdateMainQuest = new();
    public static readonly GameEvent<int> ArenaPoint = new();
    public static readonly GameEvent CheckEndGame = new();
    public static readonly GameEvent PopModal = new();
    public static readonly GameEvent RestoreDataComplete = new();
    public static readonly GameEvent ChangeArenaDefenseFormation = new();
    public static readonly GameEvent ArenaWin = new();
    public static readonly GameEvent CollectIdleTower = new();
    public static readonly GameEvent NewbieCompleteQuest = new();
    public static readonly GameEvent EquipGearFullSlot = new();
    public static readonly GameEvent CheatTime = new();
    public static readonly GameEvent<int> UnlockEidolon = new();
    public static readonly GameEvent<int> TimeoutEidolon = new();
    public static readonly GameEvent CompleteAllDailyQuest = new();
    /// <summary>
    /// The value is a whole ResourceData, which holds the kind of thing as well as its id.
    /// </summary>
    public static readonly GameEvent<ResourceData> SpentConsumableItem = new();
    public static readonly GameEvent<bool> AutoPlay = new();
    public static readonly GameEvent StopAutoPlay = new();
    /// <summary>
    /// Both parts are int and the names Id and Copies exist only for the compiler, so swapped parts
    /// would compile: the id comes first.
    /// </summary>
    public static readonly GameEvent<(int Id, int Copies)> UnlockCopyHero = new();
    public static readonly GameEvent<ModeType> FirstClearStageRift = new();
    public static readonly GameEvent AcademyUpgrade = new();
    public static readonly GameEvent SpringBossRush = new();
    public static readonly GameEvent<int> CollectDailyPoint = new();
    public static readonly GameEvent CompleteDailyQuest = new();
    public static readonly GameEvent GoldenFallBossRush = new();
    public static readonly GameEvent FirstPerfectClearCampaign = new();
    public static readonly GameEvent<int> ClearTowerOfAgony = new();
    public static readonly GameEvent<int> ClearTowerOfMisery = new();
    public static readonly GameEvent<int> ClearLabyrinth = new();
    public static readonly GameEvent<int> UnlockPet = new();
}
