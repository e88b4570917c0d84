using System.Net;
using System.Security.Cryptography;
using System.Text;

namespace Skirmora.Server;

/// <summary>
/// The players' accounts. Each install of the game has a secret that proves who the player is. Several installs may belong to the same player. Only
/// hashes are stored; the secrets are long and random, so they need no salt.
/// </summary>
sealed class Accounts
{
    const int ShortestSecret = 32, LongestSecret = 256;

    /// <summary>Letters and digits that can't be mistaken for each other.</summary>
    const string KeyLetters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";

    const int KeyLength = 24;

    readonly Database database;
    readonly Disk disk;

    public Accounts(Database database, Disk disk)
    {
        (this.database, this.disk) = (database, disk);
        database.Together(() =>
        {
            database.Create("""
                CREATE TABLE IF NOT EXISTS players (
                    id INTEGER PRIMARY KEY, name TEXT, level INTEGER NOT NULL DEFAULT 1, prestige INTEGER NOT NULL DEFAULT 0, key BLOB UNIQUE);
                CREATE INDEX IF NOT EXISTS names ON players (name);
                CREATE TABLE IF NOT EXISTS installs (secret BLOB PRIMARY KEY, player INTEGER NOT NULL) WITHOUT ROWID;
                CREATE INDEX IF NOT EXISTS installs_of ON installs (player);
                """);
            return true;
        });
    }

    public bool IsEmpty => database.Ask("SELECT 1 FROM players LIMIT 1") == null;

    public static byte[] Hash(string secret) => SHA256.HashData(Encoding.UTF8.GetBytes(secret));

    /// <summary>Whether the text has a valid length for a secret. Most strangers send none, so this saves a database query.</summary>
    public static bool IsSecret(string secret) => secret.Length is >= ShortestSecret and <= LongestSecret;

    /// <summary>The user id that belongs to this secret; null if the secret is unknown.</summary>
    public long? Know(string secret) =>
        IsSecret(secret) ? (long?)database.Ask("SELECT player FROM installs WHERE secret = @hash", ("@hash", Hash(secret))) : null;

    /// <summary>The user id that belongs to this secret, newly created if the secret is unknown; null for an invalid secret.</summary>
    /// <param name="from">The address of the request. While too many are registering from there, a new install gets null.</param>
    public long? Find(string secret, IPAddress from) =>
        !IsSecret(secret) ? null : Know(secret) ?? (MayEnrol(from) ? database.Together(() => Know(secret) ?? Enrol(Hash(secret))) : null);

    bool MayEnrol(IPAddress from) => disk.TryTake(Disk.OfAccount, from);

    /// <summary>Creates a new player for the install. Ids are never reused.</summary>
    long Enrol(byte[] hash)
    {
        var id = (long)database.Ask("INSERT INTO players (id) SELECT coalesce(max(id) + 1, 1000) FROM players RETURNING id")!;
        database.Ask(
            "INSERT INTO installs (secret, player) VALUES (@hash, @id) ON CONFLICT (secret) DO UPDATE SET player = excluded.player", ("@hash", hash), ("@id", id));
        return id;
    }

    /// <summary>Creates a key that links another install to this player's account. The previous key stops working.</summary>
    public string MakeKey(long id)
    {
        var key = RandomNumberGenerator.GetString(KeyLetters, KeyLength);
        database.Ask("UPDATE players SET key = @key WHERE id = @id", ("@key", Hash(key)), ("@id", id));
        return key;
    }

    /// <summary>Assigns the install to the player who owns the key, and returns that player's id; null for a wrong key.</summary>
    public long? TakeKey(string secret, string key) => database.Together(() =>
    {
        var former = Know(secret);
        if (former == null || (long?)database.Ask("SELECT id FROM players WHERE key = @key", ("@key", Hash(key))) is not { } next)
            return (long?)null;
        database.Ask("UPDATE installs SET player = @id WHERE secret = @hash", ("@id", next), ("@hash", Hash(secret)));
        ForgetIfLost(former.Value, next);
        return next;
    });

    /// <summary>Gives the install a new account; null while too many are registering from its address.</summary>
    public long? Leave(string secret, IPAddress from) => !MayEnrol(from) ? null : database.Together(() =>
    {
        var former = Know(secret)!.Value;
        var next = Enrol(Hash(secret));
        ForgetIfLost(former, next);
        return next;
    });

    /// <summary>
    /// If nobody can use the player's account any more, removes it from other players' lists, and from its league team unless it has scored.
    /// </summary>
    /// <param name="next">The install's new player, who gets the old one's undelivered rewards.</param>
    void ForgetIfLost(long id, long next)
    {
        if (database.Ask("SELECT 1 FROM players WHERE id = @id AND key IS NULL AND NOT EXISTS (SELECT 1 FROM installs WHERE player = @id)", ("@id", id)) == null)
            return;
        database.Ask("""
            UPDATE players SET name = NULL WHERE id = @id;
            UPDATE transactions SET player = @next WHERE player = @id;
            DELETE FROM friendships WHERE asker = @id OR asked = @id;
            DELETE FROM saved_games WHERE player = @id;
            DELETE FROM members WHERE season = (SELECT max(id) FROM seasons) AND player = @id AND score = 0;
            """, ("@id", id), ("@next", next));
    }
}
