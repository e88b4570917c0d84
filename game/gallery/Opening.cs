namespace Skirmora;

/// <summary>The scene behind the menu, in which armies march across the island of the next battle.</summary>
public static class Opening
{
    public const string Name = "Opening";

    /// <summary>The speed of all marching armies, in units per second.</summary>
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

    public static IEnumerable<SceneObject> Build() =>
    [
        new("camera") { LocalPosition = new(0, 21, -20), Components = { new Camera { Size = 35 } } },
        new("island") { Components = { new MenuIsland() } },
        .. Armies(),
    ];

    static IEnumerable<SceneObject> Armies()
    {
        // How many seconds a lap around the oval takes. The oval's far side is behind the title, and its near side is above the menu's figures.
        const float round = 39.8f;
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
        new March(Figure.Find(figure), count, Speed, middle: new(0, 0, 27), radii: new(75, 33)) { Bend = 18 }.Ahead(ahead);

    static SceneObject Swarm(March march, Color color) => new("swarm")
    {
        Components =
        {
            new Glider(), march, new Particles(Dust) { Order = -1 },
            new Ring { Radius = march.Radius + 2, Width = 0.4f, Color = color, Fill = color.WithAlpha(0.15f) },
        },
    };
}
