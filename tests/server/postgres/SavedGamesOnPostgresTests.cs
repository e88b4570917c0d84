namespace Skirmora.Server.Tests;

public sealed class SavedGamesOnPostgresTests : SavedGamesTests
{
    private protected override bool IsOnPostgres => true;
}
