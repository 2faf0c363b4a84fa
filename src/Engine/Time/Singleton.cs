namespace Emberhold.Engine;

/// <summary>A plain object made on first use. A new start of the game begins with a new one.</summary>
public abstract class Singleton<T>
    where T : class, new()
{
    private static T? instance;
    private static int epoch = -1;

    public static T Instance
    {
        get
        {
            if (instance != null && epoch == MainLoop.Epoch)
                return instance;
            (epoch, instance) = (MainLoop.Epoch, null);
            return instance = new T();
        }
    }
}
