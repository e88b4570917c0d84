namespace Skirmora.UI;

/// <summary>A hand that shows a newcomer what to press or where to go. Meanwhile, no other controls respond.</summary>
public sealed class TutorialGuide : Widget, ILateFrame
{
    /// <summary>The size of the hand. Near the right or lower edge of the screen, the hand is mirrored to stay in view.</summary>
    const float Hand = 150;

    /// <summary>The distance from the control's edge to the fingertip, as a share of the control's shorter side.</summary>
    const float Inset = 0.2f;

    /// <summary>
    /// How far up the edge of a low control the fingertip is, as a share of its height. The hand then doesn't reach the words above the control.
    /// </summary>
    const float Low = 0.3f;

    readonly UiPointerTapAnimation hand = new() { IsShown = false };
    Func<Element?>? control, area;
    Func<Vector3?>? place;
    Func<float?>? side;

    /// <summary>The control that the player should press now.</summary>
    public static Element? Wanted =>
        Instance?.control?.Invoke() is { IsActive: true } wanted and not Control { IsUsable: false } && !IsUnderWindow(wanted) ? wanted : null;

    static bool IsUnderWindow(Element element) =>
        UIFeedbackController.Instance?.Topmost is { } window && !element.IsInside(window.Element);

    static TutorialGuide? Instance { get => field.OrNone(); set; }

    protected override Element Compose() => new("guide") { Stretch = Vector2.One, Children = { hand } };

    protected override void Created() => Instance = this;

    /// <summary>Points at a control until the next call. Apart from dialogs and windows, only this control responds.</summary>
    /// <param name="control">Finds the control; null if there is nothing to press.</param>
    /// <param name="area">Finds an element in which all controls respond. If left out, only the control itself does.</param>
    /// <param name="side">
    /// Where on the control the hand points, as a share of its width, if the hand would otherwise cover something below. The hand then isn't mirrored.
    /// </param>
    public static void Ask(Func<Element?>? control, Func<Element?>? area = null, Func<float?>? side = null)
    {
        if (Instance is not { } guide)
            return;
        (guide.control, guide.area, guide.place, guide.side) = (control, area ?? control, null, side);
        Input.Answers = guide.Answers;
    }

    /// <summary>Points at a place on the map while the function returns one.</summary>
    public static void ShowWay(Func<Vector3?> place)
    {
        Ask(null);
        Instance?.place = place;
    }

    /// <summary>Hides the hand, and makes all controls respond again.</summary>
    public static void Free()
    {
        Ask(null);
        Input.Answers = null;
    }

    /// <summary>
    /// Called when the player clicks a dialog. If the pointer is also over a control that the player should press, clicks that control after the
    /// dialog has closed, and returns true.
    /// </summary>
    public static bool TakesPress()
    {
        const float secondsUntilGone = 0.15f;
        if (Instance is not { } guide || guide.area?.Invoke() is not { IsActive: true } wanted || IsUnderWindow(wanted) || Input.PointedPixel is not { } pixel
            || !wanted.Contains(wanted.GetInParents<Canvas>()!.ToPoint(pixel)))
            return false;
        guide.After(secondsUntilGone, () => Input.ClickThrough(pixel));
        return true;
    }

    bool Answers(Control pressed) =>
        area?.Invoke() is { } wanted && pressed.IsInside(wanted)
        || CharacterDialog.Instance is { } dialog && pressed.IsInside(dialog.Element)
        || UIFeedbackController.Instance is { } panels && pressed.IsInside(panels.Element);

    void ILateFrame.LateFrame()
    {
        var isFree = CharacterDialog.Instance is not { IsDialogOpen: true }
            && LogoAnimationCanvas.Instance is not { CurrentLogoAnimationState: not LogoAnimationCanvas.LogoAnimationState.Idle };
        var target = isFree ? FindTarget() : null;
        hand.IsShown = target != null;
        if (target is not { } point)
            return;
        hand.Element.Place = point;
        var about = Wanted?.PointAt(Spot.Middle) ?? point;
        hand.Element.LocalScale = new(side?.Invoke() == null && IsFarRight(about) ? -1 : 1, 1, IsLow(about) ? -1 : 1);
    }

    bool IsFarRight(Vector2 point) => point.X > Element.Extent.X / 2 - 2 * Hand;

    bool IsLow(Vector2 point) => point.Y < Hand - Element.Extent.Y / 2;

    Vector2? FindTarget()
    {
        // Points at the edge of the control, so that the hand doesn't cover its text.
        if (Wanted is { } wanted)
        {
            var middle = wanted.PointAt(Spot.Middle);
            var inset = new Vector2(Inset * Math.Min(wanted.Extent.X, wanted.Extent.Y)) / wanted.Extent;
            return wanted.PointAt(new(side?.Invoke() ?? (IsFarRight(middle) ? inset.X : 1 - inset.X), IsLow(middle) ? Low : inset.Y));
        }
        return place?.Invoke() is { } ground && Camera.Main is { } camera
            ? Element.GetInParents<Canvas>()!.ToPoint(camera.ToScreen(ground))
            : null;
    }
}
