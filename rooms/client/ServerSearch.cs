namespace Skirmora.Rooms;

/// <summary>Asks all regions at once: the first that answers is the best one.</summary>
sealed class ServerSearch(Func<double> clock)
{
    const double Patience = 3;

    readonly List<(Region Region, IConnection Connection)> asked = [];
    IConnection? answered;
    double since;

    public bool IsRunning => asked.Count > 0;

    /// <summary>The region that answered first in the last search; null if no server did.</summary>
    public Region? Best { get; private set; }

    /// <summary>When a search last failed; null if that was before the last server was lost.</summary>
    public double? FailedAt { get; private set; }

    public void Start(IEnumerable<Region> regions)
    {
        Stop();
        since = clock();
        var question = new MessageWriter().Start(ClientMessage.Ping).Number(0).Double(since).Finish();
        foreach (var region in regions)
        {
            var connection = region.Open("");
            connection.Send(question);
            asked.Add((region, connection));
        }
    }

    /// <summary>Called when a server is lost: only the next search shows whether there is still one.</summary>
    public void Forget() => (Best, FailedAt) = (null, null);

    /// <summary>Called when no server has answered, or the one that did is of no use.</summary>
    public void Fail() => (Best, FailedAt) = (null, clock());

    /// <summary>
    /// The connection on which the best region has just answered. A new one might lead to another of its servers, which may not answer. It is closed
    /// unless it is taken before the next update.
    /// </summary>
    public IConnection? TakeConnection()
    {
        var taken = answered;
        answered = null;
        return taken;
    }

    public void Update()
    {
        TakeConnection()?.Close();
        if (!IsRunning)
            return;
        (var first, answered) = asked.Find(one => one.Connection.TryReceive(out _));
        if (first == null && clock() - since < Patience && asked.Exists(one => one.Connection.IsOpen))
            return;
        if (first == null)
            Fail();
        Best = first;
        asked.RemoveAll(one => one.Connection == answered);
        Stop();
    }

    void Stop()
    {
        foreach (var (_, connection) in asked)
            connection.Close();
        asked.Clear();
    }
}
