/*
 * Checks how scenes are loaded, added, unloaded and given up. Scenes are registered as functions
 * that build their objects; Load and Add only ask for them, and App.Frame does the work, so each
 * test looks at the state before and after a frame.
 */
namespace Skirmora.Engine.Tests;

public class SceneTests : EngineTest
{
    /// <summary>
    /// As an iterator it hands over one object at a time, which lets a load in steps pause between
    /// them.
    /// </summary>
    static IEnumerable<SceneObject> Island()
    {
        yield return new SceneObject("ground");
        yield return new SceneObject("trees");
    }

    public SceneTests()
    {
        Scenes.Register("Island", Island);
        Scenes.Register("Menu", () => [new SceneObject("menu")]);
    }

    [Fact]
    public void LoadingAloneEndsTheOthersButNotWhatLasts()
    {
        Scenes.Load("Menu");
        App.Frame();
        var keeper = Scenes.Current.Add(new SceneObject("keeper"));
        // The keeper first belongs to the menu, and only this move saves it when Load ends that
        // scene.
        Scenes.Lasting.Add(keeper);

        Scenes.Load("Island");
        // The request is still waiting here, so the old scene stays until the next frame.
        Assert.True(Scenes.IsLoaded("Menu"));
        App.Frame();
        Assert.False(Scenes.IsLoaded("Menu"));
        Assert.Null(SceneObject.Find("menu"));
        Assert.True(keeper.IsActive);

        Scenes.Add("Menu");
        App.Frame();
        Assert.True(Scenes.IsLoaded("Island"));
        Scenes.Unload("Menu");
        App.Frame();
        Assert.False(Scenes.IsLoaded("Menu"));
        Assert.NotNull(SceneObject.Find("trees"));
    }

    [Fact]
    public void ASceneThatIsLoadedInStepsAppearsAsAWhole()
    {
        var load = Scenes.Add("Island", inSteps: true)!;
        App.Frame();
        Assert.False(load.IsOver);
        // Objects that are already built cannot be found until the whole scene is there.
        Assert.Null(SceneObject.Find("ground"));

        Frames(4);
        Assert.True(load.IsOver);
        Assert.NotNull(SceneObject.Find("ground"));
        Assert.NotNull(SceneObject.Find("trees"));
    }

    [Fact]
    public void ASceneThatCannotBeBuiltIsGivenUp()
    {
        // Parsing "?" throws after the wall has been built, so the scene fails halfway through.
        Scenes.Register("Ruin", () => [new SceneObject("wall"), new SceneObject("gate") { LocalPosition = new(int.Parse("?"), 0, 0) }]);
        var ruin = Scenes.Add("Ruin")!;
        var island = Scenes.Add("Island")!;
        island.Cancel();
        Frames(2);
        // A cancelled load counts as failed too, but only the ruin leaves an error.
        Assert.All([ruin, island], load => Assert.True(load is { IsOver: true, HasFailed: true }));
        Assert.False(Scenes.IsLoaded("Ruin") || Scenes.IsLoaded("Island"));
        Assert.Contains("Ruin", Assert.Single(Errors));
        Errors.Clear();
    }

    [Fact]
    public void ASceneComesToLifeAsOne()
    {
        var lines = new List<string>();
        Diary king = new("king", lines), guard = new("guard", lines);
        Scenes.Register("Castle", () => [new("hall") { Components = { king } }, new("gate") { Tag = "Gate", Components = { guard } }]);
        // The king's hook runs before the guard's, yet it already finds the gate by tag and by
        // name: all objects are in place before the first Created, and every Created comes before
        // the first Activated.
        king.Deeds["created"] = () => lines.Add($"sees {SceneObject.WithTag("Gate")} and {SceneObject.Find("gate")}");
        Scenes.Load("Castle");
        App.Frame(0);
        Assert.Equal(["king created", "sees gate and gate", "guard created", "king activated", "guard activated"], lines);
    }

    [Fact]
    public void WhatEndsWithASceneMayUnloadAnother()
    {
        var keeper = new Diary("keeper", []);
        // This asks for an unload while another one is being carried out, and the same frame must
        // still complete both.
        keeper.Deeds["destroyed"] = () => Scenes.Unload("Menu");
        Scenes.Register("Shop", () => [new("shop") { Components = { keeper } }]);
        Scenes.Add("Menu");
        Scenes.Add("Shop");
        App.Frame();
        Scenes.Unload("Shop");
        App.Frame();
        Assert.False(Scenes.IsLoaded("Shop") || Scenes.IsLoaded("Menu"));
    }

    [Fact]
    public void AnUnknownSceneIsNamed()
    {
        // A name that nobody registered gives null and one error instead of an exception.
        Assert.Null(Scenes.Load("Nowhere"));
        Assert.Contains("Nowhere", Assert.Single(Errors));
        Errors.Clear();
    }
}
