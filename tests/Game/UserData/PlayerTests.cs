/*
 * Gives player tests a running game with small, known tables, a fixed time and a save file in a
 * temporary folder. The constructor fills the tables before Start loads the account, since loading
 * may need their rows. PlayOn lets the game run until the save is written and StartAgain drops the
 * host and loads from the same file, so only what PlayOn has saved survives a restart. Derived
 * tests that replace the tables or hold more state override Dispose and call the base last.
 */
using Emberhold.Config;
using Emberhold.Units;
using Emberhold.UserData;

namespace Emberhold.Tests;

/// <summary>A game with a few rows in its tables and a save file of its own.</summary>
public abstract class PlayerTests : IDisposable
{
    /// <summary>
    /// The ids refer to rows set in the constructor; a test that uses another id needs to add a row
    /// for it.
    /// </summary>
    protected const int Rare = 1,
        Legend = 3005,
        Pet = 9801,
        Eidolon = 9901,
        Sword = 500101,
        Relic = 600505;

    /// <summary>
    /// A folder for each instance keeps tests from reading one another's saves.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory("player").FullName;
    private HeadlessHost host = new();

    protected PlayerTests()
    {
        Tables.Set(
            new HeroBaseStatConfig
            {
                HeroBaseStats = [new() { Id = Rare }, new() { Id = ConfigStatic.FIRST_HERO_ID }, new() { Id = Legend }],
            }
        );
        Tables.Set(new EidolonBaseStatConfig { EidolonBaseStats = [new() { Id = Eidolon }] });
        Tables.Set(new PetBaseStatConfig { PetBaseStats = [new() { Id = Pet }] });
        // One ordinary weapon and one soulbound piece. The last argument ties the relic to the
        // hero Legend, which is what the search for a soulbound item by hero relies on.
        Tables.Set(
            new EquipmentBaseStatConfig
            {
                ItemEquipments =
                [
                    new(
                        new(Sword, EquipmentRarity.Legendary, EquipmentType.Weapon),
                        new(StatType.Damage, 10, 20, StatModifyType.BaseBonus),
                        1,
                        5
                    ),
                    new(
                        new(Relic, EquipmentRarity.Ultimate, EquipmentType.Soulbound),
                        new(StatType.Health, 10, 10, StatModifyType.BaseBonus),
                        1,
                        5,
                        VictimActiveEffect: Legend
                    ),
                ],
            }
        );
        // Five levels at 100 experience each, paying as many gems as the level's number: 250
        // experience lead from level 1 to level 3 with 50 left over.
        Tables.Set(
            new AccountLevelConfig
            {
                AccountLevelData =
                [
                    .. Enumerable
                        .Range(1, 5)
                        .Select(level => new AccountLevelData(level, 100, 50, 1, [new(MoneyType.Gem, level)])),
                ],
            }
        );
        Start();
    }

    protected HeadlessHost Host => host;

    protected string SaveFile => Path.Combine(folder, "player.save");

    public virtual void Dispose()
    {
        // The host goes first, so that the game has stopped before its save folder is deleted.
        host.Dispose();
        Directory.Delete(folder, recursive: true);
        GC.SuppressFinalize(this);
    }

    /// <summary>What a kill and a new start are to the player: nothing is saved on the way out.</summary>
    protected void StartAgain()
    {
        // Only one host is alive at a time; the old one ends before the new one is made.
        host.Dispose();
        host = new();
        Start();
    }

    /// <summary>Plays the few seconds after which everything is on the disk.</summary>
    protected void PlayOn() => host.Run(() => Wait.Until(() => AutoSaveData.Instance.IsDone), mostSeconds: 90);

    private void Start()
    {
        // The store must be in place before loading, as it names the file that is read. Path and
        // password stay the same, so a restart finds the earlier save.
        AutoSaveData.Instance.Store = new(SaveFile, "password");
        BaseUserData.LoadAndSetData();
        // The same noon after each start leaves twelve hours before the day changes, so no test
        // meets midnight by chance.
        TimeManager.Setup(new DateTime(2026, 3, 4, 12, 0, 0, DateTimeKind.Utc), isSynced: true);
    }
}
