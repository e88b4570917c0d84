namespace Skirmora.UI.Shop;

/// <summary>Leads from the shop to the gifts for friends whom the player brings, as long as there are any.</summary>
public sealed class UIInviteTile : StoreTile
{
    const string Item = "skirmora.special.invite";

    /// <summary>Also while it isn't seen.</summary>
    protected override void Created()
    {
        Hear(LeagueController.OnInvitesChanged, Show);
        Hear(LeagueController.OnLeagueTeamsUpdated, Show);
    }

    protected override void Show()
    {
        IsShown = LeagueController.AreInvitesRewarded;
        Icon.Picture = Pictures.Find("icon/friends");
        PlaceIcon(isAlone: true);
        Title.Says("League.Invite");
        Price.Say("Friends.Invite");
    }

    public override void ActionBuy() => IABController.Instance?.Purchase(Item);

    public override void ActionShowDetail() => ActionBuy();
}
