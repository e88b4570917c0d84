namespace Skirmora.Tests;

/// <summary>The skills of several players, who hear about each other with a delay.</summary>
public sealed class CommonSkillTests : IDisposable
{
    /// <summary>After this time the free soldiers are on the map.</summary>
    const double SecondsUntilSoldiers = 4;

    readonly Battle battle = new() { Delay = 0.15 };

    public void Dispose() => battle.Dispose();

    /// <summary>Soldiers, shields and skills of each army, as a player sees them.</summary>
    static string[] Look() =>
    [
        .. from army in SwarmsController.Instance!.GetAllSwarmGroups()
           orderby army.GetGroupID()
           let swarms = from swarm in army.GetSwarms() orderby swarm.GetSwarmId() select $"{swarm.BoidCount}+{swarm.ShieldCount}"
           select $"{army.GetGroupID()}: {string.Join(' ', swarms)}, {string.Join(' ', army.GetActiveSkills().Select(skill => skill.Type))}"
               + $" {army.SwarmUpgrades.Speed:0.00}",
    ];

    GamePlayer Join(string name, Action equip)
    {
        var player = battle.Join(name, Arena.Prepare);
        player.Do(equip);
        return player;
    }

    /// <summary>Puts all armies side by side, this far apart.</summary>
    void TakePlaces(GamePlayer[] players, float distance)
    {
        players[0].Do(() => Multiplayer.Client.Room.LoadMap(Arena.Name));
        battle.Wait(SecondsUntilSoldiers);
        foreach (var player in players)
            player.Do(Arena.RemoveFreeSoldiers);
        foreach (var player in players)
            player.Do(() => UnitCreator.Instance!.CreatePlayer(1));
        battle.Wait(1);
        foreach (var player in players)
            player.Do(() =>
            {
                foreach (var army in SwarmsController.Instance!.GetAllSwarmGroups())
                    army.GetSwarms()[0].InitSwarm(new() { BoidCount = 100, SpawnPosition = new(distance * (army.GetGroupID() - 2), 0), SwarmDirection = Vector2.UnitY });
            });
    }

    /// <summary>Uses a skill whose card breaks in the process.</summary>
    static void UseUp(ActiveSkillType skill)
    {
        SkillCardController.Instance!.GetCurrentActiveSkillData(skill)!.Health = 1;
        Assert.True(SwarmGroupController.Instance!.UseActiveSkill(skill));
    }

