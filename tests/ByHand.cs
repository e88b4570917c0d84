namespace Skirmora.Tests;

/// <summary>Reads environment variables for running a test by hand, for example longer than usual.</summary>
static class ByHand
{
    public static int Read(string variable, int otherwise) => int.TryParse(Environment.GetEnvironmentVariable(variable), out var number) ? number : otherwise;
}
