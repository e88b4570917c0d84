namespace Skirmora.UI.Feedback;

/// <summary>Shows the copied invitation, and explains how to send it.</summary>
public sealed class UILeagueInviteProcessing : UIFeedbackPanelBase
{
    readonly Label invitation = new() { Stretch = Vector2.One, Size = new(-50, -24), FontSize = 30, Color = Tone.Ink, Wraps = true, IsPlain = true, Align = Spot.Left };

    protected override Element ComposeWindow()
    {
        var envelope = new Image("icon/envelope") { Size = new(120, 120) };
        var window = new Question("Panel.LeagueInviteProcessing", envelope) { Size = new(1100, 680) };
        envelope.Place = new(-405, 168);
        (window.Text.Place, window.Text.Size) = (new(75, 168), new(780, 110));
        window.Text.Says("Panel.LeagueInviteProcessing.Text");
        window.Children.Add(new Image("panel/field") { Place = new(0, -36), Size = new(930, 272), Children = { invitation } });
        window.Offer("green", "Button.Ok", ActionClose);
        return window;
    }

    protected override void Activated()
    {
        base.Activated();
        invitation.Text = ShareController.Invitation ?? "";
    }
}
