/*
 * Whatever test is added to SavedGamesTests is inherited here, and so runs on PostgreSQL too.
 */
namespace Skirmora.Server.Tests;

public sealed class SavedGamesOnPostgresTests : SavedGamesTests;
