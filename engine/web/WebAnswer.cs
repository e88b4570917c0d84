using System.Collections.Frozen;
using System.Text;

namespace Skirmora.Engine;

/// <summary>What came back for a request.</summary>
/// <param name="Status">The HTTP code; 0 when no whole answer came.</param>
public sealed record WebAnswer(int Status, byte[] Bytes)
{
    /// <summary>An answer of text, for tests.</summary>
    public WebAnswer(int status, string text) : this(status, Encoding.UTF8.GetBytes(text)) { }

    /// <summary>Why no whole answer came, or an empty text.</summary>
    public string Error { get; init; } = "";

    /// <summary>The headers by name in any case; several values of one are joined with commas.</summary>
    public IReadOnlyDictionary<string, string> Headers { get; init; } = FrozenDictionary<string, string>.Empty;

    public string Text => Encoding.UTF8.GetString(Bytes);
}
