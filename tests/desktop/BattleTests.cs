using System.Diagnostics;
using Skirmora.Engine;

namespace Skirmora.Desktop.Tests;

/// <summary>A battle as the player has it in the window, with mouse and keyboard.</summary>
public class BattleTests
{
    /// <summary>A point of a button or panel. It has this colour only while that is shown.</summary>
    readonly record struct Mark(int X, int Y, uint Color);

    static readonly Mark BattleButton = new(440, 600, 0x72C03C), PointsPanel = new(740, 20, 0x223D55), LeaveButton = new(380, 512, 0xDE453A),
        FightAgainButton = new(490, 640, 0x72C03C), ContinueButton = new(490, 575, 0x72C03C);

    [Fact]
    public void ThePlayerStartsABattleMovesTheArmyAndLeaves()
    {
        Assert.SkipWhen(VirtualScreen.Obstacle != null, VirtualScreen.Obstacle ?? "");
        using var screen = new VirtualScreen(1280, 720, "--skip-tutorial", "6", "--seed", "5", "--size", "1280x720");

        Press(screen, BattleButton);
        Await(screen, PointsPanel);
        // The view follows the army: it rests until the army is sent somewhere.
        Until(() => GetChange(screen) < 0.35, "The army doesn't wait for orders.");
        // On one side there may be the sea.
        var x = 1000;
        Until(() =>
        {
            screen.Click(x = 1280 - x, 360);
            return GetChange(screen) > 0.5;
        }, "The army doesn't walk.");

        Until(() =>
        {
            // On a slow machine enemies may have beaten the army by now, and only one that lives can leave.
            if (Shows(screen, FightAgainButton))
                screen.Click(FightAgainButton.X, FightAgainButton.Y);
            screen.Do("key", "Escape", "sleep", "1");
            return Shows(screen, LeaveButton);
        }, "There is no way to leave.");
        Press(screen, LeaveButton);
        Until(() =>
        {
            // While the result still moves, a press may miss the button.
            if (Shows(screen, ContinueButton))
                screen.Click(ContinueButton.X, ContinueButton.Y);
            screen.Do("sleep", "4");
            return Shows(screen, BattleButton);
        }, "There is no way back to the start.");
    }

    static void Press(VirtualScreen screen, Mark button)
    {
        Await(screen, button);
        screen.Click(button.X, button.Y);
    }

    static void Await(VirtualScreen screen, Mark mark) =>
        Until(() => Shows(screen, mark), $"{mark} doesn't appear.");

    static bool Shows(VirtualScreen screen, Mark mark) => screen.TakePicture().Cut(new(mark.X, mark.Y, 1, 1))[0] == Color.Of(mark.Color);

    static void Until(Func<bool> isSo, string complaint)
    {
        // Most of it is for busy machines.
        for (var time = Stopwatch.StartNew(); !isSo();)
            Assert.True(time.Elapsed.TotalSeconds < 120, complaint);
    }

    /// <summary>How much of the battlefield looks different a moment later, from 0 to 1.</summary>
    static double GetChange(VirtualScreen screen)
    {
        var (before, after) = (GetField(screen), GetField(screen));
        return before.Zip(after).Count(pair => Math.Abs(pair.First.G - pair.Second.G) > 12) / (double)before.Length;
    }

    /// <summary>Below the scores.</summary>
    static Tint[] GetField(VirtualScreen screen) => screen.TakePicture().Cut(new(0, 130, 1280, 590));
}
