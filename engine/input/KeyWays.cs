namespace Skirmora.Engine;

/// <summary>What keys do when the focused control doesn't use them: Tab moves the focus, Enter confirms, and arrows scroll.</summary>
static class KeyWays
{
    const int Page = 5;

    /// <summary>Handles a key. Returns false if it isn't one of these.</summary>
    public static bool Take(Key key) => key switch
    {
        Key.Tab => Go(Input.IsShift ? -1 : 1),
        Key.Enter or Key.SmallEnter => Confirm(),
        Key.Up => Scroll(1),
        Key.Down => Scroll(-1),
        Key.PageUp => Scroll(Page),
        Key.PageDown => Scroll(-Page),
        _ => false,
    };

    /// <summary>Moves the focus by this many controls, in their order in the tree.</summary>
    static bool Go(int steps)
    {
        Input.Aim.Forget();
        var controls = InReach<Control>(static control => control is { IsUsable: true, Picture: not null });
        if (controls.Count == 0)
            return false;
        var from = Input.Focus is { } focus ? controls.IndexOf(focus) : -1;
        var next = from < 0 ? (steps > 0 ? 0 : controls.Count - 1) : (from + steps + controls.Count) % controls.Count;
        Input.Focus = controls[next];
        if (controls[next] is TextField field)
            field.Focus();
        else
            controls[next].HasRing = true;
        return true;
    }

    static bool Confirm() =>
        InReach<Button>(static button => button is { Confirms: true, IsUsable: true }) is [.., var topmost] && topmost.Take(Key.Enter);

    static bool Scroll(int notches)
    {
        if (InReach<ScrollList>(static list => list.Scrolls) is not [.., var topmost])
            return false;
        topmost.Roll(notches);
        return true;
    }

    /// <summary>Finds the elements that could be clicked. Keys must not reach an element that is covered.</summary>
    static List<T> InReach<T>(Func<T, bool> isMeant) where T : Element
    {
        var found = new List<T>();
        foreach (var canvas in Canvas.Shown)
            if (canvas.InWorld == null)
                canvas.CollectInChildren(found);
        found.RemoveAll(element => !isMeant(element) || element is Control control && Input.Answers?.Invoke(control) == false || !IsInReach(element));
        return found;
    }

    /// <summary>Whether a press in the middle of the element would reach it.</summary>
    public static bool IsInReach(Element element) => element.GetInParents<Canvas>() is { } canvas
        && Canvas.FindPressedAt(canvas.ToPixel(element.PointAt(Spot.Middle))) is { } pressed && pressed.IsInside(element);
}
