using System.Data.Common;
using System.Globalization;
using System.Net.Sockets;
using System.Security.Cryptography;
using Skirmora.Server;

// The environment can switch culture data on, and with it other digits and calendars.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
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
        Console.Error.WriteLine($"{reason} (--help explains all settings)");
        return 1;
    }
    var server = GameServer.Build(settings);
    var isEmpty = server.Services.GetRequiredService<Accounts>().IsEmpty;
    server.Lifetime.ApplicationStarted.Register(() =>
    {
        // Both may be intended, or a slip in the settings.
        if (isEmpty)
            server.Logger.LogInformation("There are no accounts yet in {Place}", settings.Database == null ? Path.GetFullPath(settings.Data) : "the database");
        if (settings is { Database: not null, Cluster: null })
            server.Logger.LogInformation("This server runs alone. To join others with the same database, it needs --cluster.");
    });
    // A server whose database is gone would otherwise try for two minutes to sign off in its cluster.
    var end = new TaskCompletionSource();
    server.Lifetime.ApplicationStopping.Register(() => Task.Delay(Clerk.Patience).ContinueWith(_ => end.SetResult()));
    await await Task.WhenAny(server.RunAsync(), end.Task);
    return 0;
}
catch (Exception trouble) when (CauseOf(trouble) is OperationCanceledException)
{
    // Stopped while it was still starting.
    return 0;
}
catch (Exception trouble)
    when (CauseOf(trouble) is IOException or UnauthorizedAccessException or SocketException or CryptographicException or DbException or TimeoutException)
{
    // The port is taken, or a setting can't be used. The system's own messages don't name the setting, or the user.
    var cause = CauseOf(trouble);
    Console.Error.WriteLine(cause switch
    {
        SocketException => $"The server can't listen at this --address and --port: {cause.Message}",
        UnauthorizedAccessException => $"{cause.Message} Does it belong to a user other than {Environment.UserName}?",
        _ => cause.Message,
    });
    return 1;
}

// Several parts of the server start at once. If one fails, others are cancelled.
static Exception CauseOf(Exception trouble) =>
    trouble is AggregateException { InnerExceptions: var all } ? all.FirstOrDefault(one => one is not OperationCanceledException) ?? all[0] : trouble;
