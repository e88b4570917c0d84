namespace Skirmora;

/// <summary>Shows pictures side by side, each with its name. Animations are played.</summary>
static class PictureWall
{
    /// <summary>Half the height of the view, in units.</summary>
    public const float ViewSize = 30;

    const float FramesPerSecond = 12;
    const int Facings = 8;

    /// <summary>All animations and single pictures with this name, or whose name starts with it and a slash.</summary>
    public static List<string> Find(string name) =>
        [.. Pictures.Names.Where(picture => picture == name || picture.StartsWith(name + "/")).Select(WithoutFrame).Distinct()];

    /// <summary>
    /// Removes the frame number from the name of an animation's picture. In other names, a number at the end means a variant, and is kept.
    /// </summary>
    static string WithoutFrame(string picture)
    {
        var words = picture.Split('/');
        var moves = words.Length > 3 || words[0] is "effect" or "water";
        return moves && int.TryParse(words[^1], out _) ? string.Join('/', words[..^1]) : picture;
    }

    public static IEnumerable<SceneObject> Build(string name, List<string> animations)
    {
        var size = animations.SelectMany(Pictures.Frames).Aggregate(Vector2.One, (most, picture) => Vector2.Max(most, picture.Size));
        var caption = size.Y * 0.15f;
        var cell = size * 1.1f + new Vector2(0, caption);
        var columns = ColumnsFor(animations.Count, cell);
        if (animations.Count % Facings == 0)
            columns = Math.Max(1, (int)MathF.Round((float)columns / Facings)) * Facings;
        var rows = (animations.Count + columns - 1) / columns;
        var view = 1.94f * Camera.ReachOf(ViewSize) / (cell * new Vector2(columns, rows));
        var scale = Math.Min(view.X, view.Y);
        for (var i = 0; i < animations.Count; i++)
        {
            var place = new Vector2(i % columns - (columns - 1) / 2f, (rows - 1) / 2f - i / columns) * cell * scale;
            var words = animations[i] == name ? name : animations[i][(name.Length + 1)..];
            yield return Hang(animations[i], place + new Vector2(0, caption * scale / 2), scale);
            yield return Write(words, place - new Vector2(0, size.Y * scale / 2), new Vector2(cell.X * 0.9f, caption) * scale);
        }
    }

    /// <summary>The number of columns that brings the wall's proportions closest to the window's.</summary>
    static int ColumnsFor(int count, Vector2 cell) =>
        Math.Clamp((int)MathF.Round(MathF.Sqrt(count * Screen.Aspect * cell.Y / cell.X)), 1, count);

    /// <summary>Creates a picture with its middle at this place.</summary>
    static SceneObject Hang(string animation, Vector2 place, float scale)
    {
        var picture = Pictures.Frames(animation)[0];
        var pivot = picture.Pivot / picture.PixelsPerUnit - picture.Size / 2;
        return new(animation)
        {
            LocalPosition = ToGround(place + new Vector2(pivot.X, -pivot.Y) * scale),
            LocalScale = new(scale),
            Components = { new Sprite { Picture = picture }, new PictureLoop(animation, FramesPerSecond) },
        };
    }

    static Canvas Write(string words, Vector2 place, Vector2 size)
    {
        const float unitsOfACanvas = 16;
        size *= unitsOfACanvas;
        return new() { InWorld = ToGround(place), Children = { new Caption(words, size.Y) { Size = size } } };
    }

    /// <summary>Converts an offset from the middle of the view into a point on the ground.</summary>
    static Vector3 ToGround(Vector2 view) => new(view.X, 0, view.Y / Camera.GroundRise);
}
