using PowerUpType = Skirmora.ConquerObjects.PowerUp.PowerUpType;

namespace Skirmora.Tests;

/// <summary>Power-ups in a battle of several players, who hear about each other with a delay.</summary>
public sealed class CommonPowerUpTests : IDisposable
{
    const string Map = "Shrine in the middle";

    readonly Battle battle = new() { Delay = 0.15 };

    public void Dispose() => battle.Dispose();

    static void Prepare()
    {
        Arena.Prepare();
        Multiplayer.RegisterMap(Map, () => [.. Arena.Build(), new("places") { Components = { new BattlefieldInfo(), new PowerUpController([default]) } }]);
        Scenes.Lasting.Add(new SceneObject("time") { Components = { new TimeController() } });
        Scenes.Lasting.Add(new SceneObject("match") { Components = { new NetworkView(NetworkView.Match), new GameController(), new LeaderboardController() } });
        GameController.Instance!.CurrentMatch = GameController.MatchState.Running;
    }

    GamePlayer[] Begin(params string[] names)
    {
        var players = names.Select(name => battle.Join(name, Prepare)).ToArray();
        players[0].Do(() => Multiplayer.Client.Room.LoadMap(Map));
        battle.Wait(1);
        foreach (var player in players)
            player.Do(() => UnitCreator.Instance!.CreatePlayer(1));
        battle.Wait(1);
        for (var times = 0; times < 2; times++)
        {
            battle.DoAll(TakePlaces);
            battle.Wait(0.5);
        }
        return players;
    }

    /// <summary>Puts the second player's army at the shrine, and the others far away.</summary>
    static void TakePlaces()
    {
        foreach (var army in SwarmsController.Instance!.GetAllSwarmGroups())
            army.GetSwarms()[0].InitSwarm(new() { BoidCount = 50, SpawnPosition = army.GetGroupID() == 2 ? default : new(30 * army.GetGroupID() - 75, 50) });
    }

    static SwarmGroupController Bos => SwarmsController.Instance!.GetSwarmGroupByID(2)!;

    /// <summary>The power-ups of the second player's army, as a player sees them.</summary>
    static string Look() =>
        $"{Bos.CurrentPowerUpManager.PowerUpType1}, {(Bos.CurrentPowerUpManager.IsPowerUpActive ? "shines" : "doesn't shine")}, {string.Join(' ', Bos.GetSwarms().Select(swarm => swarm.CurrentSubSwarmState))}";

    void AssertAllSee(string what, params GamePlayer[] players) => Assert.All(players, player => Assert.Equal(what, player.Ask(Look)));

    [Fact]
    public void AllSeeWhatAnArmyHoldsAndUsesAlsoWhoComesLaterAndTheNextMaster()
    {
        var players = Begin("Anna", "Bo", "Cai");
        battle.Wait(12);
        var won = players[0].Ask(() => Bos.CurrentPowerUpManager.PowerUpType1);
        Assert.NotEqual(PowerUpType.None, won);
        AssertAllSee($"{won}, doesn't shine, Normal", players);

        battle.DoAll(() => Bos.CurrentPowerUpManager.SetNewPowerUp(PowerUpType.PowerStar, PowerUpType.Bomb, number: 1));
        players[1].Do(() => SwarmGroupController.Instance!.SendUsePowerUp());
        battle.Wait(2);
        var dan = battle.Join("Dan", Prepare);
        battle.Wait(2);
        AssertAllSee("Bomb, shines, PowerStar", [.. players, dan]);

        players[0].Client.Disconnect();
        battle.Wait(0.5);
        players[0].Die();
        battle.Wait(7);
        AssertAllSee("Bomb, doesn't shine, Normal", players[1], players[2], dan);

        players[1].Do(() => SwarmGroupController.Instance!.SendUsePowerUp());
        battle.Wait(0.5);
        AssertAllSee("None, doesn't shine, Normal", players[1], players[2], dan);
        Assert.True(dan.Ask(() => SceneObject.Find(BombImpactZone.Name) != null));
        battle.Wait(2);
        // The bomb is armed by now. A player who only joins now must see it too, with its burning fuse.
        var eli = battle.Join("Eli", Prepare);
        battle.Wait(0.1);
        Assert.True(eli.Ask(() => SceneObject.Find(BombImpactZone.Name) != null && SceneObject.Find("fuse") != null));
    }

