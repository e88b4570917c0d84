namespace Skirmora.Engine.Tests;

public class GliderTests : EngineTest
{
    sealed class Runner : Component, IStep
    {
        public List<float> Starts { get; } = [];

        public void Step()
        {
            Starts.Add(Object.LocalPosition.X);
            Object.LocalPosition += new System.Numerics.Vector3(10, 0, 0);
        }
    }

    [Fact]
    public void WhatMovesInStepsAppearsOnItsWay()
    {
        var runner = new Runner();
        var item = Scenes.Current.Add(new SceneObject { Components = { new Glider(), runner } });
        App.Frame(0.05f);
        Assert.Equal(0, item.Position.X, 3);
        App.Frame(0.02f);
        Assert.Equal(4, item.Position.X, 3);
        App.Frame(0.02f);
        Assert.Equal(8, item.Position.X, 3);
        App.Frame(0.02f);
        Assert.Equal(12, item.Position.X, 3);

        // Each physics step starts from the object's real position, not from the one that was shown in between.
        Assert.Equal([0, 10], runner.Starts);

        item.LocalPosition = new(100, 0, 0);
        App.Frame(0.01f);
        Assert.Equal(100, item.Position.X, 3);
        App.Frame(0.04f);
        Assert.Equal(102, item.Position.X, 3);
    }
}
