namespace Skirmora.Engine;

/// <summary>Tells its listeners that something has happened: <c>Hear(GameController.OnMatchEnded, HandleOnMatchEnded)</c>.</summary>
public sealed class Signal : Listeners<Action>
{
    public void Raise() => Tell(0, static (listener, _) => listener());

    internal override Action Ignore(Action listener) => listener;
}

/// <inheritdoc cref="Signal"/>
public sealed class Signal<A> : Listeners<Action<A>>
{
    public void Raise(A a) => Tell(a, static (listener, news) => listener(news));

    internal override Action<A> Ignore(Action listener) => _ => listener();
}

/// <inheritdoc cref="Signal"/>
public sealed class Signal<A, B> : Listeners<Action<A, B>>
{
    public void Raise(A a, B b) => Tell((a, b), static (listener, news) => listener(news.a, news.b));

    internal override Action<A, B> Ignore(Action listener) => (_, _) => listener();
}

/// <inheritdoc cref="Signal"/>
public sealed class Signal<A, B, C> : Listeners<Action<A, B, C>>
{
    public void Raise(A a, B b, C c) => Tell((a, b, c), static (listener, news) => listener(news.a, news.b, news.c));

    internal override Action<A, B, C> Ignore(Action listener) => (_, _, _) => listener();
}

/// <inheritdoc cref="Signal"/>
public sealed class Signal<A, B, C, D> : Listeners<Action<A, B, C, D>>
{
    public void Raise(A a, B b, C c, D d) => Tell((a, b, c, d), static (listener, news) => listener(news.a, news.b, news.c, news.d));

    internal override Action<A, B, C, D> Ignore(Action listener) => (_, _, _, _) => listener();
}
