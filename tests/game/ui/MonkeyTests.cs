namespace Skirmora.Tests;

/// <summary>A player presses everything there is, while the machine falls asleep and the connection comes and goes.</summary>
/// <remarks>For a hundred players, from seed 500 on: SEED=500 PLAYERS=100 dotnet test --project tests/game -c Release --filter-class "*MonkeyTests".</remarks>
public sealed class MonkeyTests : PlayerTest
{
    const int Deeds = 60;

    /// <summary>The texts of the buttons to press where the back key does nothing.</summary>
    static readonly string[] WaysOut = ["Button.Leave", "Button.Respawn", "Button.Continue", "Button.Stay", "Button.Ok"];

    readonly LoneServer server = new();
    readonly List<string> story = [];

    public static TheoryData<int> Seeds => [.. Enumerable.Range(ByHand.Read("SEED", 1), ByHand.Read("PLAYERS", 8))];

    static bool IsAtStart =>
        MainUIController.Instance!.PanelMainScreen.IsOn
        && LogoAnimationCanvas.Instance!.CurrentLogoAnimationState == LogoAnimationCanvas.LogoAnimationState.Idle
        && !UIFeedbackController.Instance!.IsAnyFeedbackScreenOpen
        && CharacterDialog.Instance is not { IsDialogOpen: true };

    public MonkeyTests() => Welcomes = true;

    [Theory]
    [MemberData(nameof(Seeds))]
    public void WhateverHappensThereIsAWayBackToTheStartScreen(int seed)
    {
        Arena.ReplaceMaps();
        Start(levelWithoutTutorial: 6);
        Scenes.Lasting.Add(new SceneObject("server") { Components = { server } });
        Multiplayer.Client.Regions = [new Region("eu", server.Cable.Connect)];
        Pass(6);

        var dice = new Dice((ulong)seed);
        for (var deed = 0; deed < Deeds; deed++)
        {
            Do(dice);
            Pass(dice.Float(0, dice.Chance(0.25f) ? 8 : 1));
        }
        server.Cable.IsCut = false;
        // The button that leads back may be behind a window, which the back key closes.
        for (var step = 0; !IsAtStart && step < 100; Pass(2))
            if (++step % 4 == 0 || !Press(dice, button => button is TextButton { Caption.Text: var text } && WaysOut.Any(key => Texts.Get(key) == text)))
                GoBack();
        Assert.True(IsAtStart, string.Join('\n', story));
    }

    void Do(Dice dice)
    {
        switch (dice.Int(0, 10))
        {
            case < 5:
                Press(dice, _ => true);
                break;
            case 5:
                GoBack();
                break;
            case 6:
                Note("sleeps");
                App.Pause();
                App.Resume();
                break;
            case 7:
                server.Cable.IsCut = !server.Cable.IsCut;
                Note(server.Cable.IsCut ? "is cut off" : "has a connection");
                break;
            case 8 when SwarmGroupController.Instance is { } army && army.IsAlive():
                Note("is beaten");
                foreach (var swarm in army.GetSwarms().ToArray())
                    army.DeactivateSwarm(swarm, false, SwarmController.HitByType.None, false);
                break;
            case 9 when Multiplayer.Client.Room.IsJoined:
                Note("sees the time run out");
                LeaderboardController.Instance!.TimeIsUp();
                break;
        }
    }

    /// <summary>Presses one of these buttons; returns false if there is none.</summary>
    bool Press(Dice dice, Func<Button, bool> isMeant)
    {
        var buttons = Canvas.Shown.Where(canvas => canvas.InWorld == null).SelectMany(ButtonsBelow).Where(isMeant).ToArray();
        if (buttons.Length == 0)
            return false;
        var button = dice.Pick(buttons);
        Note($"presses {(button as TextButton)?.Caption.Text} in {button.GetInParents<Widget>()?.GetType().Name}");
        var pixel = button.GetInParents<Canvas>()!.ToPixel(button.PointAt(Spot.Middle));
        Input.Press(pixel);
        Input.Release(pixel);
        return true;
    }

    static IEnumerable<Button> ButtonsBelow(SceneObject item) =>
        item.Children.Where(child => child.IsActive).SelectMany(child => child is Button button ? [button] : ButtonsBelow(child));

    void GoBack()
    {
        Note("goes back");
        PressBack();
    }

    void Note(string deed) =>
        story.Add($"{Time.Now:0.0} {MainUIController.Instance!.CurrentGameScreen} {UIFeedbackController.Instance!.Topmost?.GetType().Name}: {deed}");
}
