/*
 * Checks the testers' panel: what opens it, how its tools take odd input, and what they do to
 * units. Tools are run in two ways: by writing text into the fields of their group and calling
 * Run, or by tapping them by name on the sandbox screen. A tool may refuse its input with a
 * ToolRefusal, which counts as a good answer as long as it carries a text. The quests are
 * initialized in the constructor, which runs anew before each test case.
 */
using Emberhold.Qa;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.Units;
using Emberhold.Units.Targeting;
using Emberhold.UserData;

namespace Emberhold.Tests;

/// <summary>The testers' panel.</summary>
public sealed class ToolTests : GameTests
{
    public ToolTests()
    {
        QuestManager.Instance.Initialized();
    }

    /// <summary>
    /// Both the source and the kind of gift decide: UnlockTest opens the panel from "gift_code" but
    /// not from "shop", and UnlockLog doesn't open it even from a code.
    /// </summary>
    [
        Theory,
        InlineData("gift_code", ResourceType.UnlockTest, true),
        InlineData("gift_code", ResourceType.UnlockOperator, true),
        InlineData("gift_code", ResourceType.UnlockLog, false),
        InlineData("shop", ResourceType.UnlockTest, false)
    ]
    public void Only_a_gift_of_the_server_opens_the_panel(string source, ResourceType gift, bool isOpen)
    {
        RewardUtils.AddReward(new(gift, 0, 1), source);
        host.Run(0.1f);
        Assert.Equal(isOpen, Check.Reachable().Any(place => place.Name == "tools"));
    }

    /// <summary>
    /// Windows that are opened and closed after each tool of the Modes page, to see that the state
    /// it left still lets them load.
    /// </summary>
    private static readonly string[] Doors = [ScreenIds.dungeon_modal, ScreenIds.labyrinth_modal];

    /// <summary>
    /// An ordinary number, nothing, a negative one, and the largest int, to which nothing can be
    /// added without overflow.
    /// </summary>
    [Theory, InlineData("1"), InlineData(""), InlineData("-1"), InlineData("2147483647")]
    public void Every_tool_works_or_says_why_it_cant_whatever_is_typed(string typed)
    {
        // Failures are gathered rather than thrown, so one broken tool doesn't hide the next. A
        // refusal with an empty message isn't caught by the first catch and lands here with the
        // others.
        List<string> broken = [];
        foreach (var group in Registry.MakeAll<ITools>().SelectMany(some => some.Groups))
        foreach (var tool in group.Tools.Where(tool => !tool.IsSilent))
        {
            // Filled again before each tool, so that it doesn't depend on what an earlier one left
            // in the fields. Choices keep their own value, as free text isn't one of them.
            foreach (var field in group.Fields.Where(field => !field.IsChoice))
                field.Text = typed;
            try
            {
                host.Run(tool.Run);
                // What it has left behind shuts no door.
                foreach (string window in group.Page == ToolPage.Modes ? Doors : [])
                {
                    host.Run(() => Navigator.Main.LoadModalAsync(window));
                    host.Run(() => Navigator.Main.PopModalAsync(animate: false));
                }
            }
            catch (ToolRefusal refusal) when (refusal.Message != "") { }
            catch (Exception e)
            {
                broken.Add($"{group.Name}, {tool.Caption}: {e.GetType().Name} {e.Message}");
            }
        }
        Assert.Empty(broken);
    }

    /// <summary>An empty field or a word was taken for a 0, which tore the house down.</summary>
    [Theory]
    [InlineData("Buildings", "Set Level")]
    [InlineData("Buildings", "Set Hall")]
    [InlineData("Places for eidolons", "Set")]
    [InlineData("Dungeons", "Set Stage")]
    [InlineData("Maze", "Set Level")]
    [InlineData("Guests", "Set Pity")]
    public async Task A_tool_that_needs_a_number_says_so(string about, string caption)
    {
        var tools = Registry.MakeAll<ITools>().SelectMany(some => some.Groups).Single(tools => tools.Name == about);
        foreach (string typed in new[] { "", "ten" })
        {
            foreach (var field in tools.Fields.Where(field => !field.IsChoice))
                field.Text = typed;
            // ThrowsAsync wants exactly a ToolRefusal, so a parse error fails the test as surely
            // as a tool that goes ahead.
            await Assert.ThrowsAsync<ToolRefusal>(tools.Tools.Single(tool => tool.Caption == caption).Run);
        }
    }

