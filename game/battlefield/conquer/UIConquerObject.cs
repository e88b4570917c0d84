namespace Skirmora.ConquerObjects;

/// <summary>
/// Tells from afar what there is to win, and whether it is free. While somebody takes it, a ring in the army's colour fills up, and around
/// the place another one lies; then it tells the seconds until it is back.
/// </summary>
/// <param name="place">Lies around the place.</param>
public sealed class UIConquerObject(IMarked marked, Ring place, UIConquerObject.Sign sign) : Component, IFrame, IViewed
{
    /// <summary>What hangs above the place.</summary>
    /// <param name="prize">What there is to win.</param>
    public sealed class Sign(Picture prize) : Element("sign")
    {
        public Image ImageConquerBg { get; } = new("marker/board");
        public Image ImageConquerProgress { get; } = new("marker/ring") { FillWay = FillWay.Clockwise };
        public Image ImageConquerState { get; } = new() { Picture = prize, Size = new(46, 46) };
        public Caption Count { get; } = new("", 30) { Place = new(0, -34), Size = new(90, 34) };
        public Caption TextCoolDownTimer { get; } = new("", 30) { Size = new(80, 36) };
    }

    const float PulseTime = 0.25f;

    /// <summary>Smaller than what armies carry above them.</summary>
    const float Size = 0.85f;

    /// <summary>So far above an army's badge, or its name, the sign hangs. Farther to the side both can be read anyway.</summary>
    const float AboveBadge = 78, AboveName = 116, Beside = 160;

    /// <summary>The share of its way up that the sign covers in a second, at first.</summary>
    const float Haste = 8;

    static readonly Color Free = Color.White.WithAlpha(0.35f);

    ConquerState? shown;
    int owner, seconds;

    protected override void Created()
    {
        foreach (var part in (Element[])[sign.ImageConquerBg, sign.ImageConquerProgress, sign.ImageConquerState, sign.Count, sign.TextCoolDownTimer])
            sign.Children.Add(part);
        sign.IsActiveSelf = false;
    }

    void IViewed.CameIntoView() => sign.IsActiveSelf = true;
    void IViewed.LeftView() => sign.IsActiveSelf = false;

    void IFrame.Frame()
    {
        if (!place.IsInView)
            return;
        if (shown != marked.ConquerState || owner != marked.CurrentOwner)
            ShowState();
        sign.ImageConquerProgress.Fill = marked.Progress;
        sign.Place = Vector2.Lerp(sign.Place, new(0, FindLift()), Math.Min(1, Haste * Time.Delta));
        if (shown == ConquerState.CoolDown && (int)MathF.Ceiling(marked.TimeLeft) is var left && left != seconds)
            sign.TextCoolDownTimer.Text = (seconds = left) > 0 ? $"{left}" : "";
    }

    /// <summary>How far the sign gives way to the label of whoever stands there.</summary>
    float FindLift()
    {
        if (marked.Holder is not { IsVisible: true } swarm)
            return 0;
        var badge = sign.GetInParents<Canvas>()!.ToPoint(swarm.Display.BadgePixel);
        return Math.Abs(badge.X) < Beside ? Math.Max(0, badge.Y + (swarm.IsOwnPlayerSwarm ? AboveBadge : AboveName)) : 0;
    }

    void ShowState()
    {
        var isChange = shown != null;
        (shown, owner, seconds) = (marked.ConquerState, marked.CurrentOwner, 0);
        var color = SwarmsController.Instance?.GetSwarmGroupByID(owner) is { } army ? PlayerColors.BrightColors[army.UsedColorId] : Color.White;
        var isGone = shown == ConquerState.CoolDown;
        sign.ImageConquerProgress.Color = color;
        sign.ImageConquerBg.Alpha = isGone ? 0.5f : 1;
        sign.ImageConquerState.Alpha = isGone ? 0.25f : 1;
        sign.Count.Text = isGone || marked.Worth == 0 ? "" : $"+{marked.Worth}";
        sign.TextCoolDownTimer.Text = "";
        (place.Color, place.Width) = shown switch
        {
            ConquerState.Open => (Free, 0.2f),
            ConquerState.Conquering => (color, 0.45f),
            _ => (Color.Clear, 0),
        };
        sign.StopTweens();
        sign.LocalScale = new(Size);
        if (isChange && !isGone)
            sign.PunchScale(0.2f, PulseTime, vibrato: 1);
    }
}
