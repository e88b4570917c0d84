namespace Skirmora.Tests;

/// <summary>
/// A hostile player, Loki, creates shared objects and makes calls that no honest game would. The others' battle must go on as if he hadn't.
/// </summary>
public sealed class HostilePlayerTests : IDisposable
{
    readonly Battle battle = new();
    readonly DateTime start = DateTime.UtcNow;

    /// <summary>How many shots a player has seen. Each player runs a separate copy of the game, with its own static fields.</summary>
    static int shots;

    static void CountShot(Vector3 place, int army, bool isOwn, bool isPlayers) => shots++;

    public void Dispose() => battle.Dispose();

    /// <summary>The armies that a player sees, each with its swarms on the battlefield and in reserve, and the errors in that player's game.</summary>
    string[] Look(GamePlayer player)
    {
        var since = start;
        return player.Ask<string[]>(() =>
        [
            .. from army in SwarmsController.Instance!.GetAllSwarmGroups()
               orderby army.GetGroupID()
               select $"{army.GetGroupID()}: {army.GetSwarmCount()} + {army.GetSwarmPool().Count}",
            .. from line in Log.Recent where line.Level >= LogLevel.Error && line.Time >= since select line.Text,
        ]);
    }

    [Fact]
    public void AGuestHasOneArmyAndMakesNothingForAnybodyElse()
    {
        GamePlayer[] honest = [battle.Join("Anna", Arena.Prepare), battle.Join("Bo", Arena.Prepare)];
        honest[0].Do(() => Multiplayer.Client.Room.LoadMap(Arena.Name));
        battle.Wait(1);
        foreach (var player in honest)
            player.Do(() => UnitCreator.Instance!.CreatePlayer(1));
        honest[0].Do(() => UnitCreator.Instance!.CreateBots(1));
        battle.Wait(1);
        var bot = honest[0].Ask(() => SwarmsController.Instance!.GetAllSwarmGroups().Max(army => army.GetGroupID()));
        var (bos, own, loki) = (2, 3, new Loki(battle));

        AssertTheySee();
        AssertRefused("Swarm", own); // Loki can't create a swarm before he has an army.
        AssertRefused("SwarmGroup", bos);
        AssertRefused("SwarmGroup", own, UnitValues.Bot);
        AssertRefused("SwarmGroup", own, x: 50); // This army isn't at the origin, so its swarms would fight 50 units away from where they are seen.
        AssertRefused("Rock", own);
        AssertRefused(Arena.Name, own);

        var army = loki.Make("SwarmGroup", own);
        var swarms = Enumerable.Range(0, 4).Select(_ => loki.Make("Swarm", own)).ToArray();
        AssertTheySee($"{own}: 0 + 4");
        AssertRefused("SwarmGroup", own);
        AssertRefused("Swarm", own);
        AssertRefused("Swarm", bos);
        AssertRefused("Swarm", bot, UnitValues.Bot);

        var beginning = new GroupPackage { SwarmPackages = [new() { SwarmID = swarms[0].Id, BoidCount = 5 }] };
        army.Call("OnInitGroupUpdate", To.All, beginning.LendBytes(), -1);
        AssertTheySee($"{own}: 1 + 3");
        // Loki may destroy his own swarm, but can't replace it.
        swarms[0].Destroy();
        AssertTheySee($"{own}: 0 + 3");
        AssertRefused("Swarm", own); // Otherwise he could replace each swarm that is about to lose.
        new Loki(battle).Make("Swarm", own);
        AssertTheySee($"{own}: 0 + 3");
        // He may destroy his army, too, but can't create another. Otherwise he could start over whenever he is about to lose.
        army.Destroy();
        AssertTheySee();
        AssertRefused("SwarmGroup", own);

        void AssertRefused(string template, int ownerId, byte type = UnitValues.Player, float x = 0)
        {
            var before = Look(honest[0]);
            loki.Make(template, ownerId, type, at: new(x, 0, 0));
            battle.Wait(0.2);
            Assert.All(honest, player => Assert.Equal(before, Look(player)));
        }

        void AssertTheySee(params string[] lokis)
        {
            battle.Wait(1);
            Assert.All(honest, player => Assert.Equal(["1: 1 + 3", $"{bos}: 1 + 3", .. lokis, $"{bot}: 1 + 3"], Look(player)));
        }
    }

