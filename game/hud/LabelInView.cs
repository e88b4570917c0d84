using Skirmora.SwarmLogic;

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

    /// <summary>The share of its way that the label covers in a second, at first.</summary>
    const float Haste = 10;

    /// <summary>All that are in view. Each gives way to those before it.</summary>
    static readonly List<LabelInView> Labels = [];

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
        var way = FindWay(swarm, screen, camera, canvas, label.LocalScale.X);
        if (!IsOwn)
            way += GiveWay(canvas.ToPixel(Vector2.Zero) + way, Room * canvas.PixelsPerUnit * label.LocalScale.X, screen);
        way /= canvas.PixelsPerUnit;
        label.Place = Vector2.Lerp(label.Place, new(way.X, -way.Y), Math.Min(1, Haste * Time.Delta));
    }

    /// <summary>How many pixels the label has to go to the right and down. It never leaves the swarm.</summary>
    static Vector2 FindWay(SwarmController swarm, SwarmIndicatorController screen, Camera camera, Canvas canvas, float scale)
    {
        var (corner, middle, radius) = (canvas.ToPixel(Corner * scale), canvas.ToPixel(Vector2.Zero), swarm.GetRadius());
        var farthest = camera.ToScreen(swarm.GetSwarmPosition() + new Vector3(radius, 0, -radius));
        // An army whose middle is off the screen has an indicator instead as soon as only its last soldiers are left to carry the label.
        if (!screen.WithinCameraArea(camera, swarm.GetSwarmPosition()))
            farthest.Y -= middle.Y - corner.Y;
        return screen.FindWayOut(corner, farthest);
    }

    /// <summary>How many pixels the label has to go aside. It doesn't go far: in a crowd some touch nevertheless.</summary>
    Vector2 GiveWay(Vector2 middle, Vector2 room, SwarmIndicatorController screen)
    {
        var way = screen.FindWayOffIndicators(middle, room, swarm!.GetGroupId());
        var isLater = false;
        foreach (var other in Labels)
        {
            isLater |= other == this;
            if (other != this && (!isLater || other.IsOwn))
                way += FindWayOff(middle + way - other.Canvas.ToPixel(other.Label.Place), room);
        }
        return Vector2.Clamp(way, -room, room);
    }

    /// <summary>The shortest way on which two things come apart.</summary>
    /// <param name="away">How far the one that moves lies from the other.</param>
    /// <param name="room">How far it has to, to one side or upwards.</param>
    internal static Vector2 FindWayOff(Vector2 away, Vector2 room)
    {
        var missing = room - Vector2.Abs(away);
        return missing.X <= 0 || missing.Y <= 0 ? Vector2.Zero
            : missing.X < missing.Y ? new(MathF.CopySign(missing.X, away.X), 0)
            : new(0, MathF.CopySign(missing.Y, away.Y));
    }
}
