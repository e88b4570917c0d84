using Skirmora.Server;

if (args is ["--help" or "-h"])
{
    Console.WriteLine(Settings.Help);
    return 0;
}
if (Settings.Read(args, out var reason) is not { } settings)
{
    Console.Error.WriteLine($"{reason}\n\n{Settings.Help}");
    return 1;
}
try
{
    await GameServer.Build(settings).RunAsync();
    return 0;
}
catch (IOException trouble)
{
    // Most often the port is taken.
    Console.Error.WriteLine(trouble.Message);
    return 1;
}
