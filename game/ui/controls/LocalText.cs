namespace Skirmora.UI;

/// <summary>Shows a text in the player's language on its label, and updates it when the language changes.</summary>
/// <param name="values">The values for the text's placeholders.</param>
public sealed class LocalText(string key, params object[] values) : Component
{
    protected override void Created() => HearWhenOn(Texts.OnLanguageChanged, Show);

    protected override void Activated() => Show();

    void Show() => ((Label)Object).Text = values.Length == 0 ? Texts.Get(key) : Texts.Get(key, values);

    internal void Change(string newKey, object[] newValues)
    {
        (key, values) = (newKey, newValues);
        if (IsOn)
            Show();
    }
}

/// <summary>Sets the text of a label by its key.</summary>
public static class LocalTexts
{
    public static T Says<T>(this T label, string key, params object[] values) where T : Label
    {
        if (label.Get<LocalText>() is { } text)
            text.Change(key, values);
        else
            label.Components.Add(new LocalText(key, values));
        return label;
    }
}
