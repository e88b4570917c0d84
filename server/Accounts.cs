using System.Security.Cryptography;
using System.Text;

namespace Skirmora.Server;

/// <summary>
/// Who the players are. Each install of the game has a secret, and whoever brings it is the player: nobody can claim a user id without it.
/// Only a hash of it is kept; a secret is long and random, so that needs no salt.
/// </summary>
sealed class Accounts
{
    const int ShortestSecret = 32;

    readonly Database database;

    public Accounts(Database database)
    {
        this.database = database;
        database.Ask("CREATE TABLE IF NOT EXISTS accounts (id INTEGER PRIMARY KEY, secret BLOB NOT NULL UNIQUE)");
    }

    /// <summary>The user id of the install with this secret, new for a new install; none for a secret that could be guessed.</summary>
    public string? Find(string secret)
    {
        if (secret.Length < ShortestSecret)
            return null;
        var hash = SHA256.HashData(Encoding.UTF8.GetBytes(secret));
        object? Known() => database.Ask("SELECT id FROM accounts WHERE secret = $hash", ("$hash", hash));
        if (Known() is { } id)
            return id.ToString();
        database.Ask("INSERT OR IGNORE INTO accounts SELECT ifnull(max(id) + 1, 1000), $hash FROM accounts", ("$hash", hash));
        return Known()?.ToString();
    }
}
