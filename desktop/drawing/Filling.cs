using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Skirmora.Desktop;

/// <summary>A texture that takes up the pixels of a sheet little by little. A large sheet taken up at once would make the picture stand still.</summary>
sealed class Filling(GraphicsDevice device, Bitmap bitmap)
{
    int level, row;

    public Texture2D Texture { get; } = new(device, bitmap.Width, bitmap.Height, mipmap: bitmap.Levels.Count > 1, SurfaceFormat.Color);

    public bool IsDone => level == bitmap.Levels.Count;

    /// <summary>Takes up about so many bytes more, or the rest.</summary>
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
