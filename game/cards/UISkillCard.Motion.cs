namespace Skirmora.UI;

// The animations of a card.
public partial class UISkillCard
{
    const float Rest = 0.25f, Swell = 1.2f, Folded = 180;

    Sequence motion;

    /// <summary>The angle of the card when it isn't moving: 0 for the front, 180 for the back.</summary>
    float side;

    /// <summary>Turns the card to its back or its front.</summary>
    /// <param name="isInit">Whether to skip the animation.</param>
    public virtual void SetState(bool isFold, bool isInit)
    {
        if (isInit)
            Lie(isFold ? Folded : 0);
        else if (isFold)
            FlipCloseCard(false);
        else
            FlipOpenCard();
    }

    void Lie(float turn)
    {
        side = turn;
        Begin(delay: 0);
    }

    public void AppearCard()
    {
        var sequence = Begin(Rest);
        Face.Icon.LocalScale = Vector3.Zero;
        Face.Alpha = 0;
        Flash(sequence.At(0, skillCardAnimationParent.ScaleTo(Swell, 0.5f)), 0);
        Settle(SwellIcon(sequence, Swell, 0.75f).At(0.1f, Face.FadeTo(1, 0.1f)), 1);
    }

    /// <summary>The animation for a press.</summary>
    public void QuickPunchHighlightCard() => Punch(0.9f, 1.05f);

    public void PunchHighlightCard() => Punch(0.7f, 1.1f);

    void Punch(float squeeze, float growth)
    {
        var sequence = Begin(delay: 0);
        foreach (var part in (Element[])[skillCardAnimationParent, Face.Icon])
            sequence.At(0, part.ScaleTo(squeeze, 0.1f)).At(0.1f, part.ScaleTo(growth, 0.25f));
        Flash(sequence, 0).At(0.1f, Face.Icon.ShakeAngle(5, 0.25f));
        Settle(sequence, 0.4f, isFlashTogether: true);
    }

    /// <summary>Enlarges the card, until one of the next three methods returns it to its usual size.</summary>
    public void HighlightCard()
    {
        var sequence = Begin(Rest).At(0, skillCardAnimationParent.ScaleTo(Swell, 0.5f));
        Flash(SwellIcon(sequence, Swell, 0.25f), 0).At(0.5f, Face.Icon.ScaleTo(1, 0.25f)).Pause(Rest);
    }

    public void DeHighlightCard() => Settle(Begin(Rest, Swell), 1);

    public void DeHighlightCardLost() => Settle(Begin(Rest, Swell), 1, Less);

    public void DeHighlightCardWon()
    {
        OnGambleWon.Raise();
        Settle(SwellIcon(Begin(Rest, Swell), 1.3f, 0.5f), 0.75f, More);
    }

    /// <summary>Spins the card five times.</summary>
    public void SpinCard() => Begin(Rest, Swell).At(0, TurnTo(1800, 2).Eased(Ease.Linear)).Pause(Rest);

    public void FlipCloseCard(bool instant)
    {
        if (instant)
            Lie(Folded);
        else
            Flip(Folded);
    }

    public void FlipOpenCard() => Flip(0);

    void Flip(float turn)
    {
        var sequence = Begin(Rest).At(0, skillCardAnimationParent.ScaleTo(Swell, 0.5f)).At(0, TurnTo(turn, 0.5f));
        Settle(sequence, 0.5f, isFlashTogether: true);
        side = turn;
    }

    /// <summary>Stops any animation, resets the card, and begins a new animation.</summary>
    Sequence Begin(float delay, float size = 1)
    {
        motion.Stop();
        (skillCardAnimationParent.LocalScale, Face.Icon.LocalScale, Face.Icon.LocalAngle) = (new(size), Vector3.One, 0);
        (Face.Turn, Face.Alpha, Face.Flash.Color) = (side, 1, Color.Clear);
        motion = Element.Sequence();
        motion.After(delay);
        return motion;
    }

    Sequence SwellIcon(Sequence sequence, float size, float seconds) => sequence
        .At(0, Face.Icon.ScaleTo(size, seconds).Eased(Ease.OutQuint))
        .At(0, Face.Icon.ShakeAngle(5, seconds));

    Tween TurnTo(float angle, float seconds) => Face.Tween(() => Face.Turn, angle, seconds, float.Lerp, turn => Face.Turn = turn);

    void Settle(Sequence sequence, float moment, Color? light = null, bool isFlashTogether = false)
    {
        sequence.At(moment, skillCardAnimationParent.ScaleTo(1, Rest).Eased(Ease.OutQuint))
            .At(moment, Face.Icon.ScaleTo(1, Rest))
            .At(moment, Face.Icon.TurnTo(0, Rest));
        Flash(sequence, moment, light, isFlashTogether).Pause(Rest);
    }

    /// <param name="isTogether">Whether the flash starts to fade out while it is still fading in, which makes it weaker.</param>
    Sequence Flash(Sequence sequence, float moment, Color? light = null, bool isTogether = false)
    {
        var color = light ?? Color.White;
        var fading = moment + (isTogether ? 0 : 0.1f);
        return sequence.At(moment, Face.Flash.TintTo(color, 0.1f)).At(fading, Face.Flash.TintTo(color.WithAlpha(0), 0.25f));
    }
}
