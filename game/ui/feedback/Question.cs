namespace Skirmora.UI;

/// <summary>The window of a panel that asks or tells something: an icon, a text and the answers.</summary>
sealed class Question : Panel
{
    readonly Grid answers = new() { Anchor = Spot.Bottom, Align = Spot.Bottom, Place = new(0, Foot), Spacing = new(40, 0) };

    /// <param name="key">Of the title among the texts; with ".Text" that of what is below it.</param>
    public Question(string key, string icon)
    {
        Size = new(1000, 560);
        Title.Says(key);
        Children.Add(new Image(icon) { Place = new(-330, 14), Size = new(190, 190) });
        Children.Add(new Label { Place = new(110, 14), Size = new(600, 230), FontSize = 38, Color = Tone.Ink, Wraps = true }.Says(key + ".Text"));
        Children.Add(answers);
    }

    /// <summary>Adds an answer. Enter gives the green one.</summary>
    public Button Offer(string color, string key, Action answer)
    {
        var button = new TextButton(color) { Size = new(360, 116), OnClick = answer, Confirms = color == "green" };
        button.Caption.Says(key);
        answers.Children.Add(button);
        return button;
    }
}
