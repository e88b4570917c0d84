namespace Skirmora.UI;

// The layout of the screen: scores and clock are along the upper edge, out of the way of thumbs.
public sealed partial class GuiGame
{
    readonly Element panelTop = new("top") { Stretch = Vector2.One };

    /// <summary>Near the bottom of the screen, so that it doesn't cover the label above the player's army.</summary>
    readonly SetFeedbackForPlayer panelPlayerFeedback = new() { Element = { Anchor = Spot.Bottom, Place = new(0, 110) } };

    /// <summary>Below the scores, which have up to four rows.</summary>
    readonly PictureInPictureCamera pictureInPicture = new() { Element = { Anchor = Spot.TopLeft, Place = new(24, -262) } };

    readonly UICollectedChests chests = new() { Element = { Anchor = Spot.TopRight, Place = new(-24, -110) } };
    readonly RoundButton leaveButton =
        new("grey", "mark/close") { Name = "leave", Anchor = Spot.TopRight, Place = new(-24, -18), Size = new(78, 78) };
    readonly UISkillButtonController skills = new();
    readonly GuiPowerUp powerUp = new() { Element = { Anchor = Spot.BottomRight, Place = new(-210, 44), Size = new(132, 132) } };
    readonly RoundButton bombButton = Corner(new UILiveMissionBombButton(), "bomb");
    readonly RoundButton lastManStandingButton = Corner(new UILiveMissionLastManStandingButton(), "watch another army");
    readonly UIPotionWheel potionWheel = new();
    readonly UIBuffFeedback buffs = new() { Element = { Anchor = Spot.BottomRight, Place = new(-224, 206) } };

    /// <summary>
    /// Briefly shows an effect that the army has just gained, beside the active effects. Moves away if more important signs need the room.
    /// </summary>
    readonly Element newBuff = new()
    {
        Anchor = Spot.BottomRight,
        Place = new(-344, 206),
        Children = { BattleSign.Hold(SignRank.Message, reach: 250, new UIBuffCollectFeedback { Element = { Anchor = Spot.BottomRight } }) },
    };

    readonly TextButton masterButton = new("grey", "MASTER") { Name = "master", Anchor = Spot.BottomLeft, Place = new(210, 24), Size = new(190, 76) };
    readonly TextButton aiButton = new("grey", "AI") { Name = "bot", Anchor = Spot.BottomLeft, Place = new(410, 24), Size = new(120, 76) };

    /// <summary>Places a large button to the left of the skill slot in the lower right corner. Only one such button is shown at a time.</summary>
    static RoundButton Corner(RoundButton button, string name)
    {
        (button.Name, button.Anchor, button.Place, button.Size) = (name, Spot.BottomRight, new(-210, 44), new(132, 132));
        return button;
    }

    /// <summary>The indicators at the edge of the screen have their own canvas, because they stay visible when the controls are hidden.</summary>
    public static IEnumerable<SceneObject> BuildScene() =>
    [
        .. ScreenScene.Build("GameScreen", new GuiGame()),
        new Canvas("GameUICanvas")
        {
            Order = -1,
            Children = { new Element("indicators") { Stretch = Vector2.One, Components = { new SwarmIndicatorController() } } },
        },
    ];

    protected override Element Compose()
    {
        panelTop.Children.Add(new UIInGameTopBarPanelHandler());
        panelTop.Components.Add(new GuiAnnouncer());
        panelTop.Children.Add(new ScoreBar(new GUILegionInfo()));
        var coins = new GameUICoinCounter { Element = { Anchor = Spot.TopRight, Place = new(-118, -12) } };
        var connection = new GuiConnectionIndicators { Element = { Anchor = Spot.BottomLeft, Place = new(24, 210) } };
        panelTop.Children.Add(coins);
        panelTop.Children.Add(connection);
        foreach (var panel in (Element[])[coins, connection, chests, pictureInPicture, leaveButton, bombButton, lastManStandingButton, masterButton, aiButton, buffs])
            panel.Components.Add(new BattleSign(SignRank.Panel));

        leaveButton.OnClick = Leave;
        masterButton.OnClick = ActionOnMasterClientExchange;
        aiButton.OnClick = ActionOnSwitchAI;
        var controls = new Element("controls")
        {
            Stretch = Vector2.One,
            Children =
            {
                panelTop, chests, pictureInPicture, panelPlayerFeedback, leaveButton, skills, powerUp, bombButton,
                lastManStandingButton, masterButton, aiButton,
                buffs, newBuff, potionWheel, new GuiWaiting(),
            },
        };
        // These show the instructions of a guided battle.
        if (!MatchRules.Now.IsWholeRound)
            foreach (var part in (Widget[])[new TutorialGameUI(), new UITutorialMission(), Hint])
                controls.Children.Add(part);
        return controls;
    }
}
