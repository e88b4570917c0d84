namespace Skirmora.UI;

/// <summary>Shows the contest strip at the top of the screen. Announcements replace the strip for some seconds, one after the other.</summary>
public sealed class UIInGameTopBarPanelHandler : Widget
{
    public enum PanelAnimationState
    {
        NothingVisible,
        NormalMoveIn,
        AnnouncerMoveIn,
        NormalMoveOut,
        AnnouncerMoveOut,
        NormalVisible,
        AnnouncerVisible,
    }

    /// <summary>The vertical position at which a view is hidden above the screen, even on a narrow screen, where views are smaller.</summary>
    const float HiddenHeight = 400;

    const float SecondsOfMove = 0.5f, SecondsOfNews = 4;

    readonly UILiveMission normalView = new();
    readonly UILiveMissionAnnouncer announcerView = new();
    readonly Queue<Announcement> waiting = new();

    /// <summary>Raised when the strip or an announcement starts or stops moving.</summary>
    public static Signal<PanelAnimationState> OnInGameTopBarStateChanged { get; } = new();

    public static UIInGameTopBarPanelHandler? Instance { get => field.OrNone(); private set; }

    public PanelAnimationState CurrentPanelAnimationState
    {
        get;
        private set
        {
            field = value;
            OnInGameTopBarStateChanged.Raise(value);
        }
    }

    /// <summary>Whether something has happened that the player hasn't been told yet.</summary>
    public bool HasNews => IsOn && waiting.Count > 0;

    /// <summary>Whether an announcement is shown, or about to be.</summary>
    public bool IsAnnouncing =>
        HasNews || (IsOn && CurrentPanelAnimationState is not (PanelAnimationState.NormalVisible or PanelAnimationState.NormalMoveIn));

    protected override Element Compose() =>
        new ContestArea { Children = { normalView, announcerView } };

    protected override void Created()
    {
        HearWhenOn(LiveMissionController.OnLiveMissionStarted, HandleOnLiveMissionStarted);
        HearWhenOn(LiveMissionController.OnLiveMissionFinished, HandleOnLiveMissionFinished);
    }

    protected override void Activated()
    {
        Instance = this;
        waiting.Clear();
        // Puts both views back in place, because one may have been moving when the controls were hidden.
        normalView.Element.StopTweens();
        announcerView.Element.StopTweens();
        normalView.Element.Place = Vector2.Zero;
        announcerView.Element.Place = new(0, HiddenHeight);
        CurrentPanelAnimationState = PanelAnimationState.NormalVisible;
    }

    void HandleOnLiveMissionStarted(LiveMissionData mission)
    {
        if (LiveMissionController.Instance?.CurrentLiveMission is { } contest)
            Announce(new(
                $"contest/{mission.LiveMissionType}", ContestTexts.Title(mission.LiveMissionType), ContestTexts.Goal(contest),
                LiveMissionController.Instance.GetCurrentScorePot()));
    }

    void HandleOnLiveMissionFinished(string winnerName, int winnerId)
    {
        var (type, pot) = (LiveMissionController.Instance!.GetCurrentLiveMissionType(), LiveMissionController.Instance.GetCurrentScorePot());
        var isOwn = winnerId == Multiplayer.Client.LocalPlayer.Actor;
        var text = winnerId == LiveMission.NoWinner ? Texts.Get("LiveMission.PotStays")
            : isOwn ? Texts.Get("LiveMission.Won", pot)
            : Texts.Get("LiveMission.Lost", Helpers.GetPlayerNameWithoutId(winnerName));
        Announce(new($"contest/{type}", ContestTexts.Title(type), text, pot)
        {
            Tells = isOwn ? Announcement.Mood.Victory : winnerId == LiveMission.NoWinner ? Announcement.Mood.News : Announcement.Mood.Defeat,
        });
    }

    /// <summary>Announces something in large letters, after any current announcement. Skipped while the controls are hidden.</summary>
    public void Announce(Announcement news)
    {
        if (!IsOn)
            return;
        waiting.Enqueue(news);
        if (CurrentPanelAnimationState == PanelAnimationState.NormalVisible)
            Run(PlayPanelSwitchAnimation());
    }

    IEnumerator<Wait> PlayPanelSwitchAnimation()
    {
        yield return Wait.For(Move(normalView, PanelAnimationState.NormalMoveOut));
        while (waiting.TryDequeue(out var news))
        {
            CurrentPanelAnimationState = PanelAnimationState.NothingVisible;
            announcerView.Present(news);
            yield return Wait.For(Move(announcerView, PanelAnimationState.AnnouncerMoveIn));
            CurrentPanelAnimationState = PanelAnimationState.AnnouncerVisible;
            yield return Wait.Seconds(SecondsOfNews);
            yield return Wait.For(Move(announcerView, PanelAnimationState.AnnouncerMoveOut));
        }
        CurrentPanelAnimationState = PanelAnimationState.NothingVisible;
        yield return Wait.For(Move(normalView, PanelAnimationState.NormalMoveIn));
        CurrentPanelAnimationState = PanelAnimationState.NormalVisible;
        // An announcement may have arrived while the strip was sliding in.
        if (waiting.Count > 0)
            Run(PlayPanelSwitchAnimation());
    }

    Tween Move(Widget view, PanelAnimationState way)
    {
        CurrentPanelAnimationState = way;
        var isIn = way is PanelAnimationState.NormalMoveIn or PanelAnimationState.AnnouncerMoveIn;
        return view.Element.MoveTo(new Vector2(0, isIn ? 0 : HiddenHeight), SecondsOfMove).Eased(isIn ? Ease.OutBack : Ease.InBack);
    }
}
