namespace Skirmora.UI;

/// <summary>Shows how many points are in the pot.</summary>
public sealed class UILiveMissionPotPoints : Widget
{
    const float CountTime = 0.8f;

    readonly Caption points = new("", 36) { Anchor = Spot.Right, Size = new(84, 44), Color = Tone.Gold };
    float shown;

    protected override Element Compose() => new("pot")
    {
        Size = new(136, 60),
        Children = { new Image(Signs.Points) { Anchor = Spot.Left, Size = new(50, 50) }, points },
    };

    protected override void Created() => HearWhenOn(LiveMissionController.OnLiveMissionStarted, mission => CountTo(Pot));

    protected override void Activated() => Show(Pot);

    static int Pot => LiveMissionController.Instance?.GetCurrentScorePot() ?? 0;

    void CountTo(int pot)
    {
        points.StopTweens();
        points.LocalScale = Vector3.One;
        points.Tween(this, shown, pot, CountTime, static (widget, pot) => widget.Show(pot));
        points.PunchScale(0.3f, 0.5f, vibrato: 4).After(CountTime);
    }

    void Show(float pot)
    {
        shown = pot;
        points.Text = Phrase.Of($"{pot:N0}");
    }
}
