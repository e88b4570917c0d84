namespace Skirmora.Rooms;

/// <summary>What went over a client's connections, for developers.</summary>
/// <param name="Memory">Bytes that this machine has allocated for messages, but not for handling them.</param>
public record struct Traffic(int MessagesOut, long BytesOut, int MessagesIn, long BytesIn, long Memory);
