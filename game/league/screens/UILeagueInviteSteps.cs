namespace Skirmora.UI;

/// <summary>How to invite a friend, in three steps.</summary>
sealed class UILeagueInviteSteps : Image
{
    static readonly string[] Icons = ["icon/scroll", "icon/envelope", "icon/wrapped-gift"];

    public UILeagueInviteSteps() : base("panel/row")
    {
        const float width = 450;
        (Anchor, Size) = (Spot.Bottom, new(LeaguePage.Width, 96));
        for (var i = 0; i < Icons.Length; i++)
        {
            Children.Add(new Element
            {
                Place = new((i - 1) * (width + 10), 2),
                Size = new(width, 84),
                Children =
                {
                    new Image(Icons[i]) { Anchor = Spot.Left, Size = new(68, 68) },
                    new Label { Anchor = Spot.Right, Size = new(width - 84, 80), Align = Spot.Left, FontSize = 28, Color = Tone.Ink, Wraps = true }.Says($"League.Invite.Step.{i + 1}"),
                },
            });
        }
    }
}
