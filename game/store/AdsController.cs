namespace Skirmora;

/// <summary>Shows the game's own films. A player who watches one to its end gets its reward; closed early, it pays nothing.</summary>
public sealed class AdsController : Component
{
    const string NextKey = "NextFilm";

    /// <summary>Pays for the film; null if there is no film.</summary>
    Action? pay;

    public static Signal OnRewardedVideoStarted { get; } = new();

    /// <summary>Raised when a film was watched to its end, before it pays.</summary>
    public static Signal OnRewardedVideoFinished { get; } = new();

    /// <summary>Raised when a film is over, whether it was watched to its end or not.</summary>
    public static Signal OnRewardedVideoClosed { get; } = new();

    public static AdsController? Instance { get => field.OrNone(); private set; }

    /// <summary>Whether a film can be shown. The game has its own, so that is always the case unless one is open.</summary>
    public static bool IsRewardedVideoReady => Instance is { pay: null };

    static int Next => Math.Abs(Settings.Int(NextKey) % Film.All.Length);

    protected override void Created() => Instance = this;

    /// <summary>Offers the next film to the player. False if there is none now.</summary>
    /// <param name="reward">The reward, in words.</param>
    /// <param name="picture">The picture of the reward.</param>
    /// <param name="onWatched">Pays the reward, and saves.</param>
    public bool ShowRewardedAd(string reward, Picture? picture, Action onWatched)
    {
        if (!IsRewardedVideoReady || UIFeedbackController.Instance is not { } windows)
            return false;
        pay = onWatched;
        windows.Find<UIFilm>().Open(Film.All[Next], reward, picture);
        return true;
    }

    /// <summary>The player wants to see it.</summary>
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

    /// <summary>Ends the film, and forgets its reward.</summary>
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
