namespace Skirmora.UI;

/// <summary>A round button of the main screen with its name below, which leads to another screen.</summary>
sealed class MenuButton : Element
{
    public MenuButton(string icon, string key, GameScreen screen)
    {
        Size = new(170, 160);
        var button = new RoundButton("blue", icon) { Anchor = Spot.Top, Size = new(116, 116) };
        button.OnClick = () => MainUIController.Instance?.OpenScreen(screen);
        Children.Add(button);
        Children.Add(new Caption("", 30) { Anchor = Spot.Bottom, Size = new(168, 42) }.Says(key));
    }
}
