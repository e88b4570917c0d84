namespace Skirmora.UI;

/// <summary>Announces in large letters what happens in a battle: a contest, its winner, and anything else that everybody has to know.</summary>
public sealed class UILiveMissionAnnouncer : Widget
{
    /// <summary>The number of flying trophies, the length of their flight, and when it begins.</summary>
    const int Trophies = 7;
    const float SecondsOfFlight = 1, SecondsUntilFlight = 1.6f;

    static readonly Dictionary<Announcement.Mood, string> Ribbons = new()
    {
        [Announcement.Mood.News] = "ribbon/blue",
        [Announcement.Mood.Victory] = "ribbon/green",
        [Announcement.Mood.Defeat] = "ribbon/red",
    };

    /// <summary>How far the middle of the words is from the middle of the ribbon. Beside a trophy, they need the whole space between it and the sign.</summary>
    const float Alone = 20, BesideTrophy = -36;

    readonly Image sign = new() { Anchor = Spot.Left, Pivot = Spot.Middle, Place = new(86, 4), Size = new(148, 148) };
    readonly Caption title = new("", 48) { Anchor = Spot.Top, Place = new(Alone, -20), Size = new(560, 56), Color = Tone.Gold };
    readonly Caption text = new("", 32) { Anchor = Spot.Bottom, Place = new(Alone, 26), Size = new(560, 40), IsPlain = true };
    readonly Caption points = new("", 46) { Anchor = Spot.Right, Pivot = Spot.Middle, Place = new(-122, 4), Size = new(110, 54) };
    readonly Image trophy = new(Signs.Points) { Anchor = Spot.Right, Pivot = Spot.Middle, Place = new(-206, 6), Size = new(62, 62) };
    readonly Image banner = new() { Anchor = Spot.Top, Size = new(980, 136), Components = { new BattleSign(SignRank.Panel) } };

    /// <summary>Raised when the points that the player has won start flying to the score.</summary>
    public static Signal OnFlyingAnimationStart { get; } = new();

    /// <summary>Raised when the points arrive at the player's score.</summary>
    public static Signal OnGamePointsFlyingAnimationComplete { get; } = new();

    protected override Element Compose()
    {
        foreach (var part in (Element[])[sign, title, text, trophy, points])
            banner.Children.Add(part);
        return banner;
    }

    public void Present(Announcement news)
    {
        banner.Picture = Pictures.Find(Ribbons[news.Tells]);
        sign.Picture = Pictures.Find(news.Sign);
        (title.Text, text.Text, points.Text) = (news.Title, news.Text, Phrase.Of($"{news.Points}"));
        points.IsActiveSelf = trophy.IsActiveSelf = news.Points > 0;
        foreach (var words in (Caption[])[title, text])
            words.Place = words.Place with { X = news.Points > 0 ? BesideTrophy : Alone };
        if (news is { Tells: Announcement.Mood.Victory, Points: > 0 })
            After(SecondsUntilFlight, LetPointsFly);
    }

    void LetPointsFly()
    {
        OnFlyingAnimationStart.Raise();
        UIRewardAnimation.Throw(
            trophy, trophy.Picture, TweenTargetType.GamePoints, Trophies, SecondsOfFlight, bow: -0.3f, OnGamePointsFlyingAnimationComplete.Raise);
    }
}
