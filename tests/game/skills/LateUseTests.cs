namespace Skirmora.Tests;

/// <summary>If a player uses skills or potions while cut off, the other players hear about them late, and all at once.</summary>
public sealed class LateUseTests : IDisposable
{
    readonly Battle battle = new() { Delay = 0.1 };

    public void Dispose() => battle.Dispose();

    static SwarmGroupController Bos => SwarmsController.Instance!.GetSwarmGroupByID(2)!;

    /// <summary>The first player is the master, the second one uses skills and potions. Their armies stand far from each other.</summary>
    GamePlayer[] Begin()
    {
        GamePlayer[] players = [.. ((string[])["Anna", "Bo", "Cleo"]).Select(name => battle.Join(name, Arena.Prepare))];
        battle.DoAll(() => Arena.Equip(ActiveSkillType.Schild, ActiveSkillType.Dragon));
        players[0].Do(() => Multiplayer.Client.Room.LoadMap(Arena.Name));
        battle.Wait(1);
        battle.DoAll(() => UnitCreator.Instance!.CreatePlayer(1));
        battle.Wait(1);
        battle.DoAll(TakePlaces);
        return players;
    }

    static void TakePlaces()
    {
        foreach (var army in SwarmsController.Instance!.GetAllSwarmGroups())
            army.GetSwarms()[0].InitSwarm(new() { BoidCount = 60, SpawnPosition = new(90 * (army.GetGroupID() - 2), 40) });
    }

    /// <summary>Does something while a player is cut off.</summary>
    void DoInSilence(GamePlayer silent, Action deed)
    {
        silent.Cable.IsCut = true;
        battle.Wait(0.3);
        deed();
        battle.Wait(2.4);
        silent.Cable.IsCut = false;
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void ASkillIsReadyForAllWhenItIsForItsArmy(int silent)
    {
        var players = Begin();
        // The numbers of the shield, the dragon and all heroes' skills.
        foreach (var skill in (int[])[2, 4, 100, 101, 102, 103, 104, 105])
        {
            battle.DoAll(() => Lead(skill));
            DoInSilence(players[silent], () => players[1].Do(() => Use(skill)));
            battle.Until(() => players[1].Ask(() => Find(skill).CoolDownLeft > 0));
            battle.Wait(players[1].Ask(() => Find(skill).CoolDownLeft * Find(skill).GetCoolDown()) - 1);
            battle.Until(() => players[1].Ask(() => Find(skill).CanUseSkill()));
            players[1].Do(() => Use(skill));
            battle.Wait(0.7);
            foreach (var other in new[] { players[0], players[2] })
                Assert.Equal((skill, true), (skill, other.Ask(() => Find(skill).CoolDownLeft > 0.8f)));
            battle.Wait(6);
        }

        static ActiveSkill Find(int skill) => Bos.GetActiveSkill((ActiveSkillType)skill)!;

        static void Lead(int skill)
        {
            if (skill >= (int)ActiveSkillType.WildStrike)
                Bos.LeadBy(SkillCardController.Instance!.GetHeroSkillDataByHeroId(skill, stars: 2));
        }

        static void Use(int skill)
        {
            Vector3? target = Find(skill) is AimedSkill ? Bos.GetGroupCenter() * 0.5f : null;
            Assert.True(Find(skill).UseSkill(target));
        }
    }

    /// <summary>
    /// One player hears of an army's respawn, potion and defeat all at once. The defeat must end the potion in that player's game, too.
    /// </summary>
    [Fact]
    public void APotionWearsOffForAllHoweverLateTheyHearOfTheFall()
    {
        var players = Begin();
        Fall();
        battle.Wait(3);
        players[2].Cable.IsCut = true;
        players[1].Do(() => Bos.Respawn(isBot: false, forceRespawn: true));
        battle.Wait(2);
        players[1].Do(() => Bos.RequestAddPotionBuff(109));
        battle.Wait(2);
        Fall();
        battle.Wait(1);
        players[2].Cable.IsCut = false;
        battle.Wait(2);
        Assert.Equal([(0, false), (0, false), (0, false)], players.Select(player => player.Ask(() => (Bos.ActiveBuffId, Bos.IsAlive()))));

        void Fall() => players[0].Do(() => Bos.GetSwarms()[0].StopAndDeactivateSwarm(false, SwarmController.HitByType.None));
    }

    /// <summary>The second player drinks another potion as soon as that is allowed, and the message about the first potion arrives late.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void ThePotionThatIsDrunkLastWorksForAll(int silent)
    {
        var players = Begin();
        DoInSilence(players[silent], () => players[1].Do(() => Bos.RequestAddPotionBuff(109)));
        battle.Until(() => players[1].Ask(() => BuffController.Instance!.GetBuffByID(108) is { } next && Bos.CanDrink(next)));
        players[1].Do(() => Bos.RequestAddPotionBuff(108));
        battle.Wait(1);
        Assert.Equal([108, 108, 108], players.Select(player => player.Ask(() => Bos.ActiveBuffId)));
    }
}
