using System.Numerics;

namespace Skirmora.Engine;

/// <summary>A finger on the screen, or the mouse with its button down.</summary>
public sealed class Pointer
{
    readonly Vector2 start;
    readonly ScrollList? list;
    bool isScrolling;

    internal Pointer(long id, Vector2 position)
    {
        Id = id;
        Position = position;
        start = position;
        var pressed = Canvas.FindPressedAt(position);
        IsTaken = pressed != null;
        Control = pressed is Control control && Input.Responds(control) ? control : null;
        list = pressed?.GetInParents<ScrollList>();
    }

    /// <summary>How many pixels a hand may tremble without meaning to move the pointer. On a fine screen, everything is larger, and so is that.</summary>
    public static float Tremble => 12 * Math.Max(1, Canvas.PixelsPerScreenUnit);

    /// <summary>Stays the same from the press to the release; the mouse is 0.</summary>
    public long Id { get; }

    /// <summary>In pixels from the upper left corner of the screen.</summary>
    public Vector2 Position { get; private set; }

    /// <summary>Whether it was pressed in this frame.</summary>
    public bool WentDown { get; internal set; } = true;

    /// <summary>Whether it was released in this frame, which may also be the frame of the press. In the next one the pointer is gone.</summary>
    public bool WentUp { get; internal set; }

    /// <summary>Whether a screen element handled the press, so that the battlefield must ignore it.</summary>
    public bool IsTaken { get; }

    /// <summary>The control that is pressed; null once the pointer scrolls the list around it.</summary>
    internal Control? Control { get; private set; }

    internal void MoveTo(Vector2 pixel)
    {
        var way = pixel.Y - Position.Y;
        Position = pixel;
        if (list is { IsActive: true, Scrolls: true } && !isScrolling && Math.Abs(pixel.Y - start.Y) > Tremble)
        {
            isScrolling = true;
            Control?.GiveUp();
            Control = null;
        }
        if (isScrolling && list is { IsActive: true })
            list.Drag(way);
        Control?.Follow(pixel);
    }
}
