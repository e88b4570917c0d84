namespace Skirmora.Bench;

/// <summary>Walks back and forth between the borders of the field.</summary>
sealed class Walker(Vector2 field, Vector2 velocity) : Component, IStep
{
    public void Step()
    {
        var place = Object.LocalPosition;
        if (MathF.Abs(place.X) > field.X / 2)
            velocity.X = MathF.CopySign(velocity.X, -place.X);
        if (MathF.Abs(place.Z) > field.Y / 2)
            velocity.Y = MathF.CopySign(velocity.Y, -place.Z);
        var way = new Vector3(velocity.X, 0, velocity.Y);
        Object.LocalPosition = place + way * Time.Step;
        Object.LocalAngle = float.RadiansToDegrees(MathF.Atan2(way.X, way.Z));
    }
}
