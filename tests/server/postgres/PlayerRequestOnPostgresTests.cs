namespace Skirmora.Server.Tests;

public sealed class PlayerRequestOnPostgresTests : PlayerRequestTests
{
    private protected override bool IsOnPostgres => true;
}
