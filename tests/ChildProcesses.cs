using System.Runtime.CompilerServices;

namespace Skirmora.Tests;

/// <summary>Settings for every process that a test starts.</summary>
static class ChildProcesses
{
    /// <summary>Turns off the runtime's diagnostics, because a killed process would leave its diagnostic files behind.</summary>
    [ModuleInitializer]
    internal static void LeaveNothingBehind() => Environment.SetEnvironmentVariable("DOTNET_EnableDiagnostics", "0");
}
