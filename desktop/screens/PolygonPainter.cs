namespace Skirmora.Desktop;

/// <summary>Draws polygons on canvases, as triangles that meet in the middle.</summary>
sealed class PolygonPainter(Batch batch)
{
    public void Paint(Polygon polygon, Canvas canvas, float alpha)
    {
        var plane = Plane.Of(polygon, canvas);
        Tint tint = polygon.Color.WithAlpha(polygon.Color.A * alpha / 255);
        var middle = polygon.Extent / 2;
        for (var i = 0; i < polygon.Distances.Length; i++)
        {
            var quad = batch.Next(null);
            quad[0] = At(middle);
            quad[1] = At(Corner(i));
            quad[2] = quad[3] = At(Corner((i + 1) % polygon.Distances.Length));
        }

        // Planes count down the screen.
        Vector2 Corner(int corner) => middle + polygon.CornerAt(corner) * new Vector2(1, -1);

        Corner At(Vector2 place) => new(plane.At(place), 0, Desktop.Corner.NoTexture, tint, default);
    }
}
