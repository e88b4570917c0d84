using System.Runtime.CompilerServices;

namespace Skirmora.Engine;

/// <summary>
/// The key of a text or the name of a picture, put together as in <c>Texts.Get($"Buff.{type}")</c>. Building the same one again makes no garbage.
/// </summary>
/// <remarks>Only for the main thread.</remarks>
[InterpolatedStringHandler]
public ref struct Identifier(int literalLength, int formattedCount)
{
    DefaultInterpolatedStringHandler text = new(literalLength, formattedCount);

    public static string Of(Identifier identifier) => KnownStrings.Find(ref identifier.text);

    public void AppendLiteral(string literal) => text.AppendLiteral(literal);

    public void AppendFormatted<T>(T value, string? format = null) => text.AppendFormatted(value, format);
}
