namespace Skirmora.UI;

/// <summary>Tells on the button of the league's news that there are some the player hasn't opened.</summary>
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
