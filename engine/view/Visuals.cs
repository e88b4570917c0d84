using System.Numerics;

namespace Skirmora.Engine;

/// <summary>All visuals in the world, and which of them the camera sees.</summary>
public static class Visuals
{
    static readonly List<Visual> All = [];
    static readonly List<Visual> Changed = [];
    static readonly DepthOrder Seen = new();

    static Visuals() => App.OnRestart(() =>
    {
        Seen.Clear();
        AreCovered = false;
    });

    /// <summary>Set while a screen hides the whole world, which then needn't be drawn.</summary>
    public static bool AreCovered { get; set; }

    /// <summary>The visuals that the camera sees, the farthest first: drawn in this order, each covers those before it.</summary>
    public static ReadOnlySpan<Visual> InView => Seen.Sorted;

    /// <summary>Whether the player would see something with this radius around a point, through the camera or on a canvas.</summary>
    public static bool Sees(Vector3 point, float radius) => Camera.Main?.Sees(point, radius) == true || WorldView.AnySees(point, radius);

    internal static void Add(Visual visual)
    {
        visual.Index = All.Count;
        All.Add(visual);
    }

    internal static void Remove(Visual visual)
    {
        var last = All[^1];
        All[visual.Index] = last;
        last.Index = visual.Index;
        All.RemoveAt(All.Count - 1);
        visual.IsInView = false;
    }

    /// <summary>Finds out what is in view. Called at the end of the frame, when nothing moves any more.</summary>
    internal static void Look()
    {
        Seen.Clear();
        WorldView.BeginLook();
        var camera = Camera.Main;
        var center = camera?.Center ?? default;
        var reach = camera?.Reach ?? default;
        foreach (var visual in All)
            if (visual.IsInView != (camera != null && Look(visual, center, reach) | WorldView.LookAll(visual, center)))
                Changed.Add(visual);
        TellChanges();
    }

    /// <summary>Calculates which part of the view a visual fills, and returns whether any of it can be seen.</summary>
    static bool Look(Visual visual, Vector3 center, Vector2 reach)
    {
        var away = visual.Object.Position - center;
        visual.Place(Camera.ToView(away));
        if (!visual.Area.Touches(reach))
            return false;
        Seen.Add(visual, away.Z);
        return true;
    }

    static void TellChanges()
    {
        // The hooks may switch visuals on and off, so they are only called once all visuals have been checked.
        foreach (var visual in Changed)
            visual.IsInView = !visual.IsInView;
        for (var i = 0; i < Changed.Count; i++)
        {
            var visual = Changed[i];
            for (var j = 0; visual.IsOn && j < visual.Object.Components.Count; j++)
                if (visual.Object.Components[j] is IViewed viewed and Component { IsOn: true } component)
                    Tell(component, viewed, visual.IsInView);
        }
        Changed.Clear();
    }

    static void Tell(Component component, IViewed viewed, bool isInView)
    {
        try
        {
            if (isInView)
                viewed.CameIntoView();
            else
                viewed.LeftView();
        }
        catch (Exception error)
        {
            Loop.Report(component, error);
        }
    }
}
