namespace Skirmora.Tests;

/// <summary>What players notice of the time that messages take. The first player is the master.</summary>
public sealed class DistantPlayersTests : IDisposable
{
    const int Master = 0, Guest = 1, OtherGuest = 2;

    // Shorter than a physics step, or there would be no difference between short delays.
    readonly Battle battle = new(frame: 0.01);

    public void Dispose() => battle.Dispose();

    /// <summary>Three armies on a plain, who lose hardly anybody in a fight, so that they keep their size.</summary>
    /// <param name="card">What the armies can do, besides splitting.</param>
    GamePlayer[] Begin(double delay, ActiveSkillType card = ActiveSkillType.Sword)
    {
        battle.Delay = delay;
        var number = (int)card;
        var players = Enumerable.Range(1, 3).Select(seat => battle.Join($"Player{seat}", Arena.Prepare)).ToArray();
        battle.DoAll(() => Arena.Equip((ActiveSkillType)number, ActiveSkillType.Split));
        players[Master].Do(() => Multiplayer.Client.Room.LoadMap(Arena.Name));
        battle.Wait(1);
        battle.DoAll(() => UnitCreator.Instance!.CreatePlayer(1));
        battle.Wait(3);
        battle.DoAll(() =>
        {
            Arena.RemoveFreeSoldiers();
            Balancing.Instance.SwarmDamage0 = new float[10];
            Scenes.Current.Add(new SceneObject { Components = { new Spectator() } });
        });
        return players;
    }

    /// <summary>Places the hunter's army behind the prey's. The third army is out of their way.</summary>
    /// <param name="few">The hunter's soldiers. The fewer there are, the faster they run.</param>
    void Place(GamePlayer hunter, GamePlayer prey, int few, int many, float ahead, float aside = 0)
    {
        var (own, enemy) = (hunter.Client.LocalPlayer.Actor, prey.Client.LocalPlayer.Actor);
        battle.DoAll(() =>
        {
            foreach (var army in SwarmsController.Instance!.GetAllSwarmGroups())
            {
                // From earlier splits.
                while (army.GetSwarms() is [_, .., var spare])
                    army.RequestDeactivateSwarm(spare.GetSwarmId(), isSwarmMerge: true, default, isLastManStandingRespawnKill: false);
                army.GetSwarms()[0].InitSwarm(
                    army.GetGroupID() == own ? new() { BoidCount = (ushort)few, SpawnPosition = new(-90, 0), SwarmDirection = new(1, 0) }
                    : army.GetGroupID() == enemy ? new() { BoidCount = (ushort)many, SpawnPosition = new(ahead - 90, aside), SwarmDirection = new(1, 0) }
                    : new() { BoidCount = 5, SpawnPosition = new(0, 90) });
            }
        });
        // Until the last places from before have arrived, and been corrected. The armies may even have touched there.
        battle.Wait(2);
        battle.DoAll(() =>
        {
            SwarmsController.Instance!.GetAllSwarmGroups().ForEach(Refresh);
            Spectator.Forget();
        });
    }

    static void Refresh(SwarmGroupController army)
    {
        army.GetSwarms()[0].CurrentSubSwarmState = SwarmController.SubSwarmState.Normal;
        army.GetActiveSkills().ForEach(skill => skill.StopCoolDown());
        army.HeroSkill?.StopCoolDown();
    }

    void Place(GamePlayer hunter, GamePlayer prey, Random random) =>
        Place(hunter, prey, random.Next(5, 50), random.Next(80, 300), random.Next(35, 55), random.Next(-15, 15));

    /// <summary>For a quarter of a second, the prey flees in this direction, and the hunter runs to where their player sees the prey.</summary>
    void Hunt(GamePlayer hunter, GamePlayer prey, double angle)
    {
        var way = new Vector3((float)Math.Cos(angle), 0, (float)Math.Sin(angle));
        prey.Do(() => SwarmGroupController.Instance!.MoveToPoint(SwarmGroupController.Instance.GetGroupCenter() + 50 * way));
        Charge(hunter, prey);
        battle.Wait(0.25);
    }

    /// <summary>A player's army runs to where they see the enemy.</summary>
    /// <param name="miss">How far beside the enemy the player taps.</param>
    static void Charge(GamePlayer player, GamePlayer enemy, Vector3 miss = default)
    {
        var actor = enemy.Client.LocalPlayer.Actor;
        player.Do(() => SwarmGroupController.Instance!.MoveToPoint(SwarmsController.Instance!.GetSwarmGroupByID(actor)!.GetGroupCenter() + miss));
    }

