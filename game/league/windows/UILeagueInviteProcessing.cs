namespace Skirmora.UI.Feedback;

/// <summary>Shows the invitation that was copied, and tells what to do with it.</summary>
public sealed class UILeagueInviteProcessing : UIFeedbackPanelBase
{
    readonly Label invitation = new() { Stretch = Vector2.One, Size = new(-50, -24), FontSize = 30, Color = Tone.Ink, Wraps = true, IsPlain = true };

    protected override Element ComposeWindow()
    {
        var envelope = new Image("icon/envelope") { Size = new(120, 120) };
        var window = new Question("Panel.LeagueInviteProcessing", envelope) { Size = new(1100, 650) };
        envelope.Place = new(-420, 148);
        (window.Text.Place, window.Text.Size) = (new(70, 148), new(800, 130));
        window.Text.Says("Panel.LeagueInviteProcessing.Text");
        window.Children.Add(new Image("panel/field") { Place = new(0, -24), Size = new(960, 170), Children = { invitation } });
        window.Offer("green", "Button.Ok", ActionClose);
        return window;
    }

    protected override void Activated()
    {
        base.Activated();
        invitation.Text = ShareController.Invitation is var (message, link) ? $"{message}\n{link}" : "";
    }
}
