namespace Skirmora.UI.Shop;

/// <summary>Opens the screen with the rewards for inviting friends. Hidden if there are none left.</summary>
public sealed class UIInviteTile : StoreTile
{
    const string Item = "skirmora.special.invite";

    /// <summary>Listens even while the tile is hidden, because new gifts make it visible.</summary>
    protected override void Created()
    {
        Hear(LeagueController.OnInvitesChanged, Show);
        Hear(LeagueController.OnLeagueTeamsUpdated, Show);
    }

    protected override void Show()
    {
        IsShown = LeagueController.AreInvitesRewarded;
        Icon.Picture = Pictures.Find(Signs.Friends);
        PlaceIcon(isAlone: true);
        Title.Says("League.Invite");
        Price.Say("Friends.Invite");
    }

    public override void ActionBuy() => IABController.Instance?.Purchase(Item);

    public override void ActionShowDetail() => ActionBuy();
}
