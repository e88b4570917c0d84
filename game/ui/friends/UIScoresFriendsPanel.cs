namespace Skirmora.UI;

/// <summary>The screen with the player's friends and the league's standings.</summary>
public sealed class UIScoresFriendsPanel : Widget
{
    public enum ActiveTab
    {
        Friends,
        Scores,
    }

    readonly ScreenFrame frame = new("Friends.Title",
        (new(Signs.Friends, "Friends.Title"), new GuiFriends()), (new(Signs.League, "League.Scores"), new UILeagueMainMenuScoreOverview()));

    protected override Element Compose()
    {
        frame.OnTurn = tab => Open((ActiveTab)tab);
        return frame;
    }

    public void Open(ActiveTab tab)
    {
        frame.Choose((int)tab);
        frame.Title.Says(tab == ActiveTab.Scores ? "League.Scores" : "Friends.Title");
    }
}
