namespace Skirmora.UI;

/// <summary>Shows the player's army in a small picture while the screen follows the army's goat.</summary>
public sealed class PictureInPictureCamera : Widget, ILateFrame
{
    /// <summary>The margin around the army, and half the minimum height of the view, in world units.</summary>
    const float Margin = 5, Least = 13;

    /// <summary>The width of the frame, in canvas units.</summary>
    const float Rim = 8;

    readonly WorldView view = new("army") { Stretch = Vector2.One, Size = new(-2 * Rim, -2 * Rim), IsActiveSelf = false };
    readonly Element picture = new("picture in picture") { Size = new(330, 230), IsActiveSelf = false };

    protected override Element Compose()
    {
        picture.Children.Add(new Image { Stretch = Vector2.One, Size = view.Size, Color = new Camera().Background });
        picture.Children.Add(view);
        picture.Children.Add(new Image("panel/view") { Stretch = Vector2.One });
        return new("army's picture") { Size = picture.Size, Children = { picture } };
    }

    void ILateFrame.LateFrame()
    {
        var army = SwarmGroupController.Instance;
        var isShown = army is { GroupTerrorGoat.IsExploded: false } && army.IsAlive();
        view.IsActiveSelf = picture.IsActiveSelf = isShown;
        if (!isShown)
            return;
        view.Center = army!.GroupCenter;
        view.HalfHeight = Math.Max(Least, Margin + ReachOf(army));
    }

    /// <summary>The distance from the army's middle to its farthest soldier.</summary>
    static float ReachOf(SwarmGroupController army)
    {
        var (reach, swarms) = (0f, army.GetSwarms());
        for (var i = 0; i < swarms.Count; i++)
            reach = Math.Max(reach, Vector3.Distance(swarms[i].GetSwarmPosition(), army.GroupCenter) + swarms[i].GetRadius());
        return reach;
    }
}
