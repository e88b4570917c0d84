namespace Skirmora.UI;

/// <summary>Shows a newcomer with a hand what to press or where to go, and keeps all other controls from answering meanwhile.</summary>
public sealed class TutorialGuide : Widget, ILateFrame
{
    /// <summary>The hand comes from above where it would hang out of the screen.</summary>
    const float Hand = 150;

    /// <summary>So far inside the control's edges the finger touches it, as a share of its shorter side: what it taps on stands in the middle.</summary>
    const float Inset = 0.08f;

    readonly UiPointerTapAnimation hand = new() { IsShown = false };
    Func<Element?>? control, area;
    Func<Vector3?>? place;

    /// <summary>What the player is to press now.</summary>
    public static Element? Wanted =>
        Instance?.control?.Invoke() is { IsActive: true } wanted and not Control { IsUsable: false } && !IsUnderWindow(wanted) ? wanted : null;

    static bool IsUnderWindow(Element element) =>
        UIFeedbackController.Instance is { IsAnyFeedbackScreenOpen: true } panels && !element.IsInside(panels.Element);

    static TutorialGuide? Instance { get => field.OrNone(); set; }

    protected override Element Compose() => new("guide") { Stretch = Vector2.One, Children = { hand } };

    protected override void Created() => Instance = this;

    /// <summary>Points at a control until something else is asked for. Only that answers, besides whoever speaks or asks.</summary>
    /// <param name="control">None when there is nothing to press.</param>
    /// <param name="area">Holds other controls that do as well.</param>
    public static void Ask(Func<Element?>? control, Func<Element?>? area = null)
    {
        if (Instance is not { } guide)
            return;
        (guide.control, guide.area, guide.place) = (control, area ?? control, null);
        Input.Answers = guide.Answers;
    }

    /// <summary>Points at a place on the map whenever there is one.</summary>
    public static void ShowWay(Func<Vector3?> place)
    {
        Ask(null);
        Instance?.place = place;
    }

    /// <summary>The player may press whatever there is.</summary>
    public static void Free()
    {
        Ask(null);
        Input.Answers = null;
    }

    /// <summary>The player has pressed, through somebody's words, what is asked for. That counts as soon as the words are gone.</summary>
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
        hand.Element.LocalScale = new(IsFarRight(about) ? -1 : 1, 1, IsLow(about) ? -1 : 1);
    }

    bool IsFarRight(Vector2 point) => point.X > Element.Extent.X / 2 - 2 * Hand;

    bool IsLow(Vector2 point) => point.Y < Hand - Element.Extent.Y / 2;

    Vector2? FindTarget()
    {
        // It comes from beside the control, or from below its corner, so that what stands there and above can be read.
        if (Wanted is { } wanted)
        {
            var middle = wanted.PointAt(Spot.Middle);
            var inset = new Vector2(Inset * Math.Min(wanted.Extent.X, wanted.Extent.Y)) / wanted.Extent;
            return wanted.PointAt(new(IsFarRight(middle) ? inset.X : 1 - inset.X, IsLow(middle) ? 0.5f : inset.Y));
        }
        return place?.Invoke() is { } ground && Camera.Main is { } camera
            ? Element.GetInParents<Canvas>()!.ToPoint(camera.ToScreen(ground))
            : null;
    }
}
