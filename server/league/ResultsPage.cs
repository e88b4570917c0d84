using System.Globalization;
using System.Net;
using System.Text;
using System.Text.Json.Nodes;

namespace Skirmora.Server;

/// <summary>A web page with the results of the league's last season, in the browser's language.</summary>
sealed class ResultsPage(Seasons seasons, League league, Clerk clerk)
{
    const int MostShown = 10;

    /// <summary>How many seconds everybody gets the same page. However many people ask for it, the others don't wait for their accounts.</summary>
    const int Freshness = 10;

    const string Fallback = "en";

    const string Style = """
        body { background: #14283a; color: #f4ead2; font: 18px/1.5 sans-serif; margin: 0 auto; max-width: 46em; padding: 1em }
        h1, h2 { color: #ffd25e } section { background: #1f3d57; border-radius: 12px; margin: 1em 0; padding: .2em 1.2em 1em }
        table { border-collapse: collapse; width: 100% } td { padding: .2em .4em } td + td + td { text-align: right } tr { border-top: 1px solid #35587a }
        """;

    readonly Dictionary<string, (long AskedAt, Task<string> Page)> pages = [];

    public async Task Send(HttpContext context)
    {
        context.Response.ContentType = "text/html; charset=utf-8";
        context.Response.Headers.ContentSecurityPolicy = "default-src 'none'; style-src 'unsafe-inline'";
        var asked = context.Request.GetTypedHeaders().AcceptLanguage
            .OrderByDescending(language => language.Quality ?? 1).Select(language => $"{language.Value}".Split('-')[0]);
        await context.Response.WriteAsync(await PageIn(asked.FirstOrDefault(IsKnown) ?? Fallback), context.RequestAborted);
    }

    static string FileOf(string language) => $"texts/{language}.json";

    static bool IsKnown(string language) => typeof(ResultsPage).Assembly.GetManifestResourceInfo(FileOf(language)) != null;

    Task<string> PageIn(string language)
    {
        lock (pages)
        {
            var (askedAt, page) = pages.GetValueOrDefault(language);
            if (page is null or { IsFaulted: true } || Math.Abs(seasons.Now - askedAt) >= Freshness)
                pages[language] = (seasons.Now, page = clerk.Ask(() => Write(language)));
            return page;
        }
    }

    string Write(string language)
    {
        using var file = typeof(ResultsPage).Assembly.GetManifestResourceStream(FileOf(language))!;
        var texts = JsonNode.Parse(file)!;
        string Say(string key) => WebUtility.HtmlEncode((string)texts[$"League.Page.{key}"]!);
        var culture = CultureInfo.InvariantCulture;
        var page = new StringBuilder($"""
            <!doctype html><html lang="{language}"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
            <title>{Say("Title")}</title><style>{Style}</style><h1>{Say("Title")}</h1>
            """);
        // If the season has ended, reading this property awards its prizes.
        _ = seasons.Current;
        if (seasons.Ended is not { } season)
            return page.Append($"<p>{Say("None")}</p></html>").ToString();
        page.Append(culture, $"<p>{DateTimeOffset.FromUnixTimeSeconds(season.Joins):yyyy-MM-dd} – {DateTimeOffset.FromUnixTimeSeconds(season.Ends):yyyy-MM-dd}</p>");
        foreach (var (team, score, _) in league.ScoresOf(season))
        {
            page.Append(culture, $"<section><h2>{WebUtility.HtmlEncode(Teams.Names[team])}: {score}</h2><table>");
            var rank = 0;
            foreach (var (player, points, prize) in league.BestOf(season, team, MostShown))
                page.Append(culture, $"<tr><td>{++rank}.<td>{WebUtility.HtmlEncode(player.Name)}<td>{points}<td>{(prize > 0 ? $"+{prize} {Say("Gold")}" : "")}");
            page.Append("</table></section>");
        }
        return page.Append("</html>").ToString();
    }
}