    [Fact]
    public void AllSeeTheNewSkillAfterAQuickEquipAndTheOldOneIsGone()
    {
        GamePlayer[] players =
        [
            Join("Anna", () => Arena.Equip(ActiveSkillType.Split, ActiveSkillType.Schild)),
            Join("Bo", () => Arena.Equip(ActiveSkillType.Split, ActiveSkillType.Dragon)),
        ];
        players[0].Do(() => Multiplayer.Client.Room.LoadMap(Arena.Name));
        battle.Wait(SecondsUntilSoldiers);
        foreach (var player in players)
            player.Do(() => UnitCreator.Instance!.CreatePlayer(1));
        battle.Wait(1);
        players[1].Do(() =>
        {
            Scenes.Current.Add(new UIFeedbackController());
            SkillCardController.Instance!.AddSkillCardToInventory(1052, 1, refillHealth: true);
            UIFeedbackController.Instance!.OpenFeedbackScreen(FeedbackScreen.QuickEquipSkillCard, 0);
            UIFeedbackController.Instance.Find<UIQuickEquipActiveSkill>().ActionQuickEquipSkill(SkillCardController.Instance.GetSkillDataById(1052));
        });
        battle.Wait(0.5);
        foreach (var player in players)
            Assert.Equal("Dragon Sword", player.Ask(() =>
                string.Join(' ', SwarmsController.Instance!.GetSwarmGroupByID(2)!.GetActiveSkills().Select(skill => skill.Type))));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AllSeeWhatSkillsDoAndThatTheyAreUsedUp(bool masterLeaves)
    {
        GamePlayer[] players =
        [
            Join("Anna", () => Arena.Equip(ActiveSkillType.Split, ActiveSkillType.Schild, stars: 3)),
            Join("Bo", () => Arena.Equip(ActiveSkillType.RangeAttack, ActiveSkillType.Sword, stars: 2)),
            Join("Cai", () => Arena.Equip(ActiveSkillType.Schild, ActiveSkillType.Speed, stars: 2)),
        ];
        TakePlaces(players, distance: 70);

        players[1].Do(() => SwarmGroupController.Instance!.UseActiveSkill(ActiveSkillType.RangeAttack));
        var late = battle.Join("Dora", Arena.Prepare);
        battle.Wait(SecondsUntilSoldiers);
        late.Do(Arena.RemoveFreeSoldiers);
        players[0].Do(() => UseUp(ActiveSkillType.Schild));
        players[2].Do(() => UseUp(ActiveSkillType.Schild));
        players[1].Do(() => SwarmGroupController.Instance!.UseActiveSkill(ActiveSkillType.RangeAttack));
        battle.Wait(0.5);
        players = [.. players, late];
        Assert.False(late.Ask(() => SwarmsController.Instance!.GetSwarmGroupByID(2)!.GetCurrentSwarmState() == SwarmController.SwarmState.RangeAttack));
        if (masterLeaves)
        {
            players[0].Client.Disconnect();
            players = players[1..];
        }
        else
            players[0].Do(() => SwarmGroupController.Instance!.UseActiveSkill(ActiveSkillType.Split));
        battle.Wait(3);

        var seen = players[0].Ask(Look);
        Assert.All(players, player => Assert.Equal(seen, player.Ask(Look)));
        if (!masterLeaves)
            Assert.Equal("1: 50+2 50+2, Split 1.00", seen[0]);
        Assert.Contains("2: 100+0, RangeAttack Sword 1.00", seen);
        Assert.Contains("3: 100+1, Speed 1.18", seen);
    }

    /// <summary>Anna hears that Bo's hero aims after the contest has begun for her. Bo can't stop him then: the contest hides the button.</summary>
    [Fact]
    public void NobodySeesAHeroAimInAContestOfArrows()
    {
        GamePlayer[] players = [Join("Anna", () => { }), Join("Bo", () => { })];
        TakePlaces(players, distance: 70);
        foreach (var player in players)
            player.Do(() => Bos().LeadBy(SkillCardController.Instance!.GetHeroSkillDataByHeroId((int)Hero.HeroIds.Vikings_Mjolnar, stars: 1)));
        players[1].Do(() => Bos().UseHeroSkill());
        foreach (var player in players)
        {
            player.Do(() => LiveMissionController.OnLiveMissionStarted.Raise(new() { LiveMissionType = LiveMissionType.ArrowFestival }));
            battle.Wait(battle.Delay);
        }
        battle.Wait(1);
        Assert.DoesNotContain(players, player => player.Ask(() => Bos().Aiming != SwarmController.SwarmState.Normal));

        static SwarmGroupController Bos() => SwarmsController.Instance!.GetSwarmGroupByID(2)!;
    }

    [Fact]
    public void AllSeeWhomASwordStrikesWithItsLastBlow()
    {
        GamePlayer[] players =
        [
            Join("Anna", () => Arena.Equip(ActiveSkillType.Split, ActiveSkillType.Schild)),
            Join("Bo", () => Arena.Equip(ActiveSkillType.Sword, ActiveSkillType.Speed, stars: 3)),
            Join("Cai", () => Arena.Equip(ActiveSkillType.Dragon, ActiveSkillType.Split)),
        ];
        TakePlaces(players, distance: 34);
        players[1].Do(() => UseUp(ActiveSkillType.Sword));
        battle.Wait(2.5);
        Assert.All(players, player => Assert.Equal(["1: 60+0, Split Schild 1.00", "2: 180+0, Speed 1.25", "3: 60+0, Dragon Split 1.00"], player.Ask(Look)));
    }
}
