namespace Skirmora.UI;

/// <summary>A badge on the button for the league's news. It disappears when the player has opened the latest news.</summary>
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
