using System.Numerics;

namespace Skirmora.Engine;

/// <summary>Shows its child elements, either over the whole screen or at a position in the world.</summary>
public sealed class Canvas : Element
{
    /// <summary>The height of a screen in units; its width follows the window.</summary>
    public const float ScreenHeight = 960;

    /// <summary>The minimum width of a screen in units. In a narrower window the units get smaller, so the canvas is higher than usual.</summary>
    public const float LeastWidth = 1600;

    /// <summary>Canvas units per world unit, the same as for pictures.</summary>
    const float UnitsPerWorldUnit = 16;

    static readonly List<Canvas> Open = [];

    static Canvas() => Screen.OnResized.Add(() =>
    {
        foreach (var canvas in Open)
            canvas.MarkMoved();
    });

    public Canvas(string name = "") : base(name) => Components.Add(new Presence());

    /// <summary>All active canvases from the lowest to the topmost: first those in the world, then by order, then by age.</summary>
    public static IReadOnlyList<Canvas> Shown => Open;

    /// <summary>A canvas with a higher order covers those with a lower one.</summary>
    public int Order { get; init; }

    /// <summary>
    /// Set for a canvas in the world instead of on the screen: its position relative to its parent. Such a canvas has no size of its own.
    /// </summary>
    public Vector3? InWorld { get; init; }

    /// <summary>Set while it completely covers the canvases below it, which then aren't drawn.</summary>
    public bool HidesOthers { get; set; }

    /// <summary>Whether its elements can be pressed.</summary>
    public bool IsOpenToPresses { get; set; } = true;

    /// <summary>Pixels per unit of all canvases that lie over the screen.</summary>
    internal static float PixelsPerScreenUnit => Math.Min(Screen.Height / ScreenHeight, Screen.Width / LeastWidth);

    /// <summary>Pixels per canvas unit.</summary>
    public float PixelsPerUnit => InWorld == null
        ? PixelsPerScreenUnit
        : (Camera.Main?.PixelsPerUnit ?? 0) / UnitsPerWorldUnit;

    /// <summary>The pixel at the middle of the canvas.</summary>
    public Vector2 Center
    {
        get
        {
            if (InWorld is not { } place || Camera.Main is not { } camera)
                return new Vector2(Screen.Width, Screen.Height) / 2;
            return camera.ToScreen(Parent == null ? place : Parent.ToWorld(place));
        }
    }

    public override Vector2 Extent => InWorld == null ? new Vector2(Screen.Width, Screen.Height) / PixelsPerUnit : Vector2.Zero;

    private protected override Placement Base => Placement.Origin;

    /// <summary>The pixel of the screen at a point of the canvas.</summary>
    public Vector2 ToPixel(Vector2 point) => Center + point * new Vector2(1, -1) * PixelsPerUnit;

    /// <summary>The point of the canvas at a pixel of the screen.</summary>
    public Vector2 ToPoint(Vector2 pixel) => (pixel - Center) * new Vector2(1, -1) / PixelsPerUnit;

    /// <summary>The topmost element of all canvases that takes a press at that pixel.</summary>
    internal static Element? FindPressedAt(Vector2 pixel)
    {
        for (var i = Open.Count - 1; i >= 0; i--)
            if (Open[i] is { IsOpenToPresses: true } canvas && canvas.FindPressed(canvas.ToPoint(pixel)) is { } found)
                return found;
        return null;
    }

    bool LiesOver(Canvas other) => (InWorld == null, Order).CompareTo((other.InWorld == null, other.Order)) >= 0;

    /// <summary>Keeps the list of active canvases up to date.</summary>
    sealed class Presence : Component
    {
        Canvas Canvas => (Canvas)Object;

        protected internal override void Activated()
        {
            var place = Open.Count;
            while (place > 0 && !Canvas.LiesOver(Open[place - 1]))
                place--;
            Open.Insert(place, Canvas);
            Canvas.MarkMoved();
        }

        protected internal override void Deactivated() => Open.Remove(Canvas);
    }
}
