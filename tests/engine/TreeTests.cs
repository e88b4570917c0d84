/*
 * Checks the tree of scene objects: how places are passed down from parents, what happens to a
 * place when the parent changes, and which objects can be found by tag or name. Some trees are
 * never added to a scene, because places and parents work without one.
 */
using System.Numerics;

namespace Skirmora.Engine.Tests;

public class TreeTests : EngineTest
{
    [Fact]
    public void PlacesFollowTheTree()
    {
        var child = new SceneObject { LocalPosition = new(1, 0, 2) };
        var parent = new SceneObject { LocalPosition = new(10, 0, 0), LocalAngle = 90, LocalScale = new(2), Children = { child } };

        // The parent is turned by 90 degrees, so the child is to its right on the map instead of above it.
        AssertNear(new(14, 0, -2), child.Position);
        AssertNear(new(1, 0, 0), parent.Forward);

        parent.LocalPosition = Vector3.Zero;
        AssertNear(new(4, 0, -2), child.Position);
        AssertNear(new(1, 0, 2), parent.ToLocal(child.Position));

        // By default an object keeps its place and angle in the world, so the parent's 90 degrees
        // become its own.
        child.SetParent(null);
        AssertNear(new(4, 0, -2), child.Position);
        Assert.Equal(90, child.Angle);
        // Without keepWorldPlace the local numbers stay as they are, and the object jumps in the
        // world instead.
        child.SetParent(parent, keepWorldPlace: false);
        AssertNear(new(4, 0, -2), child.LocalPosition);
    }

    [Fact]
    public void WhoEntersASceneAloneLeavesItsParent()
    {
        var child = new SceneObject("child");
        var parent = new SceneObject("parent") { LocalPosition = new(5, 0, 0), Children = { child } };
        // The child takes its place in the world along, so the parent's 5 moves into its local
        // position. The parent is in no scene and stays inactive.
        Scenes.Current.Add(child);
        Assert.True(child.IsActive && !parent.IsActive);
        Assert.Empty(parent.Children);
        AssertNear(new(5, 0, 0), child.LocalPosition);
    }

    [Fact]
    public void AnObjectNeverMovesBelowItself()
    {
        var child = new SceneObject("child");
        var parent = new SceneObject("parent") { Children = { child } };
        // The move would close a circle, so it is refused without an exception and the tree stays
        // as it was.
        parent.SetParent(child);
        Assert.Null(parent.Parent);
        Assert.Same(parent, child.Parent);
    }

    [Fact]
    public void TagsAndNamesFindOnlyWhatIsActive()
    {
        var sleeping = new SceneObject("point") { Tag = "SpawnPoint", IsActiveSelf = false };
        var awake = new SceneObject("point") { Tag = "SpawnPoint" };
        Scenes.Current.Add(sleeping);
        Scenes.Current.Add(new SceneObject { Children = { awake } });
        Assert.Equal([awake], SceneObject.AllWithTag("SpawnPoint"));
        Assert.Same(awake, SceneObject.Find("point"));

        // An empty tag takes the object out of the search at once, and the other one is still
        // switched off.
        awake.Tag = "";
        Assert.Null(SceneObject.WithTag("SpawnPoint"));
        sleeping.IsActiveSelf = true;
        Assert.Same(sleeping, SceneObject.WithTag("SpawnPoint"));
    }

    /// <summary>
    /// Turning by an angle leaves small rounding errors, so places are compared by distance.
    /// </summary>
    static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 1e-4f, $"expected {expected}, got {actual}");
}
