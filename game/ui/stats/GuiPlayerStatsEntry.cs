namespace Skirmora.UI;

/// <summary>
/// A row with one statistic. If a competition is about it, the value stands below the title, and a button opens the competition. The button is red
/// until the player reaches the goal, and then green.
/// </summary>
public sealed class GuiPlayerStatsEntry : Row
{
    static readonly Color Reached = Color.Of(0x33FF33), Open = Color.Of(0xFF3333);

    /// <summary>The width of the title and the value together, and the most that the value may take of it.</summary>
    const float Room = 550, RoomForValue = 230;

    internal GuiPlayerStatsEntry(StatLine line) : base(Pictures.Find(line.Icon), line.Title, line.IsCompetition ? line.Value : "")
    {
        Size = new(690, 78);
        if (!line.IsCompetition)
        {
            var value = new InkCaption(line.Value, 38) { Size = new(RoomForValue, 50), Align = Spot.Right, IsPlain = true };
            Title.Size = new(Room - value.Width, 44);
            End.Add(value);
        }
        else if (FeedbackPanels.Have(FeedbackScreen.EnterCompetition))
            End.Add(new RoundButton("grey", Signs.Competition)
            {
                Size = new(76, 76),
                Color = line.IsReached ? Reached : Open,
                OnClick = ActionOpenEnterCompetition,
            });
    }

    public static void ActionOpenEnterCompetition() => UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.EnterCompetition);
}
