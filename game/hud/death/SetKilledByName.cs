namespace Skirmora.UI;

/// <summary>Briefly shows whose army the player has just beaten, or that the player's army fell to its own attack.</summary>
public sealed class SetKilledByName : Widget
{
    const float Duration = 2.2f, FadeTime = 0.25f;

    /// <summary>If an announcement interrupts the ribbon before it could be read for this many seconds, it comes back afterwards.</summary>
    const float TimeToRead = 1;

    readonly Caption textKilledPlayerName = new("", 44) { IsPlain = true };
    readonly Caption points = new("", 44) { Anchor = Spot.Right, Place = new(-62, 11), Size = new(100, 56), Color = Tone.Gold };
    readonly Image banner;

    public SetKilledByName() => banner = new("ribbon/green")
    {
        Anchor = Spot.Top,
        Place = new(0, -258),
        Size = new(620, 96),
        Components = { new BattleSign(SignRank.Panel) },
        Children =
        {
            textKilledPlayerName,
            points,
            new Image("burst/yellow")
            {
                Anchor = Spot.Left,
                Place = new(-12, 8),
                Size = new(116, 116),
                Children = { new Image(Signs.Battle) { Size = new(70, 70) } },
            },
        },
    };

    protected override Element Compose() => new("killed") { Stretch = Vector2.One, Children = { banner } };

    public void InitKilledPlayer(string playerName) => Tell(
        "green",
        Texts.Get("Panel.Killed", Helpers.GetPlayerNameWithoutId(playerName)),
        Phrase.Of($"+{Balancing.Instance.PointsPerKill * Balancing.Instance.ScoreToPointsFactor:N0}"));

    public void InitOwnAttack() => Tell("red", Texts.Get("Panel.Killed.Self"), "");

    void Tell(string color, string news, string won)
    {
        banner.Picture = Pictures.Find($"ribbon/{color}");
        textKilledPlayerName.Text = news;
        points.Text = won;
        // If there are no points to show, the text also takes up their space.
        var room = won == "" ? 90 : 0;
        (textKilledPlayerName.Place, textKilledPlayerName.Size) = (new(room / 2 - 22, 11), new(350 + room, 56));
        banner.Alpha = 0;
        Stop(nameof(Show));
        Run(Show());
    }

    /// <summary>Whether to wait because an announcement is shown. Both ribbons together would cover the army.</summary>
    static bool MustGiveWay => UIInGameTopBarPanelHandler.Instance is { IsAnnouncing: true };

    /// <summary>Whether the contest has a winner, whom the master is about to announce.</summary>
    static bool IsContestDecided => LiveMissionController.Instance?.CurrentLiveMission?.FindWinner(isTimeUp: false) != null;

    IEnumerator<Wait> Show()
    {
        for (var patientUntil = Time.Now + Multiplayer.PatienceWithDecision; IsContestDecided && Time.Now < patientUntil;)
            yield return Wait.Frame;
        for (var seen = 0.0; seen < TimeToRead;)
        {
            while (MustGiveWay)
                yield return Wait.Frame;
            banner.PopUp();
            var start = Time.Now;
            while (Time.Now < start + Duration - FadeTime && !MustGiveWay)
                yield return Wait.Frame;
            seen = Time.Now - start;
            yield return Wait.For(banner.FadeTo(0, FadeTime));
        }
        IsShown = false;
    }
}
