namespace Skirmora.Art;

/// <summary>One sprite sheet: <paramref name="Draw"/> adds its frames in pixels of the plain size.</summary>
/// <param name="DoubleSize">The sheet also exists at twice the size, as NAME@2x.</param>
sealed record Sheet(string Name, bool DoubleSize, Action<Atlas> Draw)
{
    public const int PixelsPerUnit = 16;

    /// <summary>Draws the sheet and returns the pictures written.</summary>
    public string[] Write(string folder)
    {
        var plain = Write(Path.Combine(folder, Name), 1);
        return DoubleSize ? [plain, Write(Path.Combine(folder, Name + "@2x"), 2)] : [plain];
    }

    string Write(string path, int scale)
    {
        using var atlas = new Atlas(Name, scale);
        Draw(atlas);
        atlas.Write(path + ".png", path + ".json");
        return path + ".png";
    }
}
