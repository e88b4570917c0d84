namespace Skirmora.Server;

/// <summary>Finds out who asks before anything else: the limits depend on it, and can't wait for the accounts.</summary>
sealed class Asker(Accounts accounts, Clerk clerk)
{
    static readonly object Key = new();

    /// <summary>The user id of whoever asks; none for strangers.</summary>
    public static long? Of(HttpContext context) => context.Items[Key] as long?;

    public async Task LookUp(HttpContext context, RequestDelegate next)
    {
        var secret = PlayerRequests.SecretOf(context.Request);
        if (Accounts.IsSecret(secret))
            context.Items[Key] = await clerk.Ask(() => accounts.Know(secret));
        await next(context);
    }
}