    [Fact]
    public void AGuestHasNoMoreSkillsThanOthersNorUsesThemMoreOften()
    {
        var anna = battle.Join("Anna", Arena.Prepare);
        anna.Do(() => Multiplayer.Client.Room.LoadMap(Arena.Name));
        battle.Wait(1);
        anna.Do(() => UnitCreator.Instance!.CreatePlayer(1));
        var loki = new Loki(battle);
        var army = loki.Make("SwarmGroup", 2);
        var swarm = loki.Make("Swarm", 2);
        army.Call("OnInitGroupUpdate", To.All, new GroupPackage { SwarmPackages = [new() { SwarmID = swarm.Id, BoidCount = 5 }] }.LendBytes(), -1);
        foreach (var card in (int[])[1022, 1022, 1050, 1040, 7])
            army.Call("RequestQuickEquipActiveSkill", To.All, card);
        battle.Wait(0.5);
        Assert.Equal("Schild Sword", anna.Ask(() => string.Join(' ', SwarmsController.Instance!.GetSwarmGroupByID(2)!.GetActiveSkills().Select(skill => skill.Type))));

        // Removing the card and adding it again doesn't make the skill ready sooner.
        var shields = 0;
        for (var uses = 0; uses < 3; uses++)
        {
            army.Call("RemoveActiveSkill", To.All, (byte)ActiveSkillType.Schild);
            army.Call("RequestQuickEquipActiveSkill", To.All, 1022);
            army.Call("RequestActivateShield", To.All);
            battle.Wait(0.2);
            shields += anna.Ask(() => SwarmsController.Instance!.GetSwarmGroupByID(2)!.GetSwarms()[0].ShieldCount);
            anna.Do(() => SwarmsController.Instance!.GetSwarmGroupByID(2)!.GetSwarms()[0].ActivateShield(0));
        }
        Assert.Equal(2, shields);

        // He can't remove or use other players' skills.
        foreach (var (call, value) in (ReadOnlySpan<(string, Value)>)[("RemoveActiveSkill", (byte)ActiveSkillType.Split), ("RequestOnRangeAttack", true)])
            loki.Room.Objects.Find(anna.Ask(() => SwarmGroupController.Instance!.Object.Get<NetworkView>()!.Shared.Id))?.Call(call, To.All, value);
        battle.Wait(0.5);
        Assert.True(anna.Ask(() => SwarmGroupController.Instance!.GetActiveSkill(ActiveSkillType.Split) != null));
    }

    [Fact]
    public void AGuestsArrowsFireAndBombsAreNoStrongerThanHisCardsNorFromAnybodyElse()
    {
        var anna = battle.Join("Anna", Arena.Prepare);
        anna.Do(() => Multiplayer.Client.Room.LoadMap(Arena.Name));
        battle.Wait(1);
        anna.Do(() => UnitCreator.Instance!.CreatePlayer(1));
        var (loki, own, annas) = (new Loki(battle), 2, 1);
        var army = loki.Make("SwarmGroup", own);
        var swarm = loki.Make("Swarm", own);
        army.Call("OnInitGroupUpdate", To.All, new GroupPackage { SwarmPackages = [new() { SwarmID = swarm.Id, BoidCount = 5 }] }.LendBytes(), -1);
        battle.Wait(0.5);
        var (nan, up) = (float.NaN, (int)Enums.Direction.Up);
        // He doesn't have the cards for these attacks yet.
        AssertRefused(RangeAttackTargetZone.Name, 1, 6f, 3f, (byte)1, own, up);
        AssertRefused(DragonAttackTargetZone.Name, Vector3.UnitX, 1, 2f, own);
        army.Call("RequestQuickEquipActiveSkill", To.All, 1010);
        army.Call("RequestQuickEquipActiveSkill", To.All, 1040);
        battle.Wait(0.5);

        foreach (var (damage, size, delay, id) in (ReadOnlySpan<(int, float, float, int)>)
            [(5000, 6, 3, own), (-50, 6, 3, own), (5, 500, 3, own), (5, nan, 3, own), (5, 6, 0, own), (5, 6, nan, own), (5, 6, 1e9f, own), (5, 6, 3, annas), (5, 6, 3, 77)])
            AssertRefused(RangeAttackTargetZone.Name, damage, size, delay, (byte)1, id, up);
        AssertRefused(RangeAttackTargetZone.Name, "much", 6f, 3f);
        foreach (var (way, damage, speed, id) in (ReadOnlySpan<(Vector3, int, float, int)>)
            [(Vector3.UnitX, 5000, 2, own), (Vector3.UnitX, 5, 200, own), (Vector3.UnitX, 5, 0, own), (Vector3.Zero, 5, 2, own), (new(nan), 5, 2, own), (Vector3.UnitX * 90, 5, 2, own), (Vector3.UnitX, 5, 2, annas)])
            AssertRefused(DragonAttackTargetZone.Name, way, damage, speed, id);
        AssertRefused(BombImpactZone.Name, 5000, 2f, 3f, own);
        AssertRefused(BombImpactZone.Name, 5, 900f, 3f, own);
        AssertRefused(BombImpactZone.Name, 5, 2f, 0f, own);
        AssertRefused(BombImpactZone.Name, 5, 2f, 3f, annas);
        AssertRefused(PoisonCloudZone.Name, 5, 5f, 5f, 1f, own);

        // One volley of arrows is allowed. The next one is refused, because it comes before the cool-down has ended.
        var volley = loki.Room.Objects.Make(0, belongsToRoom: false, RangeAttackTargetZone.Name, default, 5, 6f, 3f, (byte)1, own, up)!;
        battle.Wait(0.2);
        Assert.True(IsThere(RangeAttackTargetZone.Name));
        volley.Destroy();
        battle.Wait(0.2);
        AssertRefused(RangeAttackTargetZone.Name, 5, 6f, 3f, (byte)1, own, up);

        // Anna's game accepts a volley slightly early, because the cool-down may already have ended in the shooter's game. But it accepts only one.
        for (var end = battle.Now + 12.6; battle.Now < end; battle.Wait(Time.Step))
            loki.Live();
        volley = loki.Room.Objects.Make(0, belongsToRoom: false, RangeAttackTargetZone.Name, default, 5, 6f, 3f, (byte)1, own, up)!;
        battle.Wait(0.2);
        Assert.True(IsThere(RangeAttackTargetZone.Name));
        volley.Destroy();
        battle.Wait(0.2);
        AssertRefused(RangeAttackTargetZone.Name, 5, 6f, 3f, (byte)1, own, up);

        // He reports a hundred shots at once. Only one counts; otherwise the other players would see and hear them all.
        anna.Do(() =>
        {
            shots = 0;
            SwarmsController.Instance!.Hear(ActiveSkillRangeAttack.OnRangeAttackFired, CountShot);
        });
        for (var calls = 0; calls < 100; calls++)
            army.Call("RequestOnFiredRangeAttack", To.All);
        battle.Wait(0.2);
        Assert.Equal(1, anna.Ask(() => shots));

        void AssertRefused(string template, params Value[] about)
        {
            loki.Room.Objects.Make(0, belongsToRoom: false, template, default, about);
            battle.Wait(0.1);
            Assert.False(IsThere(template), $"{template}: {string.Join(", ", about)}");
        }

        bool IsThere(string template) => anna.Ask(() => SceneObject.Find(template) != null);
    }

