using System.Net.Sockets;
using System.Security.Cryptography;
using Microsoft.Data.Sqlite;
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
catch (Exception trouble)
    when (trouble is IOException or UnauthorizedAccessException or SocketException or CryptographicException or SqliteException)
{
    // The port is taken, or a setting names what can't be used.
    Console.Error.WriteLine(trouble.Message);
    return 1;
}
