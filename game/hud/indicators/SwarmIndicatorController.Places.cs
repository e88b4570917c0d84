namespace Skirmora.UI;

// Calculates where indicators belong on the screen.
public sealed partial class SwarmIndicatorController
{
    /// <summary>The distance that indicators keep from the edges of the screen, in units.</summary>
    const float BorderOffset = 50, BorderOffsetOfEmojis = 150;

    /// <summary>Whether the camera shows this point.</summary>
    public bool IsWithingCameraBounds(Vector3 worldPosition) => Camera.Main?.Sees(worldPosition) == true;

    /// <summary>The screen position of a point on the ground, measured from the lower left corner.</summary>
    Vector2 GetScreenPoint(Camera camera, Vector3 point) => Area.GetInParents<Canvas>()!.ToPoint(camera.ToScreen(point)) + Area.Extent / 2;

    /// <summary>Whether one of the army's labels is visible, even if the army's middle is off the screen.</summary>
    static bool ShowsLabel(int groupId)
    {
        if (SwarmsController.Instance?.GetSwarmGroupByID(groupId) is not { } army)
            return false;
        foreach (var swarm in army.GetSwarms())
            if (swarm.Display.HasLabelInView)
                return true;
        return false;
    }

    bool WithinCameraArea(Vector2 place) =>
        place.X > BorderOffset && place.X < Area.Extent.X - BorderOffset && place.Y > BorderOffset && place.Y < Area.Extent.Y - BorderOffset;

    /// <summary>Puts an indicator on the edge that is nearest to its target, and turns its arrow towards it.</summary>
    void PointAt(SwarmIndicator indicator, Vector2 place, float border)
    {
        var (least, most) = (new Vector2(border), Area.Extent - new Vector2(border));
        var wasHidden = !indicator.IsActiveSelf;
        indicator.IsActiveSelf = true;
        indicator.SetScreenPosition(Vector2.Clamp(place, least, most), instant: wasHidden);
        indicator.UpdateIndicatorDirection(GetOffscreenTargetDirection(place, least, most));
    }

    static TargetDirection GetOffscreenTargetDirection(Vector2 place, Vector2 least, Vector2 most) =>
        (Side(place.X, least.X, most.X), Side(place.Y, least.Y, most.Y)) switch
        {
            (0, 1) => TargetDirection.Top,
            (1, 1) => TargetDirection.TopRight,
            (1, 0) => TargetDirection.Right,
            (1, -1) => TargetDirection.BottomRight,
            (0, -1) => TargetDirection.Bottom,
            (-1, -1) => TargetDirection.BottomLeft,
            (-1, 0) => TargetDirection.Left,
            (-1, 1) => TargetDirection.TopLeft,
            _ => TargetDirection.None,
        };

    static int Side(float value, float least, float most) => value > most ? 1 : value < least ? -1 : 0;
}
