namespace Skirmora.Engine.Tests;

/// <summary>The engine has one scene for the whole process, so its tests run one after the other, each from a fresh start.</summary>
[Collection("Engine")]
public abstract class EngineTest : IDisposable
{
    readonly List<string> errors = [];

    protected EngineTest()
    {
        App.Restart();
        Log.Written += Watch;
    }

    /// <summary>Errors logged so far. A test that expects some must clear the list before it ends.</summary>
    protected List<string> Errors => errors;

    public virtual void Dispose()
    {
        Log.Written -= Watch;
        Assert.Empty(errors);
        GC.SuppressFinalize(this);
    }

    void Watch(LogLine line)
    {
        if (line.Level >= LogLevel.Error)
            errors.Add(line.Text);
    }

    /// <summary>Runs this many frames of one physics step each.</summary>
    protected static void Frames(int count = 1)
    {
        for (var i = 0; i < count; i++)
            App.Frame();
    }
}
