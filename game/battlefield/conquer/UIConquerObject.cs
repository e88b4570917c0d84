namespace Skirmora.ConquerObjects;

/// <summary>
/// Shows from afar what can be won here, and whether it is free. During a conquest, a ring in the army's colour fills up on the sign, and another
/// one surrounds the place. Afterwards, the sign counts down the seconds until the prize returns.
/// </summary>
/// <param name="place">The ring around the place.</param>
/// <param name="openFx">Flashes when the place is conquered.</param>
public sealed class UIConquerObject(IMarked marked, Ring place, Sprite openFx, UIConquerObject.Sign sign) : Component, IFrame, IViewed
{
    /// <summary>The sign above the place.</summary>
    /// <param name="prize">The picture of the prize.</param>
    public sealed class Sign(Picture prize, float size) : Element("sign")
    {
        public float FullSize => size;

        /// <summary>Whether the sign disappears with the prize, which may return somewhere else.</summary>
        public bool GoesWithPrize { get; init; }
        public Image ImageConquerBg { get; } = new("marker/board");
        public Image ImageConquerProgress { get; } = new("marker/ring") { FillWay = FillWay.Clockwise };
        public Image ImageConquerState { get; } = new() { Picture = prize, Size = new(46, 46) };
        public Caption Count { get; } = new("", 30) { Place = new(0, -34), Size = new(90, 34) };
        public Caption TextCoolDownTimer { get; } = new("", 30) { Place = new(0, -34), Size = new(90, 34) };
    }

    const float PulseTime = 0.25f, FadeTime = 0.25f;

    /// <summary>The opacity of a countdown while an army marches across.</summary>
    const float Faint = 0.25f;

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

    /// <summary>Changes that happen out of view aren't animated when the place is seen again.</summary>
    void IViewed.LeftView() => (sign.IsActiveSelf, shown) = (false, null);

    void IFrame.Frame()
    {
        if (!place.IsInView)
            return;
        if (shown != marked.ConquerState || owner != marked.CurrentOwner)
            ShowState();
        sign.ImageConquerProgress.Fill = marked.Progress;
        if (shown != ConquerState.CoolDown || sign.GoesWithPrize)
            return;
        if ((int)MathF.Ceiling(marked.TimeLeft) is var left && left != seconds)
            sign.TextCoolDownTimer.Text = Write(seconds = left);
        sign.Alpha = Math.Clamp(sign.Alpha + (IsCrossed() ? -1 : 1) * Time.Delta / FadeTime, Faint, 1);
    }

    /// <summary>
    /// Whether an army is marching across the place, so that the sign would lie on its soldiers. Armies that stand here are waiting for the prize,
    /// and need the countdown.
    /// </summary>
    bool IsCrossed()
    {
        var isCrossed = false;
        foreach (var army in SwarmsController.Instance?.GetAllSwarmGroups() ?? [])
            foreach (var swarm in army.GetSwarms())
            {
                // The countdown mustn't betray enemies among trees.
                if (swarm.IsHiddenInTrees || Vector3.Distance(swarm.GetSwarmPosition(), Object.Position) > place.Radius + swarm.GetRadius())
                    continue;
                if (swarm.SwarmAtTarget)
                    return false;
                isCrossed = true;
            }
        return isCrossed;
    }

    static string Write(int seconds) => seconds > 0 ? Phrase.Of($"{seconds / 60}:{seconds % 60:00}") : "";

    /// <summary>Flashes in the winner's colour.</summary>
    void Shine()
    {
        openFx.Color = place.Color;
        openFx.Object.IsActiveSelf = false;
        openFx.Object.IsActiveSelf = true;
    }

    void ShowState()
    {
        var isChange = shown != null;
        if (shown == ConquerState.Conquering && marked.ConquerState == ConquerState.CoolDown)
            Shine();
        (shown, owner, seconds) = (marked.ConquerState, marked.CurrentOwner, 0);
        var color = SwarmsController.Instance?.GetSwarmGroupByID(owner) is { } army ? PlayerColors.BrightColors[army.UsedColorId] : Color.White;
        var isGone = shown == ConquerState.CoolDown;
        sign.Alpha = isGone && sign.GoesWithPrize ? 0 : 1;
        sign.ImageConquerProgress.Color = color;
        sign.ImageConquerBg.Alpha = isGone ? 0.5f : 1;
        sign.ImageConquerState.Alpha = isGone ? 0.5f : 1;
        sign.Count.Text = isGone || marked.Worth == 0 ? "" : Phrase.Of($"+{marked.Worth}");
        sign.TextCoolDownTimer.Text = "";
        (place.Color, place.Width) = shown switch
        {
            ConquerState.Open => (Free, 0.2f),
            ConquerState.Conquering => (color, 0.45f),
            _ => (Color.Clear, 0),
        };
        sign.StopTweens();
        sign.LocalScale = new(sign.FullSize);
        if (isChange && !isGone)
            sign.PunchScale(0.2f, PulseTime, vibrato: 1);
    }
}
