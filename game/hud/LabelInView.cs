using Skirmora.SwarmLogic;

namespace Skirmora.UI;

/// <summary>Keeps a swarm's label below the panels at the top of the screen, for as long as the swarm reaches below them.</summary>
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
        label.Place = new(0, float.Lerp(label.Place.Y, -way, Math.Min(1, Haste * Time.Delta)));
    }

    /// <summary>How many pixels the label has to go down.</summary>
    static float FindWay(SwarmController swarm, SwarmIndicatorController screen, Camera camera, Canvas canvas)
    {
        var (corner, middle) = (canvas.ToPixel(Corner), canvas.ToPixel(Vector2.Zero));
        var nearEdge = camera.ToScreen(swarm.GetSwarmPosition() - new Vector3(0, 0, swarm.GetRadius()));
        var way = screen.GetLowestCovered(corner) - corner.Y;
        // On the last few soldiers a label looks lost. An indicator takes its place, unless the army's middle is still in view.
        if (middle.Y + way > nearEdge.Y && !screen.WithinCameraArea(camera, swarm.GetSwarmPosition()))
            return 0;
        return Math.Clamp(way, 0, Math.Max(0, nearEdge.Y - corner.Y));
    }
}
