namespace Skirmora.UI;

/// <summary>A round button on the main screen that opens another screen, with its name below.</summary>
public sealed class MenuButton : Element
{
    /// <param name="news">The badge with the number of new items on that screen.</param>
    public MenuButton(string icon, string key, GameScreen screen, UIButtonIndicator? news = null)
    {
        Size = new(170, 160);
        // Other screens have their X where one of these buttons is, and a slow double click on the X mustn't press that button, too.
        var button = new RoundButton("blue", icon) { Anchor = Spot.Top, Size = new(116, 116), Cost = Cost.Time };
        button.OnClick = () => MainUIController.Instance?.OpenScreen(screen);
        if (news != null)
            button.Children.Add(news);
        Children.Add(button);
        Children.Add(new Caption("", 30) { Anchor = Spot.Bottom, Size = new(168, 42) }.Says(key));
    }
}
