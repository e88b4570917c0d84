namespace Skirmora.Rooms;

/// <summary>How much a client has sent and received, for developers.</summary>
/// <param name="Memory">Bytes allocated for messages, not counting what the game does with them.</param>
public record struct Traffic(int MessagesOut, long BytesOut, int MessagesIn, long BytesIn, long Memory);
