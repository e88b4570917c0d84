using Skirmora.SwarmLogic;

namespace Skirmora.UI;

/// <summary>Keeps a swarm's label out from under the panels at the top of the screen, for as long as the swarm can carry it there.</summary>
public sealed class LabelInView : Component, IFrame
{
    /// <summary>The upper left corner of a label, from its middle.</summary>
    static readonly Vector2 Corner = new(-100, 64);

    /// <summary>The share of its way that the label covers in a second, at first.</summary>
    const float Haste = 10;

    SwarmController? swarm;

    protected override void Activated() => swarm = Object.GetInParents<SwarmController>();

    void IFrame.Frame()
    {
        if (swarm == null || SwarmIndicatorController.Instance is not { } screen || Camera.Main is not { } camera)
            return;
        var label = (Element)Object;
        var canvas = label.GetInParents<Canvas>()!;
        var way = FindWay(swarm, screen, camera, canvas) / canvas.PixelsPerUnit;
        label.Place = Vector2.Lerp(label.Place, new(way.X, -way.Y), Math.Min(1, Haste * Time.Delta));
    }

    /// <summary>How many pixels the label has to go to the right and down. It never leaves the swarm.</summary>
    static Vector2 FindWay(SwarmController swarm, SwarmIndicatorController screen, Camera camera, Canvas canvas)
    {
        var (corner, middle, radius) = (canvas.ToPixel(Corner), canvas.ToPixel(Vector2.Zero), swarm.GetRadius());
        var farthest = camera.ToScreen(swarm.GetSwarmPosition() + new Vector3(radius, 0, -radius));
        // An army whose middle is off the screen has an indicator instead as soon as only its last soldiers are left to carry the label.
        if (!screen.WithinCameraArea(camera, swarm.GetSwarmPosition()))
            farthest.Y -= middle.Y - corner.Y;
        return screen.FindWayOut(corner, farthest);
    }
}
