using System.Security.Cryptography;
using System.Text;

namespace Skirmora;

// The player, the machine and the version.
public static partial class Helpers
{
    const string InstallIdKey = "MaskedUdidHash";

    /// <summary>The setting for players who want to play online in English, whatever their system's language.</summary>
    public const string PlaysInEnglishKey = "PlaysInEnglish";

    static readonly string[] OnlineLanguages = ["en", "fr", "de", "it"];

    /// <summary>The id of this install, created at its first use. Other players can see it, so it doesn't prove who somebody is.</summary>
    public static string GetUniqueID()
    {
        if (Settings.Text(InstallIdKey) is not "" and var known)
            return known;
        var id = Guid.NewGuid().ToString();
        Settings.SetText(InstallIdKey, id);
        Settings.Flush();
        return id;
    }

    /// <summary>A hash of a text, the same on every machine.</summary>
    public static int GetKey(string text)
    {
        var key = 0;
        foreach (var letter in text)
            key = unchecked(key * 31 + letter);
        return key;
    }

    public static string GetUrlHash(string url) => GetKey(url).ToString("X8");

    [Unused] public static string CalculateMD5Hash(string input) => Convert.ToHexString(MD5.HashData(Encoding.ASCII.GetBytes(input)));

    /// <summary>The name without the suffix that the game server adds after a "_".</summary>
    public static string GetPlayerNameWithoutId(string name) => name.IndexOf('_') is >= 0 and var end ? name[..end] : name;

    [Unused] public static string GetDeviceType() => OperatingSystem.IsIOS() ? "ios" : OperatingSystem.IsAndroid() ? "android" : "unknown";

    /// <summary>The game's version. Only players with the same version can meet.</summary>
    public static string GetBundleVersion() => TrackedBundleVersion.Current.Version;

    /// <summary>Whether the player speaks a language that is used online.</summary>
    public static bool IsUnderstoodOnline => OnlineLanguages.Contains(Machine.Language) || Settings.Bool(PlaysInEnglishKey);

    /// <summary>Whether online play is available for the player's language and region.</summary>
    public static bool CanConnectToService() =>
        IsUnderstoodOnline && Settings.Text(NetworkController.BestRegionKey) is "eu" or "us" or "";

    /// <summary>Replaces a digit at the start with a letter, because the chat service doesn't accept names that begin with a digit.</summary>
    [Unused]
    public static string CorrectIdForIrc(string id) =>
        id is [>= '0' and <= '9' and var first, ..] ? "jabcdefghi"[first - '0'] + id[1..] : id;

    /// <summary>Undoes <see cref="CorrectIdForIrc"/>. Only for ids that began with a digit.</summary>
    [Unused]
    public static string ReturnCorrectIdForIrc(string id) =>
        id is [>= 'a' and <= 'j' and var first, ..] ? "1234567890"[first - 'a'] + id[1..] : id;
}
