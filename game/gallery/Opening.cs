namespace Skirmora;

/// <summary>The scene behind the first screen: armies on their way over the island.</summary>
public static class Opening
{
    public const string Name = "Opening";

    public static IEnumerable<SceneObject> Build()
    {
        yield return new SceneObject("camera") { LocalPosition = new(0, 21, -20), Components = { new Camera { Size = 34 } } };
        yield return Lying("ground/volcano-island", 0, 0);
        yield return Swarm("blue", Color.Of(0xAAC8F0), 24, new(-25, 0, -10), new(20, 0, 20), new(-30, 0, 25));
        yield return Swarm("red", Color.Of(0xB93A32), 16, new(25, 0, 10), new(-20, 0, -20), new(30, 0, -25));
        yield return Standing("tree/fir/0", 0, 0);
        yield return Standing("tree/leaf/0", 10, 12);
    }

    static SceneObject Lying(string picture, float x, float z) =>
        new(picture) { LocalPosition = new(x, 0, z), Components = { new Sprite(picture) { Lies = true } } };

    static SceneObject Standing(string picture, float x, float z) =>
        new(picture) { LocalPosition = new(x, 0, z), Components = { new Sprite(picture) } };

    static SceneObject Swarm(string army, Color color, int count, params Vector3[] way)
    {
        var march = new March(Figure.Find($"soldier/{army}"), count, 9, way);
        return new SceneObject($"{army} swarm")
        {
            LocalPosition = way[^1],
            Components = { new Glider(), march, new Ring { Radius = march.Radius + 2, Width = 0.35f, Color = color, Fill = color.WithAlpha(0.15f) } },
        };
    }
}