    [Fact]
    public void In_the_sandbox_each_foe_is_stunned_for_its_own_time_and_no_friend_is()
    {
        // The screen can't be awaited here, because its loading needs the host to step. The sleep
        // gives other threads real time between the short steps.
        var opening = Navigator.Main.LoadScreenAsync("Qa/sandbox");
        // Workers draw the map in their own time.
        for (; !opening.IsCompleted; Thread.Sleep(1))
            host.Step(0.002f);
        foreach (var tool in new[] { "Heroes For Us", "Heroes For Us", "Foes Add", "Foes Add" })
            Use(tool);
        var (ours, theirs) = (Standing(TeamType.Ally), Standing(TeamType.Enemy));
        Assert.Equal((2, 2), (ours.Count, theirs.Count));

        Use("tab dizzy-stars");
        // The field is found by its position, so another order of the fields in this group breaks
        // the test. It limits the stun to the enemy side.
        SandboxEffects.Groups[0].Fields[4].Text = "Theirs";
        // Use looks on the screen for the tool, so its tab has to be opened first.
        Use("States Stun");
        Assert.True(theirs.TrueForAll(unit => unit.IsInHardCcStatus) && !ours.Exists(unit => unit.IsInHardCcStatus));

        Use("tab sword");
        Use("All Remove All");
        Assert.Empty(FieldUnits.Instance.All);

        // Taps a tool by its name. The time before the tap lets the screen catch up with the last
        // change, and the time after it lets the tool take effect; a missing name throws with that
        // name in its text.
        void Use(string name)
        {
            host.Run(0.1f);
            (Navigator.Main.Screen!.Find(name) ?? throw new InvalidOperationException($"There is no {name}.")).Tap();
            host.Run(0.1f);
        }

        static List<CharacterModel> Standing(TeamType side) =>
            [.. FieldUnits.Instance.All.Select(unit => unit.CharacterModel).Where(unit => unit.TeamType == side)];
    }

    [Fact]
    public void Units_come_as_far_as_they_can_and_no_further()
    {
        var groups = new UnitTools().Groups.ToDictionary(group => group.Name);
        void Use(string group, string tool, params string[] fields)
        {
            // Fields are filled from the first on, and the rest keep their text from the call
            // before. That is why unused ones are passed as "" where it matters.
            for (int i = 0; i < fields.Length; i++)
                groups[group].Fields[i].Text = fields[i];
            host.Run(groups[group].Tools.Single(one => one.Caption == tool).Run);
        }
        var hero = Player.InventoryUserData.GetHero(3001)!;
        // The tool cuts what is too high instead of refusing it: 25, 300 and 70 become promotion
        // 20, level 200 and transcendence 50.
        Use("Heroes", "Add", "3001", "25", "300", "70", "");
        Assert.Equal((true, 20, 200, 50), (hero.Unlock, hero.LevelPromote, hero.Level, hero.LevelTranscend));
        int[] skills = [.. hero.Skills.Select(skill => skill.Level)];
        // An update may also lower the level, here from 200 to 50, and it must leave the skills as
        // they were.
        Use("Heroes", "Update", "3001", "20", "50", "", "");
        Assert.Equal([50, .. skills], [hero.Level, .. hero.Skills.Select(skill => skill.Level)]);

        // With the level fields empty, the 5 in the last field is given as shards of the hero.
        Use("Heroes", "Add", "3001", "", "", "", "5");
        Assert.Equal(5, Player.InventoryUserData.GetNumberShard(3001, FragmentType.Hero));
        // Removing all heroes locks this one and puts it back to level 1, but the first hero
        // stays, so the player isn't left without one.
        Use("Heroes", "Remove", "All");
        Assert.Equal((false, 1, 1), (hero.Unlock, hero.Level, hero.Skills[0].Level));
        Assert.True(Player.InventoryUserData.IsUnlockedHero(ConfigStatic.FIRST_HERO_ID));
    }
}
