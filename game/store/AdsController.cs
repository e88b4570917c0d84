namespace Skirmora;

/// <summary>
/// Shows rewarded videos, which come with the game. Players who watch one to its end are rewarded; those who close it early get nothing.
/// </summary>
public sealed class AdsController : Component
{
    const string NextKey = "NextFilm";

    /// <summary>Grants the video's reward; null if no video is open.</summary>
    Action? pay;

    public static Signal OnRewardedVideoStarted { get; } = new();

    /// <summary>Raised when a video was watched to its end, before the reward is granted.</summary>
    public static Signal OnRewardedVideoFinished { get; } = new();

    /// <summary>Raised when a video is over, whether it was watched to its end or not.</summary>
    public static Signal OnRewardedVideoClosed { get; } = new();

    public static AdsController? Instance { get => field.OrNone(); private set; }

    /// <summary>Whether a video can be shown, which is always the case unless one is already open.</summary>
    public static bool IsRewardedVideoReady => Instance is { pay: null };

    static int Next => Math.Abs(Settings.Int(NextKey) % Film.All.Length);

    protected override void Created() => Instance = this;

    /// <summary>Offers the next video to the player. False if no video can be shown now.</summary>
    /// <param name="reward">A text that describes the reward.</param>
    /// <param name="picture">The picture of the reward.</param>
    /// <param name="onWatched">Grants the reward and saves.</param>
    public bool ShowRewardedAd(string reward, Picture? picture, Action onWatched)
    {
        if (!IsRewardedVideoReady || UIFeedbackController.Instance is not { } windows)
            return false;
        pay = onWatched;
        windows.Find<UIFilm>().Open(Film.All[Next], reward, picture);
        return true;
    }

    /// <summary>Starts the video that was offered.</summary>
    public void StartVideo()
    {
        Settings.SetInt(NextKey, Next + 1);
        OnRewardedVideoStarted.Raise();
        After(Film.Seconds, Finish);
    }

    void Finish()
    {
        var reward = pay;
        OnRewardedVideoFinished.Raise();
        CloseVideo();
        reward?.Invoke();
    }

    /// <summary>Closes the video without a reward.</summary>
    public void CloseVideo()
    {
        if (pay == null)
            return;
        pay = null;
        Cancel(Finish);
        if (UIFeedbackController.Instance?.Find<UIFilm>() is { IsShown: true } window)
            window.ActionClose();
        OnRewardedVideoClosed.Raise();
    }
}
