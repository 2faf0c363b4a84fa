using BenchmarkDotNet.Attributes;
using Emberhold.Gear;
using Emberhold.Units;
using Emberhold.UserData;

namespace Emberhold.Benchmarks;

/// <summary>What saving a large account costs the frame in which a block is taken. The game allows it 1 ms; the text is made elsewhere.</summary>
[MemoryDiagnoser]
public class Saving
{
    private readonly BaseUserData player = new();

    [GlobalSetup]
    public void Fill()
    {
        static StatEquipment Share(StatType stat, float value) => new(stat, value, StatModifyType.TotalMultiply, UnitClass.None);

        var inventory = player.InventoryUserData;
        for (int i = 0; i < 60; i++)
            inventory.AddHero(3001 + i % 32 + i / 32 * 1000);
        for (int i = 0; i < 500; i++)
            inventory.GearItems.Add(
                new(500101, i + 1)
                {
                    MainStat = new(StatType.Damage, 123.4f + i, StatModifyType.BaseBonus, UnitClass.None),
                    SubStats = [.. Enumerable.Range(1, 4).Select(stat => Share((StatType)stat, 1.5f * i))],
                }
            );
        for (int i = 0; i < 150; i++)
            inventory.AddShardItem(i, FragmentType.Hero, 40);
        foreach (var difficulty in Enum.GetValues<DifficultType>())
            for (int stage = 0; stage < 600; stage++)
                player.CampaignUserData.SetStarCampaign(1 + stage / 20, 1 + stage % 20, difficulty, 111);
        for (int quest = 0; quest < 40; quest++)
        {
            player.EventUserData.XmasEventUserData.Quest[quest] = new(quest);
            player.EventUserData.EventHalloweenUserData.Quest[quest] = new(quest);
            player.EventUserData.SpringEventUserData.Quest[quest] = new(quest);
        }
    }

    /// <summary>The largest block, as the main thread copies it.</summary>
    [Benchmark(Baseline = true)]
    public void TakeInventory() => Snapshot.Of(player.InventoryUserData).Dispose();

    /// <summary>All 23 blocks, which never come in one frame but when the game is left.</summary>
    [Benchmark]
    public void TakeEverything()
    {
        foreach (var block in player.Blocks)
            Snapshot.Of(block).Dispose();
    }

    /// <summary>What the main thread would pay for the text.</summary>
    [Benchmark]
    public int WriteInventory() => Snapshot.Of(player.InventoryUserData).ToJson().Length;
}
