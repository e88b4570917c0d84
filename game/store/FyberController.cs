using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>Fetches the server's offers: web pages that earn players rubies when they open them.</summary>
public sealed class FyberController : Component
{
    /// <summary>The maximum number of offers. Any further ones are ignored.</summary>
    const int MostOffers = 50;

    /// <summary>The path of the list of offers on a server.</summary>
    const string ServerUrl = "feed/v1/offers.json?";

    readonly List<AppOfTheDayData> allOffers = [];

    /// <summary>Raised when the offers were fetched, or fetching them failed.</summary>
    public static Signal OnOffersFetched { get; } = new();

    public static FyberController? Instance { get => field.OrNone(); private set; }

    /// <summary>The offers in the server's order, including those that the player has opened since they were fetched.</summary>
    public IReadOnlyList<AppOfTheDayData> AllOffers => ServerCommunicationController.Instance is { IsRegisteredOnServer: true } ? allOffers : [];

    /// <summary>The offers that the player hasn't opened yet.</summary>
    IEnumerable<AppOfTheDayData> OpenOffers =>
        AllOffers.Where(offer => AppOfTheDayController.Instance?.CurrentAppOfTheDayRequestAlreadyAdded(offer) == false);

    /// <summary>The unopened offer with the highest reward.</summary>
    public AppOfTheDayData? Data => OpenOffers.MaxBy(offer => offer.RewardValue);

    public bool FyberOffersAvailable => OpenOffers.Any();

    /// <summary>The total reward of all unopened offers, in rubies.</summary>
    public int Payout => OpenOffers.Sum(offer => offer.RewardValue);

    /// <summary>Whether a request is under way.</summary>
    public bool IsFetching { get; private set; }

    /// <summary>Whether the last request failed.</summary>
    public bool HasFailed { get; private set; }

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        Hear(ServerCommunicationController.OnServerReached, HandleOnServerReached);
        Hear(ServerCommunicationController.OnPlayerRegistered, RefreshIfSeen);
    }

    /// <summary>Forgets the old offers, because this may be a different server.</summary>
    void HandleOnServerReached()
    {
        ReceivedOffers([]);
        RefreshIfSeen();
    }

    /// <summary>Fetches the offers if the player is on a screen that shows them.</summary>
    void RefreshIfSeen()
    {
        if (OnOffersFetched.IsHeard)
            Refresh();
    }

    /// <summary>Fetches the offers again.</summary>
    public void Refresh()
    {
        if (IsFetching || ServerCommunicationController.Instance is not { IsRegisteredOnServer: true } server)
            return;
        IsFetching = true;
        server.GetOffers(BuildURLWithParameters(), ReceivedOffers);
    }

    /// <param name="offers">Null if the request failed, in which case the old offers are kept.</param>
    public void ReceivedOffers(JsonArray? offers)
    {
        (IsFetching, HasFailed) = (false, offers == null);
        if (offers != null)
        {
            allOffers.Clear();
            allOffers.AddRange(offers.Select(AppOfTheDayData.Parse)
                .Where(AppOfTheDayController.ValidateCurrentAppOfTheDay).DistinctBy(offer => offer.OfferID).Take(MostOffers));
        }
        OnOffersFetched.Raise();
    }

    /// <summary>Opens the screen with the offers. False if there are none.</summary>
    public bool ShowOfferwall()
    {
        if (!FyberOffersAvailable)
            return false;
        MainUIController.Instance?.OpenScreen(GameScreen.Offerwall, PreOfferwallType.OfferwallFyber);
        return true;
    }

    /// <summary>The signed address of the offers in the player's language. The time makes each address unique, which prevents cached answers.</summary>
    public static string BuildURLWithParameters()
    {
        var settings = Content.ReadJson("data/offers.json");
        var query = $"appid={settings.Text("AppId")}&locale={Texts.Language}&timestamp={new DateTimeOffset(Time.Utc).ToUnixTimeSeconds()}&";
        return $"{ServerUrl}{query}hashkey={Convert.ToHexStringLower(SHA1.HashData(Encoding.UTF8.GetBytes(query + settings.Text("ApiKey"))))}";
    }
}
