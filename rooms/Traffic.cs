namespace Skirmora.Rooms;

/// <summary>What went over a client's connections, for developers.</summary>
public record struct Traffic(int MessagesOut, long BytesOut, int MessagesIn, long BytesIn);
