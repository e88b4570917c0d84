namespace Skirmora.Engine;

/// <summary>The running program: its frame loop and its life from start to quit.</summary>
public static class App
{
}
