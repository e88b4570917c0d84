namespace Skirmora.UI;

/// <summary>The stage for a video: a meadow, with a line of text below it.</summary>
public sealed class FilmStage : Element
{
    /// <summary>How much larger the figures are than in battle.</summary>
    const float Zoom = 2;

    const float SecondsOfACard = 3;

    static readonly Color OwnRing = Color.Of(0x2F7BEA), EnemyRing = Color.Of(0xD83F36);

    /// <summary>The plants that grow on the meadow.</summary>
    static readonly (string Picture, Vector2 Place)[] Plants =
    [
        ("rock/1", new(196, 66)), ("flower/0", new(-150, 56)), ("tree/fir/2", new(262, 44)), ("flower/1", new(30, 62)),
        ("tree/leaf/1", new(-268, 40)), ("tree/fir/0", new(292, 22)), ("flower/0", new(226, -66)), ("flower/1", new(-246, -70)),
    ];

    readonly Element field = new("field") { LocalScale = new(Zoom) };
    readonly Caption line = new("", 42) { Anchor = Spot.Bottom, Place = new(0, 16), Size = new(1160, 60) };
    readonly Film film;

    public FilmStage(Film film) : base("stage")
    {
        this.film = film;
        (Stretch, Clips) = (Vector2.One, true);
        Children.Add(new Image("film/meadow"));
        Children.Add(field);
        Children.Add(new Image { Anchor = Spot.Bottom, Stretch = Vector2.UnitX, Size = new(0, 88), Color = Tone.Ink.WithAlpha(0.62f) });
        Children.Add(line);
        foreach (var (picture, place) in Plants)
            Put(picture, place);
    }

    /// <summary>Puts the player's army on the stage.</summary>
    public FilmTroop SendOwn(int size, Vector2 place) => Send(PlayerColors.PictureNames[PlayerColors.OwnColorId], size, place, OwnRing);

    /// <summary>Puts an enemy army on the stage, facing left.</summary>
    public FilmTroop SendEnemy(int size, Vector2 place) =>
        Send(PlayerColors.ColorNames[PlayerColors.OwnColorId] == "Red" ? "blue" : "red", size, place, EnemyRing);

    FilmTroop Send(string color, int size, Vector2 place, Color ring)
    {
        var troop = new FilmTroop(color, size, looksRight: ring == OwnRing, ring) { Element = { Place = place } };
        field.Children.Add(troop);
        PutInDepth(troop);
        return troop;
    }

    /// <summary>Plants trees.</summary>
    public Element[] Plant(params Vector2[] places) => [.. places.Select(place => Put("tree/leaf/0", place))];

    /// <summary>Shows the card that is being used.</summary>
    public void Use(ActiveSkillType skill)
    {
        var card = new CardFace { Anchor = Spot.TopRight, Place = new(-44, -34), LocalScale = Vector3.Zero }.Show(skill, Texts.Get($"Skill.{skill}"), 1, 1, 1);
        card.HideAmount();
        Children.Add(card);
        card.ScaleTo(0.8f, 0.3f).Eased(Ease.OutBack);
        card.FadeTo(0, 0.4f).After(SecondsOfACard);
    }

    Image Put(string picture, Vector2 place)
    {
        var plant = new Image(picture) { IsFigure = true, Size = Vector2.Zero, Place = place };
        field.Children.Add(plant);
        PutInDepth(plant);
        return plant;
    }

    /// <summary>Updates an element's place in the drawing order, so that nearer elements cover those farther away.</summary>
    public static void PutInDepth(Element thing)
    {
        var index = thing.Parent!.Children.Count(other => other != thing && other is Element { Place.Y: var y } && y > thing.Place.Y);
        if (thing.SiblingIndex != index)
            thing.SiblingIndex = index;
    }

    /// <summary>Shows one of the video's lines of text.</summary>
    public void Say(int number) => line.Says($"{film.Key}.{number}");
}
