namespace Emberhold.UserData;

/// <summary>
/// Brings changed blocks to the disk without the game waiting for it.
/// The main thread only copies a block's values, one block at a time;
/// text, encryption and the file are made by workers, in order. What was changed
/// is on the disk within seconds, and at once when the game pauses or ends.
/// </summary>
public sealed class AutoSaveData : MonoSingletonDontDestroy<AutoSaveData>
{
    private const float BlockInterval = 0.02f,
        CommitInterval = 4,
        LongestWait = 1,
        LongestRetry = 60;

    private readonly Dictionary<string, ISaveRoamingData> pending = [];
    private Task work = Task.CompletedTask;
    private float untilBlock,
        retry = CommitInterval;
    private double nextCommit,
        lastSaved;
    private bool isTroubled;
    private volatile bool isCommitting,
        hasFailed,
        isUrgent;

    /// <summary>Where the player's data lives. Without one the game runs and forgets.</summary>
    public SaveStore? Store { get; set; }

    /// <summary>Everything is on the disk.</summary>
    public bool IsDone => pending.Count == 0 && work.IsCompleted && Store is not { IsDirty: true };

    /// <summary>For how many seconds the disk has taken nothing; null while all is well.</summary>
    public double? UnsavedFor => hasFailed ? Time.RealNow - lastSaved : null;

    /// <summary>Told once when nothing can be written any more (a full disk), with the reason, and once with null when it works again.</summary>
    public event Action<string?>? Troubled;

    /// <summary>Notes a block that has changed. Any number of changes before it is taken cost one write.</summary>
    public void AddStack(ISaveRoamingData block, bool forceSave = false)
    {
        if (Store == null || !block.CanSaveData)
            return;
        pending[block.KeySaveData] = block;
        isUrgent |= forceSave;
    }

    /// <summary>Saves all that is pending. With <paramref name="wait"/> it is on the disk when this returns, if the disk takes it.</summary>
    public void FlushToDisk(bool wait)
    {
        if (Store == null)
            return;
        foreach (var block in pending.Values)
            Save(block);
        pending.Clear();
        Commit();
        if (wait)
            work.Wait();
    }

    /// <summary>Drops what is pending, for when the data itself goes.</summary>
    public void Drop()
    {
        pending.Clear();
        work.Wait();
    }

    protected override void SetUp() => Log.Written += Listen;

    /// <summary>Saves nothing more: that was done when the game said goodbye.</summary>
    protected override void Destroyed()
    {
        Log.Written -= Listen;
        Drop();
        Store?.Dispose();
    }

    protected override void LateFrame()
    {
        if (Store == null)
            return;
        untilBlock -= Time.RealDelta;
        if (pending.Count > 0 && untilBlock <= 0)
        {
            untilBlock = BlockInterval;
            var (key, block) = pending.First();
            pending.Remove(key);
            Save(block);
        }
        if (isCommitting)
            return;
        // A price and what it bought stand in different blocks: a kill must find both on the disk, or neither.
        if (isUrgent || (pending.Count > 0 && Store.IsDirty && Time.RealNow >= nextCommit + LongestWait))
            FlushToDisk(wait: false);
        else if (pending.Count == 0 && Store.IsDirty && Time.RealNow >= nextCommit)
            Commit();
    }

    protected override void AppPaused(bool paused)
    {
        if (paused)
            FlushToDisk(wait: true);
    }

    protected override void AppQuitting() => FlushToDisk(wait: true);

    /// <summary>After an exception nobody knows how long the game will live.</summary>
    private void Listen(LogLevel level, string text, object? source)
    {
        if (level == LogLevel.Exception && source != this)
            isUrgent = true;
    }

    private void Save(ISaveRoamingData block)
    {
        if (!block.CanSaveData)
            return;
        try
        {
            var (store, snapshot) = (Store!, Snapshot.Of(block));
            Run(() => store.Write(block.KeySaveData, snapshot.ToJson()));
        }
        catch (Exception e)
        {
            Log.Exception(e, this);
        }
    }

    private void Commit()
    {
        (isUrgent, isCommitting, nextCommit) = (false, true, Time.RealNow + retry);
        var store = Store!;
        Run(() =>
        {
            try
            {
                store.Commit();
                hasFailed = false;
                MainLoop.Post(() => Report(null));
            }
            catch (Exception e)
            {
                hasFailed = true;
                MainLoop.Post(() => Report(e.Message));
            }
            finally
            {
                isCommitting = false;
            }
        });
    }

    /// <summary>A disk that refuses is asked less and less often; what it didn't take stays in memory.</summary>
    private void Report(string? trouble)
    {
        if (trouble == null)
            lastSaved = Time.RealNow;
        retry = trouble == null ? CommitInterval : Math.Min(retry * 2, LongestRetry);
        if (isTroubled == (trouble != null))
            return;
        isTroubled = trouble != null;
        if (trouble != null)
            Log.Error($"Progress can't be saved: {trouble}", this);
        Troubled?.Invoke(trouble);
    }

    private void Run(Action job) =>
        work = work.ContinueWith(
            _ =>
            {
                try
                {
                    job();
                }
                catch (Exception e)
                {
                    Log.Exception(e, this);
                }
            },
            TaskScheduler.Default
        );
}
