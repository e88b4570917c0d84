namespace Skirmora.SwarmLogic;

/// <summary>Builds the attacks that strike an area.</summary>
static class ZoneTemplates
{
    public static SceneObject BuildArrows()
    {
        var (mark, countdown) = (new Ring { Width = 0.7f, Order = -1 }, new Ring { Width = 0, Order = -1 });
        return new(RangeAttackTargetZone.Name)
        {
            Layer = BattleLayers.AttackZone,
            Components = { new RangeAttackTargetZone(mark, countdown), new Volume(), mark, countdown },
        };
    }

    /// <summary>A ball of fire that leaves sparks behind it.</summary>
    public static SceneObject BuildFireball() => new(DragonAttackTargetZone.Name)
    {
        Layer = BattleLayers.AttackZone,
        Components =
        {
            new DragonAttackTargetZone(),
            new Glider(),
            new Volume { Radius = 1.2f },
            new Particles(new("effect/fire")
            {
                Rate = 40, Duration = 1, Loops = true, Life = new(0.15f, 0.35f), Radius = 0.5f, Rise = new(0, 1.5f),
                Size = new(0.9f, 1.3f), EndSize = 0.3f, EndColor = Color.Of(0xF57226).WithAlpha(0),
            }) { Order = 1 },
        },
    };

    public static SceneObject BuildBomb()
    {
        var mark = new Ring { Width = 0.4f, Order = -1 };
        var bomb = new SceneObject("bomb") { Layer = BattleLayers.RangeAttackTarget, Components = { new Volume { Radius = 1.4f }, new Sprite("icon/bomb") } };
        var zone = new BombImpactZone(bomb, mark);
        bomb.Components.Add(new BombTrigger(zone));
        return new(BombImpactZone.Name) { Layer = BattleLayers.AttackZone, Components = { zone, new Volume(), mark }, Children = { bomb } };
    }

    public static SceneObject BuildLightning() =>
        BuildStrike(HeroRangeAttackTargetZone.Name, (mark, countdown) => new HeroRangeAttackTargetZone(mark, countdown));

    public static SceneObject BuildLanding() =>
        BuildStrike(TeleporterAttackTargetZone.Name, (mark, countdown) => new TeleporterAttackTargetZone(mark, countdown));

    static SceneObject BuildStrike(string name, Func<Ring, Ring, HeroStrikeZone> make)
    {
        var (mark, countdown) = (new Ring { Width = 0.7f, Order = -1 }, new Ring { Width = 0, Order = -1 });
        return new(name) { Layer = BattleLayers.AttackZone, Components = { make(mark, countdown), new Volume(), mark, countdown } };
    }

    /// <summary>A goat that raises a whirl of dust, in the circle that its explosion will tear up.</summary>
    public static SceneObject BuildGoat()
    {
        var (sprite, mark) = (new Sprite("goat/run/up/0") { Stretch = new(2.2f) }, new Ring { Width = 0.5f, Order = -1 });
        var goat = new TerrorGoat(sprite, mark);
        return new(TerrorGoat.Name)
        {
            Layer = BattleLayers.AttackZone,
            Components =
            {
                goat, new Glider(), new Volume(), mark, sprite,
                new Particles(new("effect/dust")
                {
                    Rate = 45, Duration = 1, Loops = true, Life = new(0.4f, 0.8f), Radius = 2, Speed = new(1, 4), Rise = new(1, 5), Size = new(0.8f, 1.8f), EndSize = 1.5f,
                }) { Order = 1 },
            },
            Children = { new("horns") { Layer = BattleLayers.AttackZone, Components = { new Volume { Radius = 1.5f }, new TerrorGoatCollider(goat) } } },
        };
    }

    public static SceneObject BuildPoison()
    {
        var mark = new Ring { Width = 0.05f, Order = -1 };
        var cloud = new Particles(new("effect/steam")
        {
            Rate = 14,
            Duration = 1,
            Loops = true,
            Life = new(1.2f, 2),
            Radius = 1,
            Rise = new(0.05f, 0.2f),
            Size = new(0.25f, 0.45f),
            EndSize = 1.4f,
            Color = Color.Of(0x8FD43C).WithAlpha(0.7f),
            EndColor = Color.Of(0x4E8F2A).WithAlpha(0),
        });
        return new(PoisonCloudZone.Name)
        {
            Layer = BattleLayers.AttackZone,
            Components = { new PoisonCloudZone(cloud, mark), new Volume(), mark, cloud },
        };
    }
}
