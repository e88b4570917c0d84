using System.Runtime.CompilerServices;

namespace Skirmora.Tests;

/// <summary>Settings for every process that a test starts.</summary>
static class ChildProcesses
{
    /// <summary>A killed process can't remove the files through which debuggers would reach it, so it gets none.</summary>
    [ModuleInitializer]
    internal static void LeaveNothingBehind() => Environment.SetEnvironmentVariable("DOTNET_EnableDiagnostics", "0");
}
