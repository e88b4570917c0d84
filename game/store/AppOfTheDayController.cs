using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>Opens the server's offers, and tells the server until it has heard of each: so the player is paid, whatever ends in between.</summary>
public sealed class AppOfTheDayController : Component
{
    const string RecordKey = "AppOfDay";

    /// <summary>So many wait to be told. A server that never answers mustn't fill the disk.</summary>
    const int MostPending = 100, LongestId = 50;

    /// <summary>Those of which the server hasn't heard yet, each with the server that it belongs to.</summary>
    readonly List<(string Server, string OfferID)> pendingCallbacks = [];

    /// <summary>Those that were opened since the start of the program.</summary>
    readonly HashSet<(string Server, string OfferID)> opened = [];

    /// <summary>Raised when the player has opened an offer.</summary>
    public static Signal<AppOfTheDayData> OnAppOfTheDayOpened { get; } = new();

    public static AppOfTheDayController? Instance { get => field.OrNone(); private set; }

    static string Server => ServerCommunicationController.Server?.Authority ?? "";

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        Hear(ServerCommunicationController.OnPlayerRegistered, _ => TellServer());
        Hear(ServerCommunicationController.OnPlayerUpdated, TellServer);
    }

    /// <summary>The player is back from the page. What the server didn't hear meanwhile it hears now.</summary>
    protected override void AppResumed() => TellServer();

    /// <summary>Whether an offer is whole. It comes from a server that may be anybody's.</summary>
    public static bool ValidateCurrentAppOfTheDay(AppOfTheDayData data) =>
        data is { OfferID.Length: > 0 and <= LongestId, Title.Length: > 0, RewardValue: > 0 and < 10_000 } && WebPage.IsPage(data.URL);

    public bool CurrentAppOfTheDayRequestAlreadyAdded(AppOfTheDayData data) => opened.Contains((Server, data.OfferID));

    /// <summary>Opens the page of an offer, for which the player is paid once.</summary>
    public void OpenAppOfTheDay(AppOfTheDayData data)
    {
        if (!ValidateCurrentAppOfTheDay(data) || CurrentAppOfTheDayRequestAlreadyAdded(data) || pendingCallbacks.Count >= MostPending
            || ServerCommunicationController.Instance is not { IsRegisteredOnServer: true } || !WebPage.Open(data.URL))
            return;
        var offer = (Server, data.OfferID);
        opened.Add(offer);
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

    /// <summary>What was opened here is told from here, so it goes into no record.</summary>
    public void SaveValues() => SavedRecord.Save(RecordKey, new()
    {
        ["Opened"] = new JsonArray([.. pendingCallbacks.Select(offer => new JsonObject { ["server"] = offer.Server, ["offerID"] = offer.OfferID })]),
    });

    public void LoadValues() => SavedRecord.Load(RecordKey, record =>
    {
        pendingCallbacks.Clear();
        pendingCallbacks.AddRange((record.List("Opened") ?? []).Select(offer => (offer.Text("server"), offer.Text("offerID"))).Take(MostPending));
        opened.UnionWith(pendingCallbacks);
    });
}
