namespace Skirmora.Server;

/// <summary>
/// The command with which the server's owner gives something to one player. It writes directly to the accounts, so it works whether or not a server
/// is running.
/// </summary>
static class Gift
{
    const int Most = 1_000_000;

    /// <summary>Runs a command such as "gift OLE_1042 500 gold". The answer says what was done, or why it failed.</summary>
    /// <param name="words">The words after "gift".</param>
    public static bool Book(string[] words, out string answer)
    {
        if (words is not [var name, var number, var kind, .. var rest] || Settings.Read(rest, out _) is not { } settings)
            answer = "A gift is given by ./serve gift PLAYER AMOUNT gold|rubies|globes [--data FOLDER | --database ADDRESS]";
        else if (CurrencyOf(kind) is not { } currency || !int.TryParse(number, out var amount) || amount is < 1 or > Most)
            answer = $"Nobody can be given {number} {kind}, only 1 to {Most} gold, rubies or globes.";
        else if (settings.Database == null && !FileDatabase.IsIn(settings.Data))
            answer = $"No server has ever kept its accounts in {settings.Data}.";
        else
        {
            using var database = Database.Open(settings);
            if (!database.HasTable("players"))
            {
                answer = "No server has ever kept its accounts there.";
                return false;
            }
            var found = new Profiles(database).Search(name);
            if (found is [var player])
            {
                new Transactions(database).Owe(player.Id, Transactions.Gift, currency, amount);
                answer = $"{player.UniqueName} gets {amount} {kind}.";
                return true;
            }
            answer = found.Count == 0 ? $"Nobody is called {name}." : $"Who of them? {string.Join(", ", found.Select(one => one.UniqueName))}";
        }
        return false;
    }

    static string? CurrencyOf(string kind) => kind switch
    {
        "gold" => "gold",
        "rubies" => "gems",
        "globes" => "globes",
        _ => null,
    };
}
