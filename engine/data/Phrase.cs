using System.Runtime.CompilerServices;

namespace Skirmora.Engine;

/// <summary>
/// A text with numbers that change again and again, such as <c>Phrase.Of($"{place}.")</c>. Building the same text again returns the same string and
/// makes no garbage.
/// </summary>
/// <remarks>Only for the main thread.</remarks>
[InterpolatedStringHandler]
public ref struct Phrase
{
    /// <summary>At most this many strings are cached: more than a battle needs, but still little memory.</summary>
    const int MostKnown = 10_000;

    static readonly HashSet<string> Known = [];
    static readonly HashSet<string>.AlternateLookup<ReadOnlySpan<char>> ByLetters = Known.GetAlternateLookup<ReadOnlySpan<char>>();

    DefaultInterpolatedStringHandler text;

    public Phrase(int literalLength, int formattedCount) => text = new(literalLength, formattedCount);

    public Phrase(int literalLength, int formattedCount, IFormatProvider culture) => text = new(literalLength, formattedCount, culture);

    public static string Of(Phrase phrase) => phrase.Finish();

    /// <summary>The same, with numbers formatted for that culture.</summary>
    public static string Of(IFormatProvider culture, [InterpolatedStringHandlerArgument(nameof(culture))] Phrase phrase) => phrase.Finish();

    public void AppendLiteral(string literal) => text.AppendLiteral(literal);

    public void AppendFormatted<T>(T value, string? format = null) => text.AppendFormatted(value, format);

    public void AppendFormatted(ReadOnlySpan<char> letters) => text.AppendFormatted(letters);

    string Finish()
    {
        if (!ByLetters.TryGetValue(text.Text, out var known))
        {
            if (Known.Count == MostKnown)
                Known.Clear();
            Known.Add(known = text.Text.ToString());
        }
        text.Clear();
        return known;
    }
}
