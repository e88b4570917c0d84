namespace Skirmora.Tests;

/// <summary>A connection to a real server on which requests and answers get lost.</summary>
static class BadLine
{
    static readonly HttpClient Http = new();
    static readonly Dice Dice = new(0);
    static float loss;

    /// <summary>How the addresses end whose answers are always lost; empty for none.</summary>
    public static string Lost { get; set; } = "";

    /// <param name="share">How many requests fail, from 0 to 1: either they or their answers get lost.</param>
    public static void Lay(Uri server, float share, int seed)
    {
        (loss, Lost) = (share, "");
        Dice.Seed((ulong)seed);
        Web.Fake = request => new Uri(request.Url) is { IsFile: true } file ? new(200, File.ReadAllText(file.LocalPath))
            : IsLost() ? new(0, []) { Error = "It never arrived." }
            : ServerBridge.Ask(Http, server, request) is var answer && (IsLost() || Lost != "" && request.Url.EndsWith(Lost, StringComparison.Ordinal)) ? new(0, []) { Error = "The answer is lost." }
            : answer;
    }

    /// <summary>
    /// Makes this machine's game count as another version. It seems to get the other machines' saved games from a different one, and they seem to get its own
    /// from a different one, too.
    /// </summary>
    public static void ChangeVersion()
    {
        var line = Web.Fake!;
        Web.Fake = request =>
        {
            for (var field = 0; field < request.Form.Count; field++)
                request.Form[field] = (request.Form[field].Name, Exchange(request.Form[field].Value));
            return line(request) is var answer && request.Url.EndsWith("/save", StringComparison.Ordinal) ? new(answer.Status, Exchange(answer.Text)) { Error = answer.Error } : answer;
        };

        static string Exchange(string text) => string.Join(Helpers.GetBundleVersion(), text.Split("9.9.9").Select(static part => part.Replace(Helpers.GetBundleVersion(), "9.9.9")));
    }

    static bool IsLost() => Dice.Chance(1 - MathF.Sqrt(1 - loss));
}
