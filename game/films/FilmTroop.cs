namespace Skirmora.UI;

/// <summary>An army in a video. Its soldiers run while it moves; otherwise they stand, fight or cheer.</summary>
public sealed class FilmTroop : Widget, IFrame
{
    /// <summary>
    /// The distance between neighbouring soldiers, in units of the stage, and the factor that flattens the formation because the ground is seen at an
    /// angle.
    /// </summary>
    const float Distance = 15, Flatness = 0.72f;

    const float SecondsOfAFight = 1.4f, SecondsToJoin = 0.45f, SecondsOfASign = 1.6f, UnitsPerWorldUnit = 16;

    sealed record Soldier(Image Image, Vector2 Slot, int Offset);

    readonly Figure figure;
    readonly List<Soldier> soldiers = [];
    readonly Image ring;
    readonly Caption count = new("", 22) { Size = new(60, 28) }, sign = new("", 40) { Size = new(60, 50), Color = Tone.Gold, Alpha = 0 };
    string animation = "idle";
    Vector2 before;
    int facing;
    float clock, run;

    /// <param name="color">One of the army colours.</param>
    public FilmTroop(string color, int size, bool looksRight, Color mark)
    {
        figure = Figure.Find($"soldier/{color}");
        facing = looksRight ? 2 : 6;
        ring = new("ground/ring") { Color = mark };
        Element.Children.Add(ring);
        for (var i = 0; i < size; i++)
            Add(PlaceOf(i));
        Element.Children.Add(count);
        Element.Children.Add(sign);
    }

    bool LooksRight => facing is > 0 and < 4;

    float Radius => Distance * MathF.Sqrt(soldiers.Count) + 16;

    protected override Element Compose() => new("troop");

    /// <summary>The soldiers are arranged like the seeds of a sunflower.</summary>
    static Vector2 PlaceOf(int number)
    {
        const float goldenAngle = 2.39996f;
        var (sin, cos) = MathF.SinCos(number * goldenAngle);
        return Distance * MathF.Sqrt(number + 0.5f) * new Vector2(cos, sin * Flatness);
    }

    /// <summary>Adds a soldier at the next free place in the army. Nearer soldiers cover those farther away.</summary>
    Image Add(Vector2 from)
    {
        var slot = PlaceOf(soldiers.Count);
        var image = new Image { IsFigure = true, Size = Vector2.Zero, Place = from };
        Element.Children.Add(image);
        image.SiblingIndex = 1 + soldiers.Count(other => other.Slot.Y > slot.Y);
        soldiers.Add(new(image, slot, soldiers.Count * 5));
        return image;
    }

    protected override void Activated()
    {
        before = Element.Place;
        Show();
    }

    /// <summary>Makes the army run to this place.</summary>
    public Tween Go(Vector2 place, float seconds)
    {
        animation = "idle";
        return Element.MoveTo(place, seconds).Eased(Ease.Linear);
    }

    public void Leave() => IsShown = false;

    public void Cheer() => animation = "collect";

    /// <summary>Briefly shows a sign above the army, such as "!" or "?".</summary>
    public void Exclaim(string thought)
    {
        (sign.Text, sign.Alpha, sign.LocalScale) = (thought, 1, Vector3.Zero);
        sign.ScaleTo(1, 0.25f).Eased(Ease.OutBack);
        sign.FadeTo(0, 0.3f).After(SecondsOfASign);
    }

    /// <summary>
    /// Makes this army defeat another one, whose soldiers join it one by one. If the others are attacked from behind, they run instead of fighting
    /// back.
    /// </summary>
    public void Beat(FilmTroop others)
    {
        animation = "attack";
        others.animation = others.LooksRight == Element.Place.X > others.Element.Place.X ? "attack" : "run";
        others.ring.FadeTo(0, 0.3f);
        AudioLocator.GetAudio().PlaySound(SoundId.HitSound1);
        var beaten = others.soldiers.Count;
        for (var i = 1; i <= beaten; i++)
            After(SecondsOfAFight * i / beaten, () => WinOver(others));
        After(SecondsOfAFight + SecondsToJoin, Cheer);
    }

    void WinOver(FilmTroop others)
    {
        var way = others.Element.Place - Element.Place;
        var next = others.soldiers.MinBy(soldier => (soldier.Slot + way).LengthSquared())!;
        others.soldiers.Remove(next);
        next.Image.IsActiveSelf = false;
        Add(next.Slot + way).MoveTo(soldiers[^1].Slot, SecondsToJoin);
        others.Count();
        Count();
        count.StopTweens();
        count.LocalScale = Vector3.One;
        count.PunchScale(0.35f, 0.2f);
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
        {
            facing = Figure.FacingOf(new(way.X, 0, way.Y));
            FilmStage.PutInDepth(Element);
        }
        run += way.Length() / UnitsPerWorldUnit / figure.RunStride;
        foreach (var soldier in soldiers)
            soldier.Image.Picture = PageOf(soldier, isRunning);
        ring.Size = new Vector2(2, 2 * Flatness) * Radius;
        Count();
        count.Place = new(0, Radius * Flatness + 40);
        sign.Place = count.Place + new Vector2(0, 34);
    }

    void Count()
    {
        count.Text = Phrase.Of($"{soldiers.Count}");
        count.IsActiveSelf = ring.IsActiveSelf = soldiers.Count > 0;
    }

    Picture PageOf(Soldier soldier, bool isRunning)
    {
        var pages = figure.Frames(isRunning ? "run" : animation)[facing];
        var page = isRunning ? run * pages.Length : clock * Figure.FramesPerSecond;
        return pages[((int)page + soldier.Offset) % pages.Length];
    }
}
