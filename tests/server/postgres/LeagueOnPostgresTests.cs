/*
 * Repeats the tests inherited from LeagueTests on PostgreSQL; BothDatabasesTests names this class
 * as the example to follow.
 */
namespace Skirmora.Server.Tests;

public sealed class LeagueOnPostgresTests : LeagueTests;
