using IndicatorType = Skirmora.UI.SwarmIndicatorController.IndicatorType;

namespace Skirmora.ConquerObjects;

/// <summary>Builds what can be conquered.</summary>
public static class ConquerTemplates
{
    /// <summary>So near an army has to come.</summary>
    const float Reach = 6.5f;

    public static SceneObject BuildCamp()
    {
        var reporter = new IndicatorPositionReporter(IndicatorType.LiveMissionMercenaryCamp);
        return Build("camp", new Sprite("camp"), new MercenaryCamp(reporter), new Volume { Radius = Reach }, reporter, new NetworkView());
    }

    public static SceneObject BuildRuneStone()
    {
        var sprite = new Sprite("rune-stone/off");
        return Build("rune-stone", sprite, new RuneStone(sprite), new Volume { Radius = Reach }, new NetworkView());
    }

    public static SceneObject BuildTreasure()
    {
        var (model, area, reporter) = (BuildModel("treasure"), new Volume { Radius = Reach }, new IndicatorPositionReporter(IndicatorType.Treasure));
        return Build("treasure", new Treasure(model, area, reporter), area, reporter, new NetworkView()).With(model);
    }

    /// <param name="places">Where it can stand.</param>
    public static SceneObject BuildCardTreasure(IReadOnlyList<Vector3> places)
    {
        var (model, area, reporter) = (BuildModel("chest/closed"), new Volume { Radius = Reach }, new IndicatorPositionReporter(IndicatorType.Treasure));
        return Build("card-treasure", new TreasureSkillCard(model, area, reporter, places), area, reporter, new NetworkView()).With(model);
    }

    /// <summary>Without a view of the network: the master makes shrines while the battle runs.</summary>
    public static SceneObject BuildShrine()
    {
        var (model, area) = (BuildModel("shrine/full"), new Volume { Radius = Reach });
        return Build("shrine", new PowerUp(model, area), area).With(model);
    }

    static SceneObject BuildModel(string picture) => new("model") { Components = { new Sprite(picture) } };

    static SceneObject Build(string name, params ReadOnlySpan<Component> components)
    {
        var thing = new SceneObject(name) { Layer = BattleLayers.ConquerArea };
        foreach (var component in components)
            thing.Add(component);
        return thing;
    }

    static SceneObject With(this SceneObject thing, SceneObject model)
    {
        thing.Children.Add(model);
        return thing;
    }
}
