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
        var killed = Panel("killed", new SetKilledByName());
        var killedBy = Panel("killed by", new UIKilledBy());
        var vignette = Panel("death vignette");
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
                    },
                },
            },
        };
    }

    /// <summary>The scene of the battle's controls.</summary>
    public static IEnumerable<SceneObject> BuildControls() =>
        ScreenScene.Build("GameScreen", new Element("controls") { Stretch = Vector2.One, Components = { new GuiGame() } });

    static Element Panel(string name, params ReadOnlySpan<Component> components)
    {
        var panel = new Element(name) { Stretch = Vector2.One, IsActiveSelf = false };
        foreach (var component in components)
            panel.Components.Add(component);
        return panel;
    }
}
