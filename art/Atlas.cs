using System.Text;
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Collects the frames of one sheet, draws them at one scale and packs them into one picture with its JSON.</summary>
sealed class Atlas(string name, int scale) : IDisposable
{
    const int MaxSize = 4096;

    readonly List<Frame> frames = [];
    readonly Dictionary<string, (Frame Frame, bool Mirrored)> names = [];

    /// <summary>World units that a figure covers in one cycle of an animation, by the animation's name.</summary>
    public Dictionary<string, float> Strides { get; } = [];

    /// <summary>For sheets of the plain size.</summary>
    public int PixelsPerUnit { get; set; } = Sheet.PixelsPerUnit;

    /// <summary>
    /// Pixels between frames. Anything that is also seen from far away needs more, because small sizes mix neighbouring pixels.
    /// </summary>
    public int Room { get; set; } = 2;

    /// <summary>
    /// Edges get 32 shades instead of 256: on flat colours nobody sees the difference, and the file is a third smaller. Soft light would show steps.
    /// </summary>
    public bool FewShades { get; set; }

    /// <summary>Adds a frame. It is drawn with its pivot at (0, 0), inside the bounds, and trimmed.</summary>
    public void Add(string name, SKRectI bounds, Action<SKCanvas> draw) => Add(name, new Frame(name, bounds, draw, Trim: true));

    /// <summary>Adds a frame drawn with a brush for outlines of that width.</summary>
    public void Add(string name, SKRectI bounds, float outline, Action<Brush> draw) => Add(name, bounds, canvas =>
    {
        using var brush = new Brush(canvas, outline);
        draw(brush);
    });

    /// <summary>Adds a frame that keeps its full bounds: a tile, or with borders a picture that stretches between them.</summary>
    public void AddWhole(string name, SKRectI bounds, Action<SKCanvas> draw, SKRectI? borders = null) =>
        Add(name, new Frame(name, bounds, draw, Trim: false, borders));

    /// <summary>Gives a frame a second name, under which it may be drawn mirrored.</summary>
    public void Share(string name, string frame, bool mirrored = false) =>
        names.Add(name, (names[frame].Frame, names[frame].Mirrored ^ mirrored));

    void Add(string name, Frame frame)
    {
        names.Add(name, (frame, false));
        frames.Add(frame);
    }

    public void Write(string picture, string json)
    {
        Parallel.ForEach(frames, frame => frame.Render(scale));
        var size = Pack();
        using (var page = Paint(size))
        using (var file = File.Create(picture))
            page.PeekPixels().Encode(file, new SKPngEncoderOptions(SKPngEncoderFilterFlags.None, 9));
        File.WriteAllText(json, Json());
    }

    public void Dispose() => frames.ForEach(frame => frame.Dispose());

    /// <summary>Lays the frames out in rows, the tallest first, on a page that is about square.</summary>
    SKSizeI Pack()
    {
        var area = frames.Sum(frame => (double)(frame.Width + Room) * (frame.Height + Room));
        var width = Math.Min(MaxSize, Math.Max(frames.Max(frame => frame.Width), (int)Math.Ceiling(Math.Sqrt(area) * 1.01)));
        int x = 0, y = 0, rowHeight = 0;
        foreach (var frame in frames.OrderByDescending(frame => frame.Height).ThenByDescending(frame => frame.Width))
        {
            if (x + frame.Width > width)
                (x, y, rowHeight) = (0, y + rowHeight + Room, 0);
            frame.Place = new(x, y);
            x += frame.Width + Room;
            rowHeight = Math.Max(rowHeight, frame.Height);
        }
        return y + rowHeight <= MaxSize ? new(width, y + rowHeight)
            : throw new InvalidOperationException($"The sheet '{name}' would be {width}x{y + rowHeight} pixels.");
    }

    SKBitmap Paint(SKSizeI size)
    {
        var page = new SKBitmap(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(page);
        foreach (var frame in frames)
            canvas.DrawBitmap(frame.Pixels, frame.Place, SKSamplingOptions.Default);
        if (FewShades)
            RoundShades(page.GetPixelSpan());
        return page;
    }

    static void RoundShades(Span<byte> pixels)
    {
        foreach (ref var part in pixels)
            part = (byte)Math.Min(255, (part + 4) / 8 * 8);
    }

    string Json()
    {
        var text = new StringBuilder($"{{\n  \"pixelsPerUnit\": {PixelsPerUnit * scale},\n");
        if (Strides.Count > 0)
            text.Append($"  \"strides\": {{ {string.Join(", ", Strides.Select(stride => $"\"{stride.Key}\": {stride.Value}"))} }},\n");
        var lines = names.Select(entry => $"    \"{entry.Key}\": [{string.Join(", ", entry.Value.Frame.Numbers(scale, entry.Value.Mirrored))}]");
        return text.Append("  \"frames\": {\n").AppendJoin(",\n", lines).Append("\n  }\n}\n").ToString();
    }
}
