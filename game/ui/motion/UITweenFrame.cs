namespace Skirmora.UI;

/// <summary>Slides an element onto the screen and off again. The icon on its button can shake while the element is hidden.</summary>
/// <remarks>The element starts hidden.</remarks>
public sealed class UITweenFrame : Component
{
    const float MoveTime = 0.85f;

    bool isAskedIn;
    Tween moving;

    /// <summary>Raised when an element has appeared (true) or disappeared (false).</summary>
    public static Signal<bool> OnUITweenFrameVisibilityChanged { get; } = new();

    public static Signal<bool> OnHighScoreVisibilityChanged { get; } = new();
    public static Signal<bool> OnMissionVisibilityChanged { get; } = new();

    /// <summary>Whether the element has reached its visible place.</summary>
    public bool IsVisible { get; private set; }

    public Vector2 VisiblePlace { get; init; }
    public Vector2 HiddenPlace { get; init; }
    public Func<float, float> EaseType { get; init; } = Ease.InOutBack;

    /// <summary>Set if the element shows the scores or the quests. The screen behind it is then darkened, and a tap there hides the element.</summary>
    public bool IsConnectedToHighScorePanel { get; init; }
    public bool IsConnectedToMissionPanel { get; init; }

    /// <summary>The icon on the element's button, and the pictures that it shows while the element is hidden and while it is visible.</summary>
    public Image? InOutImage { get; init; }
    public Picture? SpriteButtonOut { get; init; }
    public Picture? SpriteButtonIn { get; init; }

    public bool HasShake { get; init; }
    public float ShakeDuration { get; init; } = 0.5f;

    /// <summary>How far the icon turns when it shakes, in degrees.</summary>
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

    /// <summary>Shows or hides the element. If it is already moving, it turns back.</summary>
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

    /// <summary>Marks the element as hidden, and raises the signals for that.</summary>
    public void SetIsInVisible()
    {
        Set(false);
        OnUITweenFrameVisibilityChanged.Raise(false);
        if (IsConnectedToHighScorePanel)
            OnHighScoreVisibilityChanged.Raise(false);
        if (IsConnectedToMissionPanel)
            OnMissionVisibilityChanged.Raise(false);
    }

    /// <summary>Hides the element at once, without raising any signals.</summary>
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
