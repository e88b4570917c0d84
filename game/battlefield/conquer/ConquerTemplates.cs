namespace Skirmora.ConquerObjects;

/// <summary>Builds the things that can be conquered.</summary>
public static class ConquerTemplates
{
    /// <summary>How near an army has to be to conquer something.</summary>
    public const float Reach = 6.5f;

    /// <summary>How high signs hang above the ground.</summary>
    const float Low = 9.5f, High = 11;

    /// <summary>
    /// The scale of signs, relative to the labels above armies. A shrine's sign is larger, because it shows three things that must be recognisable
    /// from afar.
    /// </summary>
    const float UsualSize = 0.85f, SizeOfShrine = 1.1f;

    /// <summary>How many soldiers a camp has, and how much gold is in a chest and in a mine's cart.</summary>
    const int Soldiers = 50, Gold = 25, MinedGold = 10;

    const int CoinsInFlight = 10;

    /// <summary>Where the gleam appears on a chest.</summary>
    static readonly Vector3 Gleam = new(1.7f, 3.6f, -0.1f);

    /// <summary>Where a camp's soldiers stand, in front of the tent.</summary>
    static readonly Vector3[] PlacesOfSoldiers = [new(-3.4f, 0, -2.2f), new(-1.2f, 0, -3.1f), new(1.5f, 0, -2.8f), new(3.7f, 0, -1.8f)];

    public static SceneObject BuildCamp()
    {
        var (reporter, soldiers) = (PointTo(ConquerType.MercenaryCamp), new SceneObject("soldiers"));
        foreach (var place in PlacesOfSoldiers)
        {
            var soldier = Mercenary.BuildSoldier();
            soldier.LocalPosition = place;
            soldiers.Children.Add(soldier);
        }
        var camp = Build(new MercenaryCamp(reporter, soldiers) { SoldierValue = Soldiers }, new(), BuildModel("camp"), High);
        camp.Children.Add(soldiers);
        return camp.With(reporter, new NetworkView());
    }

    public static SceneObject BuildRuneStone()
    {
        var model = BuildModel("rune-stone/off");
        return Build(new RuneStone(model.Get<Sprite>()!), new(), model, High).With(new NetworkView());
    }

    public static SceneObject BuildTreasure()
    {
        var (model, area, reporter) = (BuildChest("treasure"), new Volume(), PointTo(ConquerType.Treasure));
        var coins = MapThings.BuildCoins(CoinsInFlight);
        return Build(new Treasure(model, area, reporter, coins) { GoldAmount = Gold }, area, model, Low).With(reporter, coins, new NetworkView());
    }

    /// <summary>Builds an island's only chest of cards, which moves between these places.</summary>
    public static SceneObject BuildCardTreasure(IReadOnlyList<Vector3> places)
    {
        var (model, area, reporter) = (BuildChest(Signs.CardTreasure), new Volume(), PointTo(ConquerType.TreasureSkill));
        var treasure = Build(new TreasureSkillCard(model, area, reporter, places), area, model, Low, signGoesWithPrize: true);
        treasure.LocalPosition = places[0];
        return treasure.With(reporter, new NetworkView());
    }

    public static SceneObject BuildMine()
    {
        var (model, coins) = (BuildModel("gold-mine/full"), MapThings.BuildCoins(CoinsInFlight));
        var mine = new GoldMine(model.Get<Sprite>()!, coins) { RewardForCapture = MinedGold };
        return new(BattleMap.Mine)
        {
            Layer = BattleLayers.ConquerArea,
            Components = { mine, coins, new Volume { Radius = Reach } },
            Children = { model, BuildMarker(mine, new(Pictures.Find(Signs.Gold), UsualSize), High) },
        };
    }

    /// <summary>Builds a shrine. Its NetworkView is added later, when the shrine is created as a shared object during the battle.</summary>
    public static SceneObject BuildShrine()
    {
        var (model, area) = (BuildComing(Signs.Shrine), new Volume());
        return Build(new PowerUp(model, area), area, model, Low, SizeOfShrine);
    }

    /// <summary>A chest that sparkles now and then.</summary>
    static SceneObject BuildChest(string picture)
    {
        var (chest, spark) = (BuildComing(picture), new Sprite());
        chest.Children.Add(new SceneObject("gleam")
        {
            LocalPosition = Gleam,
            LocalScale = new(1.6f),
            Components = { spark, new MeshAnime(spark, "effect/spark") { AnimeSpeed = 14, Pause = 1.8f } },
        });
        return chest;
    }

    /// <summary>A model that flashes white when it appears.</summary>
    static SceneObject BuildComing(string picture)
    {
        var sprite = new Sprite(picture);
        var model = BuildModel(sprite);
        model.Add(new BlendShaderProperty(white => sprite.Flash = Color.White.WithAlpha(white)) { StartValue = 1, EndValue = 0, Duration = 0.6f });
        return model;
    }

    static SceneObject BuildModel(string picture) => BuildModel(new Sprite(picture));

    static SceneObject BuildModel(Sprite sprite) => new("model") { Components = { sprite, new SeeThrough(sprite) } };

    static SceneObject Build(
        ConquerObject conquered, Volume area, SceneObject model, float height, float sizeOfSign = UsualSize, bool signGoesWithPrize = false)
    {
        var kind = Conquest.Of(conquered.ObjectType);
        area.Radius = Reach;
        return new(kind.Place)
        {
            Layer = BattleLayers.ConquerArea,
            Components = { conquered, area },
            Children = { model, BuildMarker(conquered, new(Pictures.Find(kind.Sign), sizeOfSign) { GoesWithPrize = signGoesWithPrize }, height) },
        };
    }

    /// <summary>Creates a component that, while enabled, shows the direction of a prize at the edge of the screen.</summary>
    static IndicatorPositionReporter PointTo(ConquerType type) =>
        new(Conquest.Of(type).AtEdge?.Indicator ?? throw new InvalidOperationException($"Nothing says how {type} looks at the edge of the screen."));

    /// <summary>Builds the ring around a place, and the sign above it.</summary>
    public static SceneObject BuildMarker(IMarked marked, UIConquerObject.Sign sign, float height)
    {
        var (ring, rays) = (new Ring { Radius = Reach, Order = -1 }, new Sprite("ground/rays") { Order = 1 });
        var held = BattleSign.Hold(SignRank.Prize, reach: 150, sign);
        held.Get<BattleSign>()!.Goal = () => ring.Object.Position;
        return new("marker")
        {
            Components = { ring, new UIConquerObject(marked, ring, rays, sign) },
            Children =
            {
                new("won") { IsActiveSelf = false, LocalPosition = new(0, height, 0), LocalScale = new(0.6f), Components = { rays, new AlkemiFXAnimation() } },
                new Canvas("sign") { InWorld = new(0, height, 0), Children = { held } },
            },
        };
    }

    static SceneObject With(this SceneObject thing, params ReadOnlySpan<Component> components)
    {
        foreach (var component in components)
            thing.Add(component);
        return thing;
    }
}
