using Skirmora.Environments;

namespace Skirmora;

/// <summary>The scene behind the first screen: armies on their way over the island.</summary>
public static class Opening
{
    public const string Name = "Opening";

    const string Island = "volcano-island";
    const string Ground = "ground/" + Island;

    /// <summary>Of all who march, in units a second.</summary>
    const float Speed = 9;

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
            new("camera") { LocalPosition = new(-22, 21, -60 - 20), Components = { new Camera { Size = 35 } } },
            new("ground") { Components = { new Sprite(Ground) { Lies = true, Order = -10 } } },
            new("sea") { Components = { new Sea(Ground, Coast.Read(Island), Color.Of(0x2E9BC7)) } },
            .. Things(),
            .. Armies(),
        ];
    }

    static IEnumerable<SceneObject> Things() =>
    [
        Standing("volcano", -20, -34, scale: 0.8f),
        new("camp fire") { LocalPosition = new(-61, 0, -45), Components = { new Sprite(), new PictureLoop("effect/fire", 10) } },
        Standing("camp", -69, -42),
        Standing("rune-stone/on", 25, -40),
        Standing("treasure", 27, -70),
        Standing("longship", 20, -101),
        Standing("shrine/full", -69, -70),
        Standing("rock/0", 0, -47),
        .. Grove("fir", -64, -20, 12, 9),
        .. Grove("fir", 18, -20, 12, 9),
        .. Grove("leaf", -80, -54, 4, 5),
        .. Grove("leaf", 36, -54, 4, 5),
        .. Grove("palm", 36, -92, 3, 5),
        .. Grove("palm", -52, -92, 3, 5),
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
        new March(Figure.Find(figure), count, Speed, middle: new(-20, 0, -50), radii: new(34, 18)).Ahead(ahead);

    static SceneObject Swarm(March march, Color color) => new("swarm")
    {
        Components =
        {
            new Glider(), march, new Particles(Dust) { Order = -1 },
            new Ring { Radius = march.Radius + 2, Width = 0.4f, Color = color, Fill = color.WithAlpha(0.15f) },
        },
    };

    static SceneObject Standing(string picture, float x, float z, float scale = 1)
    {
        var thing = Scenery.Build(picture, Places);
        (thing.LocalPosition, thing.LocalScale) = (new(x, 0, z), new(scale));
        return thing;
    }

    /// <summary>Trees of one kind around a place.</summary>
    static IEnumerable<SceneObject> Grove(string kind, float x, float z, int count, float radius)
    {
        for (var i = 0; i < count; i++)
            if (Places.InCircle(radius) is var away)
                yield return Standing($"tree/{kind}", x + away.X, z + away.Y);
    }
}
