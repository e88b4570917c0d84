namespace Skirmora.Server.Tests;

/// <summary>A server's date, which the test sets.</summary>
public sealed class Calendar : TimeProvider
{
    public DateTimeOffset Now { get; set; } = new(2030, 1, 1, 0, 0, 0, TimeSpan.Zero);

    public override DateTimeOffset GetUtcNow() => Now;
}
