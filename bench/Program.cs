using BenchmarkDotNet.Running;
using Skirmora.Bench;

// dotnet run -c Release --project bench -- --filter '*Volume*'
BenchmarkSwitcher.FromAssembly(typeof(VolumeBenchmark).Assembly).Run(args);
