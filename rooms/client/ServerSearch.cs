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

    /// <summary>When the last search failed, or its server was of no use; null if that has never happened.</summary>
    public double? FailedAt { get; set; }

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

    /// <summary>Forgets the best region, because its server is lost, or another region is wanted. It may answer in the next search.</summary>
    public void Forget() => Best = null;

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
        // A full server only says goodbye.
        (var first, answered) = asked.Find(static one => one.Connection.TryReceive(out var answer) && answer is [(byte)ServerMessage.Pong, ..]);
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
