using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Paints everything that grounds are made of. Lengths are in world units, y runs down the picture.</summary>
/// <param name="area">The area where things are scattered.</param>
sealed class GroundPainter(Brush brush, Coast coast, SKRect area)
{
    readonly Random random = new(7);

    /// <summary>Fills the island's outline, enlarged by this distance (or made smaller, if it is negative), and clips further details to it.</summary>
    /// <param name="down">How far the band is moved down the picture: the part that shows below the next one looks like a step in the ground.</param>
    /// <param name="blades">The length of the grass that hangs over the edge.</param>
    public void Land(float distance, float waves, SKColor colour, float down = 0, float blades = 0, Action? details = null)
    {
        using var path = Band(distance, waves, down);
        if (blades > 0)
            Fringe(path, blades, colour);
        brush.Fill(path, colour);
        if (details != null)
            brush.Inside(path, details);
    }

    /// <summary>Broken lines of foam that run along the coast.</summary>
    public void Surf(float distance, float waves, float width, SKColor colour)
    {
        using var path = Band(distance, waves, 0);
        using var measure = new SKPathMeasure(path);
        using var crests = new SKPathBuilder();
        for (var at = 0f; at < measure.Length; at += 4 + 9 * random.NextSingle())
        {
            var length = 3 + 9 * random.NextSingle();
            measure.GetSegment(at, Math.Min(at + length, measure.Length), crests, startWithMoveTo: true);
            at += length;
        }
        using var lines = crests.Detach();
        brush.Line(lines, colour, width);
    }

    SKPath Band(float distance, float waves, float down) =>
        Shapes.Rounded([.. coast.Moved(distance, waves).Select(point => new SKPoint(point.X, down - point.Y))]);

    /// <summary>Tufts of grass along a line, the same each time, so that they can be drawn again as their own shadow.</summary>
    void Fringe(SKPath edge, float length, SKColor colour)
    {
        var chance = new Random(3);
        using var measure = new SKPathMeasure(edge);
        using var tufts = new SKPathBuilder();
        for (var at = 0f; at < measure.Length; at += length * (1 + 1.6f * chance.NextSingle()))
            for (var blade = -1; blade <= 1; blade++)
            {
                measure.GetPositionAndTangent(Math.Clamp(at + blade * length * .45f, 0, measure.Length), out var root, out var along);
                SKPoint outwards = new(along.Y, -along.X);
                var tip = length * (blade == 0 ? 1 : .6f) * (.8f + .4f * chance.NextSingle());
                tufts.MoveTo(root.Along(along, -length * .5f));
                tufts.QuadTo(root.Along(outwards, tip * .7f), root.Along(outwards, tip).Along(along, blade * length * .4f));
                tufts.QuadTo(root.Along(outwards, tip * .4f).Along(along, length * .4f), root.Along(along, length * .5f));
                tufts.Close();
            }
        using var fringe = tufts.Detach();
        brush.Fill(fringe, colour);
    }

    /// <summary>Colours the land along a steep shore: its inner edge follows every corner of the line.</summary>
    public void Rim(float width, SKColor colour)
    {
        using var path = Shapes.Polygon(coast.Line.Select(point => new SKPoint(point.X, -point.Y)));
        brush.Inside(path, () => brush.Line(path, colour, 2 * width));
    }

    /// <summary>Soft patches in another tone, wider than high, that keep their distance from each other.</summary>
    public void Blotches(int count, float smallest, float largest, params SKColor[] tones)
    {
        var taken = new List<(SKPoint Centre, float Radius)>();
        for (var tries = 0; tries < count * 8 && taken.Count < count; tries++)
        {
            var centre = AnyPoint();
            var radius = smallest + (largest - smallest) * MathF.Pow(random.NextSingle(), 2);
            if (taken.Any(other => SKPoint.Distance(other.Centre, centre) < (other.Radius + radius) * .95f))
                continue;
            taken.Add((centre, radius));
            using var blotch = Shapes.Patch(random, centre, radius, radius * .62f);
            brush.Fill(blotch, tones[taken.Count % tones.Length]);
        }
    }

    /// <summary>Trodden paths through places of the map, with frayed edges.</summary>
    public void Trails(float width, SKColor colour, params SKPoint[][] ways)
    {
        var seed = random.Next();
        SKPath[] paths = [.. ways.Select(Way)];
        foreach (var path in paths)
            Tread(path, width + 1.1f, colour.Times(.86f), new Random(seed));
        foreach (var path in paths)
            Tread(path, width, colour, new Random(seed));
        foreach (var path in paths)
        {
            Gravel(path, width, colour.Times(.9f));
            path.Dispose();
        }
    }

    void Tread(SKPath way, float width, SKColor colour, Random chance)
    {
        brush.Line(way, colour, width);
        using var measure = new SKPathMeasure(way);
        for (var at = 0f; at < measure.Length; at += 2)
        {
            measure.GetPosition(at, out var middle);
            var away = Shapes.Polar(360 * chance.NextSingle(), width * .2f);
            using var fray = Shapes.Patch(chance, middle + away, width * .5f, width * .4f);
            brush.Fill(fray, colour);
        }
    }

