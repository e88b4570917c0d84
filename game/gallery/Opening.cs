namespace Skirmora;

/// <summary>The scene behind the first screen: armies on their way over the island.</summary>
public static class Opening
{
    public const string Name = "Opening";

    const string Island = "ground/volcano-island";

    /// <summary>Everywhere the same island.</summary>
    static readonly Dice Places = new(11);

    public static IEnumerable<SceneObject> Build()
    {
        Places.Seed(11);
        return
        [
            new("camera") { LocalPosition = new(0, 21, -50 - 20), Components = { new Camera { Size = 31 } } },
            new("ground") { Components = { new Sprite(Island) { Lies = true, Order = -10 } } },
            new("sea") { Components = { new Sea(Island, Coast.Read("maps/island-coast.json")) } },
            new("music") { Components = { new Tune("sounds/island-calm.ogg") } },
            .. Scenery(),
            .. Armies(),
        ];
    }

    static IEnumerable<SceneObject> Scenery() =>
    [
        Standing("volcano", 3, -38),
        Standing("camp", -47, -38),
        Standing("rune-stone/on", 47, -36),
        Standing("treasure", 49, -68),
        Standing("longship", 4, -88),
        Standing("shrine/full", -47, -66),
        Standing("rock/0", 22, -43),
        .. Grove("fir", -42, -16, 12, 9),
        .. Grove("fir", 40, -16, 12, 9),
        .. Grove("leaf", -58, -50, 4, 5),
        .. Grove("leaf", 58, -50, 4, 5),
        .. Grove("palm", 30, -80, 3, 5),
        .. Grove("palm", -30, -80, 3, 5),
    ];

    static IEnumerable<SceneObject> Armies()
    {
        const float lap = 18.4f;
        (string Name, uint Color, int Soldiers)[] armies =
            [("blue", 0xAAC8F0, 26), ("red", 0xB93A32, 20), ("yellow", 0xF8BE16, 12), ("purple", 0x7C5CFF, 18), ("green", 0x28783C, 9)];
        for (var i = 0; i < armies.Length; i++)
            yield return Swarm(armies[i].Name, Color.Of(armies[i].Color), armies[i].Soldiers, lap * i / armies.Length);
    }

    static SceneObject Standing(string picture, float x, float z) =>
        new(picture) { LocalPosition = new(x, 0, z), Components = { new Sprite(picture) } };

    /// <summary>Trees of one kind around a place.</summary>
    static IEnumerable<SceneObject> Grove(string kind, float x, float z, int count, float radius)
    {
        for (var i = 0; i < count; i++)
        {
            var away = Places.InCircle(radius);
            yield return Standing($"tree/{kind}/{Places.Int(0, kind == "fir" ? 4 : kind == "leaf" ? 3 : 2)}", x + away.X, z + away.Y);
        }
    }

    static SceneObject Swarm(string army, Color color, int soldiers, float ahead)
    {
        var march = new March(Figure.Find($"soldier/{army}"), soldiers, speed: 9, middle: new(2, 0, -46), radii: new(34, 18)).Ahead(ahead);
        return new($"{army} swarm")
        {
            Components = { new Glider(), march, new Ring { Radius = march.Radius + 2, Width = 0.4f, Color = color, Fill = color.WithAlpha(0.15f) } },
        };
    }
}
