/*
 * Checks that a log line below the current level never evaluates its values, and that the log
 * keeps the last 500 lines when many threads write at once.
 */
namespace Skirmora.Engine.Tests;

[Collection("Engine")]
public class LogTests
{
    [Fact]
    public void ALevelThatIsOffCostsNoText()
    {
        var asked = 0;
        // Counts how often its text is really asked for.
        string Costly() => $"{++asked}";

        Log.Debug($"not written {Costly()}");
        Log.Level = LogLevel.Debug;
        Log.Debug($"written {Costly()} {0.5f:0.00}");
        Log.Level = LogLevel.Info;

        Assert.Equal("written 1 0.50", Log.Recent[^1].Text);
        Assert.Equal(1, asked);
    }

    [Fact]
    public void KeepsTheLastLinesOfAllThreads()
    {
        var console = Console.Out;
        Console.SetOut(TextWriter.Null);
        Log.Info("old");
        // With the lines before and after, 602 are written, so the oldest must have dropped out.
        Parallel.For(0, 600, i => Log.Info($"line {i}"));
        Log.Info("last");
        Console.SetOut(console);

        var lines = Log.Recent;
        Assert.Equal(500, lines.Length);
        Assert.Equal("last", lines[^1].Text);
        Assert.DoesNotContain(lines, line => line.Text == "old");
    }
}