    /// <summary>What the second player was told about active power-ups.</summary>
    static readonly List<string> Announced = [];

    static void NoteHelp(TempBuff help) => Announced.Add($"{help.Type}");

    static string[] FindHelp() => [.. Bos.CurrentPowerUpManager.GetHelp().Select(help => $"{help.Type}").Order()];

    /// <summary>All players must know an army's power-ups, or it would be stronger for some than for others.</summary>
    [Fact]
    public void EveryPowerUpThatLastsIsKnownToWhoeverComesLaterAndEndsWithTheArmy()
    {
        var players = Begin("Anna", "Bo");
        players[1].Do(() =>
        {
            Announced.Clear();
            SwarmsController.Instance!.Hear(SwarmGroupController.OnPowerUpAdded, NoteHelp);
        });
        battle.DoAll(() =>
        {
            foreach (var kind in PowerUpKind.All)
            {
                Bos.CurrentPowerUpManager.SetNewPowerUp(kind.Type, PowerUpType.None, number: 10);
                Bos.CurrentPowerUpManager.UsePowerUp(10);
            }
        });
        var dan = battle.Join("Dan", Prepare);
        battle.Wait(2);
        var announced = players[1].Ask(() => Announced.Order().ToArray());
        Assert.NotEmpty(announced);
        Assert.All([.. players, dan], player => Assert.Equal(announced, player.Ask(FindHelp)));

        players[0].Do(() => Bos.GetSwarms()[0].StopAndDeactivateSwarm(false, SwarmController.HitByType.None));
        battle.Wait(1);
        Assert.All([.. players, dan], player => Assert.Empty(player.Ask(FindHelp)));
    }

    /// <summary>
    /// A shrine's power-up depends on the army's points. Here the clients count those differently, and only the master's count matters.
    /// </summary>
    [Fact]
    public void AllGetFromAShrineWhatTheMasterDrawsHoweverTheyCountPoints()
    {
        var players = Begin("Anna", "Bo", "Cai");
        battle.DoAll(() => (Balancing.Instance.PowerUpWeightFirstScoreThird, Balancing.Instance.PowerUpWeightLastScoreThird) =
            (Only(PowerUpType.PowerStar), Only(PowerUpType.Bomb)));
        players[0].Do(() => GivePoints(1));
        players[1].Do(() => GivePoints(2));
        players[2].Do(() => GivePoints(2));
        battle.Wait(12);
        Assert.Equal([1, 2, 2], players.Select(player => player.Ask(() => LeaderboardController.Instance!.GetLeadingArmy()!.GetGroupID())));
        AssertAllSee("PowerStar, doesn't shine, Normal", players);
    }

    /// <summary>
    /// A master who would give a bomb is cut off while the shrine is being won. All players must see the power star that the new master gives instead.
    /// </summary>
    [Fact]
    public void AMasterWhoHearsNobodyGivesNothing()
    {
        var players = Begin("Anna", "Bo", "Cai");
        battle.DoAll(() => Balancing.Instance.PowerUpWeightFirstScoreThird = Only(PowerUpType.PowerStar));
        players[0].Do(() => Balancing.Instance.PowerUpWeightFirstScoreThird = Only(PowerUpType.Bomb));
        battle.DoAll(() => GivePoints(1));
        battle.Until(() => players[1].Ask(() => BattlefieldInfo.Instance!.PowerUps is [{ Progress: > 0.5f }]));
        players[0].Cable.IsCut = true;
        battle.Wait(7);
        players[0].Cable.IsCut = false;
        battle.Wait(3);
        AssertAllSee("PowerStar, doesn't shine, Normal", players);
    }