    [Fact]
    public void AGuestsGoatRunsNoFasterAndNoLongerThanOthers()
    {
        var anna = battle.Join("Anna", Arena.Prepare);
        anna.Do(() => Multiplayer.Client.Room.LoadMap(Arena.Name));
        battle.Wait(1);
        anna.Do(() => UnitCreator.Instance!.CreatePlayer(1));
        var loki = new Loki(battle);
        var army = loki.Room.Objects.Make(0, belongsToRoom: false, "SwarmGroup", default, new UnitValues
        {
            OwnerID = 2,
            PlayerType = UnitValues.Player,
            IsActive = 1,
            HeroID = (ushort)Hero.HeroIds.Vikings_TerrorGoat,
            HeroSkillId = 10501,
        }.WriteBytes())!;
        // A goat can't start while its army isn't on the battlefield.
        LetGo(default);
        Assert.False(IsRunning());
        var swarm = loki.Make("Swarm", 2);
        army.Call("OnInitGroupUpdate", To.All, new GroupPackage { SwarmPackages = [new() { SwarmID = swarm.Id, BoidCount = 5 }] }.LendBytes(), -1);
        battle.Wait(0.5);
        // A goat can't start among enemies, far away from its army.
        LetGo(new(50, 0, 0));
        Assert.False(IsRunning());
        var goat = LetGo(default);
        Assert.True(IsRunning());
        // A goat can't explode before anybody has seen it.
        goat.Call("RequestSendOnTerrorGoatExplode", To.All, Vector2.Zero);
        battle.Wait(0.1);
        Assert.True(IsRunning());

        // A goat can't trample the golden goat again and again, although no hit protects that one from the next.
        anna.Do(() =>
        {
            SwarmGroupController.Instance!.IsGoldenGoat = true;
            SwarmGroupController.Instance.GetSwarms()[0].InitSwarm(new() { BoidCount = 100 });
        });
        for (var turns = 0; turns < 20; turns++)
            goat.Call("RequestSendOnTerrorGoatMove", To.All, Vector2.Zero, Vector2.UnitX);
        battle.Wait(0.1);
        Assert.InRange(anna.Ask(() => SwarmGroupController.Instance!.GetGroupBoidCount()), 80, 100);

        // A goat can't cross the whole field in a moment.
        for (var x = 0; x <= 100; x += 20)
            goat.Call("RequestSendOnTerrorGoatMove", To.All, new Vector2(x, 0), Vector2.UnitX);
        battle.Wait(0.1);
        Assert.InRange(anna.Ask(() => SceneObject.Find(TerrorGoat.Name)!.Position.X), 0, 50);
        // A potion may have ended the cool-down. Then the next goat can follow as soon as this one has exploded, but not before.
        anna.Do(() => BuffController.OnCooldownIsUsed.Raise(2));
        LetGo(default);
        Assert.Equal(goat.Id, FindGoat());
        goat.Call("RequestSendOnTerrorGoatExplode", To.All, Vector2.Zero);
        LetGo(default);
        Assert.True(IsRunning());
        // A goat explodes when its time is up, even if its owner never reports the explosion.
        battle.Wait(8);
        Assert.False(IsRunning());

        SharedObject LetGo(Vector3 place)
        {
            var made = loki.Room.Objects.Make(0, belongsToRoom: false, TerrorGoat.Name, place, Vector3.UnitX, 4f, 70, 12, 2)!;
            battle.Wait(0.1);
            return made;
        }

        int? FindGoat() => anna.Ask(() => SwarmsController.Instance!.GetSwarmGroupByID(2)!.GroupTerrorGoat?.Object.Get<NetworkView>()!.Shared.Id);

        bool IsRunning() => anna.Ask(() => SwarmsController.Instance!.GetSwarmGroupByID(2)!.GroupTerrorGoat is { IsExploded: false });
    }

