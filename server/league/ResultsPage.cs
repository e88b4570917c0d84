using System.Globalization;
using System.Net;
using System.Text;
using System.Text.Json.Nodes;

namespace Skirmora.Server;

/// <summary>A web page with the results of the league's last season, in the browser's language.</summary>
sealed class ResultsPage(Seasons seasons, League league, Clerk clerk)
{
    const int MostShown = 10;
    const string Fallback = "en";

    const string Style = """
        body { background: #14283a; color: #f4ead2; font: 18px/1.5 sans-serif; margin: 0 auto; max-width: 46em; padding: 1em }
        h1, h2 { color: #ffd25e } section { background: #1f3d57; border-radius: 12px; margin: 1em 0; padding: .2em 1.2em 1em }
        table { border-collapse: collapse; width: 100% } td { padding: .2em .4em } td + td + td { text-align: right } tr { border-top: 1px solid #35587a }
        """;

    public async Task Send(HttpContext context)
    {
        context.Response.ContentType = "text/html; charset=utf-8";
        context.Response.Headers.ContentSecurityPolicy = "default-src 'none'; style-src 'unsafe-inline'";
        var asked = context.Request.GetTypedHeaders().AcceptLanguage
            .OrderByDescending(language => language.Quality ?? 1).Select(language => $"{language.Value}".Split('-')[0]);
        var language = asked.FirstOrDefault(language => TextsIn(language) != null) ?? Fallback;
        var texts = TextsIn(language)!;
        await context.Response.WriteAsync(await clerk.Ask(() => Write(language, texts)), context.RequestAborted);
    }

    static JsonNode? TextsIn(string language)
    {
        using var file = typeof(ResultsPage).Assembly.GetManifestResourceStream($"texts/{language}.json");
        return file == null ? null : JsonNode.Parse(file);
    }

    string Write(string language, JsonNode texts)
    {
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
