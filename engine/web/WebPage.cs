using System.ComponentModel;
using System.Diagnostics;

namespace Skirmora.Engine;

/// <summary>Opens pages in the user's browser.</summary>
public static class WebPage
{
    static WebPage() => App.OnRestart(() => Fake = null);

    /// <summary>Set by a test to open pages in place of the browser.</summary>
    public static Action<Uri>? Fake { get; set; }

    /// <summary>Raised with the address of a page when there is no browser to open it.</summary>
    public static Signal<string> OnNoBrowser { get; } = new();

    /// <summary>Whether an address leads to a web page. Nothing else is ever opened, because addresses may come from outside.</summary>
    public static bool IsPage(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var url) && (url.Scheme == Uri.UriSchemeHttp || url.Scheme == Uri.UriSchemeHttps);

    /// <summary>Adds a query parameter, such as "lang=en", to an address.</summary>
    public static string Tell(string address, string what)
    {
        var (page, mark) = address.Split('#', 2) is [var before, var after] ? (before, "#" + after) : (address, "");
        return $"{page}{(page.Contains('?') ? '&' : '?')}{what}{mark}";
    }

    /// <summary>Opens a page; false if the address doesn't lead to a web page, or there is no browser.</summary>
    public static bool Open(string address)
    {
        if (!IsPage(address))
            return false;
        var url = new Uri(address);
        try
        {
            (Fake ?? OpenBrowser)(url);
            return true;
        }
        catch (Exception error) when (error is Win32Exception or InvalidOperationException or PlatformNotSupportedException)
        {
            Log.Warning($"There is no browser for '{url}': {error.Message}");
            OnNoBrowser.Raise(url.AbsoluteUri);
            return false;
        }
    }

    /// <summary>Uses the absolute URL, because it contains no spaces or quotes that a shell could misread.</summary>
    static void OpenBrowser(Uri url) => Process.Start(new ProcessStartInfo(url.AbsoluteUri) { UseShellExecute = true })?.Dispose();
}
