namespace Skirmora.Environments;

/// <summary>The piece of shore behind the menu. It belongs to the island of the next battle. While the island changes, clouds cover the view.</summary>
sealed class MenuIsland : Component, IFrame
{
    const float CloudSeconds = 0.4f;

    /// <summary>
    /// The longest time, in seconds, that the clouds wait for the new island's picture. If the game runs without a window, the picture never loads.
    /// </summary>
    const float Patience = 3;

    /// <summary>The minimum distance between objects that fill the same area, such as the trees of a wood.</summary>
    const float Spacing = 4.6f;

    readonly CloudCover clouds = new();
    readonly Dice places = new(11);
    Sprite ground = new();
    SceneObject? island;
    PlayScene map;
    bool isChanging;

    static PlayScene NextMap => NetworkController.Instance?.NextPlayScene ?? default;

    protected override void Created()
    {
        // This order draws the clouds below the menu.
        Object.Children.Add(new Canvas("clouds") { Order = 5, Children = { clouds } });
        Show(NextMap);
    }

    void IFrame.Frame()
    {
        if (NextMap == map)
            return;
        if (Visuals.AreCovered)
            Show(NextMap);
        else if (!isChanging)
            Run(Change());
    }

    IEnumerator<Wait> Change()
    {
        isChanging = true;
        yield return Wait.For(clouds.Tween(0, 1, CloudSeconds, closed => clouds.Closed = closed));
        yield return Wait.Frame;
        for (var end = Time.Now + Patience; ground.Picture!.Texture == null && Time.Now < end;)
            yield return Wait.Frame;
        // While a battle is loading, the clouds stay closed.
        while (LogoAnimationCanvas.Instance is { CurrentLogoAnimationState: not LogoAnimationCanvas.LogoAnimationState.Idle })
            yield return Wait.Frame;
        yield return Wait.For(clouds.Tween(1, 0, CloudSeconds, closed => clouds.Closed = closed));
        isChanging = false;
    }

    void Show(PlayScene next)
    {
        map = next;
        island?.Destroy();
        var plan = MapPlan.Read(map.ToString());
        var picture = "ground/" + plan.Ground;
        ground = new(picture) { Lies = true, Order = -10 };
        // The camera stays where it is. Instead, each island is shifted so that the part for the menu is in view.
        Object.Children.Add(island = new(map.ToString())
        {
            Children =
            {
                new("ground") { LocalPosition = -plan.MenuView, Components = { ground } },
                new("sea") { LocalPosition = -plan.MenuView, Components = { new Sea(picture, Coast.Read(plan.Ground), plan.Sea) } },
                new("gulls") { Components = { new Gulls(new(135, 105)) } },
            },
        });
        if (plan.Weather != "")
            island.Children.Add(new("weather") { Components = { new Weather(plan.Weather) } });
        places.Seed(11);
        foreach (var spot in plan.MenuScenery)
            if (spot.Radius > 0)
                foreach (var place in spot.Fill(places, Spacing, tries: 10, []))
                    Place(spot.Kind, place);
            else
                Place(spot.Kind, spot.Place);
    }

    void Place(string kind, Vector3 place)
    {
        var thing = Scenery.Build(kind, places);
        thing.LocalPosition = place;
        if (kind.StartsWith("tree"))
            thing.Add(new Foliage(thing.Get<Sprite>()!));
        island!.Children.Add(thing);
    }
}
