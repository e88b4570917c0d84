using System.Text.Json.Nodes;

namespace Skirmora;

// Requests about gifts and offers.
public sealed partial class ServerCommunicationController
{
    /// <summary>Fetches the gifts that the player hasn't received yet.</summary>
    public void GetFinishedOffers()
    {
        if (IsRegisteredOnServer && Server is { } server)
            Ask("GET", "offer/list", response => OfferController.Instance?.ReceivedFinishedOffers(response.JsonData, server));
    }

    /// <summary>Fetches the list of web pages that players can open to get rubies. Passes null if the request failed.</summary>
    public void GetOffers(string path, Action<JsonArray?> take)
    {
        if (IsRegisteredOnServer)
            Ask("GET", path, response => take(response.Code == 200 ? response.JsonData.List("offers") : null));
        else
            take(null);
    }

    /// <summary>Tells the server that the player has opened an offer. Once it has answered, the reward can be fetched.</summary>
    public void OpenOffer(string id, Action onHeard)
    {
        if (IsRegisteredOnServer)
            Ask("POST", "transactions", response =>
            {
                // Code 400 means that the offer is gone or its reward was already given, so there is nothing more to report.
                if (response.Code is 200 or 400)
                    onHeard();
            }, ("type", "offer"), ("offer", id));
    }

    /// <summary>Tells the server about a purchase in the store.</summary>
    public void SendTransaction(string currency, int value, string type)
    {
        if (IsRegisteredOnServer)
            Ask("POST", "transactions", _ => { }, ("currency", currency), ("value", $"{value}"), ("type", type));
    }

    /// <summary>Tells the server that the player has received a gift.</summary>
    public void ConfirmOffer(long id) => Ask("DELETE", $"offer/{id}", _ => { });
}
