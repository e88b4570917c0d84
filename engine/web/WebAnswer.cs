using System.Collections.Frozen;
using System.Text;

namespace Skirmora.Engine;

/// <summary>The response to a request.</summary>
/// <param name="Status">The HTTP code; 0 if no complete answer came.</param>
public sealed record WebAnswer(int Status, byte[] Bytes)
{
    /// <summary>An answer made of text, for tests.</summary>
    public WebAnswer(int status, string text) : this(status, Encoding.UTF8.GetBytes(text)) { }

    /// <summary>Why no complete answer came, or an empty text.</summary>
    public string Error { get; init; } = "";

    /// <summary>The headers by name, regardless of case; several values of one header are joined with commas.</summary>
    public IReadOnlyDictionary<string, string> Headers { get; init; } = FrozenDictionary<string, string>.Empty;

    public string Text => Encoding.UTF8.GetString(Bytes);
}