    /// <summary>
    /// The master reports an old conquest again, for players who missed it, and then another player becomes master. The new master mustn't give the army
    /// a second power-up for the same conquest.
    /// </summary>
    [Fact]
    public void AConquestThatIsToldAgainBringsNoSecondPowerUp()
    {
        var players = Begin("Anna", "Bo", "Cai");
        battle.Until(() => players[0].Ask(() => BattlefieldInfo.Instance!.PowerUps is [{ Progress: > 0.8f }]));
        players[0].Do(() =>
        {
            Shrine.Call("ReceiveStateUpdate", To.Others, (byte)ConquerState.CoolDown, Multiplayer.Client.Stamp, Bos.GetGroupID());
            Multiplayer.Client.Room.MakeMaster(Multiplayer.Client.Room.Players[^1]);
        });
        battle.Wait(2);
        Assert.True(players[2].Client.Room.IsMaster);
        AssertAllSee("None, doesn't shine, Normal", players);
    }

    /// <summary>A player who was cut off asks what he has missed. The master's answer is two seconds old when it arrives.</summary>
    [Fact]
    public void AStarEndsForAllAtOnceHoweverLateTheyHearOfIt()
    {
        var players = Begin("Anna", "Bo", "Cai");
        battle.DoAll(() =>
        {
            Bos.CurrentPowerUpManager.SetNewPowerUp(PowerUpType.PowerStar, PowerUpType.None, number: 1);
            Bos.CurrentPowerUpManager.UsePowerUp(1);
        });
        players[2].Cable.IsCut = true;
        battle.Wait(2);
        players[2].Cable.IsCut = false;
        battle.Wait(1.9);
        players[0].Cable.IsCut = true;
        battle.Wait(2);
        players[0].Cable.IsCut = false;
        battle.Wait(1);
        var left = players.Select(player => player.Ask(() => Bos.CurrentPowerUpManager.StarTimeLeft)).ToArray();
        Assert.InRange(left.Min(), 1, left.Max());
        Assert.InRange(left.Max() - left.Min(), 0, 1.1f);
    }

    static SharedObject Shrine => Multiplayer.Client.Room.Objects.Find(BattlefieldInfo.Instance!.PowerUps[0].NetworkId)!;

    static void AskForConquest() => Shrine.Call("AskForConquest", To.Master);

    /// <summary>
    /// Just before a conquest ends, the master repeats that it is going on. The others hear of this, and of the end, up to two seconds late.
    /// </summary>
    [Fact]
    public void AConquestCountsForAllHoweverLateTheyHearOfIt()
    {
        var players = Begin("Anna", "Bo", "Cai");
        battle.DoAll(() => Bos.GetSwarms()[0].InitSwarm(new() { BoidCount = 50, SpawnPosition = new(0, -50) }));
        battle.Until(() => players.All(player => player.Ask(() => BattlefieldInfo.Instance!.PowerUps.Count == 1)));
        players[0].Do(AskForConquest);
        battle.Wait(1);
        battle.DoAll(TakePlaces);
        battle.Until(() => players[0].Ask(() => BattlefieldInfo.Instance!.PowerUps is [{ Progress: > 0.88f }]));
        players[0].Cable.IsCut = true;
        players[0].Do(AskForConquest);
        battle.Wait(2);
        players[0].Cable.IsCut = false;
        battle.Wait(2);
        var won = players[0].Ask(Look);
        Assert.DoesNotContain("None", won);
        AssertAllSee(won, players);
    }

