using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>
/// Opens the server's offers. Keeps reporting each opened offer until the server answers, so that the player is paid even after an interruption.
/// </summary>
public sealed class AppOfTheDayController : Component
{
    const string RecordKey = "AppOfDay", OpenedKey = "Opened";

    /// <summary>The maximum number of unreported offers, and the maximum length of an id. Servers aren't trusted, and mustn't fill the disk.</summary>
    const int MostPending = 100, LongestId = 50;

    /// <summary>How many bytes the opened offers take up in the saved game. There is room for hundreds with usual ids.</summary>
    const int MostOpened = 4 << 10;

    /// <summary>Offers that still have to be reported, each to its own server.</summary>
    readonly List<(string Server, string OfferID)> pendingCallbacks = [];

    /// <summary>This server's offers that were opened under any account, so that a new account isn't paid for them again.</summary>
    readonly List<string> opened = [];

    /// <summary>Raised when the player opens an offer.</summary>
    public static Signal<AppOfTheDayData> OnAppOfTheDayOpened { get; } = new();

    public static AppOfTheDayController? Instance { get => field.OrNone(); private set; }

    static string Server => ServerCommunicationController.Server?.Authority ?? "";

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        Hear(ServerCommunicationController.OnPlayerRegistered, TellServer);
        Hear(ServerCommunicationController.OnPlayerUpdated, TellServer);
        // The player is back from the page, so this is a good time to report offers again.
        Hear(Desk.OnCameToFront, () => this.AnswerSoon(TellServer));
    }

    /// <summary>Whether an offer is valid. Servers aren't trusted.</summary>
    public static bool ValidateCurrentAppOfTheDay(AppOfTheDayData data) =>
        data is { OfferID.Length: > 0 and <= LongestId, Title.Length: > 0, RewardValue: > 0 and < 10_000 } && WebPage.IsPage(data.URL);

    public bool CurrentAppOfTheDayRequestAlreadyAdded(AppOfTheDayData data) =>
        opened.Contains(data.OfferID) || pendingCallbacks.Contains((Server, data.OfferID));

    /// <summary>
    /// Opens an offer's page, and reports that to the server, which pays the player. Does nothing if the player has opened this offer before.
    /// </summary>
    public void OpenAppOfTheDay(AppOfTheDayData data)
    {
        if (!ValidateCurrentAppOfTheDay(data) || CurrentAppOfTheDayRequestAlreadyAdded(data) || pendingCallbacks.Count >= MostPending
            || ServerCommunicationController.Instance is not { IsRegisteredOnServer: true } || !WebPage.Open(data.URL))
            return;
        var offer = (Server, data.OfferID);
        opened.Add(data.OfferID);
        while (Json.CountBytes(SaveValues()) > MostOpened)
            opened.RemoveAt(0);
        pendingCallbacks.Add(offer);
        SaveController.Instance?.Save();
        OnAppOfTheDayOpened.Raise(data);
        Tell(offer);
    }

    void TellServer()
    {
        foreach (var offer in pendingCallbacks.Where(offer => offer.Server == Server))
            Tell(offer);
    }

    void Tell((string Server, string OfferID) offer) => ServerCommunicationController.Instance?.OpenOffer(offer.OfferID, () =>
    {
        if (pendingCallbacks.Remove(offer))
            SaveController.Instance?.Save();
        OfferController.CheckFinishedOffers();
    });

    /// <summary>Returns the opened offers for the server's record. Unreported ones are only stored on this machine, which will report them itself.</summary>
    public JsonObject SaveValues()
    {
        SavedRecord.Save(RecordKey, new()
        {
            [OpenedKey] = new JsonArray([.. pendingCallbacks.Select(offer => new JsonObject { ["server"] = offer.Server, ["offerID"] = offer.OfferID })]),
        });
        return new() { [OpenedKey] = new JsonArray([.. opened]) };
    }

    public void LoadValues(JsonObject record)
    {
        SavedRecord.Load(RecordKey, own =>
        {
            pendingCallbacks.Clear();
            pendingCallbacks.AddRange((own.List(OpenedKey) ?? []).Select(offer => (offer.Text("server"), offer.Text("offerID"))).TakeLast(MostPending));
        });
        opened.Clear();
        opened.AddRange((record.List(OpenedKey) ?? []).Select(static id => id.AsText()));
    }
}
