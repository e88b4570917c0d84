using BenchmarkDotNet.Running;
using Skirmora.Bench;

// dotnet run -c Release --project bench -- --filter '*Volume*'
// dotnet run -c Release --project bench -- rooms ws://localhost:7777 90
if (args is ["rooms", var server, var rooms])
    RoomLoad.Run(new Uri(server), int.Parse(rooms));
else
    BenchmarkSwitcher.FromAssembly(typeof(VolumeBenchmark).Assembly).Run(args);
