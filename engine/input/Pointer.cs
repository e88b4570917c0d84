using System.Numerics;

namespace Skirmora.Engine;

/// <summary>A finger on the screen, or the mouse with its button down.</summary>
public sealed class Pointer
{
    internal Pointer(long id, Vector2 position)
    {
        Id = id;
        Position = position;
        var pressed = Canvas.FindPressedAt(position);
        IsTaken = pressed != null;
        Button = pressed is Button { IsUsable: true } button ? button : null;
    }

    /// <summary>Stays the same from the press to the release; the mouse is 0.</summary>
    public long Id { get; }

    /// <summary>In pixels from the upper left corner of the screen.</summary>
    public Vector2 Position { get; private set; }

    /// <summary>Pressed in this frame.</summary>
    public bool WentDown { get; internal set; } = true;

    /// <summary>Released in this frame, which may be the one of the press. In the next one the pointer is gone.</summary>
    public bool WentUp { get; internal set; }

    /// <summary>An element of a screen took the press: it isn't meant for the battlefield.</summary>
    public bool IsTaken { get; }

    internal Button? Button { get; }

    internal void MoveTo(Vector2 pixel)
    {
        Position = pixel;
        Button?.Follow(pixel);
    }
}
