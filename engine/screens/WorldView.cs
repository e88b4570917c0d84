using System.Numerics;

namespace Skirmora.Engine;

/// <summary>Shows another part of the world on a canvas, as a second camera would.</summary>
public sealed class WorldView : Element
{
    static readonly List<WorldView> Open = [];

    readonly DepthOrder seen = new();

    public WorldView(string name = "") : base(name) => Components.Add(new Presence());

    /// <summary>The point on the ground in the middle of the view.</summary>
    public Vector3 Center { get; set; }

    /// <summary>Half the height of what it shows, in world units.</summary>
    public float HalfHeight { get; set; } = 20;

    /// <summary>The visuals that it shows, the farthest first. Their areas are relative to the middle of the camera's view, not of this one.</summary>
    public ReadOnlySpan<Visual> Seen => seen.Sorted;

    Vector2 Reach => new(HalfHeight * Extent.X / Math.Max(1, Extent.Y), HalfHeight);

    /// <summary>Whether something with this radius around a point would appear in one of the open views.</summary>
    internal static bool AnySees(Vector3 point, float radius)
    {
        foreach (var view in Open)
        {
            var (away, reach) = (Vector2.Abs(Camera.ToView(point - view.Center)), view.Reach + new Vector2(radius));
            if (away.X <= reach.X && away.Y <= reach.Y)
                return true;
        }
        return false;
    }

    internal static void BeginLook()
    {
        foreach (var view in Open)
            view.seen.Clear();
    }

    /// <summary>
    /// Adds a visual to all open views that show it, and returns whether there are any. Its area in the camera's view must be up to date.
    /// </summary>
    internal static bool LookAll(Visual visual, Vector3 cameraCenter)
    {
        var isSeen = false;
        foreach (var view in Open)
            isSeen |= view.Look(visual, cameraCenter);
        return isSeen;
    }

    bool Look(Visual visual, Vector3 cameraCenter)
    {
        var area = visual.Area;
        if (!(area with { Corner = area.Corner + Camera.ToView(cameraCenter - Center) }).Touches(Reach))
            return false;
        seen.Add(visual, visual.Object.Position.Z - Center.Z);
        return true;
    }

    /// <summary>Keeps the list of active views up to date.</summary>
    sealed class Presence : Component
    {
        protected internal override void Activated() => Open.Add((WorldView)Object);

        protected internal override void Deactivated()
        {
            Open.Remove((WorldView)Object);
            ((WorldView)Object).seen.Clear();
        }
    }
}
