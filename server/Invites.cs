namespace Skirmora.Server;

/// <summary>Who was brought into the game by whom.</summary>
sealed class Invites
{
    readonly Database database;

    public Invites(Database database)
    {
        this.database = database;
        database.Ask("CREATE TABLE IF NOT EXISTS invites (player INTEGER PRIMARY KEY, inviter INTEGER NOT NULL); CREATE INDEX IF NOT EXISTS inviters ON invites (inviter)");
    }

    /// <summary>Notes who has brought a player. Each comes once, and only after the one who brought it.</summary>
    public bool Note(long id, long inviter) => database.Ask("""
        INSERT INTO invites SELECT $id, id FROM players WHERE id = $inviter AND id < $id AND name IS NOT NULL
        ON CONFLICT DO NOTHING RETURNING player
        """, ("$id", id), ("$inviter", inviter)) != null;
}
