namespace Skirmora.SwarmLogic;

/// <summary>Builds the attacks on areas.</summary>
public static class ZoneTemplates
{
    public static SceneObject BuildArrows()
    {
        // The mark is above the soldiers, who would otherwise hide it.
        var (mark, countdown) = (new Ring { Width = 0.7f, Order = 2 }, new Ring { Width = 0.3f, Order = 1 });
        var rim = new Ring { Width = 2 * RangeAttackTargetZone.RimWidth, Order = 1, Color = Color.Black.WithAlpha(0.6f) };
        var target = new Sprite("ground/volley") { Lies = true, Order = 1 };
        return new(RangeAttackTargetZone.Name)
        {
            Layer = BattleLayers.AttackZone,
            Components = { new RangeAttackTargetZone(mark, rim, countdown, target), new Volume(), mark, rim, countdown, target },
        };
    }

    /// <summary>Builds a ball of fire that leaves a trail of sparks.</summary>
    public static SceneObject BuildFireball()
    {
        var ball = new Sprite("attack/fireball/0") { Order = 2 };
        return new(DragonAttackTargetZone.Name)
        {
            Layer = BattleLayers.AttackZone,
            Components =
        {
            new DragonAttackTargetZone(ball),
            ball,
            new Glider(),
            new Volume { Radius = DragonAttackTargetZone.Radius },
            new Particles(new("effect/fire")
            {
                Rate = 30, Duration = 1, Loops = true, Life = new(0.15f, 0.4f), Radius = 0.8f, Rise = new(0, 1.5f),
                Size = new(0.4f, 0.7f), EndSize = 0.3f, EndColor = Color.Of(0xF57226).WithAlpha(0),
            }) { Order = 1 },
        },
        };
    }

    public static SceneObject BuildBomb()
    {
        // The mark is above the soldiers, who would otherwise hide it.
        var (mark, countdown) = (new Ring { Width = 0.7f, Order = 2 }, new Ring { Width = 0.3f, Order = 1 });
        var rim = new Ring { Width = 2 * RangeAttackTargetZone.RimWidth, Order = 1, Color = Color.Black.WithAlpha(0.6f) };
        var fuse = new SceneObject("fuse")
        {
            LocalPosition = new(1.6f, 6, 0),
            Components = { new Particles(new("effect/spark") { Rate = 25, Duration = 1, Loops = true, Life = new(0.15f, 0.3f), Radius = 0.3f, Rise = new(-1, 3), Speed = new(0, 3), Size = new(0.6f, 1.1f) }) { Order = 1 } },
        };
        var bomb = new SceneObject("bomb")
        {
            Layer = BattleLayers.RangeAttackTarget,
            Components = { new Volume { Radius = 1.6f }, new Sprite("attack/bomb") },
            Children = { fuse },
        };
        var zone = new BombImpactZone(bomb, fuse, mark, rim, countdown);
        bomb.Components.Add(new BombTrigger(zone));
        return new(BombImpactZone.Name) { Layer = BattleLayers.AttackZone, Components = { zone, new Volume(), mark, rim, countdown }, Children = { bomb } };
    }

    public static SceneObject BuildLightning() =>
        BuildStrike(HeroRangeAttackTargetZone.Name, (mark, countdown) => new HeroRangeAttackTargetZone(mark, countdown));

    public static SceneObject BuildLanding() =>
        BuildStrike(TeleporterAttackTargetZone.Name, (mark, countdown) => new TeleporterAttackTargetZone(mark, countdown));

    static SceneObject BuildStrike(string name, Func<Ring, Ring, HeroStrikeZone> make)
    {
        // The mark is above the soldiers, who would otherwise hide it.
        var (mark, countdown) = (new Ring { Width = 0.8f, Order = 2 }, new Ring { Width = 0.3f, Order = 1 });
        return new(name) { Layer = BattleLayers.AttackZone, Components = { make(mark, countdown), new Volume(), mark, countdown } };
    }

    /// <summary>Builds a goat in a whirl of dust, with a circle that shows the range of its explosion.</summary>
    public static SceneObject BuildGoat()
    {
        var (sprite, mark) = (new Sprite("goat/run/up/0") { Stretch = new(2.2f), Order = 3 }, new Ring { Width = 0.8f, Order = 2 });
        var goat = new TerrorGoat(sprite, mark);
        return new(TerrorGoat.Name)
        {
            Layer = BattleLayers.AttackZone,
            Components =
            {
                goat, new Glider(), new Volume(), mark, sprite,
                new Particles(new("effect/dust")
                {
                    Rate = 45, Duration = 1, Loops = true, Life = new(0.4f, 0.8f), Radius = 2, Speed = new(1, 4), Rise = new(1, 4), Size = new(0.6f, 1.3f), EndSize = 1.5f,
                }) { Order = 2 },
            },
            Children = { new("horns") { Layer = BattleLayers.AttackZone, Components = { new Volume { Radius = 1.5f }, new TerrorGoatCollider(goat) } } },
        };
    }

    public static SceneObject BuildPoison()
    {
        var mark = new Ring { Width = 0.05f, Order = -1 };
        // The cloud is translucent, so that the soldiers inside can be seen.
        var cloud = new Particles(new("attack/poison")
        {
            Count = 8,
            Rate = 10,
            Duration = 1,
            Loops = true,
            Life = new(1.4f, 2.2f),
            Radius = 0.9f,
            Rise = new(0.05f, 0.15f),
            Size = new(0.7f, 1.2f),
            KeepsSize = true,
            EndSize = 1.3f,
            Color = Color.White.WithAlpha(0.3f),
            EndColor = Color.White.WithAlpha(0.3f),
        })
        { Order = 1 };
        return new(PoisonCloudZone.Name)
        {
            Layer = BattleLayers.AttackZone,
            Components = { new PoisonCloudZone(cloud, mark), new Volume(), mark, cloud },
        };
    }
}
