namespace Skirmora.UI;

/// <summary>
/// A window for questions and messages: a picture, a text and the answers. For a text with a number or name, say <c>Text.Says(key, number)</c> whenever
/// the window opens.
/// </summary>
sealed class Question : Panel
{
    readonly Grid answers = new() { Anchor = Spot.Bottom, Align = Spot.Bottom, Place = new(0, Foot), Spacing = new(40, 0) };

    /// <param name="key">The key of the title. The text's key is the same with ".Text" appended.</param>
    public Question(string key, string icon) : this(key, new Image(icon) { Size = new(190, 190) }) => Text.Says(key + ".Text");

    /// <param name="picture">The picture beside the text.</param>
    public Question(string key, Element picture)
    {
        Size = new(1000, 560);
        Ribbon.Size = new(820, 124);
        Title.Says(key);
        picture.Place = new(-330, 14);
        Children.Add(picture);
        Children.Add(Text);
        Children.Add(answers);
    }

    public Label Text { get; } = new() { Place = new(110, 14), Size = new(600, 230), FontSize = 38, Color = Tone.Ink, Wraps = true };

    /// <summary>Adds an answer. The Enter key chooses the green one.</summary>
    public TextButton Offer(string color, string key, Action answer)
    {
        var button = new TextButton(color) { OnClick = answer, Confirms = color == "green" };
        button.Caption.Says(key);
        Offer(button);
        return button;
    }

    /// <summary>Adds an answer with its own kind of button, such as one with a price.</summary>
    public void Offer(Button answer)
    {
        answer.Size = new(360, 116);
        answers.Children.Add(answer);
    }
}