    /// <param name="delay">Seconds from a player to the service, and as many back.</param>
    [Theory]
    [InlineData(0.02)]
    [InlineData(0.06)]
    [InlineData(0.12)]
    public void AStrikeFromBehindCountsForWhoeverMakesIt(double delay)
    {
        const int Chases = 25;
        var players = Begin(delay);
        foreach (var (hunter, prey) in new[] { (Master, Guest), (Guest, Master), (Guest, OtherGuest) })
        {
            var (touched, counted) = (0, 0);
            for (var chase = 0; chase < Chases; chase++)
            {
                var (touchedAt, struckAt) = Chase(players[hunter], players[prey], new(chase));
                touched += double.IsFinite(touchedAt) ? 1 : 0;
                // A report and its answer take one round trip, and each may wait for the next physics step.
                counted += struckAt < touchedAt + 4 * delay + 3 * Time.Step ? 1 : 0;
            }
            Assert.InRange(touched, 0.9 * Chases, Chases);
            Assert.InRange(counted, 0.95 * touched, touched);
        }
    }

    /// <summary>A chase during which the hunter's army splits.</summary>
    (double TouchedAt, double StruckAt) Chase(GamePlayer hunter, GamePlayer prey, Random random)
    {
        Place(hunter, prey, random);
        var turn = random.NextDouble() - 0.5;
        var splitsAt = random.Next(4);
        for (var time = 0.0; time < 12 && hunter.Ask(() => Time.Now < Spectator.TouchedAt + 1); time += 0.25)
        {
            if (time == splitsAt)
                hunter.Do(() => SwarmGroupController.Instance!.UseActiveSkill(ActiveSkillType.Split));
            Hunt(hunter, prey, angle: turn * Math.Clamp(time - 1, 0, 3));
        }
        return hunter.Ask(() => (Spectator.TouchedAt, Spectator.StruckAt));
    }

    /// <summary>
    /// An army flees from a slightly faster one, whose player uses a skill once the enemy seems to be this near. The sword, and the shock wave of a
    /// split, slow down everybody within reach. A shield keeps the enemy from being slowed down by a strike instead.
    /// </summary>
    /// <param name="distance">How many units are between the two armies then.</param>
    [Theory]
    [InlineData(ActiveSkillType.Sword, 0.06, 14, true)]
    [InlineData(ActiveSkillType.Sword, 0.06, 19, false)]
    [InlineData(ActiveSkillType.Sword, 0.12, 14, true)]
    [InlineData(ActiveSkillType.Sword, 0.12, 19, false)]
    [InlineData(ActiveSkillType.Split, 0.06, 9, true)]
    [InlineData(ActiveSkillType.Split, 0.06, 14, false)]
    [InlineData(ActiveSkillType.Split, 0.12, 9, true)]
    [InlineData(ActiveSkillType.Split, 0.12, 14, false)]
    public void ASkillHitsWhomItsPlayerSeesWithinReach(ActiveSkillType skill, double delay, float distance, bool hits)
    {
        var (players, card) = (Begin(delay), (int)skill);
        foreach (var (hunter, prey) in new[] { (players[Master], players[Guest]), (players[Guest], players[Master]), (players[Guest], players[OtherGuest]) })
        {
            Place(hunter, prey, few: 30, many: 60, ahead: distance + 18);
            battle.DoAll(() => SwarmsController.Instance!.GetAllSwarmGroups().ForEach(army => army.GetSwarms()[0].ActivateShield(1)));
            for (var isNear = false; !isNear; isNear = hunter.Ask(() => Spectator.SeesNearer(distance)))
                Hunt(hunter, prey, angle: 0);
            hunter.Do(() => SwarmGroupController.Instance!.UseActiveSkill((ActiveSkillType)card));
            battle.Wait(1.5);
            Assert.Equal(hits, prey.Ask(() => SwarmGroupController.Instance!.GetAverangeSwarmSpeed()) < 5);
        }
    }

    /// <summary>The prey runs across the line of fire. The fireball grazes the rear edge of its circle, or passes just ahead of the front.</summary>
    [Theory]
    [InlineData(0.06, true)]
    [InlineData(0.06, false)]
    [InlineData(0.12, true)]
    [InlineData(0.12, false)]
    public void FireBurnsWhomItsPlayerSeesItHit(double delay, bool hits)
    {
        var players = Begin(delay, ActiveSkillType.Dragon);
        foreach (var prey in new[] { players[Master], players[OtherGuest] })
        {
            var (hunter, enemy) = (players[Guest], prey.Client.LocalPlayer.Actor);
            Place(hunter, prey, few: 30, many: 100, ahead: 50);
            prey.Do(() => SwarmGroupController.Instance!.MoveToPoint(SwarmGroupController.Instance.GetGroupCenter() + 60 * Vector3.UnitZ));
            battle.Wait(0.5);
            hunter.Do(() => Shoot(SwarmsController.Instance!.GetSwarmGroupByID(enemy)!.GetSwarms()[0], fromEdge: hits ? -2 : 6));
            battle.Wait(2);
            var (isSeen, isBurnt) = (hunter.Ask(() => Spectator.NearestFire < 0), prey.Ask(() => SwarmGroupController.Instance!.GetGroupBoidCount() < 100));
            Assert.Equal((hits, hits), (isSeen, isBurnt));
        }
    }