    void Gravel(SKPath way, float width, SKColor colour)
    {
        using var measure = new SKPathMeasure(way);
        for (var at = 0f; at < measure.Length; at += 1.6f * random.NextSingle())
        {
            measure.GetPosition(at, out var middle);
            var place = middle + Shapes.Polar(360 * random.NextSingle(), width * .45f * random.NextSingle());
            brush.Oval(place, .25f + .5f * random.NextSingle(), .2f + .2f * random.NextSingle(), colour);
        }
    }

    /// <summary>Flat stones laid along a path through places of the map.</summary>
    public void Slabs(SKColor colour, SKColor edge, params SKPoint[] places)
    {
        using var way = Way(places);
        using var measure = new SKPathMeasure(way);
        for (var at = 0f; at < measure.Length; at += 3.6f)
        {
            measure.GetPosition(at, out var middle);
            middle += Shapes.Polar(360 * random.NextSingle(), .7f);
            var seed = random.Next();
            using var lower = Shapes.Patch(new Random(seed), middle + new SKPoint(0, .35f), 1.9f, 1.45f);
            brush.Fill(lower, edge);
            using var upper = Shapes.Patch(new Random(seed), middle, 1.9f, 1.45f);
            brush.Fill(upper, colour);
        }
    }

    /// <summary>A crack in the rock that tapers off at its last place.</summary>
    public void Crack(SKColor colour, params SKPoint[] places)
    {
        for (var i = 1; i < places.Length; i++)
        {
            var (from, to) = (Down(places[i - 1]), Down(places[i]));
            brush.Line($"M{from.X},{from.Y} L{to.X},{to.Y}", colour, 1.1f * (places.Length - i) / places.Length);
        }
    }

    /// <summary>An uneven patch around a place of the map.</summary>
    public void Patch(float x, float z, float radius, SKColor colour)
    {
        using var patch = Shapes.Patch(random, new(x, -z), radius, radius);
        brush.Fill(patch, colour);
    }

    /// <summary>A smooth line along three or more places of the map.</summary>
    static SKPath Way(SKPoint[] places)
    {
        using var way = new SKPathBuilder();
        way.MoveTo(Down(places[0]));
        for (var i = 1; i < places.Length - 1; i++)
        {
            var (corner, next) = (Down(places[i]), Down(places[i + 1]));
            way.QuadTo(corner, i == places.Length - 2 ? next : new((corner.X + next.X) / 2, (corner.Y + next.Y) / 2));
        }
        return way.Detach();
    }

    static SKPoint Down(SKPoint place) => new(place.X, -place.Y);

    /// <summary>Tufts of three blades each; they grow in groups, so that the meadow has thick and bare places.</summary>
    public void Tufts(int count, params SKColor[] colours)
    {
        for (var company = 0; count > 0; company++)
        {
            var (middle, turn) = (AnyPoint(), 360 * random.NextSingle());
            for (var size = random.Next(1, 12); size > 0; size--, count--)
                Tuft(middle + Shapes.Polar(turn + size * 137.5f, 2.3f * MathF.Sqrt(size)), colours[company % colours.Length]);
        }
    }

    void Tuft(SKPoint at, SKColor colour)
    {
        var height = .8f + .6f * random.NextSingle();
        brush.Line($"""
            M{at.X},{at.Y} m-.7,{-height * .8f} l.4,{height * .8f}
            m.3,{-height} v{height} m.75,{-height * .7f} l-.45,{height * .7f}
            """, colour, .3f);
    }

    /// <summary>Short ripples left by wind and water, in sand or below the shallows.</summary>
    public void Ripples(int count, SKColor colour)
    {
        for (var i = 0; i < count; i++)
        {
            var at = AnyPoint();
            var half = 1 + 1.4f * random.NextSingle();
            brush.Line($"M{at.X - half},{at.Y} q{half * .5f},-.7 {half},0 t{half},0", colour, .28f);
        }
    }

    /// <summary>Flowers in groups of five, each group in one colour.</summary>
    public void Flowers(int groups, SKColor shade, params SKColor[] colours)
    {
        for (var group = 0; group < groups; group++)
        {
            var centre = AnyPoint();
            for (var flower = 0; flower < 5; flower++)
            {
                var at = centre + new SKPoint(4 * random.NextSingle(), 3 * random.NextSingle());
                brush.Oval(at + new SKPoint(.1f, .14f), .38f, .34f, shade);
                brush.Oval(at, .36f, .32f, colours[group % colours.Length]);
                brush.Oval(at, .13f, .11f, Palette.Gold);
            }
        }
    }

    public void Pebbles(int count, SKColor colour)
    {
        for (var i = 0; i < count; i++)
            brush.Oval(AnyPoint(), .22f + .28f * random.NextSingle(), .18f + .12f * random.NextSingle(), colour);
    }

    SKPoint AnyPoint() => new(area.Left + area.Width * random.NextSingle(), area.Top + area.Height * random.NextSingle());
}
