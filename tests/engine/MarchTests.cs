/*
 * Sends 400 walkers across a field where they run into each other, and checks that 600 frames of
 * this allocate nothing on the test's own thread. Each walker moves in Step and counts its
 * contacts in ContactBegin, which must have reached every one of them by the end.
 */
namespace Skirmora.Engine.Tests;

public class MarchTests : EngineTest
{
    const float Field = 60;

    /// <summary>Walks straight on, and turns back at the edge of the field.</summary>
    sealed class Walker : Component, IStep, IContactBegin
    {
        public int Meetings { get; private set; }

        public void Step()
        {
            // The place is checked before the move, so a walker can overshoot the edge by one step
            // before it turns.
            if (Object.Position.Length() > Field)
                Object.Angle += 170;
            Object.Position += Object.Forward * (10 * Time.Step);
        }

        public void ContactBegin(Volume other) => Meetings++;
    }

    [Fact]
    public void HundredsWalkAndMeetWithoutGarbage()
    {
        var crowd = Layers.Add("Crowd");
        Layers.Meet(crowd, crowd);
        var walkers = new List<Walker>();
        for (var i = 0; i < 400; i++)
        {
            walkers.Add(new Walker());
            Scenes.Current.Add(new SceneObject
            {
                Layer = crowd,
                LocalAngle = i * 137,
                Components = { walkers[i], new Volume { Radius = 1 } },
            });
        }
        // What is allocated while things get going, such as lists that grow, falls into these
        // frames and stays out of the measurement.
        Frames(600);

        var garbage = GC.GetAllocatedBytesForCurrentThread();
        Frames(600);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - garbage);
        Assert.All(walkers, walker => Assert.True(walker.Meetings > 0));
    }
}
