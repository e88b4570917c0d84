using System.Diagnostics;
using System.Text.RegularExpressions;
using Microsoft.Diagnostics.Tracing;
using Microsoft.Diagnostics.Tracing.Etlx;
using Microsoft.Diagnostics.Tracing.Parsers.Clr;

namespace Skirmora.Bench;

/// <summary>
/// Lists the places in the code that create the most garbage in a battle, except for messages. It looks at the second half of another benchmark, when
/// pools have grown. The runtime takes a sample every 100 KB, so rare places only show in long benchmarks.
/// </summary>
static partial class GarbagePlaces
{
    const int PlacesShown = 60, CallersShown = 4;

    /// <param name="benchmark">The other benchmark with its arguments, such as "battle 100".</param>
    public static void Find(string[] benchmark)
    {
        var trace = Path.Combine(Directory.CreateTempSubdirectory("garbage").FullName, "trace.nettrace");
        try
        {
            Play(benchmark, trace);
            Tell(trace);
        }
        finally
        {
            Directory.Delete(Path.GetDirectoryName(trace)!, recursive: true);
        }
    }

    static void Play(string[] benchmark, string trace)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!, benchmark)
        {
            Environment =
            {
                ["DOTNET_EnableEventPipe"] = "1",
                ["DOTNET_EventPipeConfig"] = "Microsoft-Windows-DotNETRuntime:0x1:5",
                ["DOTNET_EventPipeOutputStreaming"] = "1",
                ["DOTNET_EventPipeOutputPath"] = trace,
                // Otherwise inlined methods would appear under the names of their callers.
                ["DOTNET_JitNoInline"] = "1",
            },
        };
        using var played = Process.Start(start)!;
        played.WaitForExit();
    }

    static void Tell(string trace)
    {
        using var log = new TraceLog(TraceLog.CreateFromEventPipeDataFile(trace));
        var (bytes, all) = (new Dictionary<string, long>(), 0L);
        foreach (var noted in log.Events)
        {
            if (noted is not GCAllocationTickTraceData taken || taken.TimeStampRelativeMSec < log.SessionDuration.TotalMilliseconds / 2)
                continue;
            var callers = CallersOf(taken).ToList();
            if (!callers.Any(IsStep) || IsOfMessages(callers))
                continue;
            var place = string.Join(" < ", callers.Where(static name => !name.StartsWith("System.")).Take(CallersShown));
            bytes[place] = bytes.GetValueOrDefault(place) + taken.AllocationAmount64;
            all += taken.AllocationAmount64;
        }
        foreach (var (place, taken) in bytes.OrderByDescending(static row => row.Value).Take(PlacesShown))
            Console.WriteLine($"{(double)taken / all,6:0.0%} {place}");
    }

    /// <summary>The methods that were running, the innermost first.</summary>
    static IEnumerable<string> CallersOf(TraceEvent taken)
    {
        for (var caller = taken.CallStack(); caller != null; caller = caller.Caller)
            if (caller.CodeAddress.FullMethodName is not "" and var name)
                yield return Noise.Replace(name, "");
    }

    static bool IsStep(string method) => method.StartsWith("Bench.StepCost.Play");

    static bool IsOfMessages(List<string> callers) =>
        callers.Find(static name => name.StartsWith("Rooms.") || name.Contains("IRoomScene.Create")) is { } innermost && !DoesWhatIsSaid.IsMatch(innermost);

    /// <summary>The methods through which the client calls back into the game.</summary>
    [GeneratedRegex(@"^Rooms\.(SharedObjects\.Run|SharedObject\.(Tell|Read)|Receiver)")]
    static partial Regex DoesWhatIsSaid { get; }

    /// <summary>Parts of a method's name that aren't shown: its parameters, and the prefix that all names share.</summary>
    [GeneratedRegex(@"Skirmora\.|\(.*")]
    static partial Regex Noise { get; }
}
