using System.Data.Common;
using System.Net.Sockets;
using System.Security.Cryptography;
using Microsoft.AspNetCore.Connections;
using Skirmora.Server;

if (args is ["--help" or "-h"])
{
    Console.WriteLine(Settings.Help);
    return 0;
}
try
{
    if (args is ["gift", .. var words])
    {
        var isBooked = Gift.Book(words, out var answer);
        (isBooked ? Console.Out : Console.Error).WriteLine(answer);
        return isBooked ? 0 : 1;
    }
    if (Settings.Read(args, out var reason) is not { } settings)
    {
        Console.Error.WriteLine($"{reason}\n\n{Settings.Help}");
        return 1;
    }
    await GameServer.Build(settings).RunAsync();
    return 0;
}
catch (Exception trouble)
    when (trouble is IOException or UnauthorizedAccessException or SocketException or AddressInUseException or CryptographicException or DbException or TimeoutException)
{
    // The port is taken, or a setting can't be used. The system's message about the cluster's port doesn't name the port.
    Console.Error.WriteLine(trouble is AddressInUseException ? "The port on which the servers of a cluster talk, 1000 above the players', is taken." : trouble.Message);
    return 1;
}
