namespace Skirmora.UI;

/// <summary>An army in a film. Whoever moves it lets it run; else it stands, strikes, falls or cheers.</summary>
public sealed class FilmTroop : Widget, IFrame
{
    /// <summary>Units of the stage between neighbours, and how far the ground is foreshortened.</summary>
    const float Distance = 12, Flatness = 0.75f;

    const float SecondsOfAFight = 1.2f, SecondsSeenFallen = 1.6f, UnitsPerWorldUnit = 16;

    readonly record struct Soldier(Image Image, int Offset)
    {
        /// <summary>The moment at which he falls.</summary>
        public float FallsAt { get; init; } = float.PositiveInfinity;
    }

    readonly Figure figure;
    readonly Soldier[] soldiers;
    readonly Image ring;
    readonly Caption count;
    string animation = "idle";
    Vector2 before;
    int facing;
    float clock, run;

    /// <param name="color">One of the armies' colours.</param>
    public FilmTroop(string color, int size, bool looksRight, Color mark)
    {
        figure = Figure.Find($"soldier/{color}");
        facing = looksRight ? 2 : 6;
        var radius = Distance * MathF.Sqrt(size) + 12;
        ring = new("ground/ring") { Size = new Vector2(2, 2 * Flatness) * radius, Color = mark };
        count = new($"{size}", 20) { Place = new(0, radius * Flatness + 36), Size = new(60, 24) };
        soldiers = [.. Enumerable.Range(0, size).Select(PlaceOf).OrderByDescending(place => place.Y)
            .Select((place, i) => new Soldier(new() { IsFigure = true, Size = Vector2.Zero, Place = place }, i * 5))];
    }

    /// <summary>They stand like the seeds of a sunflower.</summary>
    static Vector2 PlaceOf(int number)
    {
        const float goldenAngle = 2.39996f;
        var (sin, cos) = MathF.SinCos(number * goldenAngle);
        return Distance * MathF.Sqrt(number + 0.5f) * new Vector2(cos, sin * Flatness);
    }

    protected override Element Compose()
    {
        var troop = new Element("troop") { Children = { ring } };
        foreach (var soldier in soldiers)
            troop.Children.Add(soldier.Image);
        troop.Children.Add(count);
        return troop;
    }

    protected override void Activated()
    {
        before = Element.Place;
        Show();
    }

    /// <summary>Runs there.</summary>
    public Tween Go(Vector2 place, float seconds) => Element.MoveTo(place, seconds).Eased(Ease.Linear);

    public void Leave() => IsShown = false;

    public void Cheer() => animation = "collect";

    /// <summary>Strikes until nobody is left of the others.</summary>
    public void Beat(FilmTroop others)
    {
        animation = others.animation = "attack";
        for (var i = 0; i < others.soldiers.Length; i++)
            others.soldiers[i] = others.soldiers[i] with { FallsAt = others.clock + SecondsOfAFight * (i + 1) / others.soldiers.Length };
        AudioLocator.GetAudio().PlaySound(SoundId.HitSound1);
        After(SecondsOfAFight, Cheer);
    }

    void IFrame.Frame()
    {
        clock += Time.Delta;
        Show();
    }

    void Show()
    {
        var way = Element.Place - before;
        before = Element.Place;
        var isRunning = way.LengthSquared() > 0.0001f;
        if (isRunning)
            facing = Figure.FacingOf(new(way.X, 0, way.Y));
        run += way.Length() / UnitsPerWorldUnit / figure.RunStride;
        var living = 0;
        foreach (var soldier in soldiers)
        {
            var isAlive = clock < soldier.FallsAt;
            living += isAlive ? 1 : 0;
            soldier.Image.Picture = isAlive ? PageOf(soldier, isRunning) : Fallen(soldier);
            soldier.Image.Alpha = isAlive ? 1 : Math.Clamp(soldier.FallsAt + SecondsSeenFallen - clock, 0, 1);
        }
        count.Text = $"{living}";
        count.IsActiveSelf = ring.IsActiveSelf = living > 0;
    }

    Picture PageOf(Soldier soldier, bool isRunning)
    {
        var pages = figure.Frames(isRunning ? "run" : animation)[facing];
        var page = isRunning ? run * pages.Length : clock * Figure.FramesPerSecond;
        return pages[((int)page + soldier.Offset) % pages.Length];
    }

    Picture Fallen(Soldier soldier)
    {
        var pages = figure.Frames("death")[facing];
        return pages[Math.Min((int)((clock - soldier.FallsAt) * Figure.FramesPerSecond), pages.Length - 1)];
    }
}
