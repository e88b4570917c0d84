namespace Skirmora.Engine;

/// <summary>Leads the keys from control to control, in the order in which they stand in the tree.</summary>
static class TabOrder
{
    /// <summary>Goes on by so many controls. False when none can be reached.</summary>
    public static bool Go(int steps)
    {
        var controls = new List<Control>();
        foreach (var canvas in Canvas.Shown)
            canvas.CollectInChildren(controls);
        controls.RemoveAll(control => !IsInReach(control));
        if (controls.Count == 0)
            return false;

        var from = Input.Focus is { } focus ? controls.IndexOf(focus) : -1;
        var next = from < 0 ? (steps > 0 ? 0 : controls.Count - 1) : (from + steps + controls.Count) % controls.Count;
        Input.Focus = controls[next];
        if (controls[next] is TextField field)
            field.Focus();
        else
            controls[next].IsMarked = true;
        return true;
    }

    /// <summary>What lies under a panel can't be pressed, so the keys don't go there either.</summary>
    static bool IsInReach(Control control)
    {
        if (control is not { IsUsable: true, Picture: not null } || control.GetInParents<Canvas>() is not { } canvas)
            return false;
        return Canvas.FindPressedAt(canvas.ToPixel(control.PointAt(Spot.Middle))) is { } pressed && pressed.IsInside(control);
    }
}
