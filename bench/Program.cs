using System.Diagnostics;
using BenchmarkDotNet.Running;
using Skirmora;
using Skirmora.Bench;

// dotnet run -c Release --project bench -- --filter '*Volume*'
// dotnet run -c Release --project bench -- rooms ws://localhost:7777 90
// dotnet run -c Release --project bench -- rooms ws://localhost:7777 90 1234, with the id of the server's process: also measures its processor time
// dotnet run -c Release --project bench -- friends ws://localhost:7777 40
// dotnet run -c Release --project bench -- league ws://localhost:7777 40, on a server that has just begun a season (./serve --season 2m+30m+1m)
// dotnet run -c Release --project bench -- saves 8 ws://localhost:7777, or with every server of a cluster
// dotnet run -c Release --project bench -- rounds 100 VeryEasy VeryHard
// dotnet run -c Release --project bench -- economy 50
// dotnet run -c Release --project bench -- fairness 50
// dotnet run -c Release --project bench -- people newcomer 400, or slow, beginner, middling, good
// dotnet run -c Release --project bench -- people slow 200 6 1010 1020, at level 6 with two cards; the ids of a hero's skill and a goal work, too
// dotnet run -c Release --project bench -- battle 8
// dotnet run -c Release --project bench -- garbage battle 100: shows which code makes garbage there
// dotnet run -c Release --project bench -- window 10
if (args is ["rooms", var server, var rooms, .. var process])
    RoomLoad.Run(new Uri(server), int.Parse(rooms), process is [var id] ? Process.GetProcessById(int.Parse(id)) : null);
else if (args is ["friends", var home, var count])
    RoomLoad.CompareWithFriends(new Uri(home), int.Parse(count));
else if (args is ["league", var field, var fields])
    RoomLoad.CompareWithLeague(new Uri(field), int.Parse(fields));
else if (args is ["saves", var ofEach, .. var cluster])
    RoomLoad.CompareWithSaves([.. cluster.Select(address => new Uri(address))], int.Parse(ofEach));
else if (args is ["rounds", var battles, .. var strengths])
    Rounds.Play(int.Parse(battles), [.. strengths.Select(Enum.Parse<AiStrength>)]);
else if (args is ["economy", var matches])
    Economy.Play(int.Parse(matches));
else if (args is ["fairness", var fights])
    Fairness.Play(int.Parse(fights));
else if (args is ["people", var who, var tries, .. var extras])
    People.Play(int.Parse(tries), who, extras);
else if (args is ["battle", var played])
    RoundCosts.Measure(int.Parse(played));
else if (args is ["garbage", .. var benchmark])
    GarbagePlaces.Find(benchmark);
else if (args is ["window", var times])
    WindowCosts.Measure(int.Parse(times));
else
    BenchmarkSwitcher.FromAssembly(typeof(VolumeBenchmark).Assembly).Run(args);
