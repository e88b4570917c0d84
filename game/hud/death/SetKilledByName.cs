namespace Skirmora.UI;

/// <summary>Tells the player for a moment whom the own army has beaten.</summary>
public sealed class SetKilledByName : Widget
{
    const float Duration = 2.2f, FadeTime = 0.25f;

    readonly Caption textKilledPlayerName = new("", 44) { Place = new(-22, 11), Size = new(350, 56), IsPlain = true };
    readonly Caption points = new("", 44) { Anchor = Spot.Right, Place = new(-62, 11), Size = new(100, 56), Color = Tone.Gold };
    readonly Image banner;

    public SetKilledByName() => banner = new("ribbon/green")
    {
        Anchor = Spot.Top,
        Place = new(0, -240),
        Size = new(620, 96),
        Children =
        {
            textKilledPlayerName,
            points,
            new Image("burst/yellow")
            {
                Anchor = Spot.Left,
                Place = new(-12, 8),
                Size = new(116, 116),
                Children = { new Image("icon/crossed-swords") { Size = new(70, 70) } },
            },
        },
    };

    protected override Element Compose() => new("killed") { Stretch = Vector2.One, Children = { banner } };

    public void InitKilledPlayer(string playerName)
    {
        textKilledPlayerName.Text = Texts.Get("Panel.Killed", Helpers.GetPlayerNameWithoutId(playerName));
        points.Text = $"+{Balancing.Instance.PointsPerKill * Balancing.Instance.ScoreToPointsFactor:0}";
        banner.PopUp();
        banner.FadeTo(0, FadeTime).After(Duration - FadeTime);
        Cancel(Deaktivate);
        After(Duration, Deaktivate);
    }

    void Deaktivate() => IsShown = false;
}
