namespace Skirmora.Desktop.Tests;

public class OptionsTests
{
    [Theory]
    [InlineData("--seed 7 --show Skirmish --size 640x360", "")]
    [InlineData("--show --skip-tutorial", "")]
    [InlineData("--size 3x3", "--size needs a value of its kind.")]
    [InlineData("--seed --show", "--seed needs a value of its kind.")]
    [InlineData("--seed 7 8", "There is no option 8.")]
    [InlineData("--sede 7", "There is no option --sede.")]
    public void AnOptionThatCantBeFollowedIsNamed(string words, string reason)
    {
        var options = Options.Read(words.Split(' '), out var given);
        Assert.Equal(reason, given);
        Assert.Equal(reason == "", options != null);
    }
}
