/*
 * Declares no test itself: xUnit finds those inherited from OfferTests here again, for PostgreSQL.
 */
namespace Skirmora.Server.Tests;

public sealed class OfferOnPostgresTests : OfferTests;
