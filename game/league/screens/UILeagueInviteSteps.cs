namespace Skirmora.UI;

/// <summary>How to invite a friend, in three steps.</summary>
static class UILeagueInviteSteps
{
    const float Width = 454;

    static readonly string[] Icons = ["icon/scroll", "icon/envelope", "icon/wrapped-gift"];

    /// <summary>Creates a part of the page for each step.</summary>
    public static IEnumerable<Element> Make() => Icons.Select(static (icon, i) => new Image("panel/row")
    {
        Size = new(Width, 96),
        Children =
        {
            new Image(icon) { Anchor = Spot.Left, Place = new(10, 0), Size = new(68, 68) },
            new Label { Anchor = Spot.Right, Place = new(-10, 2), Size = new(Width - 104, 80), Align = Spot.Left, FontSize = 28, Color = Tone.Ink, Wraps = true }.Says($"League.Invite.Step.{i + 1}"),
        },
    });
}
