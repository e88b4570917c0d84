/*
 * Deriving is enough to have the tests of PlayerRequestTests run once more, on PostgreSQL.
 */
namespace Skirmora.Server.Tests;

public sealed class PlayerRequestOnPostgresTests : PlayerRequestTests;