    /// <summary>
    /// Cai was cut off and asks what the master's army holds, while the master keeps using things. The master's answer includes all of that, so Cai needn't
    /// ask again and again.
    /// </summary>
    [Fact]
    public void WhoeverAsksKnowsWhatTheMasterHoldsHoweverBusyTheMasterIs()
    {
        static PowerUpManager OfMaster() => SwarmsController.Instance!.GetSwarmGroupByID(1)!.CurrentPowerUpManager;
        var players = Begin("Anna", "Bo", "Cai");
        players[2].Do(() => OfMaster().SetNewPowerUp(PowerUpType.Bomb, PowerUpType.None, number: 1));
        players[2].Cable.IsCut = true;
        battle.Wait(2);
        players[2].Cable.IsCut = false;
        for (var times = 0; times < 10; times++)
        {
            players[0].Do(() => SwarmGroupController.Instance!.Network.SendPowerUpUsed(2));
            battle.Wait(0.3);
        }
        Assert.False(players[2].Ask(() => OfMaster().HasPowerUp));
    }

    /// <summary>Bo's army leaves the shrine while the master is cut off.</summary>
    [Fact]
    public void NobodyWinsAShrineThatHeHasLeft()
    {
        var players = Begin("Anna", "Bo");
        battle.Until(() => players[0].Ask(() => BattlefieldInfo.Instance!.PowerUps is [{ Progress: > 0.5f }]));
        players[0].Cable.IsCut = true;
        battle.Wait(1.8);
        battle.DoAll(() => Bos.GetSwarms()[0].InitSwarm(new() { BoidCount = 50, SpawnPosition = new(0, -50) }));
        battle.Wait(0.1);
        players[0].Cable.IsCut = false;
        battle.Wait(3);
        AssertAllSee("None, doesn't shine, Normal", players);
    }

    /// <summary>
    /// Cai hears the others again just as Bo is cut off, so he doesn't know where Bo's army is. He must believe the master that it is at the shrine.
    /// </summary>
    [Fact]
    public void AConquestCountsForWhoeverCannotKnowWhereTheArmyIs()
    {
        var players = Begin("Anna", "Bo", "Cai");
        battle.DoAll(() => Bos.GetSwarms()[0].InitSwarm(new() { BoidCount = 50, SpawnPosition = new(0, -50) }));
        battle.Until(() => players.All(player => player.Ask(() => BattlefieldInfo.Instance!.PowerUps.Count == 1)));
        players[2].Cable.IsCut = true;
        battle.Wait(2);
        (players[1].Cable.IsCut, players[2].Cable.IsCut) = (true, false);
        battle.Wait(3.5);
        players[0].Do(TakePlaces);
        players[1].Do(TakePlaces);
        battle.Until(() => players[0].Ask(() => Bos.CurrentPowerUpManager.HasPowerUp));
        players[1].Cable.IsCut = false;
        battle.Wait(1);
        var won = players[0].Ask(Look);
        AssertAllSee(won, players[2]);
        battle.Wait(2);
        AssertAllSee(won, players);
    }

    /// <summary>Bo only hears of a conquest when the shrine is about to come back. The next conquest must count for him, too.</summary>
    [Fact]
    public void WhoHearsOfAConquestLongAfterwardsCountsTheNextOne()
    {
        var players = Begin("Anna", "Bo");
        void TellBo(ConquerState next, int time, int owner)
        {
            var state = (byte)next;
            players[0].Do(() => Shrine.Call("ReceiveStateUpdate", To.Others, state, time, owner));
        }
        battle.Until(() => players[0].Ask(() => BattlefieldInfo.Instance!.PowerUps is [{ Progress: > 0.9f }]));
        TellBo(ConquerState.Open, players[0].Client.Stamp, 0);
        battle.Until(() => players[0].Ask(() => BattlefieldInfo.Instance!.PowerUps[0].ConquerState == ConquerState.CoolDown));
        var (end, length) = (players[0].Client.Stamp, (int)(1000 * players[0].Ask(() => BattlefieldInfo.Instance!.PowerUps[0].TimeToConquer)));
        TellBo(ConquerState.Conquering, end - length, owner: 2);
        battle.Wait(12);
        TellBo(ConquerState.CoolDown, end, owner: 2);
        battle.Until(() => players[0].Ask(() => BattlefieldInfo.Instance!.PowerUps is [{ Progress: > 0.9f }]));
        battle.Wait(2);
        var won = players[0].Ask(Look);
        Assert.DoesNotContain("None", won);
        AssertAllSee(won, players);
    }

