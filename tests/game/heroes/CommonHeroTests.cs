using HeroIds = Skirmora.Heroes.Hero.HeroIds;

namespace Skirmora.Tests;

/// <summary>What heroes do, as seen by several players who hear about each other with a delay.</summary>
public sealed class CommonHeroTests : IDisposable
{
    /// <summary>The hero and the place of each army, by ascending id. The first three belong to players.</summary>
    static readonly (HeroIds Hero, Vector2 Place)[] Armies =
    [
        (HeroIds.Vikings_Nurgrim, new(-20, 60)), (HeroIds.Vikings_TerrorGoat, new(-70, -60)), (HeroIds.Vikings_Teleporter, new(100, 60)),
        (HeroIds.Vikings_TerrorGoat, new(-110, -60)), (HeroIds.Vikings_Mjolnar, new(60, -26)), (HeroIds.Vikings_Bjoern, new(-36, -60)),
        (HeroIds.Vikings_Voodoo, new(60, 0)),
    ];

    /// <summary>How many soldiers the skill of a two-star hero kills.</summary>
    const int Lightning = 40, Goat = 90;

    readonly Battle battle = new() { Delay = 0.15 };

    public void Dispose() => battle.Dispose();

    static void TakePlaces()
    {
        var free = new List<Mercenary>();
        UnitCreator.Instance!.Object.CollectInChildren(free, includeInactive: true);
        free.ForEach(group => group.Object.Destroy());
        foreach (var (number, army) in SwarmsController.Instance!.GetAllSwarmGroups().OrderBy(army => army.GetGroupID()).Index())
        {
            army.AiVision.DisableAi();
            army.LeadBy(SkillCardController.Instance!.GetHeroSkillDataByHeroId((int)Armies[number].Hero, stars: 2));
            army.GetSwarms()[0].InitSwarm(new() { BoidCount = 100, SpawnPosition = Armies[number].Place, SwarmDirection = Vector2.UnitY });
        }
    }

    static SwarmGroupController Army(int id) => SwarmsController.Instance!.GetSwarmGroupByID(id)!;

    /// <summary>The number of soldiers in each army except Anna's, because she leaves the battle.</summary>
    static int[] Count() =>
        [.. SwarmsController.Instance!.GetAllSwarmGroups().Where(army => army.GetGroupID() != 1).OrderBy(army => army.GetGroupID()).Select(army => army.GetGroupBoidCount())];

    /// <summary>Sends all armies that this player's game controls towards the middle of the field.</summary>
    static void SendHome()
    {
        foreach (var (number, army) in SwarmsController.Instance!.GetAllSwarmGroups().OrderBy(army => army.GetGroupID()).Index())
            if (army.IsOwner())
                army.MoveToPoint(Helpers.Vector2ToVector3(Armies[number].Place * 0.5f));
    }

    /// <summary>All six skills at once. The master leaves while a bot's goat and a player's are running.</summary>
    [Fact]
    public void EachBlowCountsOnceForAllAndEveryArmyObeysAgain()
    {
        var players = new[] { "Anna", "Bo", "Cai" }.Select(name => battle.Join(name, Arena.Prepare)).ToArray();
        var (anna, bo, cai) = (players[0], players[1], players[2]);
        anna.Do(() => Multiplayer.Client.Room.LoadMap(Arena.Name));
        battle.Wait(1);
        battle.DoAll(() => UnitCreator.Instance!.CreatePlayer(1));
        anna.Do(() => UnitCreator.Instance!.CreateBots(4));
        battle.Wait(1);
        // Gives each army 100 soldiers, and does so twice: the first time, more soldiers may still be joining.
        for (var times = 0; times < 2; times++)
        {
            battle.DoAll(TakePlaces);
            battle.Wait(1);
        }
        var bots = anna.Ask(() => SwarmsController.Instance!.GetAllSwarmGroups().Select(army => army.GetGroupID()).Order().Skip(3).ToArray());
        var (goat, lightning, shield, poison) = (bots[0], bots[1], bots[2], bots[3]);

        anna.Do(() =>
        {
            Assert.True(Army(shield).UseHeroSkill());
            Assert.True(Army(poison).UseHeroSkill());
            Army(poison).MoveToPoint(new(60, 0, 90));
            Assert.True(SwarmGroupController.Instance!.UseHeroSkill());
            // The lightning strikes a player's army and the one under Bjorn's shield, which mustn't lose anybody.
            Assert.True(Army(lightning).UseHeroSkill(new Vector3(-53, 0, -60)));
        });
        cai.Do(() => Assert.True(SwarmGroupController.Instance!.UseHeroSkill(new Vector3(83, 0, -26))));
        battle.Wait(1.2);
        anna.Do(() => Assert.True(Army(goat).UseHeroSkill()));
        bo.Do(() => Assert.True(SwarmGroupController.Instance!.UseHeroSkill()));
        battle.Wait(1);
        anna.Client.Disconnect();
        battle.Until(() => bo.Client.Room.IsMaster);
        anna.Die();
        battle.DoAll(() => SwarmsController.Instance!.GetAllSwarmGroups().ForEach(army => army.AiVision.DisableAi()));
        battle.Wait(0.4);

        // Puts the goats where they are needed, because nobody can predict where they would run.
        battle.DoAll(() =>
        {
            Army(2).GroupTerrorGoat!.Object.Position = new(-110, 0, -80);
            Army(goat).GroupTerrorGoat!.Object.Position = new(102, 0, -30);
        });
        battle.Wait(0.1);
        bo.Do(() =>
        {
            Army(2).GroupTerrorGoat!.InitExplosion();
            Army(goat).GroupTerrorGoat!.InitExplosion();
        });
        battle.Wait(9);

        foreach (var player in new[] { bo, cai })
        {
            var soldiers = player.Ask(Count);
            // The army that sent the lightning lost 20 soldiers to the landing hero, and 11 or 22 to the poison, which struck it once or twice.
            Assert.Contains(80 - soldiers[3], new[] { 11, 22 });
            Assert.Equal([100 - Lightning, 100 - Goat, 100 - Goat, soldiers[3], 100, 100], soldiers);
        }
        Assert.Equal(bo.Ask(Count), cai.Ask(Count));

        battle.DoAll(SendHome);
        battle.Wait(0.5);
        foreach (var player in new[] { bo, cai })
            Assert.True(player.Ask(() => SwarmsController.Instance!.GetAllSwarmGroups().TrueForAll(army => !army.IsBusy && !army.IsSwarmAtTarget())));
    }

