/*
 * Pins down when, in which order and how often the engine reports contacts between volumes.
 * Touchers and diaries write into the shared list of lines while App.Frame runs, and Told joins
 * these lines into one string and empties the list. An expected string therefore covers only what
 * happened since the last reading, and "" means that nothing was reported. Most setups are rows of
 * circles with radius 1, which touch when their middles are less than 2 apart.
 */
using System.Numerics;

namespace Skirmora.Engine.Tests;

public class ContactTests : EngineTest
{
    static readonly int Bodies = Layers.Add("Body");

    readonly List<string> lines = [];

    /// <summary>
    /// xUnit creates an instance for each test, so this runs before each of them. Bodies touch each
    /// other only because their layer is told to meet itself.
    /// </summary>
    public ContactTests() => Layers.Meet(Bodies, Bodies);

    /// <summary>A circle of radius 1 that notes when a contact begins ("a+b"), continues ("a=b") and ends ("a-b").</summary>
    Toucher Body(string name, float x, float z = 0)
    {
        // All touchers share one list, which keeps the order of reports across objects.
        var toucher = new Toucher(lines);
        Scenes.Current.Add(new SceneObject(name)
        {
            Layer = Bodies,
            LocalPosition = new(x, 0, z),
            Components = { new Volume(), toucher },
        });
        return toucher;
    }

    string Told()
    {
        var told = string.Join(" ", lines);
        lines.Clear();
        return told;
    }

    string ToldInNextStep()
    {
        App.Frame();
        return Told();
    }

    [Fact]
    public void BothSidesHearOfBeginStayAndEnd()
    {
        var a = Body("a", 0).Object;
        Body("b", 3);
        Assert.Equal("", ToldInNextStep());

        // The middles are now 1.5 apart on the ground. The height of 7 doesn't prevent the
        // contact, so only x and z count.
        a.LocalPosition = new(1.5f, 7, 0);
        Assert.Equal("a+b b+a", ToldInNextStep());
        Assert.Equal("a=b b=a", ToldInNextStep());
        a.LocalPosition = default;
        Assert.Equal("a-b b-a", ToldInNextStep());
        Assert.Equal("", ToldInNextStep());
    }

    [Fact]
    public void ContactsComeAfterTheStepsAndBeforeTheRoutines()
    {
        var diary = new Diary("d", lines);
        Body("a", 0).Object.Add(diary);
        Body("b", 1).Object.Add(new Diary("e", lines));
        diary.Run(AfterStep());
        // Drops what was written during the setup, so that the text begins with this frame.
        lines.Clear();
        App.Frame();
        // The routine waits for a step, yet it resumes only after that step's contacts. What
        // follows the first "d frame" is left open.
        Assert.StartsWith("d started e started d step e step a+b b+a routine d frame", Told());

        IEnumerator<Wait> AfterStep()
        {
            yield return Wait.Step;
            lines.Add("routine");
        }
    }

    public static readonly TheoryData<string> Partings =
    [
        "object off", "parent off", "volume off", "shrunk", "scaled down", "on another layer", "pooled",
        "object destroyed", "volume destroyed",
    ];

    [Theory]
    [MemberData(nameof(Partings))]
    public void WhatIsTakenAwayEndsItsContactOnce(string parting)
    {
        var parent = Scenes.Current.Add(new SceneObject());
        var a = Body("a", 0).Object;
        a.SetParent(parent);
        var volume = a.Get<Volume>()!;
        // The circles overlap by 0.5, little enough for the smaller sizes to part them: a radius
        // of 0.1 reaches 1.1 in all, a scale of 0.01 reaches 1.01, both less than 1.5.
        Body("b", 1.5f);
        Assert.Equal("a+b b+a", ToldInNextStep());

        var back = Part();
        App.Frame();
        // A destroyed object still touches others until the end of the frame, so there may be one more "a=b b=a".
        Assert.Equal("a-b b-a", Told().Replace("a=b b=a ", ""));
        Assert.Equal("", ToldInNextStep());
        if (back == null)
            return;
        // Undoing the change reports nothing by itself; the contact begins anew in the next step.
        back();
        Assert.Equal("", Told());
        Assert.Equal("a+b b+a", ToldInNextStep());

        // Ends the contact in the given way and returns how to undo it, or null if something was
        // destroyed for good.
        Action? Part()
        {
            switch (parting)
            {
                case "object off": a.IsActiveSelf = false; return () => a.IsActiveSelf = true;
                case "parent off": parent.IsActiveSelf = false; return () => parent.IsActiveSelf = true;
                case "volume off": volume.IsEnabled = false; return () => volume.IsEnabled = true;
                case "shrunk": volume.Radius = 0.1f; return () => volume.Radius = 1;
                case "scaled down": a.LocalScale = new(0.01f); return () => a.LocalScale = Vector3.One;
                case "on another layer": a.Layer = 0; return () => a.Layer = Bodies;
                case "pooled":
                    // The object is on again before the next step, but far away, and the old
                    // contact must still end exactly once. The way back leads to a new place,
                    // about 1.8 from "b", which is near enough to touch.
                    a.IsActiveSelf = false;
                    a.LocalPosition = new(50, 0, 0);
                    a.IsActiveSelf = true;
                    return () => a.LocalPosition = new(0, 0, 1);
                case "object destroyed": a.Destroy(); return null;
                default: volume.Destroy(); return null;
            }
        }
    }

