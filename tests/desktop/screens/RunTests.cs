namespace Skirmora.Desktop.Tests;

public class RunTests
{
    [Theory]
    [InlineData("plain", "plain")]
    [InlineData("win <color=#ff8000>500</color> gold", "win |500 #ff8000| gold")]
    [InlineData("<size=20>a<size=10>b</size>c</size>d", "a 20|b 10|c 20|d")]
    [InlineData("<color=#010203><size=9>x</color>y</size>", "x #010203 9|y 9")]
    [InlineData("a < b > c <b>bold</b> </size> <color=red> <", "a < b > c <b>bold</b> </size> <color=red> <")]
    public void MarksSplitATextIntoRuns(string text, string runs) =>
        Assert.Equal(runs, string.Join("|", Run.Read(text).Where(run => run.Text != "").Select(Describe)));

    static string Describe(Run run) =>
        run.Text + (run.Color is { } color ? $" #{color.R:x2}{color.G:x2}{color.B:x2}" : "") + (run.Size is { } size ? $" {size}" : "");
}
