namespace Skirmora.UI;

// Where everything stands: scores and clock along the upper edge, out of the way of thumbs.
public sealed partial class GuiGame
{
    readonly Element panelTop = new("top") { Stretch = Vector2.One };

    /// <summary>Low on the screen, as the own army's label hangs above the middle.</summary>
    readonly SetFeedbackForPlayer panelPlayerFeedback = new() { Element = { Anchor = Spot.Bottom, Place = new(0, 110) } };

    /// <summary>Under the scores.</summary>
    readonly PictureInPictureCamera pictureInPicture = new() { Element = { Anchor = Spot.TopLeft, Place = new(24, -130) } };

    readonly RoundButton leaveButton =
        new("grey", "mark/close") { Name = "leave", Anchor = Spot.TopRight, Place = new(-24, -18), Size = new(78, 78) };
    readonly UISkillButtonController skills = new();
    readonly RoundButton powerUpButton = Corner("power-up", "yellow", "icon/magic-potion");
    readonly RoundButton bombButton = Corner("bomb", "red", "icon/bomb");
    readonly UILiveMissionBombButton bomb = new();
    readonly UIPotionWheel potionWheel = new();
    readonly UIBuffFeedback buffs = new() { Element = { Anchor = Spot.BottomRight, Place = new(-224, 196) } };
    readonly RoundButton lastManStandingButton = Corner("watch another army", "blue", "icon/busts-in-silhouette");
    readonly TextButton masterButton = new("grey", "MASTER") { Name = "master", Anchor = Spot.BottomLeft, Place = new(210, 24), Size = new(190, 76) };
    readonly TextButton aiButton = new("grey", "AI") { Name = "bot", Anchor = Spot.BottomLeft, Place = new(410, 24), Size = new(120, 76) };

    /// <summary>A large button beside the right skill. There is at most one at a time.</summary>
    static RoundButton Corner(string name, string color, string sign) =>
        new(color, sign) { Name = name, Anchor = Spot.BottomRight, Place = new(-210, 44), Size = new(132, 132) };

    /// <summary>The indicators have a canvas of their own, as they stay when the controls are hidden.</summary>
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
        panelTop.Children.Add(new ScoreBar(new GUILegionInfo()));
        panelTop.Children.Add(new GuiConnectionIndicators { Element = { Anchor = Spot.BottomLeft, Place = new(24, 210) } });
        panelTop.Children.Add(new GuiWaiting { Element = { Anchor = Spot.Top, Place = new(0, -140) } });
        bombButton.Components.Add(bomb);

        leaveButton.OnClick = ActionLeaveGameClick;
        powerUpButton.OnClick = UsePowerUpOrPotionWheel;
        masterButton.OnClick = ActionOnMasterClientExchange;
        aiButton.OnClick = ActionOnSwitchAI;
        return new("controls")
        {
            Stretch = Vector2.One,
            Children =
            {
                panelTop, pictureInPicture, panelPlayerFeedback, leaveButton, skills, powerUpButton, bombButton,
                lastManStandingButton, masterButton, aiButton,
                buffs, potionWheel,
            },
        };
    }
}