    /// <summary>Adds a hostile player with one swarm, led by a hero. The army isn't on the battlefield until <see cref="Begin"/> is called.</summary>
    (Loki Loki, SharedObject Army, SharedObject Swarm) JoinWithHero(Hero.HeroIds hero, int card)
    {
        var loki = new Loki(battle);
        var own = loki.Room.Local.Actor;
        var record = new UnitValues { OwnerID = own, PlayerType = UnitValues.Player, IsActive = 1, HeroID = (ushort)hero, HeroSkillId = (ushort)card };
        var army = loki.Room.Objects.Make(0, belongsToRoom: false, "SwarmGroup", default, record.WriteBytes())!;
        return (loki, army, loki.Make("Swarm", own));
    }

    static void Begin(SharedObject army, SharedObject swarm) =>
        army.Call("OnInitGroupUpdate", To.All, new GroupPackage { SwarmPackages = [new() { SwarmID = swarm.Id, BoidCount = 5, SwarmAtTarget = true }] }.LendBytes(), -1);

    [Fact]
    public void NobodyStrikesWithoutAnArmyThatCouldBeBeaten()
    {
        var (anna, _, _) = Gather();
        var (loki, army, swarm) = JoinWithHero(Hero.HeroIds.Vikings_Mjolnar, 10103);
        battle.Wait(1);
        Assert.False(Strikes());
        Begin(army, swarm);
        battle.Wait(0.5);
        swarm.Destroy();
        battle.Wait(3);
        Assert.False(Strikes());

        (loki, army, swarm) = JoinWithHero(Hero.HeroIds.Vikings_Mjolnar, 10103);
        Begin(army, swarm);
        battle.Wait(0.5);
        swarm.Destroy();
        // Shortly after the army has fallen, a strike is still accepted, because it may have been under way.
        battle.Wait(1);
        Assert.True(Strikes());

        bool Strikes()
        {
            loki.Live();
            loki.Room.Objects.Make(0, belongsToRoom: false, HeroRangeAttackTargetZone.Name, default, 60, 11f, 1.5f, loki.Room.Local.Actor);
            battle.Wait(0.2);
            return anna.Ask(() => SceneObject.Find(HeroRangeAttackTargetZone.Name) != null);
        }
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(6, false)]
    public void ABlowFallsWhenAnArmyLandsAndNotWhenItLikes(double secondsAfterLeap, bool isTaken)
    {
        var (anna, _, _) = Gather();
        var (loki, army, swarm) = JoinWithHero(Hero.HeroIds.Vikings_Teleporter, 10403);
        Begin(army, swarm);
        battle.Wait(0.5);
        army.Call("RequestOnTeleport", To.All, new Vector2(10, 10));
        for (var end = battle.Now + secondsAfterLeap; battle.Now < end; battle.Wait(Time.Step))
            loki.Live();
        loki.Room.Objects.Make(0, belongsToRoom: false, TeleporterAttackTargetZone.Name, new(10, 0, 10), 40, 5f, 0.5f, loki.Room.Local.Actor);
        battle.Wait(0.2);
        Assert.Equal(isTaken, anna.Ask(() => SceneObject.Find(TeleporterAttackTargetZone.Name) != null));
    }

