namespace Skirmora;

// The pictures of players. Their addresses come from other players, so they can't be trusted.
public static partial class Helpers
{
    const int DaysInCache = 2;

    public static Picture GetDefaultAvatar() => Pictures.Find("avatar/blue");

    /// <summary>Shows a player's picture, given by its web address or name, or the default picture if there is none.</summary>
    [Unused]
    public static IEnumerator<Wait> LoadImage(Image playerAvatar, string url) =>
        LoadAvatar(url, avatar => playerAvatar.Picture = avatar ?? GetDefaultAvatar());

    /// <summary>Shows a player's picture on a sprite in the world, and sets the sprite's scale.</summary>
    [Unused]
    public static IEnumerator<Wait> LoadImage(Sprite playerAvatar, Vector3 scale, string url) => LoadAvatar(url, avatar =>
    {
        playerAvatar.Picture = avatar ?? GetDefaultAvatar();
        playerAvatar.Object.LocalScale = scale;
    });

    /// <summary>Finds a player's picture and passes it to <paramref name="show"/>, or null if there is none.</summary>
    public static IEnumerator<Wait> LoadAvatar(string url, Action<Picture?> show)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https"))
        {
            show(Pictures.TryFind($"avatar/{string.Concat(url.Where(char.IsAsciiLetterOrDigit))}"));
            yield break;
        }

        var file = Path.Combine(Settings.Folder ?? Path.GetTempPath(), "avatars", GetUrlHash(url));
        if (!IsFresh(file) || PictureFile.Read(file) is not { } avatar)
        {
            var request = Web.Send(new("GET", url) { SecondsLimit = 10, BytesLimit = 1 << 20 });
            yield return Wait.For(request);
            if (request.Answer is { Status: 200 } answer)
                Keep(file, answer.Bytes);
            avatar = PictureFile.Read(file);
        }
        show(avatar);
    }

    static bool IsFresh(string file) => Time.Utc - File.GetLastWriteTimeUtc(file) < TimeSpan.FromDays(DaysInCache);

    /// <summary>Caches a picture for some days, and deletes those that have expired.</summary>
    static void Keep(string file, byte[] picture)
    {
        try
        {
            var folder = Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            foreach (var old in folder.GetFiles().Where(old => !IsFresh(old.FullName)))
                old.Delete();
            File.WriteAllBytes(file, picture);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Image could't be saved {file}");
        }
    }
}
