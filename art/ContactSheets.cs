/*
 * Turns the sheets already written to the sprites folder into pages for the eye, so the sheets
 * have to be drawn first. The public Write reads each JSON with the picture of the same name
 * beside it, groups the frames into pages by name and hands each page to the private Write. That
 * one measures the frames, settles all places, and only then creates a surface, because its size
 * depends on the number of rows.
 */
using System.Text.Json;
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Lays finished sheets out on grass to be looked at: a page for each unit or family, a row for each animation.</summary>
static class ContactSheets
{
    public static void Write(string folder)
    {
        Directory.CreateDirectory(folder);
        foreach (var json in Directory.EnumerateFiles(Folders.Sprites, "*.json"))
        {
            using var sheet = JsonDocument.Parse(File.ReadAllText(json));
            using var picture = SKImage.FromEncodedData(Path.ChangeExtension(json, ".png"));
            // The query runs lazily inside GroupBy, so the JSON document has to stay open until
            // the loop over the pages has begun.
            var frames = sheet.RootElement.GetProperty("frames").EnumerateObject().Select(Read);
            foreach (var page in frames.GroupBy(frame => PageOf(frame.Name)))
                Write(Path.Combine(folder, $"{Path.GetFileNameWithoutExtension(json)}-{page.Key}.png"), picture, [.. page]);
        }
    }

    static (string Name, int[] Numbers) Read(JsonProperty frame) => (frame.Name, [.. frame.Value.EnumerateArray().Select(n => n.GetInt32())]);

    /// <summary>"soldier/blue/run/right/0" is on the page "soldier-blue", "tree/pine/0" on "tree".</summary>
    static string PageOf(string name)
    {
        // The last three parts drop out, but one or two parts remain: five parts give 2, three
        // give 0 and are raised to 1.
        var parts = name.Split('/');
        return string.Join('-', parts[..Math.Clamp(parts.Length - 3, 1, 2)]);
    }

    static void Write(string file, SKImage picture, (string Name, int[] Numbers)[] frames)
    {
        // How far the frames reach from their pivots to one side, at least 0. A frame 40 wide with
        // its pivot at 15 reaches 15 to the left and 25 to the right.
        int Reach(Func<int[], int> side) => Math.Max(0, frames.Max(frame => side(frame.Numbers)));
        int left = Reach(n => n[4]), top = Reach(n => n[5]), right = Reach(n => Math.Abs(n[2]) - n[4]), bottom = Reach(n => n[3] - n[5]);
        int width = left + right + 8, height = top + bottom + 8, column = 0, row = 0;
        // An animation is the name up to its last slash. Names without a slash share the empty
        // key.
        var animations = frames.GroupBy(frame => frame.Name[..Math.Max(0, frame.Name.LastIndexOf('/'))]).ToArray();
        // 24 frames give 6 columns, more if one animation is longer, so that it fits into a row.
        var columns = Math.Max((int)Math.Sqrt(1.5 * frames.Length), animations.Max(animation => animation.Count()));

        var places = new List<SKPoint>();
        foreach (var animation in animations)
        {
            if (column > 0 && column + animation.Count() > columns)
                (column, row) = (0, row + 1);
            foreach (var _ in animation)
            {
                if (column == columns)
                    (column, row) = (0, row + 1);
                places.Add(new(column++ * width + left + 4, row * height + top + 4));
            }
        }

        using var surface = SKSurface.Create(new SKImageInfo(columns * width, (row + 1) * height));
        surface.Canvas.Clear(Palette.Grass);
        foreach (var (place, frame) in places.Zip(frames))
            Draw(surface.Canvas, picture, frame.Numbers, place);
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(file, data.ToArray());
    }

    static void Draw(SKCanvas canvas, SKImage picture, int[] n, SKPoint pivot)
    {
        var width = Math.Abs(n[2]);
        canvas.Save();
        // The pivot counts from the left edge as drawn, also in a mirrored frame, so the move is
        // the same for both.
        canvas.Translate(pivot.X - n[4], pivot.Y - n[5]);
        // Flips about the frame's own middle, which keeps it in the same rectangle.
        if (n[2] < 0)
            canvas.Scale(-1, 1, width / 2f, 0);
        canvas.DrawImage(picture, SKRect.Create(n[0], n[1], width, n[3]), SKRect.Create(width, n[3]), SKSamplingOptions.Default);
        canvas.Restore();
    }
}
