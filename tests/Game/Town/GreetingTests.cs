/*
 * Checks which window opens by itself when the player comes to town. A test calls Begin for a full
 * game with screens and events, then reports a visit with Greetings.Come, lets the host run for
 * two seconds and looks at the top modal. Come is given a condition that tells whether the player
 * is still there, and Leave calls the visit off. Windows are closed between visits, as an open one
 * keeps the next from coming.
 */
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Qa;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.Town;

namespace Emberhold.Tests;

public sealed class GreetingTests : PlayerTests
{
    private static Navigator Screens => Navigator.Main;

    public override void Dispose()
    {
        // Begin opens the full default tables for the whole process. They are taken away before
        // the base class cleans up, so that the next test finds the empty ones.
        EmptyTables.Open();
        base.Dispose();
    }

    [Fact]
    public void One_window_opens_by_itself_at_each_visit_and_each_only_once()
    {
        Begin();
        TestGrants.UnlockAllMap();
        List<string> seen = [];
        // The loop ends at the first visit that shows nothing. The limit of 30 only keeps it from
        // running on if a window came again and again.
        for (int visit = 0; visit < 30; visit++)
        {
            Greetings.Instance.Come(() => true).Forget();
            Host.Run(2);
            if (Screens.TopModal is not { } shown)
                break;
            seen.Add(shown.Key);
            Host.Run(() => Screens.PopAllModalAsync(animate: false));
            Host.Run(2);
            Assert.Null(Screens.TopModal);
        }
        // Distinct keeps the order of first sight, so both are equal only if no key came twice: a,
        // b, a would be compared with a, b.
        Assert.Equal(seen.Distinct(), seen);
        // IndexOf gives -1 for what is missing. With the first at 0 or later and the second behind
        // it, both are proven to have been seen.
        Assert.True(
            seen.IndexOf(ScreenIds.golden_fall_modal) >= 0
                && seen.IndexOf(ScreenIds.daily_checkin_modal) > seen.IndexOf(ScreenIds.golden_fall_modal),
            string.Join(", ", seen)
        );
        string[] quiet =
        [
            ScreenIds.rating_modal,
            ScreenIds.event_newbie_modal,
            ScreenIds.mid_autumn_festival_modal,
            ScreenIds.eidolon_event,
        ];
        Assert.Empty(seen.Intersect(quiet));
    }

    [Fact]
    public void Who_was_greeted_is_left_in_peace_until_tomorrow_even_after_a_new_start()
    {
        Begin();
        TestGrants.UnlockAllMap();
        string? first = Visit();
        Assert.NotNull(first);
        PlayOn();

        Begin();
        Assert.NotEqual(first, Visit());
        // A full day later the round starts over, with the same window in front as on the first
        // day.
        TimeManager.AddTimeServer(ConfigStatic.TIME_SECONDS_OF_DAY);
        Assert.Equal(first, Visit());

        string? Visit()
        {
            Greetings.Instance.Come(() => true).Forget();
            Host.Run(2);
            string? shown = Screens.TopModal?.Key;
            Host.Run(() => Screens.PopAllModalAsync(animate: false));
            Host.Run(2);
            return shown;
        }
    }

    [Fact]
    public void Nobody_is_greeted_on_the_way_somewhere_under_a_window_or_while_the_guided_start_leads()
    {
        // Nothing of the map is unlocked yet, so the guided start still leads and the visit stays
        // quiet.
        Begin();
        Greetings.Instance.Come(() => true).Forget();
        Host.Run(2);
        Assert.Null(Screens.TopModal);

        TestGrants.UnlockAllMap();
        // The first visit is called off before a frame has run, and the second has a condition
        // that is already false. Neither may leave a window behind.
        Greetings.Instance.Come(() => true).Forget();
        Greetings.Instance.Leave();
        Greetings.Instance.Come(() => false).Forget();
        Host.Run(2);
        Assert.Null(Screens.TopModal);
        Host.Run(() => Screens.LoadModalAsync(ScreenIds.daily_quest_modal));
        Greetings.Instance.Come(() => true).Forget();
        Host.Run(2);
        Assert.Equal(ScreenIds.daily_quest_modal, Screens.TopModal!.Key);
    }

    /// <summary>
    /// The tables must be open before the player starts again and is completed against them. The
    /// quests come last, since they are built from the player and the events that the lines before
    /// have set up.
    /// </summary>
    private void Begin()
    {
        ConfigDataManager.Open(DefaultTables.All);
        StartAgain();
        new SceneObject("screens", Scene.Root).Add<ScreenNavigator>();
        Player.Complete();
        TestGrants.OpenEvents();
        QuestManager.Instance.Initialized();
    }
}
