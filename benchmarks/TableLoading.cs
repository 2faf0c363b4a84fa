using BenchmarkDotNet.Attributes;
using Emberhold.Config;
using Emberhold.Content.Config;

namespace Emberhold.Benchmarks;

/// <summary>What the start waits for: all tables at once, and for comparison one after the other.</summary>
public class TableLoading
{
    private HeadlessHost host = null!;

    [GlobalSetup]
    public void Open() => DefaultTables.Open();

    /// <summary>Tables stay once they are made: each round needs a new start.</summary>
    [IterationSetup]
    public void Start() => host = new();

    [IterationCleanup]
    public void End() => host.Dispose();

    [Benchmark(Baseline = true)]
    public void OneByOne()
    {
        foreach (string key in DefaultTables.All.Keys)
            ConfigDataManager.Instance.GetData<BaseConfig>(key);
    }

    [Benchmark]
    public void AllAtOnce() => ConfigDataManager.Instance.LoadAll().Wait();
}
