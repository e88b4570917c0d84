namespace Skirmora.Engine;

/// <summary>One question to a web address, and its answer once it is over. A routine can wait for it.</summary>
/// <param name="method">GET, POST, PUT or DELETE.</param>
/// <param name="url">An address on the web, or of a local file with file://.</param>
public sealed class WebRequest(string method, string url) : IAwaited
{
    public string Method => method;
    public string Url => url;

    /// <summary>Further headers to send.</summary>
    public Dictionary<string, string> Headers { get; init; } = [];

    /// <summary>Fields to send as those of a form, in this order.</summary>
    public List<(string Name, string Value)> Form { get; init; } = [];

    /// <summary>After so many seconds the request fails.</summary>
    public float SecondsLimit { get; init; } = 30;

    /// <summary>With more bytes than this the answer fails.</summary>
    public int BytesLimit { get; init; } = 16 << 20;

    public bool IsOver { get; private set; }

    /// <summary>What came back; empty until the request is over.</summary>
    public WebAnswer Answer { get; private set; } = new(0, []);

    internal void Finish(WebAnswer answer) => (Answer, IsOver) = (answer, true);
}