    /// <summary>
    /// A master who is cut off creates a shrine, but the room has already replaced him and refuses it. He must see the new master's shrine instead.
    /// </summary>
    [Fact]
    public void AShrineRisesForAllAlsoWhenTheMastersLineBreaksAtItsRise()
    {
        GamePlayer[] players = [.. ((string[])["Anna", "Bo", "Cai"]).Select(name => battle.Join(name, Prepare))];
        battle.DoAll(() => Balancing.Instance.PowerUpSpawnFrequence = 20);
        players[0].Do(() => Multiplayer.Client.Room.LoadMap(Map));
        battle.Wait(19.5);
        players[0].Cable.IsCut = true;
        battle.Until(() => players[0].Ask(CountShrines) == 1);
        battle.Wait(8);
        players[0].Cable.IsCut = false;
        battle.Wait(20);
        Assert.Equal([1, 1, 1], players.Select(player => player.Ask(CountShrines)));

        static int CountShrines() => BattlefieldInfo.Instance!.PowerUps.Count;
    }

    /// <summary>A player joins this many seconds before an army wins a shrine, while the master keeps sending that army's state.</summary>
    [Theory]
    [InlineData(0.1)]
    [InlineData(0.3)]
    [InlineData(0.5)]
    [InlineData(0.7)]
    [InlineData(0.9)]
    public void WhoComesAsAShrineIsWonLearnsOfIt(double before)
    {
        var players = Begin("Anna", "Bo");
        battle.Until(() => players[0].Ask(() => BattlefieldInfo.Instance!.PowerUps is [{ Progress: > 0 }]));
        var left = players[0].Ask(() => BattlefieldInfo.Instance!.PowerUps[0] is var shrine ? shrine.TimeToConquer - shrine.SecondsInState : 0);
        battle.Wait(left - before - 1);
        var dan = battle.Add("Dan", Prepare);
        dan.Client.Connect("Skirmora", "1.0", "here");
        battle.Wait(1);
        dan.Client.JoinOrCreate("Valhalla", new RoomOptions());
        for (var times = 0; times < 10; times++)
        {
            players[0].Do(() => Bos.UpdateGroup(NetworkSwarmGroup.RequestType.Update, true));
            battle.Wait(0.1);
        }
        battle.Wait(2);
        var won = players[0].Ask(Look);
        Assert.DoesNotContain("None", won);
        AssertAllSee(won, players[1], dan);
    }

    static List<PowerUp.PowerUpWeights> Only(PowerUpType only) =>
        [.. Enum.GetValues<PowerUpType>().Select(type => new PowerUp.PowerUpWeights { PowerUpType = type, Weight = type == only ? 100 : 0 })];

    static void GivePoints(int armyId) => LeaderboardController.Instance!.AddScoreToPlayer(
        armyId, Multiplayer.Client.Room.Find(armyId)!.UserId, 1000, 0, 0, 0, LeaderboardController.PointIncreaseSource.LiveMission);

    /// <summary>A power-up counts as used even if the master is already giving the player another one.</summary>
    [Theory]
    [InlineData((int)PowerUpType.BoidMagnet)]
    [InlineData((int)PowerUpType.Bomb)]
    public void WhatIsUsedInTheMomentOfAnotherWinCounts(int next)
    {
        var players = Begin("Anna", "Bo");
        battle.DoAll(() => Bos.CurrentPowerUpManager.SetNewPowerUp(PowerUpType.Bomb, PowerUpType.None, number: 1));
        players[0].Do(() => Bos.CurrentPowerUpManager.SetNewPowerUp((PowerUpType)next, PowerUpType.None, 3));
        players[1].Do(() => SwarmGroupController.Instance!.SendUsePowerUp());
        battle.Wait(0.1);
        players[1].Do(() => Bos.CurrentPowerUpManager.SetNewPowerUp((PowerUpType)next, PowerUpType.None, 3));
        battle.Wait(0.5);
        AssertAllSee($"{(PowerUpType)next}, doesn't shine, Normal", players);
        Assert.All(players, player => Assert.True(player.Ask(() => SceneObject.Find(BombImpactZone.Name) != null)));
    }

