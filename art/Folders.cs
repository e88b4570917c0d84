/*
 * Gives the other code its paths, all built on the root that is searched for once, when the class
 * is first used.
 */
namespace Skirmora.Art;

/// <summary>The project's folders, found from where the program was built.</summary>
static class Folders
{
    public static string Root { get; } = FindRoot();
    public static string Art => Path.Combine(Root, "art");
    public static string Sprites => Path.Combine(Root, "content", "sprites");
    public static string Maps => Path.Combine(Root, "content", "maps");

    static string FindRoot()
    {
        // Climbs from the program's folder until one holds the solution file. Above the drive's
        // root GetDirectoryName returns null, which ends the search.
        for (var folder = AppContext.BaseDirectory; folder != null; folder = Path.GetDirectoryName(folder))
            if (File.Exists(Path.Combine(folder, "Skirmora.slnx")))
                return folder;
        throw new DirectoryNotFoundException("The art program draws into the project it was built in, but finds no Skirmora.slnx above itself.");
    }
}
