namespace Skirmora.UI;

/// <summary>The marker on the ground under a swarm: a circle in the army's colour, and a wedge that shows which way the swarm faces.</summary>
public sealed class SwarmBottom(Ring circle, Ring rim, Sprite heading, Sprite leftHalf, Sprite rightHalf) : Component
{
    /// <summary>How much wider the marker is than the swarm, because soldiers stand on the edge, too.</summary>
    const float Margin = 1.2f;

    /// <summary>How much thicker the circle's line gets when it pulses.</summary>
    const float FocusWidth = 0.45f;

    /// <summary>
    /// How much wider the dark rim is than the circle's line. Without the rim, the circle would be hard to see on sand and light grass.
    /// </summary>
    const float RimWidth = 0.2f;

    const float GrowTime = 0.8f;
    const float ShrinkTime = 3;
    const float SplitTime = 2;

    const float RimAlpha = 0.6f;
    const float FlickerAlpha = 0.3f;
    const float FlickerTime = 0.3f;

    /// <summary>The lowest alpha of the player's own circle, while trees hide the swarm from others.</summary>
    const float LeastOwnAlpha = 0.65f;

    /// <summary>How many times larger the wedge is for the player's own swarms.</summary>
    const float OwnHeading = 1.7f;

    readonly SwarmArrows arrows = new();
    bool isOwn;
    float lastRadius = -1;
    float swarmAlpha = 1;
    Color swarmColor = Color.White;
    SubSwarmState subSwarmState = SubSwarmState.Normal;
    Tween? scaleTween;
    Tween? flickerTween;
    Tween? focusTween;

    // The player's own marker is bolder, so that it stands out.
    float Width => isOwn ? 0.75f : 0.35f;
    float FillAlpha => isOwn ? 0.36f : 0.18f;

    protected override void Created()
    {
        rim.Width = 2 * RimWidth;
        Object.Children.Add(arrows);
    }

    /// <summary>Resets the marker, so that it has the right size at once when the swarm comes into view again.</summary>
    protected override void Deactivated()
    {
        scaleTween?.Stop();
        lastRadius = -1;
    }

    /// <param name="isSplitting">Whether the swarm is splitting, so that its marker shrinks faster.</param>
    public void SetSwarmBottomSprite(float radius, bool isSplitting)
    {
        if (radius == lastRadius)
            return;
        scaleTween?.Stop();
        if (lastRadius < 0)
            SetTargetSize(radius);
        else
            Resize(radius, radius > lastRadius, isSplitting);
        lastRadius = radius;
    }

    void Resize(float radius, bool grows, bool isSplitting)
    {
        var seconds = grows ? GrowTime : isSplitting ? SplitTime : ShrinkTime;
        scaleTween = Object.Tween(this, circle.Radius - Margin, radius, seconds, static (marker, size) => marker.SetTargetSize(size)).Eased(grows ? Ease.OutBack : Ease.Linear);
        arrows.Fly(grows, radius + Margin, seconds, grows ? 1 : 2, swarmColor);
    }

    void SetTargetSize(float radius)
    {
        circle.Radius = radius + Margin;
        rim.Radius = circle.Radius + RimWidth;
        heading.Object.LocalPosition = new(0, 0, circle.Radius);
        rightHalf.Object.LocalPosition = new(circle.Radius, 0, 0);
        leftHalf.Object.LocalPosition = new(-circle.Radius, 0, 0);
    }

    /// <summary>Turns the wedge to this angle.</summary>
    public void SetSwarmBottomRotation(float angle) => Object.LocalAngle = angle;

    /// <param name="isOwn">Whether the swarm belongs to the player at this machine.</param>
    public void SetSwarmBottomColor(Color color, bool isOwn)
    {
        (swarmColor, this.isOwn) = (color, isOwn);
        heading.Stretch = new(isOwn ? OwnHeading : 1);
        if (focusTween == null)
            circle.Width = Width;
        Paint(swarmAlpha);
    }

    /// <summary>Shows arrows on both sides of a swarm that can split.</summary>
    public void SetBottomSprite(bool canSplit) => leftHalf.Object.IsActiveSelf = rightHalf.Object.IsActiveSelf = canSplit;

    public void SetSwarmAlpha(float alpha)
    {
        swarmAlpha = isOwn ? Math.Max(alpha, LeastOwnAlpha) : alpha;
        Paint(swarmAlpha);
    }

    /// <summary>Makes the marker flicker while the swarm is invulnerable.</summary>
    public void SetSubSwarmState(SubSwarmState currentSubSwarmState)
    {
        subSwarmState = currentSubSwarmState;
        flickerTween?.Stop();
        if (currentSubSwarmState is SubSwarmState.Invincible or SubSwarmState.PowerStar)
            flickerTween = Object.Tween(this, 1, FlickerAlpha, FlickerTime, static (marker, alpha) => marker.Paint(alpha)).ThereAndBack(Tween.Forever);
        else
            Paint(swarmAlpha);
    }

    /// <summary>Makes the marker pulse while an enemy approaches from behind.</summary>
    public void SetFocus(bool isInFocus)
    {
        if (isInFocus == focusTween is { IsOver: false })
            return;
        focusTween?.Stop();
        circle.Width = Width;
        focusTween = isInFocus
            ? Object.Tween(circle, Width, Width + FocusWidth, FlickerTime, static (circle, width) => circle.Width = width).ThereAndBack(Tween.Forever)
            : null;
    }

    void Paint(float alpha)
    {
        var color = subSwarmState == SubSwarmState.PowerStar ? Color.White : swarmColor;
        circle.Color = heading.Color = leftHalf.Color = rightHalf.Color = (isOwn ? Color.White : color).WithAlpha(alpha);
        circle.Fill = color.WithAlpha(alpha * FillAlpha);
        rim.Color = Color.Black.WithAlpha(alpha * RimAlpha);
    }
}
