using System.Text.Json;

namespace Skirmora.Engine;

/// <summary>All pictures of the sprite sheets by name. Only the window knows which texture belongs to a sheet.</summary>
public static class Pictures
{
    const string DoubleSize = "@2x";

    static readonly Dictionary<string, Picture> All = [];
    static readonly Dictionary<string, Picture[]> Animations = [];
    static readonly Dictionary<string, float> Strides = [];
    static readonly HashSet<string> Reported = [];

    static Pictures()
    {
        Load();
        Content.FolderChanged += Load;
    }

    /// <summary>Stands in for every picture that doesn't exist. It has no sheet: the window draws a conspicuous square instead.</summary>
    public static Picture Missing { get; } = new("missing", "", new(0, 0, 16, 16), false, new(8, 8), null, 16, null);

    /// <summary>All names, for tools and tests that look at every picture.</summary>
    public static IEnumerable<string> Names => All.Keys;

    /// <summary>The picture of that name, or <see cref="Missing"/>, which is logged once for each name.</summary>
    public static Picture Find(string name)
    {
        if (All.TryGetValue(name, out var picture))
            return picture;
        if (Reported.Add(name))
            Log.Warning($"Picture '{name}' not found.");
        return Missing;
    }

    /// <inheritdoc cref="Find(string)"/>
    public static Picture Find(Identifier name) => Find(Identifier.Of(name));

    /// <summary>The picture of that name, or null if there is none. Logs nothing.</summary>
    public static Picture? TryFind(string name) => All.GetValueOrDefault(name);

    /// <summary>The pictures NAME/0, NAME/1 and so on; a picture without a number is an animation with one frame.</summary>
    public static Picture[] Frames(string name)
    {
        if (Animations.TryGetValue(name, out var frames))
            return frames;
        var found = new List<Picture>();
        while (All.TryGetValue($"{name}/{found.Count}", out var frame))
            found.Add(frame);
        return Animations[name] = found.Count > 0 ? [.. found] : [Find(name)];
    }

    /// <summary>World units that a figure covers in one cycle of an animation such as "soldier/run"; 0 if it stands still.</summary>
    public static float Stride(string animation) => Strides.GetValueOrDefault(animation);

    static void Load()
    {
        All.Clear();
        Animations.Clear();
        Strides.Clear();
        Reported.Clear();
        var sheets = Content.List("sprites", ".json").Select(file => file[..^".json".Length]).ToHashSet();
        foreach (var sheet in sheets.Where(sheet => !sheet.EndsWith(DoubleSize)))
        {
            var doubles = sheets.Contains(sheet + DoubleSize) ? Read(sheet + DoubleSize, []) : [];
            foreach (var picture in Read(sheet, doubles).Values)
                if (!All.TryAdd(picture.Name, picture))
                    Log.Error($"Picture '{picture.Name}' is both in '{All[picture.Name].Sheet}' and in '{sheet}'.");
        }
    }

    static Dictionary<string, Picture> Read(string sheet, Dictionary<string, Picture> doubles)
    {
        try
        {
            using var json = JsonDocument.Parse(Content.ReadText(sheet + ".json")!);
            if (json.RootElement.TryGetProperty("strides", out var strides))
                foreach (var stride in strides.EnumerateObject())
                    Strides[stride.Name] = stride.Value.GetSingle();
            var pixelsPerUnit = json.RootElement.GetProperty("pixelsPerUnit").GetSingle();
            return json.RootElement.GetProperty("frames").EnumerateObject()
                .Select(frame => Read(frame.Name, frame.Value, sheet, pixelsPerUnit, doubles.GetValueOrDefault(frame.Name)))
                .ToDictionary(picture => picture.Name);
        }
        catch (Exception error)
            when (error is JsonException or KeyNotFoundException or InvalidOperationException or IndexOutOfRangeException)
        {
            Log.Error($"The sheet '{sheet}' can't be read: {error.Message}");
            return [];
        }
    }

    /// <summary>
    /// The numbers are x, y, width (negative if mirrored), height, pivot x and y, then the four borders if the picture can be stretched.
    /// </summary>
    static Picture Read(string name, JsonElement numbers, string sheet, float pixelsPerUnit, Picture? twiceAsLarge)
    {
        var width = Number(2);
        Borders? borders = numbers.GetArrayLength() > 6 ? new(Number(6), Number(7), Number(8), Number(9)) : null;
        return new(name, sheet, new(Number(0), Number(1), Math.Abs(width), Number(3)), width < 0, new(Number(4), Number(5)),
            borders, pixelsPerUnit, twiceAsLarge);

        int Number(int index) => numbers[index].GetInt32();
    }
}
