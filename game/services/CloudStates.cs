using System.Security.Cryptography;

namespace Skirmora;

/// <summary>
/// Names this machine's states, so that the names tell which of two states contains the other (see <see cref="Lineage"/>). They are stored together
/// with the state.
/// </summary>
sealed class CloudStates
{
    const string Key = "CloudStates", OriginsKey = "Origins", RootKey = "Root";
    const string ContentsKey = "Contents", ProgressKey = "Progress", VersionKey = "Version";

    const string Letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";

    /// <summary>Differs in each build, because another version may count other things as the player's.</summary>
    static readonly string Version = $"{typeof(CloudStates).Module.ModuleVersionId}";

    /// <summary>
    /// New whenever the program starts. If the machine's files were copied or restored, what is won from then on can't get the same names again.
    /// </summary>
    readonly string run = RandomNumberGenerator.GetString(Letters, 8);

    int changes;

    string NewName => $"{run}-{++changes}";

    /// <summary>
    /// Names the state that is about to be saved. It keeps its name until the player has won, received or spent something, or done something on a server.
    /// </summary>
    public void Name(SaveGame own)
    {
        var last = Json.Parse(Settings.Text(Key), out _);
        (own.Lineage, own.Root) = (Lineage.Read(last.Text(OriginsKey)), last.Text(RootKey));
        var isSameVersion = last.Text(VersionKey) == Version;
        // After an update, only an interrupted battle can have brought something that has no name yet.
        if (own.Root == "" || (isSameVersion ? last.Text(ContentsKey) != own.Contents : GameController.Instance is { IsUnpaid: true }))
        {
            own.Lineage = own.Lineage.Add(NewName);
            if (!isSameVersion || last.Text(ProgressKey) != own.Progress)
                own.Root = own.Lineage.Name;
        }
        Remember(own.Lineage, own.Root, own.Contents, own.Progress, Version);
    }

    /// <summary>For continuing with this machine's state, which then contains the other one.</summary>
    /// <param name="isChoice">Whether the player has chosen it. That counts as progress, so that no third state can undo it without a question.</param>
    public static void Keep(SaveGame own, SaveGame other, bool isChoice) =>
        Remember(own.Lineage.Include(other.Lineage), own.Root, "", isChoice ? "" : own.Progress, Version);

    /// <summary>For continuing with the other state, which has been loaded and then contains this machine's.</summary>
    /// <param name="hasMore">Whether gifts were added to it.</param>
    public void Take(SaveGame own, SaveGame other, bool hasMore)
    {
        var lineage = other.Lineage.Include(own.Lineage);
        Remember(hasMore ? lineage.Add(NewName) : lineage, other.Root, "", "", "");
    }

    static void Remember(Lineage lineage, string root, string contents, string progress, string version) => SavedRecord.Save(Key, new()
    {
        [OriginsKey] = $"{lineage}",
        [RootKey] = root,
        [ContentsKey] = contents,
        [ProgressKey] = progress,
        [VersionKey] = version,
    });
}
