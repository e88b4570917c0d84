using System.Globalization;
using System.Numerics;

namespace Skirmora.Art;

/// <summary>An island's coast line in world units: x to the right, y up the map. Runs clockwise.</summary>
/// <param name="isJagged">Whether it runs roughly straight from corner to corner instead of in curves.</param>
sealed class Coast(bool isJagged, params Vector2[] corners)
{
    /// <summary>How far a steep shore reaches down the picture.</summary>
    public float Drop { get; init; }

    /// <summary>The approximate distance between two points of the line.</summary>
    const float Spacing = 3;

    public Vector2[] Line { get; } = [.. Enumerable.Range(0, corners.Length).SelectMany(corner => Side(corners, corner, isJagged))];

    /// <summary>The line moved outwards, with slow waves along it so that no band follows the coast like a ruler.</summary>
    public Vector2[] Moved(float distance, float waves)
    {
        var moved = Line.Select((point, i) =>
        {
            var along = Vector2.Normalize(Next(Line, i, 1) - Next(Line, i, -1));
            var turn = i * MathF.Tau / Line.Length;
            var wave = MathF.Sin(7 * turn + distance) + .6f * MathF.Sin(12 * turn + 2 * distance)
                + .4f * MathF.Sin(19 * turn + 5 * distance);
            return point + new Vector2(-along.Y, along.X) * (distance + waves * wave);
        }).ToArray();
        // In narrow bays and around capes the bands would get sharp corners.
        for (var pass = 0; pass < 2 * MathF.Abs(distance); pass++)
            moved = [.. moved.Select((point, i) => (Next(moved, i, -1) + 2 * point + Next(moved, i, 1)) / 4)];
        return moved;
    }

    /// <summary>Writes the coast line for the rules of the game.</summary>
    public void Write(string file)
    {
        var points = Line.Select(point => string.Create(CultureInfo.InvariantCulture, $"[{point.X:0.0}, {point.Y:0.0}]"));
        var rows = points.Chunk(10).Select(row => "    " + string.Join(", ", row));
        var drop = Drop.ToString(CultureInfo.InvariantCulture);
        File.WriteAllText(file, $"{{\n  \"drop\": {drop},\n  \"coast\": [\n{string.Join(",\n", rows)}\n  ]\n}}\n");
    }

    /// <summary>The points from one corner up to the next.</summary>
    static IEnumerable<Vector2> Side(Vector2[] corners, int corner, bool isStraight)
    {
        Vector2 a = Next(corners, corner, -1), b = corners[corner], c = Next(corners, corner, 1), d = Next(corners, corner, 2);
        var steps = (int)MathF.Ceiling(Vector2.Distance(b, c) / Spacing);
        for (var step = 0; step < steps; step++)
        {
            var t = (float)step / steps;
            yield return isStraight ? Vector2.Lerp(b, c, t) + Jag(step) : Curve(a, b, c, d, t);
        }
    }

    /// <summary>Keeps a steep coast from looking cut with a knife.</summary>
    static Vector2 Jag(int step) => new(MathF.Sin(step * 2.3f), MathF.Sin(step * 5.1f));

    /// <summary>A Catmull-Rom curve from b to c.</summary>
    static Vector2 Curve(Vector2 a, Vector2 b, Vector2 c, Vector2 d, float t) =>
        .5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);

    static Vector2 Next(Vector2[] closedLine, int i, int steps) => closedLine[(i + steps + closedLine.Length) % closedLine.Length];
}