    /// <summary>A player uses a power-up while a shrine is already giving him a different one, which he only hears about later.</summary>
    [Theory]
    [InlineData(0.5)]
    [InlineData(4)]
    [InlineData(9)]
    public void WhatIsUsedOnASilentLineAsItIsReplacedCounts(double silence)
    {
        var players = Begin("Anna", "Bo", "Cai");
        battle.DoAll(() => Bos.CurrentPowerUpManager.SetNewPowerUp(PowerUpType.BoidMagnet, PowerUpType.None, number: 1));
        battle.Until(() => players[0].Ask(() => BattlefieldInfo.Instance!.PowerUps is [{ Progress: > 0.95f }]));
        players[1].Cable.IsCut = true;
        battle.Until(() => players[0].Ask(() => Bos.CurrentPowerUpManager.Number) != 1);
        players[1].Do(() => SwarmGroupController.Instance!.SendUsePowerUp());
        battle.Wait(silence);
        AssertAllSee("None, doesn't shine, Normal", players[1]);
        players[1].Cable.IsCut = false;
        battle.Wait(4);
        var won = players[0].Ask(Look);
        Assert.DoesNotContain("None", won);
        AssertAllSee(won, players);
        Assert.All(players, player => Assert.True(player.Ask(() => Bos.CurrentPowerUpManager.MagnetTimeLeft) > 0));
    }

    /// <summary>
    /// Bo's army wins a bomb, but Cai still believes that it is dead. Then Cai becomes master, and so the army is dead for everybody. Nobody announces
    /// that death, but when the army respawns, the bomb must be lost for all.
    /// </summary>
    [Fact]
    public void WhoIsDeadForTheNextMasterLosesWhatHeHasWon()
    {
        var players = Begin("Anna", "Bo", "Cai");
        players[0].Cable.IsCut = players[1].Cable.IsCut = true;
        battle.Wait(0.5);
        players[2].Do(() => Bos.RequestDeactivateSwarm(Bos.GetSwarms()[0].GetSwarmId(), false, SwarmController.HitByType.None, false));
        battle.DoAll(() => Bos.CurrentPowerUpManager.SetNewPowerUp(PowerUpType.Bomb, PowerUpType.None, number: 1));
        battle.Until(() => players[2].Client.Room.IsMaster);
        players[0].Cable.IsCut = players[1].Cable.IsCut = false;
        battle.Wait(Multiplayer.PatienceWithDecision + 3);
        AssertAllSee("None, doesn't shine, ", players);
        players[1].Do(() => Bos.Network.SendRespawn(default, legions: 1, heroID: 1, isBot: false));
        battle.Wait(1);
        AssertAllSee("None, doesn't shine, Invincible", players);
    }

    /// <summary>
    /// The master was cut off and saw Bo's army die, so it tells Cai, who asks, that Bo has no power-up. Bo uses it before he hears of that.
    /// </summary>
    [Fact]
    public void WhatTheMasterTakesForLostStillWorksForAll()
    {
        var players = Begin("Anna", "Bo", "Cai");
        battle.DoAll(() => Bos.CurrentPowerUpManager.SetNewPowerUp(PowerUpType.PowerStar, PowerUpType.None, number: 1));
        players[0].Do(() => Bos.CurrentPowerUpManager.ResetPowerUp());
        players[2].Cable.IsCut = true;
        battle.Wait(2);
        players[2].Cable.IsCut = false;
        battle.Wait(3);
        AssertAllSee("None, doesn't shine, Normal", players[0], players[2]);
        players[1].Do(() => SwarmGroupController.Instance!.SendUsePowerUp());
        battle.Wait(0.5);
        AssertAllSee("None, shines, PowerStar", players);
    }

