using System.Diagnostics.CodeAnalysis;

namespace Skirmora.Rooms;

/// <summary>A connection over a simulated bad network. Like a real one, it keeps messages in order: a late one holds up the rest.</summary>
sealed class TroubledConnection(IConnection inner, Trouble trouble, Func<double> clock) : IConnection
{
    readonly Lane leaving = new(trouble, clock, seed: 1);
    readonly Lane arriving = new(trouble, clock, seed: 2);

    public bool IsOpen => inner.IsOpen || !arriving.IsEmpty;

    public void Send(byte[] message)
    {
        leaving.Add(message);
        PassOn();
    }

    public bool TryReceive([MaybeNullWhen(false)] out byte[] message)
    {
        PassOn();
        while (!arriving.IsFull && inner.TryReceive(out var next))
            arriving.Add(next);
        return arriving.TryTake(out message);
    }

    void PassOn()
    {
        while (leaving.TryTake(out var message))
            inner.Send(message);
    }

    public void Close()
    {
        while (leaving.TryTake(out var message, atOnce: true))
            inner.Send(message);
        inner.Close();
    }

    sealed class Lane(Trouble trouble, Func<double> clock, int seed)
    {
        const double ShortestResend = 0.2;

        readonly Random random = new(seed);
        readonly Queue<(double Due, byte[] Message)> queue = new();
        double lastDue;
        int work;

        public bool IsEmpty => queue.Count == 0;

        /// <summary>Whether the receiver should first handle what is here. Until then, the rest stays in the network.</summary>
        public bool IsFull => work > Limits.Backlog;

        public void Add(byte[] message)
        {
            var due = clock() + trouble.Delay + trouble.Jitter * random.NextDouble();
            if (random.NextDouble() < trouble.Loss)
                due += Math.Max(ShortestResend, 2 * trouble.Delay);
            lastDue = Math.Max(lastDue, due);
            queue.Enqueue((lastDue, message));
            work += Limits.WorkFor(message.Length);
        }

        public bool TryTake([MaybeNullWhen(false)] out byte[] message, bool atOnce = false)
        {
            message = null;
            if (!queue.TryPeek(out var first) || (first.Due > clock() && !atOnce))
                return false;
            message = queue.Dequeue().Message;
            work -= Limits.WorkFor(message.Length);
            return true;
        }
    }
}
