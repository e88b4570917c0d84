namespace Skirmora.UI;

/// <summary>A badge at the edge of the screen, with an arrow towards an army or another target.</summary>
public class SwarmIndicator : Element
{
    const float LerpSpeed = 10;

    /// <summary>The scale of the arrow, whose tip just reaches the edge of the screen at this scale, and the scale of the picture.</summary>
    const float ArrowScale = 0.7f, SignScale = 0.85f;

    /// <summary>How large the arrow to a stronger enemy gets when it pulses, and how many seconds that takes.</summary>
    const float AlarmScale = 1.15f, AlarmTime = 0.35f;

    readonly Image arrow = new("pointer") { IsFigure = true, LocalScale = new(ArrowScale) };
    readonly Element sign;
    readonly Image mark = new() { Size = new(76, 76), IsActiveSelf = false };
    readonly SwarmStrength? strength;
    Vector2 targetPos;
    bool? isStronger;

    /// <param name="sign">The picture of the target.</param>
    /// <param name="strength">The badge with an army's strength; null for other targets.</param>
    public SwarmIndicator(Color color, Element sign, SwarmStrength? strength = null) : base("indicator")
    {
        (Anchor, Pivot) = (Spot.BottomLeft, Spot.Middle);
        IsActiveSelf = false;
        (this.sign, this.strength) = (sign, strength);
        sign.LocalScale = new(SignScale);
        // The arrow turns around the middle of the badge.
        (arrow.Color, arrow.Pivot) = (color, new(0.5f, 0.41f));
        var badge = BattleSign.Hold(SignRank.Pointer, reach: 420, arrow, sign, mark);
        badge.Get<BattleSign>()!.Goal = () => Target;
        Children.Add(badge);
        if (strength == null)
            return;
        (strength.Place, strength.LocalScale) = (new(24, -24), new(0.75f));
        badge.Children.Add(strength);
    }

    /// <summary>The place in the world that the arrow points to.</summary>
    public Vector3 Target { get; set; }

    /// <summary>Moves the indicator to a place on the screen, smoothly or at once.</summary>
    public void SetScreenPosition(Vector2 screenPosition, bool instant)
    {
        targetPos = screenPosition;
        if (instant)
            Place = screenPosition;
    }

    /// <summary>Moves the indicator closer to its place. Called in every frame.</summary>
    public void Glide() => Place = Vector2.Lerp(Place, targetPos, Math.Min(1, LerpSpeed * Time.Delta));

    public void UpdateIndicatorDirection(SwarmIndicatorController.TargetDirection targetDirection)
    {
        arrow.IsActiveSelf = targetDirection != SwarmIndicatorController.TargetDirection.None;
        arrow.LocalAngle = (int)targetDirection;
    }

    /// <summary>Shows this picture instead of the army's; null shows the army's again.</summary>
    public void ShowMark(string? picture)
    {
        (mark.IsActiveSelf, sign.IsActiveSelf) = (picture != null, picture == null);
        if (picture != null)
            mark.Picture = Pictures.Find(picture);
    }

    /// <summary>Shows an army's level, and pulses if the army is larger than the player's.</summary>
    public void UpdateIndicatorStrength(int newBoidCount, int ownBoidCount)
    {
        if (strength == null)
            return;
        strength.SetSwarmStrength(newBoidCount, SwarmStrength.SwarmStrengthChangeType.None);
        strength.SetThreat(SwarmStrength.GetSwarmStrength(ownBoidCount));
        var isBigger = newBoidCount > ownBoidCount;
        if (isStronger == isBigger)
            return;
        isStronger = isBigger;
        arrow.StopTweens();
        arrow.LocalScale = new(ArrowScale);
        if (isBigger)
            arrow.ScaleTo(ArrowScale * AlarmScale, AlarmTime).Eased(Ease.InOutSine).ThereAndBack(Tween.Forever);
    }
}
