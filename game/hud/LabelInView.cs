namespace Skirmora.UI;

/// <summary>
/// Keeps a swarm's label where it can be read: out from under the panels at the top of the screen, for as long as the swarm can carry it
/// there, and beside other labels and the indicators. The player's own label gives way to nobody.
/// </summary>
public sealed class LabelInView : Component, IFrame
{
    /// <summary>The upper left corner of a label, from its middle.</summary>
    static readonly Vector2 Corner = new(-100, 64);

    /// <summary>Two labels whose middles lie so far apart, to one side or upwards, don't touch.</summary>
    static readonly Vector2 Room = new(190, 90);

    /// <summary>So far a label goes out of the way.</summary>
    const float Farthest = 130;

    /// <summary>The share of its way that the label covers in a second, at first.</summary>
    const float Haste = 10;

    /// <summary>All that are in view. Each gives way to those before it.</summary>
    static readonly List<LabelInView> Labels = [];

    /// <summary>Where other things are that a label has to avoid, in pixels.</summary>
    static readonly List<Vector2> Taken = [];

    static readonly Vector2[] Directions = [-Vector2.UnitY, Vector2.UnitY, -Vector2.UnitX, Vector2.UnitX];

    SwarmController? swarm;

    Element Label => (Element)Object;
    Canvas Canvas => Label.GetInParents<Canvas>()!;
    bool IsOwn => swarm is { IsOwnPlayerSwarm: true };

    protected override void Activated()
    {
        swarm = Object.GetInParents<SwarmController>();
        Labels.Add(this);
    }

    protected override void Deactivated() => Labels.Remove(this);

    void IFrame.Frame()
    {
        if (swarm == null || SwarmIndicatorController.Instance is not { } screen || Camera.Main is not { } camera)
            return;
        var (label, canvas) = (Label, Canvas);
        // In a closer view than that of the smallest army it doesn't grow with the soldiers.
        label.LocalScale = new(Math.Min(1, camera.Size / Balancing.Instance.DefaultZoom[0]));
        var way = FindWayOut(swarm, screen, camera, canvas, label.LocalScale.X);
        if (!IsOwn)
            way += GiveWay(canvas.ToPixel(Vector2.Zero) + way, canvas.PixelsPerUnit * label.LocalScale.X, screen);
        way /= canvas.PixelsPerUnit;
        label.Place = Vector2.Lerp(label.Place, new(way.X, -way.Y), Math.Min(1, Haste * Time.Delta));
    }

    /// <summary>How many pixels the label has to go to the right and down from under the panels. It never leaves the swarm.</summary>
    static Vector2 FindWayOut(SwarmController swarm, SwarmIndicatorController screen, Camera camera, Canvas canvas, float scale)
    {
        var (corner, middle, radius) = (canvas.ToPixel(Corner * scale), canvas.ToPixel(Vector2.Zero), swarm.GetRadius());
        var farthest = camera.ToScreen(swarm.GetSwarmPosition() + new Vector3(radius, 0, -radius));
        // An army whose middle is off the screen has an indicator instead as soon as only its last soldiers are left to carry the label.
        if (!screen.WithinCameraArea(camera, swarm.GetSwarmPosition()))
            farthest.Y -= middle.Y - corner.Y;
        return screen.FindWayOut(corner, farthest);
    }

    /// <summary>How many pixels the label has to go aside. It doesn't go far: in a crowd some touch nevertheless.</summary>
    /// <param name="unit">Pixels for one unit of the label.</param>
    Vector2 GiveWay(Vector2 middle, float unit, SwarmIndicatorController screen)
    {
        Taken.Clear();
        screen.CollectIndicators(Taken, exceptOf: swarm!.GetGroupId());
        var isLater = false;
        foreach (var other in Labels)
        {
            isLater |= other == this;
            if (other != this && (!isLater || other.IsOwn))
                Taken.Add(other.Canvas.ToPixel(other.Label.Place));
        }
        var shortest = new Vector2(float.PositiveInfinity);
        foreach (var direction in Directions)
            if (FindWayAside(direction, middle, Room * unit) is var way && way.LengthSquared() < shortest.LengthSquared())
                shortest = way;
        var farthest = new Vector2(Farthest * unit);
        return Vector2.Clamp(shortest, -farthest, farthest);
    }

    /// <summary>How far the label has to go in a direction until it touches nothing.</summary>
    static Vector2 FindWayAside(Vector2 direction, Vector2 middle, Vector2 room)
    {
        // Who gives way to one may come in the way of another.
        const int attempts = 2;
        var way = Vector2.Zero;
        for (var i = 0; i < attempts; i++)
            foreach (var place in Taken)
            {
                var away = middle + way - place;
                if (Math.Abs(away.X) < room.X && Math.Abs(away.Y) < room.Y)
                    way += direction * (Vector2.Dot(Vector2.Abs(direction), room) - Vector2.Dot(direction, away));
            }
        return way;
    }
}
