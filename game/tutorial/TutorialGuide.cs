namespace Skirmora.UI;

/// <summary>Shows a newcomer with a hand what to press or where to go, and keeps all other controls from answering meanwhile.</summary>
public sealed class TutorialGuide : Widget, ILateFrame
{
    /// <summary>The hand comes from above where it would hang out of the screen.</summary>
    const float Hand = 150;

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
        hand.Element.LocalScale = new(point.X > Element.Extent.X / 2 - Hand ? -1 : 1, 1, IsLow(Wanted?.PointAt(Spot.Middle) ?? point) ? -1 : 1);
    }

    bool IsLow(Vector2 point) => point.Y < Hand - Element.Extent.Y / 2;

    Vector2? FindTarget()
    {
        // It touches the edge, so that what the control says can be read.
        if (Wanted is { } wanted)
            return wanted.PointAt(IsLow(wanted.PointAt(Spot.Middle)) ? Spot.Top : Spot.Bottom);
        return place?.Invoke() is { } ground && Camera.Main is { } camera
            ? Element.GetInParents<Canvas>()!.ToPoint(camera.ToScreen(ground))
            : null;
    }
}
