namespace Skirmora.UI;

/// <summary>The meadow on which films play, and below it what is said.</summary>
public sealed class FilmStage : Element
{
    /// <summary>The figures stand so much larger than in battle.</summary>
    const float Zoom = 2.5f;

    static readonly Color Grass = Color.Of(0x7CB54B), OwnRing = Color.Of(0x2F7BEA), EnemyRing = Color.Of(0xD83F36);

    /// <summary>What grows there, the farthest first.</summary>
    static readonly (string Picture, Vector2 Place)[] Plants =
    [
        ("ground/clearing/0", new(-150, 40)), ("ground/shade/1", new(120, -50)), ("ground/clearing/2", new(170, 60)),
        ("rock/1", new(205, 84)), ("tree/leaf/1", new(-236, 60)), ("tree/fir/2", new(130, 76)), ("flower/0", new(-40, 84)), ("grass/1", new(30, 70)),
        ("grass/0", new(-120, 76)), ("flower/1", new(214, -6)), ("grass/2", new(-206, -56)), ("grass/1", new(160, -62)),
    ];

    readonly Element field = new("field") { LocalScale = new(Zoom) };
    readonly Caption line = new("", 40) { Anchor = Spot.Bottom, Place = new(0, 14), Size = new(1180, 60) };
    readonly Film film;

    public FilmStage(Film film) : base("stage")
    {
        this.film = film;
        (Stretch, Clips) = (Vector2.One, true);
        Children.Add(new Image { Stretch = Vector2.One, Color = Grass });
        Children.Add(field);
        Children.Add(new Image { Anchor = Spot.Bottom, Stretch = Vector2.UnitX, Size = new(0, 86), Color = Color.Black.WithAlpha(0.45f) });
        Children.Add(line);
        foreach (var (picture, place) in Plants)
            Put(picture, place);
    }

    /// <summary>Sends the player's army onto the stage.</summary>
    public FilmTroop SendOwn(int size, Vector2 place) => Send(PlayerColors.ColorNames[PlayerColors.OwnColorId].ToLowerInvariant(), size, place, OwnRing);

    /// <summary>Sends another army, which looks to the left.</summary>
    public FilmTroop SendEnemy(int size, Vector2 place) =>
        Send(PlayerColors.ColorNames[PlayerColors.OwnColorId] == "Red" ? "blue" : "red", size, place, EnemyRing);

    FilmTroop Send(string color, int size, Vector2 place, Color ring)
    {
        var troop = new FilmTroop(color, size, looksRight: ring == OwnRing, ring) { Element = { Place = place } };
        field.Children.Add(troop);
        return troop;
    }

    /// <summary>Lets trees grow. One can look through those that stand before an army.</summary>
    public void Plant(float alpha, params ReadOnlySpan<Vector2> places)
    {
        foreach (var place in places)
            Put("tree/leaf/0", place).Alpha = alpha;
    }

    Image Put(string picture, Vector2 place)
    {
        var plant = new Image(picture) { IsFigure = true, Size = Vector2.Zero, Place = place };
        field.Children.Add(plant);
        return plant;
    }

    /// <summary>Says one of the film's lines.</summary>
    public void Say(int number) => line.Says($"{film.Key}.{number}");
}