    /// <summary>
    /// While Anna was cut off, only she saw Bo's army die. Nobody can tell her that it lives before she is master again, so now it is dead for everybody.
    /// All must count that death, or some would still hunt the army.
    /// </summary>
    [Fact]
    public void AnArmyThatIsDeadForTheNextMasterDiesForAll()
    {
        var players = Begin("Anna", "Bo", "Cai");
        players[0].Cable.IsCut = true;
        battle.Wait(2);
        players[0].Do(() => Bos.GetSwarms()[0].StopAndDeactivateSwarm(false, SwarmController.HitByType.None));
        battle.Until(() => players[2].Client.Room.Master!.Nick != "Anna");
        battle.DoAll(() => SwarmsController.Instance!.Hear(SwarmGroupController.OnPlayerKilled, NoteFall));
        (players[0].Cable.IsCut, players[1].Cable.IsCut, players[2].Cable.IsCut) = (false, true, true);
        battle.Until(() => !players[0].Client.Room.IsMaster);
        battle.Until(() => players[0].Client.Room.IsMaster);
        players[1].Cable.IsCut = players[2].Cable.IsCut = false;
        battle.Wait(2);
        var fallen = players.Select(player => player.Ask(() => string.Join(' ', Fallen))).ToArray();
        Assert.Equal(["2", "2", "2"], fallen);
    }

    /// <summary>The ids of the armies that have died for a player.</summary>
    static readonly List<int> Fallen = [];

    static void NoteFall(int victimId, int killerId, bool victimWasPlayer, SwarmController.HitByType hitByType) => Fallen.Add(victimId);

    /// <summary>An army that holds a bomb wins a second one. Whichever of the two it uses, the other clients must remove the same one.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoHasJustWonTwoUsesBoth(bool isWinKnown)
    {
        var players = Begin("Anna", "Bo");
        battle.DoAll(() => Bos.CurrentPowerUpManager.SetNewPowerUp(PowerUpType.Bomb, PowerUpType.None, number: 1));
        players[0].Do(() => Bos.CurrentPowerUpManager.SetNewPowerUp(PowerUpType.Bomb, PowerUpType.PowerStar, 3));
        if (!isWinKnown)
            players[1].Do(() => SwarmGroupController.Instance!.SendUsePowerUp());
        players[1].Do(() => Bos.CurrentPowerUpManager.SetNewPowerUp(PowerUpType.Bomb, PowerUpType.PowerStar, 3));
        players[1].Do(() => SwarmGroupController.Instance!.SendUsePowerUp());
        battle.Wait(0.5);
        players[1].Do(() => SwarmGroupController.Instance!.SendUsePowerUp());
        battle.Wait(0.5);
        AssertAllSee("None, shines, PowerStar", players);
    }

    [Fact]
    public void WhoDrinksInTheMomentOfAWinHoldsTheSameForAll()
    {
        var players = Begin("Anna", "Bo");
        players[0].Do(() => Bos.CurrentPowerUpManager.SetNewPowerUp(PowerUpType.Bomb, PowerUpType.None, 3));
        players[1].Do(() => SwarmGroupController.Instance!.RequestAddPotionBuff(114));
        AssertAllSee("PowerStar, doesn't shine, Normal", players[1]);
        battle.Wait(0.1);
        players[1].Do(() => Bos.CurrentPowerUpManager.SetNewPowerUp(PowerUpType.Bomb, PowerUpType.None, 3));
        battle.Wait(0.5);
        AssertAllSee("Bomb, doesn't shine, Normal", players);
    }

