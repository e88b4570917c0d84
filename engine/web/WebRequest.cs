namespace Skirmora.Engine;

/// <summary>A request to a web address, with its answer once it is over. A routine can wait for it.</summary>
/// <param name="method">GET, POST, PUT or DELETE.</param>
/// <param name="url">An address on the web, or file:// for a local file.</param>
public sealed class WebRequest(string method, string url) : IAwaited
{
    public string Method => method;
    public string Url => url;

    /// <summary>Further headers to send.</summary>
    public Dictionary<string, string> Headers { get; init; } = [];

    /// <summary>Form fields to send, in this order.</summary>
    public List<(string Name, string Value)> Form { get; init; } = [];

    /// <summary>The request fails after this many seconds.</summary>
    public float SecondsLimit { get; init; } = 30;

    /// <summary>The request fails if the answer has more bytes than this.</summary>
    public int BytesLimit { get; init; } = 16 << 20;

    /// <summary>Reads the answer before the request is over, on another thread, because a long one would hold up the game.</summary>
    public Action<WebAnswer>? Read { get; init; }

    public bool IsOver { get; private set; }

    /// <summary>The answer; empty until the request is over.</summary>
    public WebAnswer Answer { get; private set; } = new(0, []);

    internal void Finish(WebAnswer answer) => (Answer, IsOver) = (answer, true);
}
