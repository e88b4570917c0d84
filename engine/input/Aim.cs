using System.Numerics;

namespace Skirmora.Engine;

/// <summary>
/// Tells whether a press was meant for what it reaches. What has only just come under a resting pointer wasn't: the player aimed at what lay
/// there before. So the second press of a double click does nothing on a window that the first one has opened, nor below one that it has closed.
/// </summary>
sealed class Aim
{
    /// <summary>Nobody sees any faster what has changed, and holds the finger back.</summary>
    const double SecondsToSee = 0.4;

    /// <summary>Within so many pixels a pointer rests.</summary>
    const float Rest = 10;

    /// <summary>Where the mouse rests, or a finger was lifted; none as soon as the player has moved what lies there.</summary>
    Vector2? place;

    /// <summary>What lies there, and since when if it has come by itself.</summary>
    Element? target;
    double changedAt;

    (Vector2 Pixel, Control? Control, double At) lastPress;
    (Button? Button, double At) lastKey;

    public Aim() => Forget();

    /// <summary>Whatever is there by the next press is what the player means.</summary>
    public void Forget()
    {
        (place, target, changedAt) = (null, null, double.NegativeInfinity);
        lastPress.At = lastKey.At = double.NegativeInfinity;
    }

    static bool IsJustNow(double time) => Time.Real - time < SecondsToSee;

    /// <summary>Called in each frame, before its presses.</summary>
    public void Look()
    {
        if (place is { } pixel && Canvas.FindPressedAt(pixel) is var found && found != target)
            (target, changedAt) = (found, Time.Real);
    }

    public void MoveTo(Vector2 pixel)
    {
        if (place is not { } last || Vector2.Distance(last, pixel) >= Rest)
            (place, target, changedAt) = (pixel, Canvas.FindPressedAt(pixel), double.NegativeInfinity);
    }

    /// <summary>Whether the player means what lies at that pixel. What costs something hears only the first of several clicks.</summary>
    public bool IsMeant(Control? pressed, Vector2 pixel)
    {
        var isRepeated = IsJustNow(lastPress.At) && (pressed == lastPress.Control || Vector2.Distance(pixel, lastPress.Pixel) < Rest);
        lastPress = (pixel, pressed, Time.Real);
        return !IsJustNow(changedAt) && !(isRepeated && pressed is Button { Pays: true });
    }

    /// <summary>The same for a key, which reaches whatever button is there by now.</summary>
    public bool IsMeantByKey(Button button)
    {
        var isRepeated = IsJustNow(lastKey.At);
        var isMeant = !isRepeated || button == lastKey.Button && !button.Pays;
        lastKey = (button, Time.Real);
        return isMeant;
    }
}
