namespace Skirmora;

/// <summary>The scene behind the first screen: armies on their way over the island.</summary>
public static class Opening
{
    public const string Name = "Opening";

    const string Island = "ground/volcano-island";

    /// <summary>Of all who march, in units a second.</summary>
    const float Speed = 9;

    static readonly Burst Smoke = new("effect/smoke")
    {
        Rate = 1.6f,
        Duration = 1,
        Loops = true,
        Life = new(3, 4.5f),
        Radius = 2,
        Rise = new(3, 5),
        Speed = new(0, 1),
        Size = new(1.6f, 2.6f),
        EndSize = 2.2f,
        Color = Color.White.WithAlpha(0.7f),
    };

    static readonly Burst Embers = new("effect/spark")
    {
        Rate = 7,
        Duration = 1,
        Loops = true,
        Life = new(0.8f, 1.6f),
        Radius = 2,
        Rise = new(5, 10),
        Speed = new(1, 4),
        Gravity = 9,
        Size = new(0.5f, 1),
        EndSize = 0.3f,
        Color = Color.Of(0xFFB347),
        Glows = true,
    };

    static readonly Burst Dust = new("effect/dust")
    {
        Rate = 9,
        Duration = 1,
        Loops = true,
        Life = new(0.5f, 0.9f),
        Radius = 7,
        Rise = new(0.5f, 1.5f),
        Size = new(0.5f, 0.9f),
        Color = Color.White.WithAlpha(0.8f),
    };

    /// <summary>Everywhere the same island.</summary>
    static readonly Dice Places = new(11);

    public static IEnumerable<SceneObject> Build()
    {
        Places.Seed(11);
        return
        [
            new("camera") { LocalPosition = new(0, 21, -56 - 20), Components = { new Camera { Size = 35 } } },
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
        new("crater") { LocalPosition = new(4, 24.5f, -38.1f), Components = { new Particles(Smoke), new Particles(Embers) } },
        new("camp fire") { LocalPosition = new(-39, 0, -41), Components = { new Sprite(), new PictureLoop("effect/fire", 10) } },
        Standing("camp", -47, -38),
        Standing("rune-stone/on", 47, -36),
        Standing("treasure", 49, -68),
        new("longship") { LocalPosition = new(37, 0, -99), Components = { new Sprite("longship"), new Afloat() } },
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
        // Seconds for one round of the oval.
        const float round = 18.6f;
        (string Name, uint Color, int Soldiers, string Hero)[] armies =
        [
            ("blue", 0xAAC8F0, 26, "nurgrim"), ("red", 0xB93A32, 20, "mjolnar"), ("yellow", 0xF8BE16, 12, "voodoo"),
            ("purple", 0x7C5CFF, 18, "bjoern"), ("green", 0x28783C, 9, "teleporter"),
        ];
        for (var i = 0; i < armies.Length; i++)
        {
            var (name, color, soldiers, hero) = armies[i];
            var ahead = round * i / armies.Length;
            var swarm = March($"soldier/{name}", soldiers, ahead);
            yield return Swarm(swarm, Color.Of(color));
            yield return new(hero) { Components = { new Glider(), March($"hero/{hero}", 1, ahead + (swarm.Radius + 2.5f) / Speed) } };
        }
    }

    static March March(string figure, int count, float ahead) =>
        new March(Figure.Find(figure), count, Speed, middle: new(2, 0, -46), radii: new(34, 18)).Ahead(ahead);

    static SceneObject Swarm(March march, Color color) => new("swarm")
    {
        Components =
        {
            new Glider(), march, new Particles(Dust) { Order = -1 },
            new Ring { Radius = march.Radius + 2, Width = 0.4f, Color = color, Fill = color.WithAlpha(0.15f) },
        },
    };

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
}