    [Fact]
    public void TheDeepestOverlapBeginsFirstThenTheOldestObject()
    {
        // Everything hangs on the wheel with local places, so turning it changes the world
        // coordinates but not the overlaps. "behind" reaches 0.8 across the flat edge of "x";
        // "left" and "right" are 1.5 away from its middle and overlap it by 0.5.
        var wheel = Scenes.Current.Add(new SceneObject { LocalPosition = new(17, 0, 100) });
        foreach (var (name, x, z) in new[] { ("left", -1.2f, 0.9f), ("right", 1.2f, 0.9f), ("behind", 0, -0.2f) })
            Body(name, x, z).Object.SetParent(wheel, keepWorldPlace: false);
        var half = Body("x", 0).Object;
        half.SetParent(wheel, keepWorldPlace: false);
        half.Get<Volume>()!.Shape = VolumeShape.FrontHalf;

        // "left" and "right" overlap "x" equally at every angle, so the older one, "left", comes first. Rounding errors must not change that.
        for (var angle = 0; angle < 360; angle += 7)
        {
            wheel.LocalAngle = angle;
            // Switching "x" off and on makes its contacts begin again at each angle; otherwise
            // they would just continue.
            half.IsActiveSelf = false;
            half.IsActiveSelf = true;
            lines.Clear();
            App.Frame();
            Assert.Equal(["x+behind", "x+left", "x+right"], lines.Where(line => line.StartsWith("x+")));
        }
    }

    [Fact]
    public void WhatAHandlerSwitchesOffStillHearsWhatTheOthersHeard()
    {
        var a = Body("a", 0);
        Body("b", 0.5f);
        Body("c", 1.5f);
        // The overlaps are 1.5 for a and b, 1 for b and c, and 0.5 for a and c. Each partner is
        // switched off as soon as "a" hears of it, and the end follows before the next contact
        // begins.
        a.OnBegin = other => other.Object.IsActiveSelf = false;
        // The deepest contact is reported first. The one between b and c is skipped, because b has just been switched off.
        Assert.Equal("a+b b+a a-b b-a a+c c+a a-c c-a", ToldInNextStep());
        Assert.Equal("", ToldInNextStep());
    }

    [Fact]
    public void HandlersMayEndTheContactInEveryMoment()
    {
        var a = Body("a", 0);
        var b = Body("b", 1);
        // This switches off b's volume while the contact is being reported, yet "b" still hears
        // "b=a" before both hear the end.
        a.OnStay = other => other.IsEnabled = false;
        b.OnEnd = other => other.Object.IsActiveSelf = false;
        App.Frame();
        Told();
        Assert.Equal("a=b b=a a-b b-a", ToldInNextStep());
        Assert.Equal("", ToldInNextStep());

        a.OnStay = null;
        // The exception is logged with the object's name and doesn't keep "b" from hearing its own
        // begin.
        a.OnBegin = _ => throw new InvalidOperationException("broken");
        a.Object.IsActiveSelf = true;
        b.Object.Get<Volume>()!.IsEnabled = true;
        Assert.Equal("a+b b+a", ToldInNextStep());
        Assert.Contains("'a'", Assert.Single(Errors));
        Errors.Clear();
    }

    [Fact]
    public void AMistypedLayerIsAnError() => Assert.Throws<ArgumentException>(() => Layers.Number("Bdoy"));

    [Fact]
    public void OnlyLayersThatMeetTouch()
    {
        var ghosts = Layers.Add("Ghost");
        var a = Body("a", 0);
        // With a second volume on "a", two pairs of volumes touch, so everything is told twice in
        // the end.
        a.Object.Add(new Volume());
        Body("b", 1).Object.Layer = ghosts;
        Assert.Equal("", ToldInNextStep());
        // Applies to volumes that are already in the scene, and in both directions.
        Layers.Meet(ghosts, Bodies);
        Assert.Equal("a+b b+a a+b b+a", ToldInNextStep());
    }
}
