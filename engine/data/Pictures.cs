using System.Text.Json.Nodes;

namespace Skirmora.Engine;

/// <summary>All pictures of the sprite sheets by name. Which texture a sheet is, only the window knows.</summary>
public static class Pictures
{
    const string DoubleSize = "@2x";

    static readonly Dictionary<string, Picture[]> Animations = [];
    static Dictionary<string, Picture>? all;

    static Pictures() => Content.FolderChanged += () =>
    {
        all = null;
        Animations.Clear();
    };

    /// <summary>Stands in for every picture that doesn't exist. It has no sheet: the window draws a square that nobody overlooks.</summary>
    public static Picture Missing { get; } = new("missing", "", new(0, 0, 16, 16), false, new(8, 8), null, 16, null);

    static Dictionary<string, Picture> All => all ??= Load();

    /// <summary>The picture of that name, or <see cref="Missing"/>, which is logged once a name.</summary>
    public static Picture Find(string name)
    {
        if (All.TryGetValue(name, out var picture))
            return picture;
        Log.Warning($"Picture '{name}' not found.");
        return All[name] = Missing;
    }

    /// <summary>The pictures NAME/0, NAME/1 and so on; a picture without a number is an animation of one.</summary>
    public static Picture[] Frames(string name)
    {
        if (Animations.TryGetValue(name, out var frames))
            return frames;
        var found = new List<Picture>();
        while (All.TryGetValue($"{name}/{found.Count}", out var frame))
            found.Add(frame);
        return Animations[name] = found.Count > 0 ? [.. found] : [Find(name)];
    }

    static Dictionary<string, Picture> Load()
    {
        var pictures = new Dictionary<string, Picture>();
        var sheets = Content.List("sprites", ".json").Select(file => file[..^".json".Length]).ToHashSet();
        foreach (var sheet in sheets.Where(sheet => !sheet.EndsWith(DoubleSize)))
        {
            var doubles = sheets.Contains(sheet + DoubleSize) ? Read(sheet + DoubleSize, []).ToDictionary(picture => picture.Name) : [];
            foreach (var picture in Read(sheet, doubles))
                if (!pictures.TryAdd(picture.Name, picture))
                    Log.Error($"Picture '{picture.Name}' is both in '{pictures[picture.Name].Sheet}' and in '{sheet}'.");
        }
        return pictures;
    }

    static IEnumerable<Picture> Read(string sheet, Dictionary<string, Picture> doubles)
    {
        var json = Content.ReadJson(sheet + ".json");
        var pixelsPerUnit = json.Float("pixelsPerUnit", 1);
        foreach (var (name, numbers) in json.Object("frames") ?? [])
        {
            // x, y, width (negative when mirrored), height, pivot x and y; of a picture that stretches also its four borders.
            int[] n = [.. (numbers as JsonArray ?? []).Select(number => number.AsInt())];
            if (n.Length is 6 or 10)
                yield return new(name, sheet, new(n[0], n[1], Math.Abs(n[2]), n[3]), n[2] < 0, new(n[4], n[5]),
                    n.Length == 10 ? new(n[6], n[7], n[8], n[9]) : null, pixelsPerUnit, doubles.GetValueOrDefault(name));
            else
                Log.Error($"Picture '{name}' in '{sheet}' has {n.Length} numbers, not 6 or 10.");
        }
    }
}
