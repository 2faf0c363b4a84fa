using System.Reflection;
using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Core;
using Emberhold.Ui;
using Emberhold.Units;
using Emberhold.UserData;

namespace Emberhold.Tests;

/// <summary>Every window that can be opened without more ado, for a player who owns everything and one who owns nothing, on each shape of screen.</summary>
public sealed class ViewTests : IDisposable
{
    private static readonly (float Width, float Height)[] Shapes = [(1080, 1920), (1440, 1920), (1080, 2520), (3413, 1920)];

    private readonly HeadlessHost host = new();

    public ViewTests()
    {
        ConfigDataManager.Open(DefaultTables.All);
        LocalizeUtils.Open(Path.Combine(AppContext.BaseDirectory, "Content", "texts"));
        UnitTemplates.Register();
        new SceneObject("screens", Scene.Root).Add<ScreenNavigator>();
        GameClient.Instance.ServerUrl = "http://127.0.0.1:1/";
        BaseUserData.Instance.Complete();
        TimeManager.Setup(new DateTime(2026, 5, 4, 12, 0, 0, DateTimeKind.Utc), isSynced: true);
    }

    public void Dispose()
    {
        host.Dispose();
        ConfigDataManager.Open(new Dictionary<string, Func<BaseConfig>>());
    }

    public static TheoryData<string> Windows => [.. from type in typeof(ScreenIds).Assembly.GetTypes()
        let key = type.GetCustomAttribute<ViewAttribute>()?.Key
        where key?.EndsWith("_modal") == true && type.GetConstructors()[0].GetParameters().All(parameter => parameter.HasDefaultValue)
        select key];

    [Theory]
    [MemberData(nameof(Windows))]
    public void Everything_in_a_window_has_room(string key)
    {
        List<string> faults = [];
        foreach (bool isRich in new[] { false, true })
        {
            if (isRich) TestGrants.UnlockAllResource();
            foreach (var (width, height) in Shapes)
            {
                Engine.Ui.Resize(width, height);
                host.Run(() => Navigator.Main.LoadModalAsync(key));
                host.Run(0.5f);
                faults.AddRange(Check.Faults(Navigator.Main.TopModal!).Select(fault => $"{width}x{height}{(isRich ? " rich" : "")}: {fault}"));
                host.Run(() => Navigator.Main.PopAllModalAsync(animate: false));
            }
        }
        Assert.Empty(faults);
    }
}
