using System.Collections.Concurrent;
using System.Runtime.ExceptionServices;
using Skirmora.Engine;

namespace Skirmora.Desktop.Tests;

/// <summary>The display that all tests share. It may only be used on the thread that made it, so the tests' steps run there.</summary>
[CollectionDefinition("Display")]
public sealed class OneDisplay : ICollectionFixture<OneDisplay>, IDisposable
{
    readonly BlockingCollection<Action<Display>> steps = [];
    readonly Thread thread;

    public OneDisplay()
    {
        thread = new Thread(Work) { IsBackground = true };
        thread.Start();
    }

    void Work()
    {
        // The screen is small, because without a graphics card each pixel costs time.
        Screen.Resize(320, 180);
        using var display = new Display();
        display.RunOneFrame();
        foreach (var step in steps.GetConsumingEnumerable())
            step(display);
    }

    /// <summary>Runs a step of a test and waits for it.</summary>
    internal void Do(Action<Display> step)
    {
        ExceptionDispatchInfo? failure = null;
        using var isDone = new ManualResetEventSlim();
        steps.Add(display =>
        {
            try
            {
                step(display);
            }
            catch (Exception error)
            {
                failure = ExceptionDispatchInfo.Capture(error);
            }
            isDone.Set();
        });
        isDone.Wait();
        failure?.Throw();
    }

    public void Dispose()
    {
        steps.CompleteAdding();
        // The software that stands in for a graphics card very rarely hangs when the window closes.
        if (thread.Join(TimeSpan.FromSeconds(20)))
            steps.Dispose();
    }
}