    [Fact]
    public void WhoFallsComesBackLaterAndWhereOthersDo()
    {
        var (anna, bo, _) = Gather();
        var (loki, army, swarm) = JoinWithHero(Hero.HeroIds.None, 0);
        var (own, potions) = (loki.Room.Local.Actor, 0);
        for (var spare = 0; spare < 3; spare++)
            loki.Make("Swarm", own);
        Begin(army, swarm);
        battle.Wait(1);
        Fall();
        army.Call("RequestRespawn", To.All, new Vector2(10, 10), (byte)1, (byte)0, false);
        battle.Wait(1.5);
        Assert.Equal((false, false), (IsAlive(anna), IsAlive(bo)));

        battle.Wait(1);
        army.Call("RequestRespawn", To.All, new Vector2(10, 10), (byte)1, (byte)0, false);
        battle.Wait(0.5);
        Assert.Equal((true, true), (IsAlive(anna), IsAlive(bo)));
        Assert.InRange(FindArmy(anna, own).Length(), 74, 101);

        // Loki drinks a potion and gets a power star. Destroying his own swarm and respawning doesn't get him another star.
        Drink();
        Assert.True(HasStar());
        var last = anna.Ask(() => SwarmsController.Instance!.GetSwarmGroupByID(own)!.GetSwarms()[0].GetSwarmId());
        loki.Room.Objects.Find(last)!.Destroy();
        battle.Wait(3);
        army.Call("RequestRespawn", To.All, new Vector2(10, 10), (byte)1, (byte)0, false);
        battle.Wait(3);
        Drink();
        Assert.Equal((true, false), (IsAlive(anna), HasStar()));

        void Drink()
        {
            army.Call("AddPotionBuff", To.All, 114, ++potions);
            battle.Wait(0.5);
        }

        bool HasStar() => anna.Ask(() => SwarmsController.Instance!.GetSwarmGroupByID(own)!.CurrentPowerUpManager.HasPowerUp);

        void Fall() => anna.Do(() => SwarmsController.Instance!.GetSwarmGroupByID(own)!.GetSwarms()[0].StopAndDeactivateSwarm(false, SwarmController.HitByType.None));

        bool IsAlive(GamePlayer player) => player.Ask(() => SwarmsController.Instance!.GetSwarmGroupByID(own)!.IsAlive());
    }

    [Theory]
    [InlineData(UnitValues.Player, 1, false, true)]
    [InlineData(UnitValues.Player, 2, false, false)] // This army claims to be another player's.
    [InlineData(UnitValues.Player, 1, true, false)]
    [InlineData(UnitValues.Bot, 1_010_005, true, true)]
    [InlineData(UnitValues.Bot, 1_010_005, false, false)]
    [InlineData(UnitValues.Bot, 2, true, false)] // This bot has Bo's player number. If it were accepted, Bo couldn't have an army.
    public void AMasterMakesItsOwnArmyAndThoseOfBots(byte type, int ownerId, bool belongsToRoom, bool isTaken)
    {
        var loki = new Loki(battle);
        loki.Room.LoadMap(Arena.Name);
        loki.Make("SwarmGroup", ownerId, type, belongsToRoom);
        var bo = battle.Join("Bo", Arena.Prepare);
        Assert.Equal(isTaken ? [$"{ownerId}: 0 + 0"] : [], Look(bo));
        bo.Do(() => UnitCreator.Instance!.CreatePlayer(1));
        Assert.Contains("2: 1 + 3", Look(bo));
    }

    [Fact]
    public void NobodyPutsRocksBeforeAnothersArmyNorAnotherScreenBeforeItsPlayer()
    {
        var loki = new Loki(battle).Room;
        loki.LoadMap("Settings");
        loki.Objects.Make("Rock", default);
        var bo = battle.Join("Bo", () =>
        {
            Scenes.Register("Settings", () => []);
            Templates.Register("Rock", () => new SceneObject("Rock"));
        });
        Assert.True(bo.Ask(() => SceneObject.Find("Rock") == null));
        Assert.False(bo.Ask(() => Scenes.IsLoaded("Settings")));
    }

    /// <summary>Starts a battle with some bots, Anna (the master) and Bo, who have an army each, and Loki, who has none yet.</summary>
    (GamePlayer Anna, GamePlayer Bo, Loki Loki) Gather(int bots = 3)
    {
        var (anna, bo) = (battle.Join("Anna", Arena.Prepare), battle.Join("Bo", Arena.Prepare));
        anna.Do(() => Multiplayer.Client.Room.Properties.Set(Arena.RoomOf(seed: 5)));
        anna.Do(() => Multiplayer.Client.Room.LoadMap(Arena.Name));
        battle.Wait(1);
        battle.DoAll(() => UnitCreator.Instance!.CreatePlayer(1));
        anna.Do(() => UnitCreator.Instance!.CreateBots(bots));
        battle.Wait(1);
        return (anna, bo, new Loki(battle));
    }

