using Skirmora.Engine;

namespace Skirmora.Desktop.Tests;

/// <summary>A battle as a player sees it in the window, with mouse and keyboard.</summary>
public class BattleTests
{
    /// <summary>A point of a button or panel. It has this colour only while the button or panel is shown.</summary>
    readonly record struct Mark(int X, int Y, uint Color);

    static readonly Mark NamePanel = new(170, 115, 0xF8E8C4), OkButton = new(340, 255, 0x72C03C);

    static readonly Mark BattleButton = new(220, 300, 0x72C03C), PointsPanel = new(370, 10, 0x223D55), LeaveButton = new(190, 268, 0xDE453A),
        FightAnywayButton = new(188, 264, 0xDE453A),
        FightAgainButton = new(245, 320, 0x72C03C), ContinueButton = new(252, 320, 0x72C03C), CloseButton = new(588, 67, 0xDE453A);

    [Fact]
    public void ThePlayerStartsABattleMovesTheArmyAndLeaves()
    {
        Assert.SkipWhen(VirtualScreen.Obstacle != null, VirtualScreen.Obstacle ?? "");
        using var screen = new VirtualScreen(640, 360, "--skip-tutorial", "6", "--seed", "5", "--size", "640x360");

        Await(screen, NamePanel);
        screen.Do("type", "Olaf");
        // The OK button turns green as soon as the name is valid.
        Await(screen, OkButton);
        screen.Do("key", "Return");
        Press(screen, BattleButton);
        // The first cards are still in their chests, so the game asks whether to fight without them.
        Press(screen, FightAnywayButton);
        Await(screen, PointsPanel);
        // The view follows the army, so it stands still until the army is sent somewhere.
        Patience.Until(() => GetChange(screen) < 0.35, "The army doesn't wait for orders.");
        // Clicks left and right in turn, because there may be sea on one side.
        var x = 500;
        Patience.Until(() =>
        {
            FightAgain(screen);
            screen.Click(x = 640 - x, 180);
            return GetChange(screen) > 0.5;
        }, "The army doesn't walk.");

        Patience.Until(() =>
        {
            FightAgain(screen);
            screen.Do("key", "Escape", "sleep", "1");
            return Shows(screen.TakePicture(), LeaveButton);
        }, "There is no way to leave.");
        Press(screen, LeaveButton);
        AwaitResult(screen);
        // One press may not be enough: while the numbers are still counting up, a press only skips the counting.
        Patience.Until(() =>
        {
            var picture = screen.TakePicture();
            if (Shows(picture, ContinueButton))
                screen.Click(ContinueButton.X, ContinueButton.Y);
            return Shows(picture, CloseButton);
        }, "The result doesn't lead into the treasure room.");
        Press(screen, CloseButton);
        Await(screen, BattleButton);
    }

    static void Press(VirtualScreen screen, Mark button)
    {
        Await(screen, button);
        screen.Click(button.X, button.Y);
    }

    /// <summary>Respawns if needed: on a slow machine enemies may have beaten the army by now, and only a living army can walk or leave.</summary>
    static void FightAgain(VirtualScreen screen)
    {
        if (Shows(screen.TakePicture(), FightAgainButton))
            screen.Click(FightAgainButton.X, FightAgainButton.Y);
    }

    /// <summary>
    /// Waits until the result has stopped moving: before that, a press may miss its button, and a second one would start the next battle.
    /// </summary>
    static void AwaitResult(VirtualScreen screen)
    {
        Tint[] last = [];
        Patience.Until(() =>
        {
            var picture = screen.TakePicture();
            var (title, before) = (picture.Cut(new(255, 54, 130, 1)), last);
            last = title;
            return Shows(picture, ContinueButton) && title.SequenceEqual(before);
        }, "There is no result.");
    }

    static void Await(VirtualScreen screen, Mark mark) =>
        Patience.Until(() => Shows(screen.TakePicture(), mark), $"{mark} doesn't appear.");

    static bool Shows(Bitmap picture, Mark mark) => picture.Cut(new(mark.X, mark.Y, 1, 1))[0] == Color.Of(mark.Color);

    /// <summary>How much of the battlefield looks different a moment later, from 0 to 1.</summary>
    static double GetChange(VirtualScreen screen)
    {
        var (before, after) = (GetField(screen), GetField(screen));
        return before.Zip(after).Count(pair => Math.Abs(pair.First.G - pair.Second.G) > 12) / (double)before.Length;
    }

    /// <summary>The part of the picture below the scores.</summary>
    static Tint[] GetField(VirtualScreen screen) => screen.TakePicture().Cut(new(0, 65, 640, 295));
}
