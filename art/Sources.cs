using System.Security.Cryptography;
using System.Text;

namespace Skirmora.Art;

/// <summary>Knows whether the sheets were drawn from the sources as they are now.</summary>
static class Sources
{
    static readonly string[] Kinds = [".cs", ".csproj", ".svg"];

    static string HashFile => Path.Combine(Folders.Sprites, "sources.txt");

    public static string StoredHash => File.Exists(HashFile) ? File.ReadAllText(HashFile).Trim() : "";

    public static void WriteHash() => File.WriteAllText(HashFile, Hash() + "\n");

    /// <summary>Covers the names and texts of all sources, but not their line endings, which a checkout may change.</summary>
    public static string Hash()
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var name in Names())
        {
            hash.AppendData(Encoding.UTF8.GetBytes(name + "\n"));
            hash.AppendData(Encoding.UTF8.GetBytes(File.ReadAllText(Path.Combine(Folders.Art, name)).ReplaceLineEndings("\n")));
        }
        return Convert.ToHexStringLower(hash.GetHashAndReset());
    }

    static IEnumerable<string> Names() => Directory.EnumerateFiles(Folders.Art, "*", SearchOption.AllDirectories)
        .Select(path => Path.GetRelativePath(Folders.Art, path).Replace('\\', '/'))
        .Where(name => Kinds.Contains(Path.GetExtension(name)) && !name.StartsWith("bin/") && !name.StartsWith("obj/"))
        .Order(StringComparer.Ordinal);
}
