namespace Skirmora.UI;

/// <summary>
/// Keeps the signs in a battle from covering each other: a sign makes room for more important ones, and hides if it can't find a free place. Signs of the
/// player's own army are more important than the same signs of others.
/// </summary>
/// <remarks>The sign controls the place, scale and alpha of its element, unless it is a panel. Its content can move freely.</remarks>
public sealed partial class BattleSign(SignRank rank) : Component, IFrameEnd
{
    /// <summary>How fast a sign returns to its usual place. Its speed per second is the remaining distance times this.</summary>
    const float Haste = 8;

    /// <summary>The highest speed of a sign, in units per second, unless another sign pushes it.</summary>
    const float Speed = 500;

    const float SecondsToGrow = 0.15f;

    /// <summary>How many seconds a new sign waits for others to make room before it pushes them aside.</summary>
    const float Patience = 0.3f;

    /// <summary>The gap between two signs, and the extra space that a hidden sign needs to reappear, in pixels.</summary>
    const float Gap = 4, Spare = 8;

    /// <summary>If a sign would have to move more pixels than this in one frame, it hides, and reappears where there is room.</summary>
    const float LongestStep = 40;

    /// <summary>If a panel is this close to the edge of the screen, in units, no sign fits between them.</summary>
    const float Behind = 130;

    /// <summary>All signs, the most important ones first.</summary>
    static readonly List<BattleSign> All = [];

    /// <summary>The places where a hidden sign looks for room, in multiples of its width and height.</summary>
    static readonly Vector2[] Around = [Vector2.Zero, -Vector2.UnitY, Vector2.UnitY, Vector2.UnitX, -Vector2.UnitX];

    static int arrangedFrame;

    static BattleSign() => App.OnRestart(static () => arrangedFrame = 0);

    Canvas canvas = null!;
    int order;

    /// <summary>Whether the sign is inside another sign. It then needs no scale of its own, because the outer sign already has the right one.</summary>
    bool isPart;

    /// <summary>The sign's area on the screen, including the gap around it.</summary>
    Box taken = Box.None;

    /// <summary>The area where the sign is about to appear, and how many seconds it has waited for others to leave it.</summary>
    Box claimed = Box.None;
    float waited;

    /// <summary>The size of the sign while it appears: from 0, hidden, to 1.</summary>
    float size;

    /// <summary>How many units the sign has moved out of the way, to the right and down.</summary>
    Vector2 away;

    /// <summary>How far the sign may move out of the way, in units. Farther away, players couldn't tell what it belongs to.</summary>
    public float Reach { get; set; } = 150;

    /// <summary>Where the army goes when the player clicks the sign; null if it goes to the ground behind the sign.</summary>
    public Func<Vector3?>? Goal { get; set; }

    public bool IsSeen => size > 0;

    bool IsPrize => rank == SignRank.Prize;

    static Box WholeScreen => new(Vector2.Zero, new(Screen.Width, Screen.Height));

    Element Element => (Element)Object;

    /// <summary>The scale of a visible sign. It is below 1 when the camera is very close, so that signs don't grow with the soldiers.</summary>
    float FullScale => canvas.InWorld == null || isPart || Camera.Main is not { } camera ? 1 : Math.Min(1, camera.Size / Balancing.Instance.DefaultZoom[0]);

    /// <summary>Creates a sign with this content.</summary>
    public static Element Hold(SignRank rank, float reach = 150, params ReadOnlySpan<Element> content)
    {
        var sign = new Element("held") { Components = { new BattleSign(rank) { Reach = reach } } };
        foreach (var part in content)
            sign.Children.Add(part);
        return sign;
    }

    protected override void Activated()
    {
        const int ofOthers = 100;
        canvas = Object.GetInParents<Canvas>()!;
        isPart = Object.Parent?.GetInParents<BattleSign>() != null;
        order = (int)rank + (rank <= SignRank.Warning || Object.GetInParents<SwarmController>() is { IsOwnPlayerSwarm: true } ? 0 : ofOthers);
        var place = All.Count;
        while (place > 0 && All[place - 1].order > order)
            place--;
        All.Insert(place, this);
        if (rank != SignRank.Panel)
            Hide();
    }

