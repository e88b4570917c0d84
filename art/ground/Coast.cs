using System.Globalization;
using System.Numerics;

namespace Skirmora.Art;

/// <summary>The island's coast line in world units: x to the right, y up the map. Runs clockwise.</summary>
static class Coast
{
    const int StepsBetweenCorners = 6;

    static readonly Vector2[] Corners =
    [
        new(-121, 6), new(-110, 40), new(-84, 60), new(-64, 85), new(-30, 93), new(-4, 82), new(24, 84), new(54, 94), new(86, 79),
        new(101, 50), new(116, 28), new(124, 0), new(113, -31), new(93, -48), new(85, -73), new(56, -91), new(25, -85), new(1, -73),
        new(-24, -81), new(-56, -94), new(-87, -76), new(-99, -46), new(-121, -26),
    ];

    public static readonly Vector2[] Line = [.. Smoothed()];

    /// <summary>The line moved outwards, with slow waves along it so that no band follows the coast like a ruler.</summary>
    public static Vector2[] Moved(float distance, float waves, int seed)
    {
        var moved = Line.Select((point, i) =>
        {
            var along = Vector2.Normalize(Next(Line, i, 1) - Next(Line, i, -1));
            var turn = i * MathF.Tau / Line.Length;
            var wave = MathF.Sin(7 * turn + seed) + .6f * MathF.Sin(12 * turn + 2 * seed) + .4f * MathF.Sin(19 * turn + 5 * seed);
            return point + new Vector2(-along.Y, along.X) * (distance + waves * wave);
        }).ToArray();
        // Narrow bays would give the outer bands sharp corners.
        for (var pass = 0; pass < MathF.Abs(distance); pass++)
            moved = [.. moved.Select((point, i) => (Next(moved, i, -1) + 2 * point + Next(moved, i, 1)) / 4)];
        return moved;
    }

    /// <summary>Writes the coast line for the rules of the game.</summary>
    public static void Write(string file)
    {
        var points = Line.Select(point => string.Create(CultureInfo.InvariantCulture, $"[{point.X:0.0}, {point.Y:0.0}]"));
        var rows = points.Chunk(10).Select(row => "    " + string.Join(", ", row));
        File.WriteAllText(file, $"{{\n  \"coast\": [\n{string.Join(",\n", rows)}\n  ]\n}}\n");
    }

    static IEnumerable<Vector2> Smoothed()
    {
        for (var i = 0; i < Corners.Length; i++)
            for (var step = 0; step < StepsBetweenCorners; step++)
                yield return Curve(i, (float)step / StepsBetweenCorners);
    }

    /// <summary>A Catmull-Rom curve through the corners.</summary>
    static Vector2 Curve(int corner, float t)
    {
        Vector2 a = Next(Corners, corner, -1), b = Corners[corner], c = Next(Corners, corner, 1), d = Next(Corners, corner, 2);
        return .5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);
    }

    static Vector2 Next(Vector2[] closedLine, int i, int steps) => closedLine[(i + steps + closedLine.Length) % closedLine.Length];
}
