using System.Text.Json.Nodes;

namespace Skirmora;

// Requests about gifts and offers.
public sealed partial class ServerCommunicationController
{
    /// <summary>Fetches the gifts that the server owes the player.</summary>
    public void GetFinishedOffers()
    {
        if (IsRegisteredOnServer && Server is { } server)
            Ask("GET", "offer/list", response => OfferController.Instance?.ReceivedFinishedOffers(response.JsonData, server));
    }

    /// <summary>Fetches the pages for which the server's owner pays rubies; passes null if the server can't answer now.</summary>
    public void GetOffers(string path, Action<JsonArray?> take)
    {
        if (IsRegisteredOnServer)
            Ask("GET", path, response => take(response.Code == 200 ? response.JsonData.List("offers") : null));
        else
            take(null);
    }

    /// <summary>Tells the server that the player has opened an offer. By the time it answers, it owes the player the reward.</summary>
    public void OpenOffer(string id, Action onHeard)
    {
        if (IsRegisteredOnServer)
            Ask("POST", "transactions", response =>
            {
                // Nothing more to report for an offer that the server no longer knows, or has already paid.
                if (response.Code is 200 or 400)
                    onHeard();
            }, ("type", "offer"), ("offer", id));
    }

    /// <summary>Tells the server about a sale in the store.</summary>
    public void SendTransaction(string currency, int value, string type)
    {
        if (IsRegisteredOnServer)
            Ask("POST", "transactions", _ => { }, ("currency", currency), ("value", $"{value}"), ("type", type));
    }

    /// <summary>Tells the server that the player has what it owed.</summary>
    public void ConfirmOffer(string id) => Ask("DELETE", $"offer/{Uri.EscapeDataString(id)}", _ => { });
}