    /// <summary>Breathes fire at where the enemy will be.</summary>
    /// <param name="fromEdge">
    /// How many units outside the enemy's circle the fireball crosses their path, in front of them; if negative, how far inside, at the rear.
    /// </param>
    static void Shoot(SwarmController enemy, float fromEdge)
    {
        var army = SwarmGroupController.Instance!;
        var speed = army.GetActiveSkill(ActiveSkillType.Dragon)!.GetActiveSkillData().Speed / Time.Step;
        var flight = Vector3.Distance(army.GetGroupCenter(), enemy.GetSwarmPosition()) / speed;
        var edge = enemy.GetRadius() + DragonAttackTargetZone.Radius + fromEdge;
        army.MoveToPoint(enemy.GetPredictedSwarmPosition(flight) + enemy.GetSwarmDirection() * (fromEdge < 0 ? -edge : edge));
        army.UseActiveSkill(ActiveSkillType.Dragon);
    }

    /// <summary>The goat turns as soon as it has run into the army that flees from it.</summary>
    [Theory]
    [InlineData(0.06)]
    [InlineData(0.12)]
    public void AGoatTramplesWhomItsPlayerSeesItRunInto(double delay)
    {
        var (players, own) = (Begin(delay), Guest + 1);
        foreach (var prey in new[] { players[Master], players[OtherGuest] })
        {
            battle.DoAll(() => SwarmsController.Instance!.GetSwarmGroupByID(own)!.LeadBy(
                SkillCardController.Instance!.GetHeroSkillDataByHeroId((int)ActiveSkillType.TerrorGoat, stars: 1)));
            Place(players[Guest], prey, few: 30, many: 100, ahead: 45);
            Hunt(players[Guest], prey, angle: 0);
            players[Guest].Do(() => SwarmGroupController.Instance!.UseHeroSkill(default));
            battle.Wait(1.8);
            Assert.InRange(prey.Ask(() => SwarmGroupController.Instance!.GetGroupBoidCount()), 1, 99);
            // Until the goat has exploded.
            battle.Wait(8);
        }
    }

    /// <summary>
    /// Others' armies must not jump more often than without delay. The master is honest, so nobody may complain, although an army that chases another
    /// touches it for a long time.
    /// </summary>
    [Fact]
    public void ALongHuntIsSmoothAndNobodyBlamesTheMaster()
    {
        var players = Begin(delay: 0);
        var complaints = 0;
        foreach (var player in players)
            player.Cable.Overhear = sent => complaints += sent[0] == (byte)ClientMessage.ReportMaster ? 1 : 0;
        AssertSmooth(players, (hunter, prey, random) =>
        {
            Place(hunter, prey, random);
            for (var time = 0.0; time < 40; time += 0.25)
                Hunt(hunter, prey, angle: time / 4 - Math.PI / 2);
        });
        Assert.Equal(0, complaints);
    }

    [Fact]
    public void ArmiesThatPressAgainstEachOtherMoveSmoothly() => AssertSmooth(Begin(delay: 0), (one, other, random) =>
    {
        var soldiers = random.Next(5, 60);
        // Some are equal, and some aren't.
        Place(one, other, soldiers, soldiers + random.Next(2) * random.Next(100), ahead: 30, aside: random.Next(-5, 5));
        for (var time = 0.0; time < 20; time += 0.25)
        {
            Charge(one, other, miss: new(random.Next(-8, 9), 0, random.Next(-8, 9)));
            Charge(other, one, miss: new(random.Next(-8, 9), 0, random.Next(-8, 9)));
            battle.Wait(0.25);
        }
    });

    /// <param name="meet">Lets two players' armies meet.</param>
    void AssertSmooth(GamePlayer[] players, Action<GamePlayer, GamePlayer, Random> meet)
    {
        var (jumps, mixed) = Watch(players, delay: 0, meet);
        foreach (var delay in new[] { 0.02, 0.06, 0.12 })
        {
            var late = Watch(players, delay, meet);
            // A few jumps happen even without delay, when armies push each other, and so do a few overlaps.
            Assert.InRange(late.Jumps, 0, 2 * Math.Max(2, jumps));
            Assert.InRange(late.Mixed, 0, 2 * Math.Max(0.02, mixed));
        }
    }