    protected override void Deactivated()
    {
        All.Remove(this);
        (taken, claimed, size) = (Box.None, Box.None, 0);
    }

    /// <summary>The first sign that is called in a frame arranges all signs, in order of importance.</summary>
    void IFrameEnd.FrameEnd()
    {
        if (arrangedFrame == Time.FrameCount)
            return;
        arrangedFrame = Time.FrameCount;
        for (var i = 0; i < All.Count; i++)
            All[i].TakeRoom(i);
    }

    /// <param name="place">The sign's index in the list. All signs before it are more important.</param>
    void TakeRoom(int place)
    {
        if (rank == SignRank.Panel)
            StandStill();
        else
            GiveWay(place);
    }

    void StandStill()
    {
        taken = CanBeSeen(Element) ? Measure() : Box.None;
        if (taken.IsNone)
            return;
        var (near, screen) = (new Vector2(Behind * canvas.PixelsPerUnit), new Vector2(Screen.Width, Screen.Height));
        taken = taken.Scaled(canvas.PixelsPerUnit * Element.Scale.X).Moved(PixelAt(Element.Position)).Grown(Gap).Beyond(near, screen - near);
    }

    void GiveWay(int place)
    {
        var parent = (Element)Element.Parent!;
        var pixels = canvas.PixelsPerUnit * parent.Scale.X;
        var content = pixels > 0 && CanBeSeen(parent) ? Measure().Scaled(FullScale) : Box.None;
        var home = PixelAt(Element.Position - parent.Scale * Element.LocalPosition);
        // If a panel covers a prize, the prize's sign hides, instead of moving to the side of the panel.
        if (content.IsNone || IsPrize && IsBehindPanel(home)
            || !IsSeen && !FindRoom(content.Scaled(pixels).Moved(home), place, pixels))
        {
            Hide();
            return;
        }
        var box = content.Scaled(pixels).Moved(home);
        if (!IsSeen && !IsPlaceClear(box.Moved(away * pixels), place))
            return;
        size = Math.Min(1, size + Time.Delta / SecondsToGrow);
        // If the sign can't move because it is stuck between others, it stays where it is. If it can't stay there either, it hides.
        if (Go(FindNext(box, place, pixels), box, place, pixels) || Go(away, box, place, pixels))
            Stand(away + (1 - size) * content.Middle, size * FullScale);
        else
            Hide();
    }

    /// <summary>Whether a panel covers this pixel.</summary>
    public static bool IsBehindPanel(Vector2 pixel)
    {
        for (var i = 0; i < All.Count && All[i].order == (int)SignRank.Panel; i++)
            if (All[i].taken.Touches(new(pixel, pixel)))
                return true;
        return false;
    }

    /// <summary>The goal of the sign at this pixel, and whether it is a prize; null if there is no sign that has a goal.</summary>
    public static (Vector3 Place, bool IsPrize)? FindGoal(Vector2 pixel)
    {
        for (var i = 0; i < All.Count; i++)
            if (All[i].taken.Touches(new(pixel, pixel)) && All[i].Goal?.Invoke() is { } place)
                return (place, All[i].IsPrize);
        return null;
    }

    /// <summary>Whether a new sign can appear: less important signs have moved away, or had enough time to do so.</summary>
    bool IsPlaceClear(Box box, int place)
    {
        (claimed, waited) = (box, waited + Time.Delta);
        for (var i = place + 1; i < All.Count && waited < Patience; i++)
            if (All[i].taken.Touches(box))
                return false;
        (claimed, waited) = (Box.None, 0);
        return true;
    }