    /// <summary>Where a player sees an army.</summary>
    static Vector3 FindArmy(GamePlayer player, int army) => player.Ask(() => SwarmsController.Instance!.GetSwarmGroupByID(army)!.GetGroupCenter());

    [Theory]
    [InlineData("asks for the armies")]
    [InlineData("splits nothing")]
    [InlineData("comes and goes")]
    public void NobodyMakesTheMasterSendAsMuchAsHeLikes(string what)
    {
        var (anna, _, loki) = Gather();
        var army = loki.Make("SwarmGroup", loki.Room.Local.Actor);
        battle.Wait(1);
        var sent = anna.Client.Traffic.MessagesOut;
        for (var frame = 0; frame < 100; frame++)
        {
            for (var i = 0; i < 10; i++)
            {
                if (what == "asks for the armies")
                    loki.Room.Objects.All.First().Call("OnRequestInitGroupUpdate", To.Master, 1);
                else if (what == "splits nothing")
                    army.Call("RequestOnSplit", To.Others, Array.Empty<int>());
                else
                    loki.ComeAndGo();
            }
            loki.Live();
            battle.Wait(Time.Step);
        }
        Assert.InRange(anna.Client.Traffic.MessagesOut - sent, 0, 200);
        Assert.True(anna.Client.Room.IsMaster);
    }

    [Fact]
    public void NobodyWalksFasterThanOthersOrEscapesADefeat()
    {
        var (anna, _, loki) = Gather();
        var own = loki.Room.Local.Actor;
        var army = loki.Make("SwarmGroup", own);
        var swarm = loki.Make("Swarm", own);
        var beginning = new GroupPackage { SwarmPackages = [new() { SwarmID = swarm.Id, BoidCount = 5, SwarmAtTarget = true }] };
        army.Call("OnInitGroupUpdate", To.All, beginning.LendBytes(), -1);
        loki.Stream = state => state.AddRange([new Vector2(100, 50), Vector2.UnitX, false]);
        for (var frames = 0; frames < 20; frames++)
        {
            loki.Live();
            battle.Wait(Time.Step);
        }
        Assert.InRange(FindArmy(anna, own).Length(), 1, 60);

        anna.Do(() => SwarmsController.Instance!.Hear(SwarmGroupController.OnPlayerKilled, (id, winner, isPlayer, by) => Log.Info($"{id} is dead by {winner}")));
        swarm.Destroy();
        battle.Wait(1);
        Assert.Contains($"{own} is dead by {own}", anna.Ask(() => Log.Recent.Select(line => line.Text).ToArray()));
        Assert.Equal("size900Loki", anna.Client.Room.Players[^1].Nick);
    }

    [Fact]
    public void ManyToldPlacesLeadNoFartherThanFewOnes()
    {
        var (anna, _, _) = Gather();
        var (loki, army, swarm) = JoinWithHero(Hero.HeroIds.None, 0);
        var own = loki.Room.Local.Actor;
        Begin(army, swarm);
        battle.Wait(0.5);
        // An army this large walks seven units per second, but Loki claims that it is already 120 units away.
        anna.Do(() => SwarmsController.Instance!.GetSwarmGroupByID(own)!.GetSwarms()[0].BoidCount = 600);
        loki.Stream = state => state.AddRange([new Vector2(120, 0), Vector2.UnitX, false]);
        for (var places = 0; places < 40; places++)
            loki.Room.Objects.SendStreams();
        battle.Wait(0.2);
        Assert.InRange(Way(), 1, 14);
        for (var frames = 0; frames < 60; frames++)
        {
            loki.Room.Objects.SendStreams();
            battle.Wait(Time.Step);
        }
        Assert.InRange(Way(), 20, 35);

        float Way() => FindArmy(anna, own).Length();
    }

    /// <summary>Lets a hostile player lead an army so large that it walks seven units per second.</summary>
    (GamePlayer Anna, Loki Loki, SharedObject Army) GatherWithLargeArmy()
    {
        var (anna, _, _) = Gather(bots: 0);
        var (loki, army, swarm) = JoinWithHero(Hero.HeroIds.None, 0);
        var own = loki.Room.Local.Actor;
        Begin(army, swarm);
        battle.Wait(0.5);
        anna.Do(() => SwarmsController.Instance!.GetSwarmGroupByID(own)!.GetSwarms()[0].BoidCount = 600);
        return (anna, loki, army);
    }

