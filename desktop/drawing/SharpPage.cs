using Microsoft.Xna.Framework.Graphics;
using Point = System.Drawing.Point;
using Rectangle = System.Drawing.Rectangle;

namespace Skirmora.Desktop;

/// <summary>A texture for pictures that were cut out of their sheets.</summary>
sealed class SharpPage(GraphicsDevice device, int width, int height)
{
    /// <summary>
    /// Pictures are aligned to a grid, so that their mipmaps don't mix with their neighbours'. Mipmaps too small for that are made from the whole page.
    /// </summary>
    public const int Grid = 1 << OwnLevels;

    const int OwnLevels = 3;

    readonly byte[] small = new byte[Fit(width) / Grid * (Fit(height) / Grid) * Bitmap.PixelSize];
    int right, top, bottom;
    bool isChanged, isNew = true;

    public Texture2D Texture { get; } = new(device, Fit(width), Fit(height), mipmap: true, SurfaceFormat.Color);

    /// <summary>All pictures that are drawn from this page.</summary>
    public List<Picture> Pictures { get; } = [];

    static int Fit(int pixels) => (pixels + Grid - 1) / Grid * Grid;

    /// <summary>
    /// The part of a sheet to cut out for a picture: aligned to the grid, so that its mipmaps are the same as in the sheet, and with a margin, even
    /// beyond the sheet's edge. Otherwise colours of its neighbour on the page would bleed into the picture's edge.
    /// </summary>
    public static Rectangle Around(Rectangle picture)
    {
        const int margin = 2;
        return Rectangle.FromLTRB(
            (picture.Left - margin) & -Grid, (picture.Top - margin) & -Grid, Fit(picture.Right + margin), Fit(picture.Bottom + margin));
    }

    /// <summary>Finds room for another picture, next to the others in a row or in a new row. Null if there is none left.</summary>
    public Point? FindRoom(int wide, int high)
    {
        if (right + wide > Texture.Width)
            (right, top) = (0, bottom);
        if (wide > Texture.Width || top + high > Texture.Height)
            return null;
        var room = new Point(right, top);
        right += wide;
        bottom = Math.Max(bottom, top + high);
        return room;
    }

    public void Put(Bitmap picture, Point at)
    {
        for (var level = 0; level <= OwnLevels; level++)
            Texture.SetData(level, new(at.X >> level, at.Y >> level, picture.Width >> level, picture.Height >> level),
                picture.Levels[level], 0, picture.Levels[level].Length);
        var (row, wide) = (picture.Width / Grid * Bitmap.PixelSize, Texture.Width / Grid);
        for (var y = 0; y < picture.Height / Grid; y++)
            picture.Levels[OwnLevels].AsSpan(y * row, row).CopyTo(small.AsSpan(((at.Y / Grid + y) * wide + at.X / Grid) * Bitmap.PixelSize));
        isChanged = isNew = true;
    }

    /// <summary>Updates the page's smallest mipmaps, once after all changes in a frame.</summary>
    public void Finish()
    {
        if (!isChanged)
            return;
        isChanged = false;
        foreach (var (level, pixels) in Bitmap.Halvings(small, Texture.Width / Grid, Texture.Height / Grid).Index().Skip(1))
            Texture.SetData(OwnLevels + level, null, pixels, 0, pixels.Length);
    }

    /// <summary>Whether anything has been added or drawn since the last call.</summary>
    public bool TakeUse()
    {
        var isUsed = isNew;
        isNew = false;
        foreach (var picture in Pictures)
        {
            var part = (TexturePart)picture.Texture!;
            isUsed |= part.IsUsed;
            part.IsUsed = false;
        }
        return isUsed;
    }

    /// <summary>Forgets a picture that now has a place on a better page.</summary>
    public void Forget(string sheet, Rectangle source)
    {
        for (var i = Pictures.Count - 1; i >= 0; i--)
            if (Pictures[i].Sheet == sheet && Pictures[i].Source == source)
            {
                Pictures[i].Texture = null;
                Pictures.RemoveAt(i);
            }
    }

    public void Free()
    {
        Pictures.ForEach(static picture => picture.Texture = null);
        Texture.Dispose();
    }
}
