using Emberhold.App;
using Emberhold.Profile;
using Emberhold.Ui;

namespace Emberhold.Tests;

public sealed class ProfileTests : GameTests
{
    [Theory]
    [InlineData("abc", false)]
    [InlineData("  abc  ", false)]
    [InlineData("abcd", true)]
    [InlineData("Ab-cd ef_7", true)]
    [InlineData("ab.cd", false)]
    [InlineData("a<b>c", false)]
    [InlineData("aaaaaaaaaabbbbbbbbbb", true)]
    [InlineData("aaaaaaaaaabbbbbbbbbbc", false)]
    public void Names_have_a_length_and_no_signs_that_mean_something(string name, bool isGood) => Assert.Equal(isGood, ChangeUsernameModal.Check(name) == "");

    [Fact]
    public void A_gift_code_that_failed_can_be_tried_again_as_it_stands()
    {
        var door = new ClosedDoor();
        GameLogin.Service = door;
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.gift_code_modal));
        host.Run(1);
        var desk = Navigator.Main.TopModal!;
        Engine.Ui.Tap(desk.Find("code")!.Middle);
        Engine.Ui.Type("snow");
        for (int tries = 1; tries <= 2; tries++)
        {
            host.Run(1);
            Engine.Ui.Tap(desk.Find("confirm")!.Middle);
            host.Run(3);
            Assert.Equal(tries, door.Asked);
        }
        GameLogin.Service = null;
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
