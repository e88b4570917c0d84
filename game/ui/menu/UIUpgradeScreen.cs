namespace Skirmora.UI;

/// <summary>The screen of the player's cards, heroes, treasures and potions, each behind a tab. <see cref="UpgradeTabs"/> holds the pages.</summary>
public sealed class UIUpgradeScreen : Widget, IScreen
{
    readonly Element content = new("upgrades") { Stretch = Vector2.One };
    ScreenFrame? frame;

    /// <summary>Raised with the tab to which the player turns.</summary>
    public static Signal<GameScreen> OnUpgradeTabChanged { get; } = new();

    protected override Element Compose() => content;

    protected override void Activated() => Hear(MainUIController.OnRefreshScreen, (_, parameter, parameter2) => InitScreen(parameter, parameter2));

    /// <param name="parameter">The tab that is wanted. Without one that has a page, a match has ended: as long as there is no tab for
    /// treasures, its result stands here.</param>
    public void InitScreen(object? parameter, object? parameter2)
    {
        var tab = Array.FindIndex(UpgradeTabs.All, tab => tab.Screen.Equals(parameter));
        if (tab >= 0)
            Turn(tab);
        else
            Replace(new MatchResult());
    }

    void Turn(int tab)
    {
        if (frame == null)
        {
            Replace(frame = new("Upgrades.Title",
                [.. UpgradeTabs.All.Select(tab => (new UITabButton(tab.Icon, tab.Title) { TabType = tab.Tab }, tab.MakePage()))]));
            frame.OnTurn = Tell;
        }
        frame.Choose(tab);
        Tell(tab);
    }

    static void Tell(int tab) => OnUpgradeTabChanged.Raise(UpgradeTabs.All[tab].Screen);

    void Replace(Widget widget)
    {
        foreach (var old in content.Children.ToArray())
            old.Destroy();
        frame = widget as ScreenFrame;
        content.Children.Add(widget);
    }
}
