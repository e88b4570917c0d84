namespace Skirmora.UI;

/// <summary>Makes an element slide onto the screen and off it again. The button for it may shake while the element is away.</summary>
/// <remarks>The element starts at its hidden place. Along an axis where both places are the same, it doesn't move.</remarks>
public sealed class UITweenFrame : Component
{
    const float MoveTime = 0.85f;

    bool isAskedIn;
    Tween moving;

    /// <summary>Raised when a frame has appeared or disappeared.</summary>
    public static Signal<bool> OnUITweenFrameVisibilityChanged { get; } = new();

    public static Signal<bool> OnHighScoreVisibilityChanged { get; } = new();
    public static Signal<bool> OnMissionVisibilityChanged { get; } = new();

    /// <summary>Whether the element has reached its visible place.</summary>
    public bool IsVisible { get; private set; }

    public Vector2 VisiblePlace { get; init; }
    public Vector2 HiddenPlace { get; init; }
    public Func<float, float> EaseType { get; init; } = Ease.InOutBack;

    /// <summary>Set if the frame holds the scores or the quests: then the screen behind it is darkened, and a tap there closes them.</summary>
    public bool IsConnectedToHighScorePanel { get; init; }
    public bool IsConnectedToMissionPanel { get; init; }

    /// <summary>The sign on the button that moves the frame, with its looks while the frame is away and while it is there.</summary>
    public Image? InOutImage { get; init; }
    public Picture? SpriteButtonOut { get; init; }
    public Picture? SpriteButtonIn { get; init; }

    public bool HasShake { get; init; }
    public float ShakeDuration { get; init; } = 0.5f;

    /// <summary>In degrees.</summary>
    public float ShakeStrength { get; init; } = 15;
    public float ShakeRepeatTime { get; init; } = 10;

    Element Element => (Element)Object;

    protected override void Created() => Reset();

    protected override void Activated()
    {
        Hear(UIScoreDarkBackground.OnScoreDarkBackgroundTapped, HandleOnScoreDarkBackgroundTapped);
        if (!TutorialController.IsInTutorial)
            AwaitShake();
    }

    protected override void Deactivated()
    {
        moving.Stop();
        CancelAll();
        InOutImage?.StopTweens();
        InOutImage?.LocalAngle = 0;
        var wasSeen = isAskedIn || IsVisible;
        Reset();
        if (wasSeen)
            SetIsInVisible();
    }

    /// <summary>Shows the element, or hides it if it is there. If it is moving, it turns around.</summary>
    public void ActionMoveInOut()
    {
        if (isAskedIn)
            MoveOut();
        else
            MoveIn();
    }

    void MoveIn()
    {
        if (IsConnectedToMissionPanel)
            OnMissionVisibilityChanged.Raise(true);
        if (IsConnectedToHighScorePanel)
            OnHighScoreVisibilityChanged.Raise(true);
        Cancel(Shake);
        Move(true).OnEnd(() =>
        {
            Set(true);
            OnUITweenFrameVisibilityChanged.Raise(true);
        });
    }

    void MoveOut()
    {
        AwaitShake();
        Move(false).OnEnd(SetIsInVisible);
    }

    Tween Move(bool isIn)
    {
        isAskedIn = isIn;
        moving.Stop();
        AudioLocator.GetAudio().PlaySound(SoundId.Swoosh);
        return moving = Element.MoveTo(isIn ? VisiblePlace : HiddenPlace, MoveTime).Eased(EaseType);
    }

    /// <summary>Raises the signal that the element is away.</summary>
    public void SetIsInVisible()
    {
        Set(false);
        OnUITweenFrameVisibilityChanged.Raise(false);
        if (IsConnectedToHighScorePanel)
            OnHighScoreVisibilityChanged.Raise(false);
        if (IsConnectedToMissionPanel)
            OnMissionVisibilityChanged.Raise(false);
    }

    /// <summary>Hides the element at once, without raising the signal.</summary>
    public void Reset()
    {
        moving.Stop();
        isAskedIn = false;
        Element.Place = HiddenPlace;
        Set(false);
    }

    void Set(bool isVisible)
    {
        IsVisible = isVisible;
        if ((isVisible ? SpriteButtonIn : SpriteButtonOut) is { } sign)
            InOutImage?.Picture = sign;
    }

    void AwaitShake()
    {
        Cancel(Shake);
        if (HasShake)
            After(ShakeRepeatTime, Shake);
    }

    void Shake()
    {
        InOutImage?.ShakeAngle(ShakeStrength, ShakeDuration);
        AwaitShake();
    }

    void HandleOnScoreDarkBackgroundTapped()
    {
        if (isAskedIn && (IsConnectedToHighScorePanel || IsConnectedToMissionPanel))
            MoveOut();
    }
}
