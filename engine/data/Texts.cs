using System.Globalization;
using System.Text.Json.Nodes;

namespace Skirmora.Engine;

/// <summary>All texts that the player reads, by key, in the player's language.</summary>
public static class Texts
{
    const string English = "en";

    static readonly Dictionary<string, Dictionary<string, string>> Tables = [];
    static readonly HashSet<(string Language, string Key)> Unknown = [];

    static NumberFormatInfo? numbers;

    static Texts()
    {
        Content.FolderChanged += () =>
        {
            Tables.Clear();
            numbers = null;
        };
        App.OnRestart(() =>
        {
            Language = English;
            Unknown.Clear();
        });
    }

    /// <summary>Raised when the player changes the language, so that every text on the screen is looked up again.</summary>
    public static Signal OnLanguageChanged { get; } = new();

    /// <summary>The code of the language that the player reads.</summary>
    public static string Language
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            numbers = null;
            OnLanguageChanged.Raise();
        }
    } = English;

    /// <summary>How the player's language writes numbers. Its text "Number" is an example, such as "1,234.5".</summary>
    public static NumberFormatInfo Numbers => numbers ??= Get("Number") is [_, var group, _, _, _, var point, _]
        ? new() { NumberGroupSeparator = $"{group}", NumberDecimalSeparator = $"{point}" }
        : new();

    /// <summary>The codes of all languages. A saved game holds the place of the player's language in this list, so a new one goes to the end.</summary>
    public static IReadOnlyList<string> Languages { get; } = [English, "de", "fr", "it"];

    /// <summary>The texts that were asked for but not found, each with the language that lacks it.</summary>
    public static IReadOnlyCollection<(string Language, string Key)> Missing => Unknown;

    /// <summary>The text of a key; the English one if the language lacks it, the key itself if English does too.</summary>
    public static string Get(string key) => Find(Language, key) ?? Find(English, key) ?? key;

    /// <inheritdoc cref="Get(string)"/>
    public static string Get(Identifier key) => Get(Identifier.Of(key));

    /// <summary>The text of a key with {0}, {1} and so on replaced by the values. Numbers are written as in a <see cref="Phrase"/>.</summary>
    public static string Get(string key, params ReadOnlySpan<object?> values)
    {
        var text = Get(key);
        var written = values.ToArray();
        foreach (ref var value in written.AsSpan())
            if (value is int or uint or long)
                value = string.Format(Numbers, "{0:N0}", value);
        try
        {
            return string.Format(Numbers, text, written);
        }
        catch (FormatException)
        {
            Log.Error($"Text '{key}' doesn't fit its {values.Length} values: {text}");
            return text;
        }
    }

    /// <summary>Whether a key has this text in any language.</summary>
    public static bool IsTextOf(string key, string text)
    {
        for (var i = 0; i < Languages.Count; i++)
            if (Find(Languages[i], key) == text)
                return true;
        return false;
    }

    static string? Find(string language, string key)
    {
        if (!Tables.TryGetValue(language, out var table))
            Tables[language] = table = Load(language);
        if (table.TryGetValue(key, out var text) && text != "")
            return text;
        Unknown.Add((language, key));
        return null;
    }

    static Dictionary<string, string> Load(string language) =>
        (Content.ReadJson($"texts/{language}.json") as JsonObject ?? []).ToDictionary(text => text.Key, text => text.Value.AsText());
}
