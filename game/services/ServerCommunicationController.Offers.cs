using System.Text.Json.Nodes;

namespace Skirmora;

// What the game asks about gifts and offers.
public sealed partial class ServerCommunicationController
{
    /// <summary>Fetches what the server owes the player.</summary>
    public void GetFinishedOffers()
    {
        if (IsRegisteredOnServer && Server is { } server)
            Ask("GET", "offer/list", response => OfferController.Instance?.ReceivedFinishedOffers(response.JsonData, server));
    }

    /// <summary>Fetches what the server's owner pays rubies for; none when that can't be told now.</summary>
    public void GetOffers(string path, Action<JsonArray?> take)
    {
        if (IsRegisteredOnServer)
            Ask("GET", path, response => take(response.Code == 200 ? response.JsonData.List("offers") : null));
        else
            take(null);
    }

    /// <summary>Tells the server that the player has opened an offer. What it pays is owed by the time it answers.</summary>
    public void OpenOffer(string id, Action onHeard)
    {
        if (IsRegisteredOnServer)
            Ask("POST", "transactions", response =>
            {
                // An offer that the server doesn't know any more, or has paid, is asked for no longer.
                if (response.Code is 200 or 400)
                    onHeard();
            }, ("type", "offer"), ("offer", id));
    }

    /// <summary>Tells the server what the store has sold.</summary>
    public void SendTransaction(string currency, int value, string type)
    {
        if (IsRegisteredOnServer)
            Ask("POST", "transactions", _ => { }, ("currency", currency), ("value", $"{value}"), ("type", type));
    }

    /// <summary>Tells the server that the player has what it owed.</summary>
    public void ConfirmOffer(string id) => Ask("DELETE", $"offer/{Uri.EscapeDataString(id)}", _ => { });
}
