using System.Numerics;

namespace Skirmora.Engine;

/// <summary>
/// Decides whether a press was meant for the control that it lands on. A control that has only just appeared under a resting pointer wasn't meant: the
/// player aimed at what was there before. So the second press of a double click does nothing to a window that the first press opened, nor to anything
/// below a window that it closed.
/// </summary>
sealed class Aim
{
    /// <summary>How long a person needs to notice a change and hold back a click.</summary>
    const double SecondsToSee = 0.4;

    /// <summary>The longest time between the presses of a double click: systems can be set to this for slow hands.</summary>
    const double SlowestDoubleClick = 0.9;

    /// <summary>The longest pause of somebody who goes on clicking without looking.</summary>
    const double SlowestClicks = 0.55;

    /// <summary>How many times as far as a mouse a finger misses the place of its last press.</summary>
    const float FingersMiss = 3;

    /// <summary>Where the mouse is resting, or where a finger was last lifted; null after the player has scrolled or moved the focus.</summary>
    Vector2? place;

    /// <summary>Whether the player presses with a finger, not the mouse.</summary>
    bool isFinger;

    /// <summary>The element under that point, and when it last changed without the pointer moving.</summary>
    Element? target;
    double changedAt;

    /// <summary>The last press on a control that counted, and when it was last repeated.</summary>
    (Vector2 Pixel, Control? Control, double At) lastPress;
    (Button? Button, double At) lastKey;

    public Aim() => Forget();

    /// <summary>Forgets earlier presses and changes on the screen, so that the next press always counts.</summary>
    public void Forget()
    {
        (place, target, changedAt) = (null, null, double.NegativeInfinity);
        lastPress.At = lastKey.At = double.NegativeInfinity;
    }

    static bool IsJustNow(double time, double seconds = SecondsToSee) => Time.Real - time < seconds;

    /// <summary>Notices when another element has appeared under the resting pointer. Called in each frame, before its presses are handled.</summary>
    public void Look()
    {
        if (place is { } pixel && Canvas.FindPressedAt(pixel) is var found && found != target)
            (target, changedAt) = (found, Time.Real);
    }

    bool IsNear(Vector2 one, Vector2 other) => Vector2.Distance(one, other) <= Pointer.Tremble * (isFinger ? FingersMiss : 1);

    public void MoveTo(Vector2 pixel, bool isFinger)
    {
        this.isFinger = isFinger;
        if (place is not { } last || !IsNear(last, pixel))
            (place, target, changedAt) = (pixel, Canvas.FindPressedAt(pixel), double.NegativeInfinity);
    }

    /// <summary>Whether the player meant the control that the pointer has just pressed.</summary>
    public bool IsMeant(Pointer pointer)
    {
        var (pressed, pixel) = (pointer.Control, pointer.Position);
        var isMeant = !Ignores(pressed, pixel);
        // Whoever presses where nothing responds yet doesn't wait for an answer, and must be heard as soon as there is one.
        if (isMeant && pressed != null)
            lastPress = (pixel, pressed, Time.Real);
        // Whoever goes on clicking without a pause pays for nothing else.
        else if (IsRepeated(pressed, pixel) && pressed is not Button { Cost: Cost.Time } && IsJustNow(lastPress.At, SlowestClicks))
            lastPress.At = Time.Real;
        return isMeant;
    }

    /// <summary>
    /// Whether a press there is ignored. A button that costs something responds only to the first of several clicks, and not even to the second press of a slow
    /// double click if it has replaced what the first one pressed.
    /// </summary>
    bool Ignores(Control? pressed, Vector2 pixel) => IsJustNow(changedAt) || pressed is Button { Cost: not Cost.Nothing } && IsRepeated(pressed, pixel);

    bool IsRepeated(Control? pressed, Vector2 pixel) => pressed == lastPress.Control
        ? IsJustNow(lastPress.At)
        : IsJustNow(lastPress.At, SlowestDoubleClick) && IsNear(pixel, lastPress.Pixel);

    /// <summary>Whether a price has just appeared under the pointer, and still ignores presses. It looks disabled for that time.</summary>
    public bool HoldsBack(Button price) =>
        price.Cost == Cost.Money && price != lastPress.Control && place is { } pixel && Ignores(price, pixel) && price.Covers(pixel);

    /// <summary>
    /// Whether the player meant the button that a key has just pressed. A quick second press is ignored if it would reach a different button, or one that costs
    /// something.
    /// </summary>
    public bool IsMeantByKey(Button button)
    {
        var isRepeated = IsJustNow(lastKey.At);
        var isMeant = !isRepeated || button == lastKey.Button && button.Cost == Cost.Nothing;
        lastKey = (button, Time.Real);
        return isMeant;
    }
}
