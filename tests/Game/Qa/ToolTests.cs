using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Qa;
using Emberhold.Quests;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Tests;

/// <summary>The testers' panel.</summary>
public sealed class ToolTests : IDisposable
{
    private readonly HeadlessHost host = new();

    public ToolTests()
    {
        ConfigDataManager.Open(DefaultTables.All);
        new SceneObject("screens", Scene.Root).Add<ScreenNavigator>();
        Player.Complete();
        QuestManager.Instance.Initialized();
        TimeManager.Setup(new DateTime(2026, 5, 4, 12, 0, 0, DateTimeKind.Utc), isSynced: true);
    }

    private static BaseUserData Player => BaseUserData.Instance;

    public void Dispose()
    {
        host.Dispose();
        ConfigDataManager.Open(new Dictionary<string, Func<BaseConfig>>());
    }

    [Fact]
    public void Every_tool_works_or_says_why_it_cant()
    {
        List<string> broken = [];
        foreach (var group in Registry.MakeAll<ITools>().SelectMany(some => some.Groups))
            foreach (var tool in group.Tools.Where(tool => !tool.IsSilent))
            {
                try
                {
                    host.Run(tool.Run);
                }
                catch (Refusal refusal) when (refusal.Message != "") { }
                catch (Exception e)
                {
                    broken.Add($"{group.Name}, {tool.Caption}: {e.GetType().Name} {e.Message}");
                }
            }
        Assert.Empty(broken);
    }

    [Fact]
    public void Units_come_as_far_as_they_can_and_no_further()
    {
        var groups = new UnitTools().Groups.ToDictionary(group => group.Name);
        void Use(string group, string tool, params string[] fields)
        {
            for (int i = 0; i < fields.Length; i++) groups[group].Fields[i].Text = fields[i];
            host.Run(groups[group].Tools.Single(one => one.Caption == tool).Run);
        }
        var hero = Player.InventoryUserData.GetHero(3001)!;
        Use("Heroes", "Add", "3001", "25", "300", "70", "");
        Assert.Equal((true, 20, 200, 50), (hero.Unlock, hero.LevelPromote, hero.Level, hero.LevelTranscend));
        int[] skills = [.. hero.Skills.Select(skill => skill.Level)];
        Use("Heroes", "Update", "3001", "20", "50", "", "");
        Assert.Equal([50, .. skills], [hero.Level, .. hero.Skills.Select(skill => skill.Level)]);

        Use("Heroes", "Add", "3001", "", "", "", "5");
        Assert.Equal(5, Player.InventoryUserData.GetNumberShard(3001, FragmentType.Hero));
        Use("Heroes", "Remove", "All");
        Assert.Equal((false, 1, 1), (hero.Unlock, hero.Level, hero.Skills[0].Level));
        Assert.True(Player.InventoryUserData.IsUnlockedHero(ConfigStatic.FIRST_HERO_ID));
    }
}