    /// <summary>The army has rested before. It gets no more than a fifth farther than it can walk.</summary>
    [Theory]
    [InlineData(1.6f)]
    [InlineData(3f)]
    public void NobodyWalksFasterThanTheRulesAllow(float haste)
    {
        const int Speed = 7, Seconds = 12;
        var (anna, loki, army) = GatherWithLargeArmy();
        var own = loki.Room.Local.Actor;
        var x = 0f;
        loki.Stream = state => state.AddRange([new Vector2(x, 0), Vector2.UnitX, x == 0]);
        Live(5);
        army.Call("RequestOnMoveToPoint", To.All, new Vector2(120, 0));
        Live(Seconds, haste);
        var way = FindArmy(anna, own).Length();
        Assert.InRange(way, Speed * Seconds, 1.2f * Speed * Seconds);

        void Live(double seconds, float haste = 0)
        {
            for (var end = battle.Now + seconds; battle.Now < end; battle.Wait(Time.Step))
            {
                x += haste * Speed * Time.Step;
                loki.Live();
            }
        }
    }

    /// <summary>Loki's army could cross the island in the minute for which he is silent. The others believe no more than a few seconds' walk.</summary>
    [Fact]
    public void NobodyCrossesTheIslandAtOnceAfterALongSilence()
    {
        var (anna, loki, _) = GatherWithLargeArmy();
        for (var end = battle.Now + 60; battle.Now < end; battle.Wait(Time.Step))
            loki.Live();
        loki.Stream = state => state.AddRange([new Vector2(120, 0), Vector2.UnitX, false]);
        loki.Room.Objects.SendStreams();
        battle.Wait(0.5);
        Assert.InRange(FindArmy(anna, loki.Room.Local.Actor).Length(), 10, 60);
    }

    /// <summary>
    /// Loki's army appears in the sea, and claims to be there, and then on the other side of the island, which it needs half a minute to cross.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void NobodyStandsInTheSeaNorRunsAroundTheIsland(bool isStanding)
    {
        var (anna, _, loki) = Gather(bots: 0);
        var own = loki.Room.Local.Actor;
        var army = loki.Make("SwarmGroup", own);
        Begin(army, loki.Make("Swarm", own, appearsAt: new(-250, 0)));
        battle.Wait(0.5);
        Assert.Equal(-125, FindArmy(anna, own).X);
        anna.Do(() => SwarmsController.Instance!.GetSwarmGroupByID(own)!.GetSwarms()[0].BoidCount = 600);
        army.Call("RequestOnMoveToPoint", To.All, new Vector2(-250, 0));
        Assert.Equal(-125, Claim(-250));
        Assert.InRange(Claim(250), -125, -90);

        float Claim(float x)
        {
            loki.Stream = state => state.AddRange([new Vector2(x, 0), new Vector2(Math.Sign(x), 0), isStanding]);
            for (var end = battle.Now + 3; battle.Now < end; battle.Wait(Time.Step))
                loki.Room.Objects.SendStreams();
            return FindArmy(anna, own).X;
        }
    }

    /// <summary>An army that claims to be inside a larger one is moved out again. That doesn't bring it to the other side.</summary>
    /// <param name="x">Where Loki claims to be going. The larger army's middle is at 0.</param>
    [Theory]
    [InlineData(-40, 1)]
    [InlineData(-2, 6)]
    public void NobodyGetsPastALargerArmyByClaimingToBeInsideIt(float x, double seconds)
    {
        var (anna, _, _) = Gather(bots: 0);
        var (loki, army, swarm) = JoinWithHero(Hero.HeroIds.None, 0);
        var own = loki.Room.Local.Actor;
        Begin(army, swarm);
        battle.Wait(0.5);
        anna.Do(() =>
        {
            Balancing.Instance.SwarmDamage0 = new float[10];
            SwarmGroupController.Instance!.GetSwarms()[0].InitSwarm(new() { BoidCount = 600 });
            SwarmsController.Instance!.GetSwarmGroupByID(own)!.GetSwarms()[0].InitSwarm(new() { BoidCount = 100, SpawnPosition = new(40, 0) });
        });
        loki.Stream = state => state.AddRange([new Vector2(x, 0), Vector2.UnitX, false]);
        for (var end = battle.Now + seconds; battle.Now < end; battle.Wait(Time.Step))
            loki.Room.Objects.SendStreams();
        Assert.InRange(FindArmy(anna, own).X, 20, 40);
    }

