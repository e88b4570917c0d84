namespace Skirmora.UI;

/// <summary>
/// A row with one statistic. If a competition is about it, the row also has a button that opens the competition. The button is red until the player
/// reaches the goal, and then green.
/// </summary>
public sealed class GuiPlayerStatsEntry : Row
{
    static readonly Color Reached = Color.Of(0x33FF33), Open = Color.Of(0xFF3333);

    internal GuiPlayerStatsEntry(StatLine line) : base(Pictures.Find(line.Icon), line.Title)
    {
        Size = new(690, 78);
        Title.Size = new(360, 44);
        End.Add(new InkCaption(line.Value, 38) { Size = new(230, 50), Align = Spot.Right, IsPlain = true });
        if (!line.IsCompetition || !FeedbackPanels.Have(FeedbackScreen.EnterCompetition))
            return;
        End.Add(new RoundButton("grey", "icon/trophy")
        {
            Size = new(76, 76),
            Color = line.IsReached ? Reached : Open,
            OnClick = ActionOpenEnterCompetition,
        });
    }

    public static void ActionOpenEnterCompetition() => UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.EnterCompetition);
}