    (GamePlayer Anna, GamePlayer Bo) BeginDuel()
    {
        var (anna, bo) = (battle.Join("Anna", Arena.Prepare), battle.Join("Bo", Arena.Prepare));
        anna.Do(() => Multiplayer.Client.Room.LoadMap(Arena.Name));
        battle.Wait(1);
        battle.DoAll(() => UnitCreator.Instance!.CreatePlayer(1));
        battle.Wait(1);
        battle.DoAll(TakePlaces);
        battle.Wait(1);
        return (anna, bo);
    }

    /// <summary>A client that shows the goat in the wrong place corrects that.</summary>
    [Fact]
    public void AGoatRunsWhereItsOwnerSeesIt()
    {
        var (anna, bo) = BeginDuel();
        bo.Do(() => Assert.True(SwarmGroupController.Instance!.UseHeroSkill()));
        battle.Wait(0.5);
        anna.Do(() => Army(2).GroupTerrorGoat!.Object.Position += new Vector3(40, 0, 0));
        battle.Wait(3.2);
        Assert.InRange(Vector3.Distance(anna.Ask(FindGoat), bo.Ask(FindGoat)), 0, 10);

        static Vector3 FindGoat() => Army(2).GroupTerrorGoat!.Object.Position;
    }

    /// <summary>The hero strikes half a second after landing. The master hears of the landing even later than that.</summary>
    [Fact]
    public void ALandingAlsoStrikesWhenTheMastersLineIsSlow()
    {
        var (anna, bo) = BeginDuel();
        // Gives each army 100 soldiers again: the first time, more soldiers may still have been joining.
        battle.DoAll(TakePlaces);
        battle.Wait(1);
        battle.DoAll(() => Army(2).LeadBy(SkillCardController.Instance!.GetHeroSkillDataByHeroId((int)HeroIds.Vikings_Teleporter, stars: 2)));
        battle.Wait(1);
        anna.Do(() => Multiplayer.Client.Trouble.Delay = 0.7);
        bo.Do(() => Assert.True(SwarmGroupController.Instance!.UseHeroSkill(new Vector3(-43, 0, 60))));
        for (var steps = 0; steps < 80; steps++)
        {
            battle.Wait(Time.Step);
            // Draws another frame before the next physics step, as real machines do.
            anna.Do(() => App.Frame(0.001f));
        }
        foreach (var player in new[] { anna, bo })
            Assert.Equal(80, player.Ask(() => Army(1).GetGroupBoidCount()));
    }

    [Theory]
    [InlineData((int)HeroIds.Vikings_Voodoo, PoisonCloudZone.Name)]
    [InlineData((int)HeroIds.Vikings_TerrorGoat, TerrorGoat.Name)]
    public void WhoComesLaterSeesWhatAHeroHasLetLoose(int hero, string what)
    {
        var anna = battle.Join("Anna", Arena.Prepare);
        anna.Do(() => Multiplayer.Client.Room.LoadMap(Arena.Name));
        battle.Wait(1);
        anna.Do(() =>
        {
            var card = SkillCardController.Instance!.GetHeroSkillDataByHeroId(hero, stars: 1);
            var army = new UnitValues
            {
                OwnerID = 1,
                PlayerType = UnitValues.Player,
                IsActive = 1,
                BoidCount = 50,
                SpawnPosition = new(100, 0),
                HeroID = (ushort)hero,
                HeroSkillId = (ushort)card.Id,
            };
            foreach (var template in (string[])[SwarmGroupTemplate.Name, SwarmTemplate.Name])
                Multiplayer.Client.Room.Objects.Make(0, belongsToRoom: false, template, default, army.WriteBytes());
            Assert.True(SwarmGroupController.Instance!.UseHeroSkill());
        });
        battle.Wait(0.5);
        Assert.True(battle.Join("Bo", Arena.Prepare).Ask(() => SceneObject.Find(what) != null));
    }
}
