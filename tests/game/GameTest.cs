using System.Runtime.CompilerServices;

namespace Skirmora.Tests;

/// <summary>The game has one scene for the whole process, so its tests run one after the other, each from a fresh start.</summary>
[Collection("Game")]
public abstract class GameTest : IDisposable
{
    protected GameTest()
    {
        App.Restart();
        DebugController.IsDebugBuild = true;
        Log.Level = LogLevel.Debug;
        Log.Written += Watch;
    }

    /// <summary>Errors logged so far. A test that expects some must clear the list before it ends.</summary>
    protected List<string> Errors { get; } = [];

    /// <summary>Everything logged since the test began.</summary>
    protected List<string> Lines { get; } = [];

    public virtual void Dispose()
    {
        Log.Written -= Watch;
        Assert.True(Errors.Count == 0, string.Join('\n', Errors));
        GC.SuppressFinalize(this);
    }

    void Watch(LogLine line)
    {
        Lines.Add(line.Text);
        if (line.Level >= LogLevel.Error)
            Errors.Add(line.Text);
    }

    /// <summary>Lets this much game time pass.</summary>
    protected static void Pass(double seconds)
    {
        for (var end = Time.Now + seconds; Time.Now < end - Time.Step / 2;)
            App.Frame();
    }

    /// <summary>Lets game time pass until this has happened. If it doesn't, the test fails and says what was missing.</summary>
    protected static void PassUntil(Func<bool> happened, double seconds = 60, [CallerArgumentExpression(nameof(happened))] string what = "")
    {
        for (var end = Time.Now + seconds; !happened(); App.Frame())
            Assert.True(Time.Now < end, $"This hasn't happened within {seconds} seconds: {what}");
    }

    /// <summary>Puts a component into the scene, on an object of its own.</summary>
    protected static T Add<T>(T component) where T : Component
    {
        Scenes.Current.Add(new SceneObject(typeof(T).Name) { Components = { component } });
        return component;
    }
}
