using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;

namespace Skirmora.Server;

/// <summary>
/// Pages that players get rubies for opening: the file "offers.json" in the data folder. Each account is paid once per offer, however often its clients
/// report it.
/// </summary>
sealed class Offers
{
    static readonly (string AppId, string Key) Signature = ReadSignature();

    readonly Database database;
    readonly Transactions transactions;
    readonly OwnersFile<JsonArray, Offer[]> file;

    public Offers(Database database, Transactions transactions, Settings settings, ILogger<Offers> log)
    {
        (this.database, this.transactions) = (database, transactions);
        file = new(settings, "offers.json", log, [], rows =>
        {
            var offers = rows.Select(Offer.Read).ToArray();
            OwnersRow.CheckIds(offers.Select(offer => offer.Id));
            return offers;
        });
        database.Create("CREATE TABLE IF NOT EXISTS opened (player INTEGER NOT NULL, offer TEXT NOT NULL, PRIMARY KEY (player, offer)) WITHOUT ROWID");
    }

    /// <summary>The id and key of this build. Clients from the same build have the same ones.</summary>
    static (string AppId, string Key) ReadSignature()
    {
        var signature = GameFile.Read("offers.json");
        return ((string)signature["AppId"]!, (string)signature["ApiKey"]!);
    }

    /// <summary>Whether the request comes from a client of the same build: other builds have other offers.</summary>
    public static bool IsSigned(Func<string, string> given)
    {
        var query = string.Concat(new[] { "appid", "locale", "timestamp" }.Select(name => $"{name}={given(name)}&"));
        return given("appid") == Signature.AppId
            && given("hashkey") == Convert.ToHexStringLower(SHA1.HashData(Encoding.UTF8.GetBytes(query + Signature.Key)));
    }

    /// <summary>Reads the file if it has changed, so that mistakes are logged.</summary>
    public void Check() => _ = file.Content;

    /// <summary>The offers that the player hasn't opened yet; null while the owner's file can't be used.</summary>
    public JsonArray? For(long player, string language)
    {
        if (file.Content is not { } offers)
            return null;
        var opened = database.List(row => row.GetString(0), "SELECT offer FROM opened WHERE player = @player", ("@player", player)).ToHashSet();
        return new([.. offers.Where(offer => !opened.Contains(offer.Id)).Select(offer => offer.Describe(language))]);
    }

    /// <summary>
    /// Records that the player has opened an offer, which earns the reward. False if there is no such offer or the reward was already given; null
    /// while the owner's file can't be used.
    /// </summary>
    public bool? Open(long player, string id)
    {
        if (file.Content is not { } offers)
            return null;
        return Array.Find(offers, offer => offer.Id == id) is { } offer && database.Together(() =>
        {
            var isNew = database.Ask(
                "INSERT INTO opened (player, offer) VALUES (@player, @offer) ON CONFLICT DO NOTHING RETURNING player",
                ("@player", player), ("@offer", id)) != null;
            if (isNew)
                transactions.Owe(player, "offer", "gems", offer.Rubies);
            return isNew;
        });
    }
}
