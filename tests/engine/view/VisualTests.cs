using System.Numerics;

namespace Skirmora.Engine.Tests;

public class VisualTests : EngineTest
{
    static readonly Picture Square = new("square", "", new(0, 0, 32, 32), false, new(16, 32), null, 16, null);

    readonly List<string> lines = [];

    sealed class Watcher(List<string> lines) : Component, IViewed
    {
        public void CameIntoView() => lines.Add($"{Object} came");
        public void LeftView() => lines.Add($"{Object} left");
    }

    public VisualTests()
    {
        Screen.Resize(1000, 500);
        Scenes.Current.Add(new SceneObject("camera") { LocalPosition = new(0, 21, -20), Components = { new Camera { Size = 10 } } });
    }

    SceneObject Add(string name, Vector3 place, Visual visual)
    {
        if (visual is Sprite sprite)
            sprite.Picture = Square;
        return Scenes.Current.Add(new SceneObject(name) { LocalPosition = place, Components = { visual, new Watcher(lines) } });
    }

    [Fact]
    public void TheNearerCoversTheFartherAndWhatStandsCoversWhatLies()
    {
        Add("near", new(0, 0, -1), new Sprite());
        Add("far", new(0, 0, 1), new Sprite());
        Add("flying", new(0, 3, 0), new Sprite());
        Add("flag", new(0, 0, 5), new Sprite { Order = 1 });
        Add("ground", new(0, 0, -5), new Sprite { Lies = true, Order = -1 });
        Add("ring", new(0, 0, 2), new Ring());
        Add("pointer", new(0, 0, 4), new Sprite { Lies = true, Order = 1 });
        App.Frame();

        var names = new List<string>();
        foreach (var visual in Visuals.InView)
            names.Add(visual.Object.Name);
        Assert.Equal(["ground", "ring", "far", "flying", "near", "flag", "pointer"], names);
    }

    [Fact]
    public void ComingIntoViewIsToldOnceAndAlsoWithoutAWindow()
    {
        // The view reaches 20 units to each side, and the picture one unit, so the tree's edge is just visible.
        var item = Add("tree", new(20.9f, 0, 0), new Sprite());
        App.Frame();
        App.Frame();
        Assert.Equal(["tree came"], lines);
        Assert.True(item.Get<Sprite>()!.IsInView);

        item.LocalPosition = new(21.1f, 0, 0);
        App.Frame();
        Assert.Equal(["tree came", "tree left"], lines);

        item.LocalPosition = default;
        App.Frame();
        item.IsActiveSelf = false;
        Assert.False(item.Get<Sprite>()!.IsInView);
        App.Frame();
        Assert.Equal(["tree came", "tree left", "tree came"], lines);
    }

    [Fact]
    public void APictureTurnsAboutItsFoot()
    {
        var sprite = Add("tree", new(3, 0, 0), new Sprite { Roll = -45 }).Get<Sprite>()!;
        App.Frame();
        // The picture is two units wide and high. Tilting it to the left by 45 degrees brings its upper left corner to the expected point.
        var corner = sprite.Area.Corner - new Vector2(3, 0);
        Assert.Equal((-2.1213, 0.7071), (Math.Round(corner.X, 4), Math.Round(corner.Y, 4)));
    }

    [Fact]
    public void ABurstEndsByItself()
    {
        var burst = new Burst("missing") { Count = 5, Rate = 20, Duration = 1, Life = 0.5f };
        var item = Scenes.Current.Add(new SceneObject { Components = { new Particles(burst) } });
        var particles = item.Get<Particles>()!;
        Assert.Equal(5, particles.Flying.Length);

        Frames(19);
        Assert.True(particles.IsEmitting);
        Assert.InRange(particles.Flying.Length, 9, 11);
        Frames(2);
        Assert.False(particles.IsEmitting);
        Assert.True(particles.IsAlive);
        Frames(11);
        Assert.False(particles.IsAlive);

        item.IsActiveSelf = false;
        item.IsActiveSelf = true;
        Assert.Equal(5, particles.Flying.Length);
    }
}
