using System.Text.Json.Nodes;

namespace Skirmora.Engine;

/// <summary>The files that come with the game, by their path in the content folder.</summary>
public static class Content
{
    /// <summary>The content folder: beside the program, or further up the tree while developing.</summary>
    public static string Folder
    {
        get;
        set
        {
            field = value;
            FolderChanged?.Invoke();
        }
    } = FindFolder();

    /// <summary>Raised when the folder changes, so that cached files are dropped.</summary>
    internal static event Action? FolderChanged;

    /// <summary>The full path of a file. Logs a warning and returns null if the file is missing or outside the content folder.</summary>
    public static string? Find(string path)
    {
        if (PathOf(path) is { } file && File.Exists(file))
            return file;
        Log.Warning($"Content file '{path}' not found.");
        return null;
    }

    /// <summary>The contents of a text file. Logs a warning and returns null if there is no such file.</summary>
    public static string? ReadText(string path) => Find(path) is { } file ? File.ReadAllText(file) : null;

    /// <summary>The contents of a JSON file. Logs the reason and returns null if the file can't be read.</summary>
    public static JsonNode? ReadJson(string path)
    {
        if (ReadText(path) is not { } text)
            return null;
        var json = Json.Parse(text, out var reason);
        if (json is null)
            Log.Error($"Content file '{path}' can't be read: {reason}");
        return json;
    }

    /// <summary>The paths of a folder's files with this extension, sorted by name.</summary>
    public static IReadOnlyList<string> List(string folder, string ending)
    {
        if (PathOf(folder) is not { } full || !Directory.Exists(full))
            return [];
        var files = Directory.EnumerateFiles(full, "*" + ending).Select(file => $"{folder}/{Path.GetFileName(file)}");
        return [.. files.Order(StringComparer.Ordinal)];
    }

    static string? PathOf(string path)
    {
        var root = Path.GetFullPath(Folder) + Path.DirectorySeparatorChar;
        var full = Path.GetFullPath(Path.Combine(root, path));
        return full.StartsWith(root, StringComparison.Ordinal) ? full : null;
    }

    static string FindFolder()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            if (Directory.Exists(Path.Combine(folder.FullName, "content")))
                return Path.Combine(folder.FullName, "content");
        return Path.Combine(AppContext.BaseDirectory, "content");
    }
}
