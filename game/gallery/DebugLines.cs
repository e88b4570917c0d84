/*
 * Listens for debug lines while active, and turns each into a flat sprite in the current scene
 * that is destroyed after the requested seconds.
 */
namespace Skirmora;

/// <summary>Draws the game's debug lines on the ground, using long, thin sprites.</summary>
sealed class DebugLines : Component
{
    const float Width = 1.5f;

    protected override void Activated() => Hear(DebugController.OnLineDrawn, Show);

    void Show(Vector3 from, Vector3 to, Color color, float seconds)
    {
        var (way, needle) = (to - from, new Sprite("ground/heading") { Lies = true, Color = color });
        // Stretch is a factor, hence the division: a line of length 6 stretches a picture of
        // height 2 threefold.
        needle.Stretch = new Vector2(Width, way.Length()) / needle.Picture!.Size;
        var line = new SceneObject("line") { LocalPosition = (from + to) / 2, LocalAngle = way.Angle(), Components = { needle } };
        Scenes.Current.Add(line);
        line.Destroy(seconds);
    }
}