    /// <summary>
    /// Loki tells only the master that he splits his army. If that counted, the others would see the new half wherever he claims that it is, and fight it in vain.
    /// </summary>
    [Fact]
    public void NobodySplitsInFrontOfTheMasterAlone()
    {
        var (anna, bo, _) = Gather(bots: 0);
        var (loki, army, swarm) = JoinWithHero(Hero.HeroIds.None, 0);
        var own = loki.Room.Local.Actor;
        loki.Make("Swarm", own);
        Begin(army, swarm);
        army.Call("RequestQuickEquipActiveSkill", To.All, anna.Ask(() => SkillCardController.Instance!.GetActiveSkillData(ActiveSkillType.Split)!.Id));
        Live(15);
        Assert.Equal((1, 1), Split(To.Master));
        Assert.Equal((2, 2), Split(To.All));

        (int, int) Split(To whom)
        {
            army.Call("RequestOnSplit", whom, new[] { swarm.Id });
            Live(1);
            return (CountSwarms(anna), CountSwarms(bo));
        }

        void Live(double seconds)
        {
            for (var end = battle.Now + seconds; battle.Now < end; battle.Wait(Time.Step))
                loki.Live();
        }

        int CountSwarms(GamePlayer player) => player.Ask(() => SwarmsController.Instance!.GetSwarmGroupByID(own)!.GetSwarmCount());
    }

    /// <summary>Bo walks straight on while Anna's game hangs, too briefly for somebody else to become master.</summary>
    [Fact]
    public void AnArmyIsSeenWhereItIsAfterTheMastersGameHasHung()
    {
        const float Seconds = 2.8f;
        var (anna, bo, _) = Gather(bots: 0);
        var own = bo.Client.LocalPlayer.Actor;
        battle.DoAll(() => SwarmsController.Instance!.GetSwarmGroupByID(own)!.GetSwarms()[0].InitSwarm(new() { BoidCount = 10, SpawnPosition = new(-110, 0) }));
        battle.Wait(2);
        bo.Do(() => SwarmGroupController.Instance!.MoveToPoint(new(120, 0, 0)));
        battle.Wait(2);
        anna.IsOff = true;
        battle.Wait(Seconds);
        anna.IsOff = false;
        anna.Do(() => App.Frame(Seconds));
        battle.Wait(0.6);
        Assert.True(anna.Client.Room.IsMaster);
        Assert.InRange(Vector3.Distance(FindArmy(anna, own), FindArmy(bo, own)), 0, 3);
    }

    /// <summary>Bo walks straight on while his messages take three seconds, and then hardly any time again.</summary>
    [Fact]
    public void AnArmyIsSeenWhereItIsOnceItsConnectionIsFastAgain()
    {
        var (anna, bo, _) = Gather(bots: 0);
        var own = bo.Client.LocalPlayer.Actor;
        battle.DoAll(() => SwarmsController.Instance!.GetSwarmGroupByID(own)!.GetSwarms()[0].InitSwarm(new() { BoidCount = 100, SpawnPosition = new(-110, 0) }));
        battle.Wait(2);
        bo.Do(() => SwarmGroupController.Instance!.MoveToPoint(new(120, 0, 0)));
        battle.Wait(1);
        bo.Client.Trouble.Delay = 3;
        battle.Wait(10);
        bo.Client.Trouble.Delay = 0.05;
        // Until those that were late have arrived, too.
        battle.Wait(4);
        Assert.InRange(Vector3.Distance(FindArmy(anna, own), FindArmy(bo, own)), 0, 3);
    }

    [Fact]
    public void WhoWasCutOffForAWhileIsSeenWhereHeIs()
    {
        battle.Delay = 0.5;
        // A bot could push him at the very end, and Anna would only see that a second later.
        var (anna, bo, _) = Gather(bots: 0);
        var own = bo.Client.LocalPlayer.Actor;
        bo.Do(() => SwarmGroupController.Instance!.MoveToPoint(default));
        battle.Wait(2);
        bo.Cable.IsCut = true;
        bo.Do(() => SwarmGroupController.Instance!.MoveToPoint(new(0, 0, 70)));
        battle.Wait(2.5);
        bo.Do(() => SwarmGroupController.Instance!.MoveToPoint(new(-100, 0, 0)));
        battle.Wait(2.5);
        bo.Cable.IsCut = false;
        battle.Wait(1);
        bo.Do(() => SwarmGroupController.Instance!.MoveToSwarmCenter(SwarmGroupController.Instance.GetGroupCenter()));
        battle.Wait(1.6);
        Assert.InRange(Vector3.Distance(FindArmy(anna, own), FindArmy(bo, own)), 0, 1);
    }

    [Fact]
    public void AMasterMakesNoMoreBotsThanARoomHolds()
    {
        var loki = new Loki(battle);
        loki.Room.LoadMap(Arena.Name);
        for (var bot = 1; bot <= 40; bot++)
            loki.Make("SwarmGroup", 1_010_000 + 100 * bot, UnitValues.Bot, belongsToRoom: true);
        var bo = battle.Join("Bo", Arena.Prepare);
        Assert.Equal(16, Look(bo).Length);
    }
}
