namespace Skirmora.UI;

/// <summary>Builds the scene of the small windows above a screen.</summary>
static class FeedbackPanels
{
    public static IEnumerable<SceneObject> Build()
    {
        var (exit, leave, lost) = (BuildExitGame(), BuildLeaveGame(), BuildConnectionLost());
        yield return new Canvas("Feedback")
        {
            Order = 50,
            Children = { exit, leave, lost },
            Components = { new UIFeedbackController { ExitScreen = exit, ExitLiveGame = leave, ConnectionLost = lost } },
        };
    }

    static Element BuildExitGame()
    {
        var window = new Question("Panel.Exit", "icon/waving-hand");
        var panel = new UIExitGame { GoWindow = window };
        window.Offer("red", "Button.Exit", panel.ActionExitGame);
        window.Offer("green", "Button.Stay", panel.ActionClose);
        return window.Over(panel);
    }

    static Element BuildLeaveGame()
    {
        var window = new Question("Panel.Leave", "icon/crossed-swords");
        var panel = new UILeaveLiveGame { GoWindow = window };
        window.Children.Add(new Label { Place = new(110, 150), Size = new(600, 54), FontSize = 44, Color = Tone.Ink, Components = { new GuiLeaveGame() } });
        panel.Chests.Place = new(110, -106);
        window.Children.Add(panel.Chests);
        window.Offer("red", "Button.Leave", panel.ActionLeaveGame);
        window.Offer("green", "Button.FightOn", panel.ActionClose);
        return window.Over(panel);
    }

    static Element BuildConnectionLost()
    {
        var window = new Question("Panel.ConnectionLost", "icon/cloud-with-lightning");
        var panel = new UIConnectionLost { GoWindow = window };
        window.Offer("red", "Button.Leave", panel.ActionLeaveBattle);
        panel.ButtonReconnect = window.Offer("green", "Button.Reconnect", panel.ActionTryToReconnect);
        return window.Over(panel);
    }
}
