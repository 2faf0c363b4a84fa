/*
 * Drives the profile windows with taps and typed keys and checks the rules behind them directly.
 * The window tests load a modal on the main navigator, run the host so that it can settle, and
 * then act as a player would. The sign-in service is shared, so the test that swaps it sets it to
 * null again at its end.
 */
using Emberhold.App;
using Emberhold.Config;
using Emberhold.Profile;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Tests;

public sealed class ProfileTests : GameTests
{
    /// <summary>
    /// Check gives an empty text for a good name. The cases put the length from 4 to 20: "abc"
    /// still fails with blanks around it, 7 characters in all, so outer blanks don't count, while
    /// 20 letters pass and 21 fail.
    /// </summary>
    [Theory]
    [InlineData("abc", false)]
    [InlineData("  abc  ", false)]
    [InlineData("abcd", true)]
    [InlineData("Ab-cd ef_7", true)]
    [InlineData("ab.cd", false)]
    [InlineData("a<b>c", false)]
    [InlineData("aaaaaaaaaabbbbbbbbbb", true)]
    [InlineData("aaaaaaaaaabbbbbbbbbbc", false)]
    public void Names_have_a_length_and_no_signs_that_mean_something(string name, bool isGood) =>
        Assert.Equal(isGood, ChangeUsernameModal.Check(name) == "");

    [Fact]
    public void Whoever_is_refused_a_name_types_on_at_once()
    {
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.change_username_modal));
        host.Run(1);
        Ui.Type("abc");
        Ui.UseKey(Key.Enter);
        host.Run(0.5f);
        // The field still holds the refused "abc" and the keys still go to it, so a lone "d" makes
        // "abcd" without a tap.
        Ui.Type("d");
        Ui.UseKey(Key.Enter);
        Assert.Equal("abcd", Player.InfoUserData.UserName);
    }

    /// <summary>It goes by its digits alone: Directory.Build.props says how many each part has.</summary>
    [Fact]
    public void A_server_that_asks_for_this_version_names_it_as_the_profile_does() =>
        Assert.Equal($"v{GameSetup.Version}", GameSetup.ConvertGameVersion(GameSetup.GetGameVersion()));

    [Fact]
    public void A_gift_code_that_failed_can_be_tried_again_as_it_stands()
    {
        var door = new ClosedDoor();
        GameLogin.Service = door;
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.gift_code_modal));
        host.Run(1);
        var desk = Navigator.Main.TopModal!;
        Ui.Tap(desk.Find("code")!.Middle);
        Ui.Type("snow");
        for (int tries = 1; tries <= 2; tries++)
        {
            host.Run(1);
            Ui.Tap(desk.Find("confirm")!.Middle);
            host.Run(3);
            // The door answers null both times, so a second count shows that the button still asks
            // without the code being typed again.
            Assert.Equal(tries, door.Asked);
        }
        GameLogin.Service = null;
    }

    [Fact]
    public void All_levels_gained_at_once_are_one_moment()
    {
        int gems = Player.CurrencyRoamingData.GetMoney(MoneyType.Gem);
        RewardUtils.AddReward(
            new ResourceData(
                MoneyType.AccountExp,
                Tables.GetData<AccountLevelConfig>().AccountLevelData.Take(2).Sum(row => row.ExpRequire)
            ),
            "test"
        );
        host.Run(4);
        var moment = Assert.IsType<AccountLevelUpModal>(Navigator.Main.TopModal);
        // The experience of the first two rows lifts the player from level 1 to 3, and one window
        // stands for both steps.
        Assert.Equal((3, gems + 20), (Player.InfoUserData.PlayerLevel, Player.CurrencyRoamingData.GetMoney(MoneyType.Gem)));
        moment.Back();
        host.Run(1);
        Assert.Null(Navigator.Main.TopModal);
    }

    private sealed class ClosedDoor : IGameSignIn
    {
        public int Asked;

        public Task<(string PlayerId, string Name)?> SignIn()
        {
            Asked++;
            return Task.FromResult<(string, string)?>(null);
        }
    }
}
