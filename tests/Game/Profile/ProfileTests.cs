using Emberhold.Profile;

namespace Emberhold.Tests;

public sealed class ProfileTests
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
}
