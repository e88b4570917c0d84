namespace Skirmora.Desktop.Tests;

public class OptionsTests
{
    [Theory]
    [InlineData("--seed 7 --show Skirmish --size 640x360", "")]
    [InlineData("--show --skip-tutorial", "")]
    [InlineData("—server play.example –invited-by 7", "")]
    [InlineData("--size 3x3", "The value for --size is missing or not valid.")]
    [InlineData("--seed --show", "The value for --seed is missing or not valid.")]
    [InlineData("--seed 7 8", "There is no option 8.")]
    [InlineData("--sede 7", "There is no option --sede.")]
    public void AnOptionThatCantBeFollowedIsNamed(string words, string reason)
    {
        var options = Options.Read(words.Split(' '), out var given);
        Assert.Equal(reason, given);
        Assert.Equal(reason == "", options != null);
    }
}
