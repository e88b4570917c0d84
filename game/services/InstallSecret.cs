using System.Security.Cryptography;
using System.Text;

namespace Skirmora;

/// <summary>
/// A secret that identifies this install to the game server. It is kept in a file of its own that only the user can read,
/// and must never be logged, shown or sent to other players.
/// </summary>
public static class InstallSecret
{
    const int Digits = 64;

    static string? value;

    static InstallSecret() => App.OnRestart(() => value = null);

    public static string Value => value ??= Load();

    /// <summary>The secret for one server, which is useless on any other.</summary>
    public static string For(Uri server) =>
        Convert.ToHexString(HMACSHA256.HashData(Encoding.ASCII.GetBytes(Value), Encoding.ASCII.GetBytes(server.Authority)));

    static string Load()
    {
        var secret = RandomNumberGenerator.GetHexString(Digits);
        if (Settings.Folder is not { } folder)
            return secret;
        try
        {
            return HeldFiles.Use(Path.Combine(folder, "install.key"), file => ReadOrKeep(file, secret));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The install can't keep its secret: {error.Message}");
            return secret;
        }
    }

    /// <summary>The secret in a file. If it has none, this one becomes the install's.</summary>
    static string ReadOrKeep(string file, string secret)
    {
        // Check the contents: a crash or a full disk may have left an empty file, and then everybody affected would have the same secret.
        if (File.Exists(file) && File.ReadAllText(file) is { Length: Digits } known && known.All(char.IsAsciiHexDigit))
            return known;
        Write(file + ".new", secret);
        File.Move(file + ".new", file, overwrite: true);
        return secret;
    }

    static void Write(string file, string secret)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using var stream = new FileStream(file, options);
        stream.Write(Encoding.ASCII.GetBytes(secret));
        stream.Flush(flushToDisk: true);
    }
}
