namespace Skirmora.Desktop;

/// <summary>Draws polygons on canvases, as triangles that meet in the middle. Their sides fade over a pixel, or they would look jagged.</summary>
sealed class PolygonPainter(Batch batch)
{
    public void Paint(Polygon polygon, Canvas canvas, float alpha)
    {
        var plane = Plane.Of(polygon, canvas);
        Tint tint = polygon.Color.WithAlpha(polygon.Color.A * alpha / 255);
        var middle = polygon.Extent / 2;
        for (var i = 0; i < polygon.Distances.Length; i++)
        {
            var (from, to) = (plane.At(Corner(i)), plane.At(Corner((i + 1) % polygon.Distances.Length)));
            var quad = batch.Next(null);
            quad[0] = At(plane.At(middle), tint);
            quad[1] = At(from, tint);
            quad[2] = quad[3] = At(to, tint);
            var along = (to - from) / Math.Max(1e-3f, (to - from).Length());
            var outward = new Vector2(along.Y, -along.X);
            var side = batch.Next(null);
            (side[0], side[1]) = (At(from, tint), At(to, tint));
            (side[2], side[3]) = (At(to + outward, default), At(from + outward, default));
        }

        // On a plane, y goes down the screen.
        Vector2 Corner(int corner) => middle + polygon.CornerAt(corner) * new Vector2(1, -1);

        static Corner At(Vector2 pixel, Tint tint) => new(pixel, 0, Desktop.Corner.NoTexture, tint, default);
    }
}