    /// <summary>
    /// How often others' armies jump, and for which part of the time that armies touch they stand in each other, as players see it.
    /// </summary>
    (int Jumps, double Mixed) Watch(GamePlayer[] players, double delay, Action<GamePlayer, GamePlayer, Random> meet)
    {
        foreach (var player in players)
            player.Client.Trouble.Delay = delay;
        var (jumps, touching, mixed) = (0, 0, 0);
        for (var meeting = 0; meeting < 8; meeting++)
        {
            meet(players[Guest], players[meeting % 2 == 0 ? Master : OtherGuest], new(meeting));
            foreach (var player in players)
            {
                var seen = player.Ask(() => (Spectator.Jumps, Spectator.Touching, Spectator.Mixed));
                (jumps, touching, mixed) = (jumps + seen.Jumps, touching + seen.Touching, mixed + seen.Mixed);
            }
        }
        return (jumps, (double)mixed / touching);
    }

    /// <summary>An army with a power star is faster than the one that it chases, and pushes it along.</summary>
    [Fact]
    public void WhoeverIsPushedIsSeenWhereTheyAre()
    {
        var players = Begin(delay: 0.06);
        var (hunter, prey) = (players[OtherGuest], players[Guest]);
        var (own, enemy, sum) = (hunter.Client.LocalPlayer.Actor, prey.Client.LocalPlayer.Actor, 0f);
        Place(hunter, prey, few: 200, many: 60, ahead: 30);
        battle.DoAll(() => SwarmsController.Instance!.GetSwarmGroupByID(own)!.GetSwarms()[0].SetPowerStar(100));
        const int Turns = 120;
        for (var turn = 0; turn < Turns; turn++)
        {
            Hunt(hunter, prey, angle: turn / 10 * 2);
            var (seen, real) = (players[Master].Ask(() => SwarmsController.Instance!.GetSwarmGroupByID(enemy)!.GetGroupCenter()), prey.Ask(() => SwarmGroupController.Instance!.GetGroupCenter()));
            sum += Vector3.Distance(seen, real);
        }
        Assert.InRange(sum / Turns, 0, 5);
    }

    /// <summary>A hostile player reports a strike over and over that never was, and pretends that this is due to a slow connection.</summary>
    /// <param name="gap">How many units are between the two armies, which both stand or both run, one behind the other.</param>
    [Theory]
    [InlineData("stands", 1, true)] // Honest players' views differ by as much.
    [InlineData("stands", 4, false)]
    [InlineData("stands", 60, false)]
    [InlineData("looks back", 1, false)]
    [InlineData("is behind", 1, false)]
    [InlineData("is invincible", 1, false)]
    [InlineData("flees", 1, true)]
    [InlineData("flees", 6, false)]
    public void AStrikeThatNeverWasCountsOnlyIfItCouldHaveBeen(string enemy, float gap, bool counts)
    {
        const ushort Soldiers = 30;
        var players = Begin(delay: 0.02);
        var (own, other) = (players[Guest].Client.LocalPlayer.Actor, players[OtherGuest].Client.LocalPlayer.Actor);
        players[Guest].Client.Trouble.Delay = 0.4;
        battle.DoAll(() =>
        {
            var (liar, victim) = (SwarmsController.Instance!.GetSwarmGroupByID(own)!.GetSwarms()[0], SwarmsController.Instance.GetSwarmGroupByID(other)!.GetSwarms()[0]);
            liar.InitSwarm(new() { BoidCount = Soldiers, SpawnPosition = new(-50, 0), SwarmDirection = new(enemy == "is behind" ? -1 : 1, 0) });
            victim.InitSwarm(new() { BoidCount = Soldiers, SpawnPosition = new(2 * liar.GetRadius() + gap - 50, 0), SwarmDirection = new(enemy == "looks back" ? -1 : 1, 0) });
        });
        battle.Wait(3);
        battle.DoAll(() => SwarmsController.Instance!.GetSwarmGroupByID(other)!.GetSwarms()[0].SetInvincible(enemy == "is invincible" ? 100 : 0));
        for (var step = 0; step < 40; step++)
        {
            if (enemy == "flees" && step == 0)
                foreach (var player in players[Guest..])
                    player.Do(() => SwarmGroupController.Instance!.MoveToPoint(new(100, 0, 0)));
            players[Guest].Do(() => SwarmGroupController.Instance!.Network.SendStrike(
                SwarmGroupController.Instance.GetSwarms()[0].GetSwarmId(), SwarmsController.Instance!.GetSwarmGroupByID(other)!.GetSwarms()[0].GetSwarmId()));
            battle.Wait(Time.Step);
        }
        Assert.Equal(counts, players[Master].Ask(() => SwarmsController.Instance!.GetSwarmGroupByID(other)!.GetSwarms()[0].BoidCount < Soldiers));
    }
}
