namespace Skirmora.UI;

/// <summary>Marks the button for the league's news until the player has opened the latest.</summary>
public sealed class UIButtonIndicatorLeagueNews : UIButtonIndicator
{
    protected override void Activated()
    {
        Hear(Balancing.OnBalancingUpdated, () => ActionOnSelect(false));
        ActionOnSelect(false);
    }

    public override void ActionOnSelect(bool select)
    {
        base.ActionOnSelect(select);
        if (select)
        {
            LeagueController.SetUserViewedLatestNews();
            SaveController.Instance?.Save();
        }
        else
            SetIndicator(LeagueController.GetNewsBadgeCount(), increase: false);
    }
}
