using System.Runtime.CompilerServices;

namespace Skirmora.Engine;

/// <summary>
/// A text with numbers for players, such as <c>Phrase.Of($"+{points}")</c>. Whole numbers get their separators, as <see cref="Texts.Numbers"/> says.
/// Building the same text again makes no garbage.
/// </summary>
/// <remarks>Only for the main thread.</remarks>
[InterpolatedStringHandler]
public ref struct Phrase(int literalLength, int formattedCount)
{
    DefaultInterpolatedStringHandler text = new(literalLength, formattedCount, Texts.Numbers);

    public static string Of(Phrase phrase) => KnownStrings.Find(ref phrase.text);

    public void AppendLiteral(string literal) => text.AppendLiteral(literal);

    public void AppendFormatted<T>(T value, string? format = null) =>
        text.AppendFormatted(value, format ?? (value is int or uint or long ? "N0" : null));

    public void AppendFormatted(ReadOnlySpan<char> letters) => text.AppendFormatted(letters);
}
