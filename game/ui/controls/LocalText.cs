namespace Skirmora.UI;

/// <summary>Gives its label a text in the player's language, also when that changes.</summary>
public sealed class LocalText(string key) : Component
{
    protected override void Activated()
    {
        Hear(Texts.OnLanguageChanged, Show);
        Show();
    }

    void Show() => ((Label)Object).Text = Texts.Get(key);
}

/// <summary>Lets a label be given its text where it is made.</summary>
public static class LocalTexts
{
    public static T Says<T>(this T label, string key) where T : Label
    {
        label.Components.Add(new LocalText(key));
        return label;
    }
}
