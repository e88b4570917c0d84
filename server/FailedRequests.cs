using System.Data.Common;

namespace Skirmora.Server;

/// <summary>Handles all exceptions that requests throw, and limits how many are logged.</summary>
sealed class FailedRequests(Warnings warnings)
{
    public async Task Contain(HttpContext context, RequestDelegate next)
    {
        try
        {
            await next(context);
        }
        catch (Exception trouble) when (trouble is OperationCanceledException || context.RequestAborted.IsCancellationRequested)
        {
            // Nobody is waiting for the answer any more.
        }
        catch (Exception trouble) when (trouble is DbException or TimeoutException)
        {
            // 503 tells the client that the same request may succeed later.
            warnings.Write($"The accounts can't be asked: {trouble.Message}");
            await Refuse(context, StatusCodes.Status503ServiceUnavailable);
        }
        catch (Exception fault)
        {
            warnings.Write($"A request has failed: {fault}");
            await Refuse(context, StatusCodes.Status500InternalServerError);
        }
    }

    static async Task Refuse(HttpContext context, int code)
    {
        if (context.Response.HasStarted)
            context.Abort();
        else
            await PlayerRequests.Send(context, code);
    }
}
