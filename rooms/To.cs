namespace Skirmora.Rooms;

/// <summary>Who receives a remote call. For a single player, pass the player: <c>Call("Hello", player)</c>.</summary>
public readonly record struct To
{
    internal enum Circle : byte
    {
        All,
        Others,
        Master,
        Player,
    }

    To(Circle who, bool isKept = false, int actor = 0) => (Who, IsKept, Actor) = (who, isKept, actor);

    /// <summary>Everybody in the room. On the sender's own peer, the call runs immediately.</summary>
    public static To All { get; } = new(Circle.All);

    /// <summary>Everybody but the sender.</summary>
    public static To Others { get; } = new(Circle.Others);

    /// <summary>The room's master, even when that is the sender. While the role is being handed over, the call waits for the next master.</summary>
    public static To Master { get; } = new(Circle.Master);

    /// <summary>
    /// Like <see cref="All"/>, plus everybody who joins later while the caller is still here and the called object still exists. It doesn't count as the
    /// master's word: a hostile master who has lost the role could otherwise still speak to newcomers.
    /// </summary>
    public static To AllAndLater { get; } = new(Circle.All, isKept: true);

    /// <summary>Like <see cref="Others"/>, plus the same newcomers as with <see cref="AllAndLater"/>.</summary>
    public static To OthersAndLater { get; } = new(Circle.Others, isKept: true);

    public static implicit operator To(RoomPlayer player) => new(Circle.Player, actor: player.Actor);

    internal Circle Who { get; }
    internal bool IsKept { get; }

    /// <summary>
    /// Whether the call is for everybody who is here now, and nobody else. Only then does it count as the master's call: calls to single players could make
    /// them see different battles.
    /// </summary>
    internal bool IsPublic => !IsKept && Who is Circle.All or Circle.Others;

    internal int Actor { get; }

    internal void Write(MessageWriter message)
    {
        message.Byte((byte)Who).Bool(IsKept);
        if (Who == Circle.Player)
            message.Number(Actor);
    }

    internal static To Read(ref MessageReader message)
    {
        var (who, isKept) = ((Circle)message.Byte(), message.Bool());
        if (who > Circle.Player)
            throw new OffenceException(DisconnectCause.BrokenMessage, $"A message to the unknown circle {(byte)who}.");
        return new To(who, isKept, who == Circle.Player ? message.Number() : 0);
    }
}
