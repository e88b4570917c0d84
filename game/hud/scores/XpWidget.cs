namespace Skirmora.UI;

/// <summary>Briefly shows how many points the player has just gained, with an icon for the reason.</summary>
public sealed class XpWidget : Widget
{
    /// <summary>When soldiers join, a gain of fewer points than this isn't shown.</summary>
    const uint LeastForSoldiers = 40;

    const float SecondsShown = 1.4f, FadeTime = 0.35f;

    readonly Image deed = new() { Size = new(46, 46) };
    readonly Caption pointsText = new("", 40) { Size = new(120, 48), Align = Spot.Left, Color = Tone.Gold };
    readonly Grid gain = new() { Spacing = new(8, 0), Alpha = 0 };

    protected override Element Compose()
    {
        gain.Children.Add(deed);
        gain.Children.Add(pointsText);
        return new("gained points") { Place = new(0, -70), Children = { BattleSign.Hold(SignRank.Message, reach: 250, gain) } };
    }

    protected override void Created() => HearWhenOn(LeaderboardController.OnPlayerPointsChanged, HandleOnPlayerPointsChanged);

    protected override void Deactivated()
    {
        gain.StopTweens();
        gain.Alpha = 0;
    }

    void HandleOnPlayerPointsChanged(PointIncreaseSource source, uint points)
    {
        if (points > 0 && SignOf(source, points) is { } sign)
            Show(sign, points);
    }

    static string? SignOf(PointIncreaseSource source, uint points) => source switch
    {
        PointIncreaseSource.Mercenary when points >= LeastForSoldiers => Signs.Soldiers,
        PointIncreaseSource.RangeAttack => Signs.Arrows,
        PointIncreaseSource.MeleeAttack => Signs.Battle,
        PointIncreaseSource.EnemyKilled => Signs.BeatenArmy,
        PointIncreaseSource.TerrorGoatAttack => "icon/goat",
        _ => null,
    };

    void Show(string sign, uint points)
    {
        deed.Picture = Pictures.Find(sign);
        pointsText.Text = Phrase.Of($"+{points}");
        gain.PopUp();
        gain.FadeTo(0, FadeTime).After(SecondsShown);
    }
}
