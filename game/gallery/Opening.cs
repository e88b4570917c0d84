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
            new("gulls") { Components = { new Gulls(new(135, 105)) } },
            .. Things(),
            .. Armies(),
        ];
    }

    static IEnumerable<SceneObject> Things() =>
    [
        Standing("volcano", 27, -43, scale: 0.8f),
        new("camp fire") { LocalPosition = new(-60, 0, -50), Components = { new Sprite(), new PictureLoop("effect/fire", 10) } },
        Standing("camp", -66, -43),
        Standing("treasure", 30, -74),
        Standing("longship", 20, -101),
        Standing("shrine/full", -68, -76),
        .. Grove("fir", -72, -24, 12, 9),
        .. Grove("fir", 6, -24, 9, 7),
        .. Grove("leaf", -86, -78, 4, 5),
        .. Grove("leaf", 44, -72, 4, 5),
        .. Grove("palm", 36, -92, 3, 5),
        .. Grove("palm", -52, -92, 3, 5),
    ];

    static IEnumerable<SceneObject> Armies()
    {
        // Seconds for one round of the oval. Its far side lies behind the title.
        const float round = 40.4f;
        (string Name, uint Color, int Soldiers, string Hero)[] armies =
        [
            ("blue", 0xAAC8F0, 26, "nurgrim"), ("red", 0xB93A32, 20, "mjolnar"), ("yellow", 0xF8BE16, 12, "voodoo"),
            ("purple", 0x7C5CFF, 18, "bjoern"), ("green", 0x28783C, 9, "teleporter"), ("orange", 0xFF7900, 22, "terror-goat"),
            ("cyan", 0x36D8C6, 14, "nurgrim"), ("pink", 0xD21E6E, 18, "mjolnar"),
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
        new March(Figure.Find(figure), count, Speed, middle: new(-22, 0, -33), radii: new(75, 33)).Ahead(ahead);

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
        {
            var away = Places.InCircle(radius);
            var tree = Standing($"tree/{kind}", x + away.X, z + away.Y);
            tree.Add(new Foliage(tree.Get<Sprite>()!));
            yield return tree;
        }
    }
}
