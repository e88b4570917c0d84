namespace Skirmora;

/// <summary>Shows the game's own films. Players who watch a film to its end are rewarded; those who close it early get nothing.</summary>
public sealed class AdsController : Component
{
    const string NextKey = "NextFilm";

    /// <summary>Grants the film's reward; null if no film is open.</summary>
    Action? pay;

    public static Signal OnRewardedVideoStarted { get; } = new();

    /// <summary>Raised when a film was watched to its end, before the reward is granted.</summary>
    public static Signal OnRewardedVideoFinished { get; } = new();

    /// <summary>Raised when a film is over, whether it was watched to its end or not.</summary>
    public static Signal OnRewardedVideoClosed { get; } = new();

    public static AdsController? Instance { get => field.OrNone(); private set; }

    /// <summary>Whether a film can be shown, which is always the case unless one is already open.</summary>
    public static bool IsRewardedVideoReady => Instance is { pay: null };

    static int Next => Math.Abs(Settings.Int(NextKey) % Film.All.Length);

    protected override void Created() => Instance = this;

    /// <summary>Offers the next film to the player. False if no film can be shown now.</summary>
    /// <param name="reward">The reward, in words.</param>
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

    /// <summary>Starts the film that was offered.</summary>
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

    /// <summary>Closes the film without a reward.</summary>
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
