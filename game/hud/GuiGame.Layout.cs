namespace Skirmora.UI;

// Where everything stands: scores and clock along the upper edge, out of the way of thumbs.
public sealed partial class GuiGame
{
    readonly Element panelTop = new("top") { Stretch = Vector2.One };
    readonly Element panelPlayerFeedback = SetFeedbackForPlayer.Build();
    readonly RoundButton leaveButton =
        new("grey", "mark/close") { Name = "leave", Anchor = Spot.TopRight, Place = new(-24, -18), Size = new(78, 78) };
    readonly RoundButton splitButton = Corner("split", "blue", "icon/split-arrows");
    readonly RoundButton powerUpButton = Corner("power-up", "yellow", "icon/magic-potion");
    readonly RoundButton bombButton = Corner("bomb", "red", "icon/bomb");
    readonly RoundButton lastManStandingButton = Corner("watch another army", "blue", "icon/busts-in-silhouette");
    readonly TextButton masterButton = new("grey", "MASTER") { Name = "master", Anchor = Spot.BottomLeft, Place = new(192, 24), Size = new(190, 76) };
    readonly TextButton aiButton = new("grey", "AI") { Name = "bot", Anchor = Spot.BottomLeft, Place = new(392, 24), Size = new(120, 76) };

    /// <summary>A large button under a thumb. There is at most one at a time on the right.</summary>
    static RoundButton Corner(string name, string color, string sign) =>
        new(color, sign) { Name = name, Anchor = Spot.BottomRight, Place = new(-36, 36), Size = new(132, 132) };

    public static Element Build()
    {
        var game = new GuiGame();
        game.Compose();
        return new("controls")
        {
            Stretch = Vector2.One,
            Children =
            {
                game.panelTop, game.panelPlayerFeedback, game.leaveButton, game.splitButton, game.powerUpButton, game.bombButton,
                game.lastManStandingButton, game.masterButton, game.aiButton,
            },
            Components = { game },
        };
    }

    void Compose()
    {
        panelTop.Children.Add(ScoreBar.Build(GUILegionInfo.Build()));
        var connection = GuiConnectionIndicators.Build();
        (connection.Anchor, connection.Place) = (Spot.BottomLeft, new(24, 192));
        panelTop.Children.Add(connection);
        var waiting = GuiWaiting.Build();
        (waiting.Anchor, waiting.Place) = (Spot.Top, new(0, -140));
        panelTop.Children.Add(waiting);
        // The own army's label hangs above the middle of the screen.
        (panelPlayerFeedback.Anchor, panelPlayerFeedback.Place) = (Spot.Bottom, new(0, 110));
        var split = new UISkillSplitButton { KeyCode = Key.W };
        (splitButton.Anchor, splitButton.Place, splitButton.OnClick) = (Spot.BottomLeft, new(36, 36), split.UseButton);
        splitButton.Components.Add(split);
        splitButton.Components.Add(new ButtonTweener(IngameButtonType.Split));
        bombButton.Components.Add(new UILiveMissionBombButton());

        leaveButton.OnClick = ActionLeaveGameClick;
        powerUpButton.OnClick = UsePowerUpOrPotionWheel;
        masterButton.OnClick = ActionOnMasterClientExchange;
        aiButton.OnClick = ActionOnSwitchAI;
    }
}
