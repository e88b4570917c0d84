namespace Skirmora.UI;

/// <summary>Builds the canvases that live as long as the program.</summary>
public static class MenuScreens
{
    /// <summary>The menu with its main screen.</summary>
    public static SceneObject BuildMenu()
    {
        var main = UIMainScreen.Build();
        var spinner = new Image("spinner") { Size = new(150, 150), IsActiveSelf = false };
        spinner.TurnTo(360, 1.2f).Eased(Ease.Linear).Repeat();
        return new Canvas("Menu")
        {
            Order = 10,
            Children = { main, spinner },
            Components = { new MainUIController { PanelMainScreen = main, WaitingSpinner = spinner } },
        };
    }

    /// <summary>What lies above a battle. The controls come with their own scene, below the panels.</summary>
    public static SceneObject BuildBattle()
    {
        var killed = SetKilledByName.Build();
        var killedBy = UIKilledBy.Build();
        var vignette = ShowDeathVignette.Build();
        var mission = Panel("mission overview");
        var emojis = Panel("emoji reactions", new UIShowEmojiReactionButtons());
        return new Canvas("Battle")
        {
            Children =
            {
                new Element("panels")
                {
                    Stretch = Vector2.One,
                    Children = { vignette, killed, mission, emojis, killedBy },
                    Components =
                    {
                        new GUIController
                        {
                            PanelKilled = killed,
                            PanelKilledBy = killedBy,
                            PanelDeathVignette = vignette,
                            PanelMissionOverview = mission,
                            PanelEmojiReaction = emojis,
                        },
                        new LastBlow(),
                    },
                },
            },
        };
    }

    /// <summary>The scene of the battle's controls. The indicators have a canvas of their own, as they stay when the controls are hidden.</summary>
    public static IEnumerable<SceneObject> BuildControls() =>
    [
        .. ScreenScene.Build("GameScreen", GuiGame.Build()),
        new Canvas("GameUICanvas")
        {
            Order = -1,
            Children = { new Element("indicators") { Stretch = Vector2.One, Components = { new SwarmIndicatorController() } } },
        },
    ];

    static Element Panel(string name, params ReadOnlySpan<Component> components)
    {
        var panel = new Element(name) { Stretch = Vector2.One, IsActiveSelf = false };
        foreach (var component in components)
            panel.Components.Add(component);
        return panel;
    }
}
