namespace Skirmora.UI.Feedback;

/// <summary>Shows the saved games from this machine and from another one side by side, and asks which one to continue with.</summary>
public sealed class UIOverrideSaveFeedback : UIFeedbackPanelBase
{
    readonly SaveGameCard own = new("icon/machine", "SaveGame.Here"), other = new("icon/cloud", "SaveGame.There");

    protected override Element ComposeWindow()
    {
        var window = new Panel { Size = new(1120, 720) };
        window.Title.Says("Panel.OverrideSave");
        window.Children.Add(new Label { Anchor = Spot.Top, Place = new(0, -84), Size = new(900, 50), FontSize = 36, Color = Tone.Ink }.Says("Panel.OverrideSave.Text"));
        Add(own, -250, "blue", "Button.KeepThis", ActionCancelOverride);
        Add(other, 250, "green", "Button.TakeOther", ActionOverrideSave);
        return window;

        void Add(SaveGameCard card, float x, string color, string key, Action answer)
        {
            card.Place = new(x, 0);
            // The window can open under a click on BATTLE!, and a slow double click there mustn't give up a saved game.
            var button = new TextButton(color) { Anchor = Spot.Bottom, Place = new(x, Panel.Foot), Size = new(440, 112), OnClick = answer, Cost = Cost.Money };
            button.Caption.Says(key);
            window.Children.Add(card);
            window.Children.Add(button);
        }
    }

    /// <param name="param">The saved game from the other machine.</param>
    public override bool InitScreen(object? param, object? param2)
    {
        if (param is not SaveGame offered || SaveController.Instance is not { } saves)
            return false;
        saves.Save();
        own.Show(saves.CurrentSaveGame);
        other.Show(offered);
        return true;
    }

    public void ActionOverrideSave() => Close(doOverride: true);

    public void ActionCancelOverride() => Close(doOverride: false);

    static void Close(bool doOverride)
    {
        SaveController.Instance?.OverrideLocalSaveWithCloud(doOverride);
        UIFeedbackController.Instance?.CloseAllFeedbackScreens();
    }
}
