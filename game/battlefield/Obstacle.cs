namespace Skirmora.Environments;

/// <summary>A circle that swarms walk around. It never moves.</summary>
/// <remarks>Its object needs a volume on the layer "Obstacle", so that taps and free soldiers can detect it.</remarks>
public sealed class Obstacle(float radius) : Component
{
    public const string Tag = "Obstacle";

    Vector3 transformPosition;

    protected override void Created() => (Object.Tag, transformPosition) = (Tag, Object.Position);

    public float GetRadius() => radius;
    public Vector3 GetPosition() => transformPosition;
}
