using System.Globalization;

namespace Skirmora.Desktop;

/// <summary>A stretch of text that looks the same throughout. Anything that isn't set comes from the label.</summary>
readonly record struct Run(string Text, Color? Color = null, float? Size = null)
{
    /// <summary>Splits a text at its markup. Anything that only looks like markup stays in the text.</summary>
    public static List<Run> Read(string text)
    {
        var runs = new List<Run>();
        var colors = new Stack<Color>();
        var sizes = new Stack<float>();
        var start = 0;
        for (var open = text.IndexOf('<'); open >= 0; open = text.IndexOf('<', open + 1))
        {
            var close = text.IndexOf('>', open);
            var run = new Run(text[start..open], Top(colors), Top(sizes));
            if (close < 0 || !Follow(text.AsSpan((open + 1)..close), colors, sizes))
                continue;
            runs.Add(run);
            start = close + 1;
        }
        runs.Add(new(text[start..], Top(colors), Top(sizes)));
        return runs;
    }

    static T? Top<T>(Stack<T> values) where T : struct => values.TryPeek(out var value) ? value : null;

    static bool Follow(ReadOnlySpan<char> mark, Stack<Color> colors, Stack<float> sizes)
    {
        const string color = "color=#", size = "size=";
        if (mark is "/color")
            return colors.TryPop(out _);
        if (mark is "/size")
            return sizes.TryPop(out _);
        if (mark.StartsWith(color) && uint.TryParse(mark[color.Length..], NumberStyles.AllowHexSpecifier, null, out var rgb))
            colors.Push(Engine.Color.Of(rgb));
        else if (mark.StartsWith(size) && float.TryParse(mark[size.Length..], CultureInfo.InvariantCulture, out var units))
            sizes.Push(units);
        else
            return false;
        return true;
    }
}
