namespace Skirmora.Tests;

/// <summary>A hotel's Wi-Fi. Until somebody has logged in, it answers all requests itself, whoever they are for.</summary>
sealed class Hotel
{
    static readonly Dictionary<string, string> Headers = new() { ["date"] = "Thu, 01 Jan 2099 00:00:00 GMT", ["Location"] = "https://hotel.example/login" };

    static readonly WebAnswer[] Pages = [new(200, "<html>Welcome! Please log in.</html>"), new(200, """{ "login": "https://hotel.example" }"""), new(302, ""), new(511, "")];

    int answered;

    public WebAnswer Answer() => Pages[answered++ % Pages.Length] with { Headers = Headers };
}
