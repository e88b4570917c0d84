namespace Skirmora.Server.Tests;

public sealed class OfferOnPostgresTests : OfferTests
{
    private protected override bool IsOnPostgres => true;
}
