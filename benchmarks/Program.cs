using BenchmarkDotNet.Configs;
using BenchmarkDotNet.Jobs;
using BenchmarkDotNet.Running;
using BenchmarkDotNet.Toolchains.InProcess.NoEmit;
using Emberhold.Benchmarks;

// These open a window or a server, so they run by themselves.
if (args is ["sprites"])
    Sprites.Measure();
if (args is ["start"])
    StartUp.Measure();
if (args is ["frames", .. var words])
    Frames.Measure(words is [var minutes, ..] ? double.Parse(minutes) : 0, words.ElementAtOrDefault(1) ?? "");
if (args is ["server", .. var rest])
    await ServerLoad.Measure(rest is [var players, ..] ? int.Parse(players) : 1_000_000, rest.ElementAtOrDefault(1));
if (args is ["sprites" or "start"] or ["server" or "frames", ..])
    return;

// In this process: the game's assemblies are named after the product, which the tool's own projects wouldn't find.
var config = DefaultConfig.Instance.AddJob(Job.ShortRun.WithToolchain(InProcessNoEmitToolchain.Instance));
BenchmarkSwitcher.FromAssembly(typeof(ServerLoad).Assembly).Run(args, config);
