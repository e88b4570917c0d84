namespace Skirmora.UI;

/// <summary>
/// Shows a text in the player's language on its label, and updates it when the language changes. Once code writes something else there, that stays.
/// </summary>
/// <param name="shown">What is on the label now.</param>
/// <param name="values">The values for the text's placeholders.</param>
public sealed class LocalText(string shown, string key, object[] values) : Component
{
    protected override void Created() => HearWhenOn(Texts.OnLanguageChanged, Show);

    protected override void Activated() => Show();

    void Show()
    {
        var label = (Label)Object;
        if (label.Text == shown)
            label.Text = shown = values.Length == 0 ? Texts.Get(key) : Texts.Get(key, values);
    }

    internal void Change(string newKey, object[] newValues)
    {
        (shown, key, values) = (((Label)Object).Text, newKey, newValues);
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
            label.Components.Add(new LocalText(label.Text, key, values));
        return label;
    }
}
