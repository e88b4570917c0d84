namespace Skirmora;

/// <summary>Asks whether to leave the running battle.</summary>
public sealed class UILeaveLiveGame : UIFeedbackPanelBase
{
    /// <summary>The window has a picture of a chest for each slot of the treasure room. Only the chests that the player has won are shown.</summary>
    const int Slots = 8;

    /// <summary>The chests won so far.</summary>
    readonly Grid chests = new() { Place = new(110, -112), Spacing = new(8, 0) };

    protected override Element ComposeWindow()
    {
        for (var i = 0; i < Slots; i++)
            chests.Children.Add(new Image(Signs.Chest) { Size = new(68, 56) });
        var window = new Question("Panel.Leave", Signs.Large(Signs.Battle)) { Size = new(1000, 640) };
        window.Text.Place += new Vector2(0, 26);
        window.Children.Add(new GuiLeaveGame { Element = { Place = new(110, 184) } });
        window.Children.Add(chests);
        window.Offer("red", "Button.Leave", ActionLeaveGame);
        window.Offer("green", "Button.FightOn", ActionClose);
        return window;
    }

    protected override void Activated()
    {
        base.Activated();
        var collected = TreasureChestController.Instance?.GetNumberOfChests() ?? 0;
        for (var i = 0; i < Slots; i++)
            chests.Children[i].IsActiveSelf = i < collected;
    }

    /// <summary>Continues the battle.</summary>
    public override void ActionClose()
    {
        base.ActionClose();
        GameController.Instance?.GameCanceled = false;
        GUIController.Instance?.ActionContinueGame();
    }

    public void ActionLeaveGame()
    {
        ActionClose();
        GameController.Instance?.CancelGame(forceCancel: true, skipWaitingTime: false);
        AnalyticsController.Instance?.LogEvent("LeaveMatchWithButton");
    }
}
