using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Skirmora.Desktop;

/// <summary>A texture that is filled with a sheet's pixels little by little. Filling in a large sheet at once would freeze the picture.</summary>
sealed class Filling(GraphicsDevice device, Bitmap bitmap)
{
    int level, row;

    public Texture2D Texture { get; } = new(device, bitmap.Width, bitmap.Height, mipmap: bitmap.Levels.Count > 1, SurfaceFormat.Color);

    public bool IsDone => level == bitmap.Levels.Count;

    /// <summary>Fills in about this many more bytes, or the rest.</summary>
    public void Add(int bytes)
    {
        for (var rows = 0; bytes > 0 && !IsDone; bytes -= rows * Width * Bitmap.PixelSize)
            rows = AddRows(Math.Max(1, bytes / (Width * Bitmap.PixelSize)));
    }

    int Width => Math.Max(1, bitmap.Width >> level);
    int Height => Math.Max(1, bitmap.Height >> level);

    int AddRows(int most)
    {
        var (width, rows) = (Width, Math.Min(most, Height - row));
        Texture.SetData(level, new Rectangle(0, row, width, rows), bitmap.Levels[level], row * width * Bitmap.PixelSize, rows * width * Bitmap.PixelSize);
        row += rows;
        if (row == Height)
            (level, row) = (level + 1, 0);
        return rows;
    }
}
