namespace Skirmora.Server.Tests;

public sealed class LeagueOnPostgresTests : LeagueTests
{
    private protected override bool IsOnPostgres => true;
}
