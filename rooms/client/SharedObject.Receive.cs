namespace Skirmora.Rooms;

// A receiver's parameters are the call's values, in order and by exact type. The sender may come before them, as a RoomPlayer:
// Receive<Vector2, bool>("RequestJump", From.Owner, RequestJump) or Receive("RequestJump", From.Owner, (Vector2 to, bool high) => ...).
public sealed partial class SharedObject
{
    readonly Dictionary<int, Receiver> receivers = [];

    /// <summary>Declares a remote call: its name, whose calls are accepted, and what they do.</summary>
    public void Receive(string name, From from, Action run) => Add(name, from, run, call =>
    {
        if (call.Fit)
            run();
        return call.Fit;
    });

    /// <inheritdoc cref="Receive(string, From, Action)"/>
    public void Receive<A>(string name, From from, Action<A> run) => Add(name, from, run, call =>
    {
        var a = call.Next<A>();
        if (call.Fit)
            run(a);
        return call.Fit;
    });

    /// <inheritdoc cref="Receive(string, From, Action)"/>
    public void Receive<A, B>(string name, From from, Action<A, B> run) => Add(name, from, run, call =>
    {
        var (a, b) = (call.Next<A>(), call.Next<B>());
        if (call.Fit)
            run(a, b);
        return call.Fit;
    });

    /// <inheritdoc cref="Receive(string, From, Action)"/>
    public void Receive<A, B, C>(string name, From from, Action<A, B, C> run) => Add(name, from, run, call =>
    {
        var (a, b, c) = (call.Next<A>(), call.Next<B>(), call.Next<C>());
        if (call.Fit)
            run(a, b, c);
        return call.Fit;
    });

    /// <inheritdoc cref="Receive(string, From, Action)"/>
    public void Receive<A, B, C, D>(string name, From from, Action<A, B, C, D> run) => Add(name, from, run, call =>
    {
        var (a, b, c, d) = (call.Next<A>(), call.Next<B>(), call.Next<C>(), call.Next<D>());
        if (call.Fit)
            run(a, b, c, d);
        return call.Fit;
    });

    /// <inheritdoc cref="Receive(string, From, Action)"/>
    public void Receive<A, B, C, D, E>(string name, From from, Action<A, B, C, D, E> run) => Add(name, from, run, call =>
    {
        var (a, b, c, d, e) = (call.Next<A>(), call.Next<B>(), call.Next<C>(), call.Next<D>(), call.Next<E>());
        if (call.Fit)
            run(a, b, c, d, e);
        return call.Fit;
    });

    /// <inheritdoc cref="Receive(string, From, Action)"/>
    public void Receive<A, B, C, D, E, F>(string name, From from, Action<A, B, C, D, E, F> run) => Add(name, from, run, call =>
    {
        var (a, b, c, d, e, f) = (call.Next<A>(), call.Next<B>(), call.Next<C>(), call.Next<D>(), call.Next<E>(), call.Next<F>());
        if (call.Fit)
            run(a, b, c, d, e, f);
        return call.Fit;
    });

    /// <inheritdoc cref="Receive(string, From, Action)"/>
    public void Receive<A, B, C, D, E, F, G>(string name, From from, Action<A, B, C, D, E, F, G> run) => Add(name, from, run, call =>
    {
        var (a, b, c, d, e, f, g) =
            (call.Next<A>(), call.Next<B>(), call.Next<C>(), call.Next<D>(), call.Next<E>(), call.Next<F>(), call.Next<G>());
        if (call.Fit)
            run(a, b, c, d, e, f, g);
        return call.Fit;
    });

    /// <inheritdoc cref="Receive(string, From, Action)"/>
    public void Receive<A, B, C, D, E, F, G, H>(string name, From from, Action<A, B, C, D, E, F, G, H> run) => Add(name, from, run, call =>
    {
        var (a, b, c, d, e, f, g, h) =
            (call.Next<A>(), call.Next<B>(), call.Next<C>(), call.Next<D>(),
            call.Next<E>(), call.Next<F>(), call.Next<G>(), call.Next<H>());
        if (call.Fit)
            run(a, b, c, d, e, f, g, h);
        return call.Fit;
    });

    void Add(string name, From from, Delegate action, Receiver.Handler run)
    {
        var key = Receiver.Key(name);
        if (receivers.TryGetValue(key, out var other) && other.Name != name)
            throw new ArgumentException($"{name} and {other.Name} can't be told apart: rename one.");
        receivers[key] = new Receiver(name, from, action.GetType().GenericTypeArguments, run);
    }

    /// <summary>All calls that this object receives.</summary>
    internal IReadOnlyCollection<Receiver> Receivers => receivers.Values;

    internal Receiver? FindReceiver(int key) => receivers.GetValueOrDefault(key);
}