    /// <summary>The sign's next position on its way back to its place, or out of the way of a sign that is about to appear.</summary>
    Vector2 FindNext(Box box, int place, float pixels)
    {
        var step = -away * Math.Min(1, Haste * Time.Delta);
        for (var i = 0; i < place; i++)
            if (All[i].claimed.Touches(box.Moved((away + step) * pixels)))
            {
                var here = box.Moved(away * pixels);
                step = All[i].claimed.Touches(here) ? FindWayOut(here, All[i].claimed, place) / pixels : Vector2.Zero;
                break;
            }
        // The sign refuses any longer step. On a slow machine, it would otherwise never set out.
        var farthest = Math.Min(Speed * Time.Delta, 0.9f * LongestStep / pixels);
        return away + (step.Length() > farthest ? Vector2.Normalize(step) * farthest : step);
    }

    /// <summary>Moves the sign to this offset from its usual place, or farther if others need the room. False if that is impossible.</summary>
    /// <param name="box">The room that the sign needs at its usual place, in pixels.</param>
    bool Go(Vector2 next, Box box, int place, float pixels)
    {
        var there = box.Moved(next * pixels);
        if (!MakeWay(ref there, place))
            return false;
        next = (there.From - box.From) / pixels;
        if ((next - away).Length() * pixels > LongestStep || next.Length() > Reach)
            return false;
        (away, taken) = (next, there.Grown(Gap));
        return true;
    }

    /// <summary>Finds room for a hidden sign near its usual place. False if there is none.</summary>
    /// <param name="box">The room that the sign needs at its usual place, in pixels.</param>
    bool FindRoom(Box box, int place, float pixels)
    {
        foreach (var side in Around)
        {
            var free = box.Grown(Spare).Moved(side * box.Size);
            if (!MakeWay(ref free, place))
                continue;
            away = (free.Middle - box.Middle) / pixels;
            if (away.Length() < Reach)
                return true;
        }
        return false;
    }

    /// <summary>Moves a rectangle onto the screen and away from more important signs. False if that is impossible.</summary>
    static bool MakeWay(ref Box box, int place)
    {
        const int steps = 12;
        for (var i = 0; i < steps; i++)
        {
            var way = FindWay(box, place);
            if (way == Vector2.Zero)
                return true;
            box = box.Moved(way);
        }
        return false;
    }

    static Vector2 FindWay(Box box, int place)
    {
        var inward = box.WayInto(WholeScreen);
        if (inward != Vector2.Zero || FindBlocker(box, place) is not { } blocker)
            return inward;
        return FindWayOut(box, blocker.taken, place);
    }

    /// <summary>
    /// The shortest move after which the rectangles don't overlap. A slightly longer move is preferred if the shortest one ends on another sign.
    /// </summary>
    static Vector2 FindWayOut(Box box, Box other, int place)
    {
        const float detour = 60;
        var (way, least) = (Vector2.Zero, float.PositiveInfinity);
        for (var side = 0; side < 4; side++)
        {
            var next = box.WayOutOf(other, side);
            var length = next.Length();
            if (length < least && length + (IsFree(box.Moved(next), place) ? 0 : detour) is var effort && effort < least)
                (way, least) = (next, effort);
        }
        return way;
    }

    static bool IsFree(Box box, int place) => box.WayInto(WholeScreen) == Vector2.Zero && FindBlocker(box, place) == null;

    static BattleSign? FindBlocker(Box box, int place)
    {
        for (var i = 0; i < place; i++)
            if (All[i].taken.Touches(box))
                return All[i];
        return null;
    }

    void Hide()
    {
        (size, waited, away) = (0, 0, Vector2.Zero);
        taken = claimed = Box.None;
        Stand(Vector2.Zero, FullScale);
    }

    void Stand(Vector2 place, float scale)
    {
        Element.Place = Flip(place);
        // The scale stays above 0, because the element couldn't be measured otherwise.
        Element.LocalScale = new(Math.Max(0.01f, scale));
        Element.Alpha = IsSeen ? 1 : 0;
    }

    Vector2 PixelAt(Vector3 point) => canvas.ToPixel(new(point.X, point.Z));

    /// <summary>Converts between the canvas, where y points up, and pixels, where it points down.</summary>
    static Vector2 Flip(Vector2 point) => point with { Y = -point.Y };
}
