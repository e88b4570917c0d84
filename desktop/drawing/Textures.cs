using Microsoft.Xna.Framework.Graphics;

namespace Skirmora.Desktop;

/// <summary>The textures of the sprite sheets. Files are read beside the drawing thread.</summary>
sealed class Textures(GraphicsDevice device)
{
    readonly Dictionary<string, Task<Bitmap>> read = [];
    readonly Dictionary<string, Texture2D> ready = [];

    /// <summary>The texture of a picture's sheet; waits for it when it is asked for the first time.</summary>
    public Texture2D Find(Picture picture) =>
        ready.TryGetValue(picture.Sheet, out var texture) ? texture : Finish(picture.Sheet, Begin(picture.Sheet).GetAwaiter().GetResult());

    /// <summary>The texture of a picture's sheet, or none while it is still being read.</summary>
    public Texture2D? FindIfReady(Picture picture)
    {
        if (ready.TryGetValue(picture.Sheet, out var texture))
            return texture;
        var bitmap = Begin(picture.Sheet);
        return bitmap.IsCompleted ? Finish(picture.Sheet, bitmap.Result) : null;
    }

    /// <summary>Begins to read a sheet that will be needed soon.</summary>
    public Task<Bitmap> Begin(string sheet)
    {
        if (!read.TryGetValue(sheet, out var bitmap))
            read.Add(sheet, bitmap = Task.Run(() => Read(sheet)));
        return bitmap;
    }

    static Bitmap Read(string sheet)
    {
        if (sheet != "" && Content.Find(sheet + ".png") is { } file)
            try
            {
                return Bitmap.Read(file);
            }
            catch (Exception error) when (error is IOException or InvalidOperationException)
            {
                Log.Error($"'{file}' can't be read: {error.Message}");
            }
        return Missing;
    }

    /// <summary>A colour that nobody overlooks.</summary>
    static Bitmap Missing => new(1, 1, [[new(255, 0, 255, 255)]]);

    Texture2D Finish(string sheet, Bitmap bitmap)
    {
        var texture = new Texture2D(device, bitmap.Width, bitmap.Height, mipmap: bitmap.Levels.Count > 1, SurfaceFormat.Color);
        for (var level = 0; level < bitmap.Levels.Count; level++)
            texture.SetData(level, null, bitmap.Levels[level], 0, bitmap.Levels[level].Length);
        read.Remove(sheet);
        return ready[sheet] = texture;
    }
}