    /// <summary>
    /// Loki, a hostile player, repeats the number of a power-up that he has won, invents others, and lies about how many potions he has.
    /// </summary>
    [Fact]
    public void NobodyUsesAnythingTwice()
    {
        var anna = Begin("Anna")[0];
        var (loki, army) = JoinLoki();
        anna.Do(() =>
        {
            Bos.CurrentPowerUpManager.SetNewPowerUp(PowerUpType.BoidMagnet, PowerUpType.None, number: 7);
            Uses.Clear();
            SwarmsController.Instance!.Hear(PowerUpManager.OnPowerUpUsed, NoteUse);
        });
        int[] numbers = [7, 0, 7, -7, 8, int.MaxValue, int.MinValue, 7];
        foreach (var number in numbers)
            army.Call("RequestPowerUpUsed", To.All, number);
        Live(loki, 0.5);
        Assert.Equal("BoidMagnet", anna.Ask(() => string.Join(' ', Uses)));

        foreach (var number in numbers)
        {
            army.Call("AddPotionBuff", To.All, 114, number);
            foreach (var powerUp in new[] { unchecked(-2 * number), unchecked(1 - 2 * number), number })
                army.Call("RequestPowerUpUsed", To.All, powerUp);
            Live(loki, 0.5);
        }
        Assert.Equal("BoidMagnet PowerStar", anna.Ask(() => string.Join(' ', Uses)));
    }

    static readonly List<PowerUpType> Uses = [];

    static void NoteUse(SwarmGroupController army, PowerUpType powerUp, Vector3 place) => Uses.Add(powerUp);

    /// <summary>Adds Loki, the hostile player, who gets the second army.</summary>
    (Loki Loki, SharedObject Army) JoinLoki()
    {
        var loki = new Loki(battle);
        var army = loki.Make("SwarmGroup", 2);
        var swarm = loki.Make("Swarm", 2);
        army.Call("OnInitGroupUpdate", To.All, new GroupPackage { SwarmPackages = [new() { SwarmID = swarm.Id, BoidCount = 5 }] }.LendBytes(), -1);
        Live(loki, 0.5);
        return (loki, army);
    }

    void Live(Loki loki, double seconds)
    {
        for (var end = battle.Now + seconds; battle.Now < end; battle.Wait(Time.Step))
            loki.Live();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void NobodyUsesWhatHeHasNotWon(bool isMaster)
    {
        var anna = Begin("Anna")[0];
        var (loki, army) = JoinLoki();
        Until(() => loki.Room.Objects.All.Any(made => made.Template == PowerUpController.PowerUp));
        if (isMaster)
            anna.Client.Room.MakeMaster(anna.Client.Room.Players[^1]);
        Until(() => loki.Room.IsMaster == isMaster);

        var (shrine, soldiers) = (anna.Ask(() => BattlefieldInfo.Instance!.PowerUps[0].NetworkId), anna.Ask(() => Bos.GetGroupBoidCount()));
        foreach (var powerUp in new byte[] { 1, 2, 3, 4, 255 })
        {
            loki.Room.Objects.Find(shrine)!.Call("ReceivePowerUp", To.All, powerUp, powerUp, 1);
            army.Call("RequestPowerUpUsed", To.All, (int)powerUp);
        }
        loki.Room.Objects.Make(0, belongsToRoom: false, BombImpactZone.Name, default, 5, 2f, 3f, 2, 1);
        battle.Wait(0.5);
        Assert.StartsWith("None, doesn't shine", anna.Ask(Look));
        Assert.InRange(anna.Ask(() => Bos.GetGroupBoidCount()), soldiers, soldiers + 5);
        Assert.True(anna.Ask(() => SceneObject.Find(BombImpactZone.Name) == null));

        // Even a master who removes the shrine can't put a new one in its place.
        if (isMaster)
            loki.Room.Objects.Find(shrine)!.Destroy();
        battle.Wait(0.2);
        loki.Room.Objects.Make(0, belongsToRoom: isMaster, PowerUpController.PowerUp, default, 0);
        battle.Wait(0.5);
        Assert.Equal(isMaster ? 0 : 1, anna.Ask(() => BattlefieldInfo.Instance!.PowerUps.Count));

        void Until(Func<bool> happened) => battle.Until(() =>
        {
            loki.Live();
            return happened();
        });
    }
}
