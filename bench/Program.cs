using BenchmarkDotNet.Running;

// dotnet run -c Release --project bench -- --filter '*Volume*'
BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);
