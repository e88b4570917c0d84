namespace Skirmora.Rooms;

/// <summary>A room as the lobby lists it.</summary>
/// <param name="Name">Unique among the rooms of one game version.</param>
/// <param name="Players">How many players are in the room.</param>
/// <param name="MaxPlayers">How many seats the room has.</param>
/// <param name="IsOpen">Whether others may enter.</param>
/// <param name="Properties">The properties that the room shows in the lobby.</param>
public sealed record RoomListing(
    string Name, int Players, int MaxPlayers, bool IsOpen, IReadOnlyDictionary<string, Value> Properties)
{
    /// <summary>The length of this listing in a message.</summary>
    internal int Bytes => field > 0 ? field : field = Measure();

    int Measure()
    {
        var message = new MessageWriter();
        Write(message);
        return message.Finish().Length;
    }

    /// <summary>Whether a random join can choose this room.</summary>
    internal bool Fits(EnterRequest wish) =>
        IsOpen && Players < MaxPlayers && (!wish.IsChoosy || IsAsWanted(wish));

    bool IsAsWanted(EnterRequest wish) =>
        MaxPlayers == wish.Options.MaxPlayers
        && wish.Wanted.All(wanted => Properties.GetValueOrDefault(wanted.Key) == wanted.Value)
        // Asks about the room's few properties, because a hostile player can name many.
        && !Properties.Keys.Any(wish.Unwanted.Contains);

    public bool Equals(RoomListing? other) =>
        ReferenceEquals(this, other)
        || (other != null && (Name, Players, MaxPlayers, IsOpen) == (other.Name, other.Players, other.MaxPlayers, other.IsOpen)
            && Properties.Count == other.Properties.Count
            && Properties.All(own => other.Properties.GetValueOrDefault(own.Key) == own.Value));

    public override int GetHashCode() => HashCode.Combine(Name, Players);

    internal void Write(MessageWriter message) =>
        message.Text(Name).Number(Players).Number(MaxPlayers).Bool(IsOpen).Properties(Properties);

    internal static RoomListing Read(ref MessageReader message) =>
        new(message.Name(), message.Number(), message.Number(), message.Bool(), message.Properties().ToDictionary());
}
