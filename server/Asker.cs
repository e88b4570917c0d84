using System.Collections.Concurrent;

namespace Skirmora.Server;

/// <summary>Finds out who sent a request, because the rate limits depend on it.</summary>
sealed class Asker(Accounts accounts, Clerk clerk)
{
    static readonly object Key = new();

    /// <summary>The player that each secret belonged to when it was last used, by the secret's hash.</summary>
    readonly ConcurrentDictionary<string, long> known = [];

    /// <summary>The user id of the sender; null for strangers.</summary>
    public static long? Of(HttpContext context) => context.Items[Key] as long?;

    /// <summary>Runs before the rate limits apply. Players who were here before are recognised without a database query.</summary>
    public async Task Recognize(HttpContext context, RequestDelegate next)
    {
        var secret = PlayerRequests.SecretOf(context.Request);
        if (Accounts.IsSecret(secret))
        {
            if (known.TryGetValue(NameOf(secret), out var player))
                context.Items[Key] = player;
            else
                await LookUp(context, secret);
        }
        await next(context);
    }

    /// <summary>Runs after the rate limits, and looks the player up again: the install may belong to somebody else by now.</summary>
    public async Task Confirm(HttpContext context, RequestDelegate next)
    {
        if (Of(context) != null)
            await LookUp(context, PlayerRequests.SecretOf(context.Request));
        await next(context);
    }

    async Task LookUp(HttpContext context, string secret)
    {
        var player = await clerk.Ask(() => accounts.Know(secret), context);
        context.Items[Key] = player;
        if (player != null)
            known[NameOf(secret)] = player.Value;
    }

    /// <summary>The secret's hash as text. The secrets themselves are never kept.</summary>
    static string NameOf(string secret) => Convert.ToBase64String(Accounts.Hash(secret));
}
