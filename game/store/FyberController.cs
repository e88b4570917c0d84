using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>Knows the server's offers: pages for which its owner pays rubies.</summary>
public sealed class FyberController : Component
{
    /// <summary>Nobody looks through more than this.</summary>
    const int MostOffers = 50;

    /// <summary>Where a server lists its offers.</summary>
    const string ServerUrl = "feed/v1/offers.json?";

    readonly List<AppOfTheDayData> allOffers = [];

    /// <summary>Raised when the offers were fetched, or couldn't be.</summary>
    public static Signal OnOffersFetched { get; } = new();

    public static FyberController? Instance { get => field.OrNone(); private set; }

    /// <summary>The server's offers in its order, including those that the player has opened since they were fetched.</summary>
    public IReadOnlyList<AppOfTheDayData> AllOffers => ServerCommunicationController.Instance is { IsRegisteredOnServer: true } ? allOffers : [];

    /// <summary>The offers that still pay.</summary>
    IEnumerable<AppOfTheDayData> OpenOffers =>
        AllOffers.Where(offer => AppOfTheDayController.Instance?.CurrentAppOfTheDayRequestAlreadyAdded(offer) == false);

    /// <summary>The offer that pays most.</summary>
    public AppOfTheDayData? Data => OpenOffers.MaxBy(offer => offer.RewardValue);

    public bool FyberOffersAvailable => OpenOffers.Any();

    /// <summary>The total of all rewards, in rubies.</summary>
    public int Payout => OpenOffers.Sum(offer => offer.RewardValue);

    /// <summary>Whether the server is being asked.</summary>
    public bool IsFetching { get; private set; }

    /// <summary>Whether the server didn't answer.</summary>
    public bool HasFailed { get; private set; }

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        Hear(ServerCommunicationController.OnServerReached, HandleOnServerReached);
        Hear(ServerCommunicationController.OnPlayerRegistered, _ => RefreshIfSeen());
    }

    /// <summary>It may be a different server.</summary>
    void HandleOnServerReached()
    {
        ReceivedOffers([]);
        RefreshIfSeen();
    }

    /// <summary>Fetches the offers if the player is looking at the shop or the offers. Otherwise there is no hurry.</summary>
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

    /// <param name="offers">Null if the server couldn't answer: then the known offers stay.</param>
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

    /// <summary>Opens the offers; false if there are none.</summary>
    public bool ShowOfferwall()
    {
        if (!FyberOffersAvailable)
            return false;
        MainUIController.Instance?.OpenScreen(GameScreen.Offerwall, PreOfferwallType.OfferwallFyber);
        return true;
    }

    /// <summary>
    /// The signed address of the offers in the player's language. The time makes each address unique, so that no answer comes from a cache.
    /// </summary>
    public static string BuildURLWithParameters()
    {
        var settings = Content.ReadJson("data/offers.json");
        var query = $"appid={settings.Text("AppId")}&locale={Texts.Language}&timestamp={new DateTimeOffset(Time.Utc).ToUnixTimeSeconds()}&";
        return $"{ServerUrl}{query}hashkey={Convert.ToHexStringLower(SHA1.HashData(Encoding.UTF8.GetBytes(query + settings.Text("ApiKey"))))}";
    }
}
