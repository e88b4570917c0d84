using Rectangle = Microsoft.Xna.Framework.Rectangle;

namespace Skirmora.Desktop;

/// <summary>Draws the world, as the camera sees it or as a canvas shows it.</summary>
sealed class WorldPainter(Batch batch, Textures textures)
{
    /// <summary>Above this magnification, pictures are taken from the sheets of double size.</summary>
    const float SharpFrom = 1.15f;

    float pixelsPerUnit;
    Vector3 center;

    public void Paint(Camera camera)
    {
        pixelsPerUnit = camera.PixelsPerUnit;
        center = camera.Center;
        batch.Begin(scale: Vector2.One / camera.Reach, origin: Vector2.Zero);
        foreach (var visual in Visuals.InView)
            Draw(visual);
        batch.Flush();
    }

    /// <summary>Draws a canvas's view of the world into these pixels of the screen.</summary>
    public void Paint(WorldView view, Camera camera, Rectangle pixels)
    {
        pixelsPerUnit = pixels.Height / (2 * view.HalfHeight);
        center = camera.Center;
        var screen = new Vector2(Screen.Width, Screen.Height);
        var middle = new Vector2(pixels.Center.X, screen.Y - pixels.Center.Y) + Camera.ToView(center - view.Center) * pixelsPerUnit;
        batch.Begin(scale: new Vector2(2 * pixelsPerUnit) / screen, origin: 2 * middle / screen - Vector2.One, isWindowed: true);
        foreach (var visual in view.Seen)
            Draw(visual);
        batch.Flush();
    }

    /// <summary>Draws a visual. If that fails, only this visual is missing.</summary>
    void Draw(Visual visual)
    {
        try
        {
            switch (visual)
            {
                case Sprite sprite:
                    Draw(sprite);
                    break;
                case Ring ring:
                    Draw(ring);
                    break;
                case Particles particles:
                    Draw(particles);
                    break;
            }
        }
        catch (Exception fault)
        {
            Faults.Report($"{visual.GetType().Name} on '{visual.Object.Name}'", fault);
        }
    }

    /// <summary>The texture for a picture, in double size if it appears large enough.</summary>
    TexturePart Find(Picture picture, Vector2 side)
    {
        var magnification = side.Length() * pixelsPerUnit / picture.Source.Width;
        return magnification > SharpFrom ? textures.FindSharpPart(picture) : textures.FindPart(picture);
    }

    void Draw(Sprite sprite)
    {
        if (sprite.Picture is { } picture && sprite.Color.A > 0)
            Draw(Find(picture, sprite.Area.Across), sprite.Area, sprite.Color, sprite.Flash, sprite.Dissolved);
    }

    void Draw(TexturePart part, in ViewArea area, Tint tint, Tint flash = default, float dissolved = 0)
    {
        var corner = area.Corner + area.Across * part.Start.X + area.Down * part.Start.Y;
        var across = area.Across * part.Extent.X;
        var down = area.Down * part.Extent.Y;
        var quad = batch.Next(part.Texture, dissolved > 0);
        quad[0] = new(corner, dissolved, part.From, tint, flash);
        quad[1] = new(corner + across, dissolved, new(part.To.X, part.From.Y), tint, flash);
        quad[2] = new(corner + across + down, dissolved, part.To, tint, flash);
        quad[3] = new(corner + down, dissolved, new(part.From.X, part.To.Y), tint, flash);
    }

    void Draw(Ring ring)
    {
        var (corner, across, down) = ring.Area;
        var line = ring.Width / ring.Radius;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(ring.Object.Angle));
        var front = line * ring.Front * new Vector2(sin, -cos);
        Tint color = ring.Color, fill = ring.Fill;
        var quad = batch.Next(null);
        quad[0] = CornerAt(corner, new(-1, -1));
        quad[1] = CornerAt(corner + across, new(1, -1));
        quad[2] = CornerAt(corner + across + down, new(1, 1));
        quad[3] = CornerAt(corner + down, new(-1, 1));

        Corner CornerAt(Vector2 place, Vector2 side) =>
            new(place, -Math.Clamp(line + Vector2.Dot(front, side), 1e-3f, 1), side, color, fill);
    }

    void Draw(Particles particles)
    {
        var glows = particles.Burst.Glows;
        foreach (ref readonly var particle in particles.Flying)
        {
            var picture = particles.PictureAt(particle.Age);
            Tint tint = particles.ColorAt(particle.Age);
            var area = ViewArea.Of(picture, Camera.ToView(particle.Position - center), new(particle.Size), particle.Roll, particles.Lies);
            Draw(Find(picture, area.Across), area, glows ? tint.AsGlow() : tint);
        }
    }
}
