namespace Skirmora.Engine.Tests;

public class DelayTests : EngineTest
{
    readonly List<string> lines = [];

    sealed class Worker(List<string> lines) : Component
    {
        public void First() => lines.Add($"first {Time.Now:0.00}");
        public void Second() => lines.Add($"second {Time.Now:0.00}");

        public IEnumerator<Wait> Blink(int times)
        {
            for (var i = 0; i < times; i++)
            {
                lines.Add($"blink {Time.Now:0.00}");
                yield return Wait.Seconds(0.1f);
            }
        }

        public IEnumerator<Wait> SwitchOff()
        {
            Object.IsActiveSelf = false;
            yield return Wait.Frame;
            lines.Add("still there");
        }

        public IEnumerator<Wait> After(Routine other)
        {
            yield return Wait.For(other);
            lines.Add("after");
        }

        public IEnumerator<Wait> Moments()
        {
            lines.Add("at once");
            yield return Wait.FrameEnd;
            lines.Add("frame end");
            yield return Wait.Step;
            lines.Add("step");
            yield return Wait.Frame;
            lines.Add("frame");
        }
    }

    Worker NewWorker()
    {
        var worker = new Worker(lines);
        Scenes.Current.Add(new SceneObject("worker") { Components = { worker } });
        return worker;
    }

    [Fact]
    public void CallsComeByTimeAndThenInOrder()
    {
        var worker = NewWorker();
        worker.After(0.1f, worker.Second);
        worker.After(0.1f, worker.First);
        worker.After(0, worker.First);
        Assert.Empty(lines);
        Frames(4);
        Assert.Equal(["first 0.05", "second 0.10", "first 0.10"], lines);
    }

    [Fact]
    public void ARepeatedCallCatchesUpAfterALongFrame()
    {
        var worker = NewWorker();
        worker.Every(0.1f, worker.First, firstAfter: 0);
        App.Frame(0.25f);
        Assert.Equal(3, lines.Count);
        worker.Cancel(worker.First);
        App.Frame(0.25f);
        Assert.Equal(3, lines.Count);
    }

    [Fact]
    public void CallsOutliveDeactivationAndRoutinesDoNot()
    {
        var worker = NewWorker();
        worker.After(0.2f, worker.First);
        worker.After(0.2f, worker.Second);
        var blink = worker.Run(worker.Blink(9));
        worker.Cancel(worker.Second);
        worker.StopAll();
        worker.Object.IsActiveSelf = false;
        Assert.True(blink.IsOver);
        Frames(6);
        Assert.Equal(["blink 0.00", "first 0.20"], lines);

        worker.After(0.1f, worker.First);
        worker.Object.Destroy();
        Frames(4);
        Assert.Equal(2, lines.Count);
    }

    [Fact]
    public void ARoutineMaySwitchItsOwnObjectOff()
    {
        var worker = NewWorker();
        Assert.True(worker.Run(worker.SwitchOff()).IsOver);
        Frames(2);
        Assert.Empty(lines);
    }

    [Fact]
    public void ARoutineRunsAtItsMoments()
    {
        var worker = NewWorker();
        worker.Run(worker.Moments());
        Assert.Equal(["at once"], lines);
        App.Frame();
        Assert.Equal(["at once", "frame end"], lines);
        App.Frame();
        Assert.Equal(["at once", "frame end", "step"], lines);
        App.Frame(0);
        Assert.Equal(["at once", "frame end", "step", "frame"], lines);
    }

    [Fact]
    public void RoutinesAreStoppedByMethodAndWaitForEachOther()
    {
        var worker = NewWorker();
        worker.Run(worker.After(worker.Run(worker.Blink(2))));
        worker.Run(worker.After(worker.Run(worker.Blink(0))));
        Assert.Equal(["blink 0.00", "after"], lines);
        Frames(5);
        Assert.Equal(["blink 0.00", "after", "blink 0.10", "after"], lines);

        worker.Run(worker.Blink(5));
        worker.Stop(nameof(Worker.Blink));
        Frames(5);
        Assert.Equal(5, lines.Count);
    }
}
