using PanelAnimationState = Skirmora.UI.UIInGameTopBarPanelHandler.PanelAnimationState;

namespace Skirmora.Tests;

/// <summary>Contests as seen by a single player who fights only bots.</summary>
public sealed class ContestTests : PlayerTest
{
    public ContestTests()
    {
        Arena.ReplaceMaps();
        Start(6);
        Pass(5);
        StartBattle();
        Pass(1);
        Armies.ForEach(army => army.AiVision.DisableAi());
        var camera = new Camera();
        Scenes.Current.Add(new("camera") { Components = { camera, new CameraController(camera) } });
    }

    static LiveMissionController Contests => LiveMissionController.Instance!;
    static SwarmGroupController Own => SwarmGroupController.Instance!;
    static List<SwarmGroupController> Armies => SwarmsController.Instance!.GetAllSwarmGroups();
    static SwarmGroupController Enemy => Armies.First(army => army != Own);

    static void LetFall(SwarmGroupController army, SwarmGroupController winner)
    {
        SwarmsController.Instance!.LastWinningSwarmGroup = winner.GetGroupID();
        army.GetSwarms().ToList().ForEach(swarm => army.DeactivateSwarm(swarm, false, SwarmController.HitByType.None, false));
    }

    /// <summary>Lists what a newly added contest still lacks.</summary>
    [Fact]
    public void EveryContestHasAllThatItNeeds()
    {
        var lacks = Enum.GetValues<LiveMissionType>().Skip(1).SelectMany(type => FindLacks(type).Select(lack => $"{type} has no {lack}")).ToList();
        Assert.True(lacks.Count == 0, string.Join("\n", lacks));
        foreach (var contest in Contests.Catalogue)
        {
            Contests.TriggerLiveMission(contest.LiveMissionType);
            Assert.Equal(contest.LiveMissionType, Contests.GetCurrentLiveMissionType());
        }
    }

    static IEnumerable<string> FindLacks(LiveMissionType type)
    {
        if (Pictures.TryFind($"contest/{type}") == null)
            yield return "emblem";
        foreach (var language in Texts.Languages)
            foreach (var key in (string[])[$"LiveMission.{type}.Title", $"LiveMission.{type}.Desc"])
                if (Content.ReadJson($"texts/{language}.json").Text(key) == "")
                    yield return $"text '{key}' in {language}.json";
        if (Record.Exception(() => ContestRules.Of(type)) != null)
            yield return "line in ContestRules";
        if (Contests.Catalogue.All(contest => contest.LiveMissionType != type))
            yield return "line in contests.json";
    }

    /// <summary>This contest hides the hero's button, except while the player's goat is running: the button makes the goat explode.</summary>
    [Fact]
    public void AGoatCanBeSetOffAlsoWhenTheArrowFestivalBegins()
    {
        Own.LeadBy(SkillCardController.Instance!.GetHeroSkillDataByHeroId((int)Hero.HeroIds.Vikings_TerrorGoat, stars: 2));
        Assert.True(Own.UseHeroSkill());
        Pass(0.5);
        Contests.TriggerLiveMission(LiveMissionType.ArrowFestival);
        Pass(1);
        Input.Press(Key.R);
        Input.Release(Key.R);
        Pass(0.1);
        Assert.True(Own.GroupTerrorGoat!.IsExploded);
    }

    /// <summary>
    /// If a player's arrow card breaks during this contest, the game lends them another. If they then equip an arrow card of their own, that one
    /// stays after the contest.
    /// </summary>
    [Fact]
    public void InTheArrowFestivalNobodyIsWithoutArrows()
    {
        var (cards, arrows) = (SkillCardController.Instance!, SkillCardController.Instance!.GetActiveSkillData(ActiveSkillType.RangeAttack)!);
        cards.AddSkillCardToInventory(arrows.Id, 2, refillHealth: true);
        cards.ReplaceSkillFromSelection(0, arrows.Id);
        Pass(0.1);
        Contests.TriggerLiveMission(LiveMissionType.ArrowFestival);
        Pass(0.1);
        Own.SendRemoveActiveSkill(ActiveSkillType.RangeAttack);
        Pass(0.1);
        Assert.True(Own.GetActiveSkill(ActiveSkillType.RangeAttack)!.GetActiveSkillData().IsTemporaryAdded);
        Own.QuickEquipActiveSkill(arrows.Id);
        Pass(0.1);
        Contests.TriggerLiveMission(LiveMissionType.None);
        Pass(0.1);
        Assert.Equal(arrows, Own.GetActiveSkill(ActiveSkillType.RangeAttack)?.GetActiveSkillData());
    }

    /// <summary>
    /// Before respawning, the player selects a potion that gives a star. Stars can't be used in these contests, so the next defeat would take it away.
    /// </summary>
    [Theory]
    [InlineData(LiveMissionType.ArrowFestival)]
    [InlineData(LiveMissionType.MineMarathon)]
    public void AStarForTheReturnWaitsUntilItCanBeUsed(LiveMissionType contest)
    {
        const int star = 114;
        var potions = BuffController.Instance!;
        potions.AddPotionToInventory(star, 1);
        MainUIController.Instance!.ShowPotionWheel();
        Contests.TriggerLiveMission(contest);
        Pass(0.5);
        Assert.False(GuiGame.Instance!.IsPotionWheelOpen);

        LetFall(Own, winner: Enemy);
        Pass(5);
        potions.SelectedBuffPotionId = star;
        Own.Respawn(isBot: false, forceRespawn: true);
        Pass(20);
        Assert.Equal((contest, true, false), (Contests.GetCurrentLiveMissionType(), potions.HasPotion(star), Own.CurrentPowerUpManager.HasPowerUp));
        Pass(33);
        Assert.Equal((LiveMissionType.None, false), (Contests.GetCurrentLiveMissionType(), potions.HasPotion(star)));
        Assert.Equal(PowerUp.PowerUpType.PowerStar, Own.CurrentPowerUpManager.CurrentPowerUpType);
    }

    [Fact]
    public void NewsPushTheStripOutOneAfterTheOther()
    {
        List<PanelAnimationState> states = [];
        UIInGameTopBarPanelHandler.OnInGameTopBarStateChanged.Add(states.Add);
        Contests.TriggerLiveMission(LiveMissionType.KillerKing);
        UIInGameTopBarPanelHandler.Instance!.Announce(new("icon/skull", "MORE", "news"));
        Pass(12);
        Assert.Equal(
        [
            PanelAnimationState.NormalMoveOut, PanelAnimationState.NothingVisible,
            PanelAnimationState.AnnouncerMoveIn, PanelAnimationState.AnnouncerVisible, PanelAnimationState.AnnouncerMoveOut, PanelAnimationState.NothingVisible,
            PanelAnimationState.AnnouncerMoveIn, PanelAnimationState.AnnouncerVisible, PanelAnimationState.AnnouncerMoveOut, PanelAnimationState.NothingVisible,
            PanelAnimationState.NormalMoveIn, PanelAnimationState.NormalVisible,
        ], states);
    }

    /// <summary>Even one that begins while the strip comes back after other news.</summary>
    [Theory]
    [InlineData(PanelAnimationState.NormalVisible)]
    [InlineData(PanelAnimationState.NormalMoveIn)]
    public void TheStripDoesntShowANewContestBeforeItIsAnnounced(PanelAnimationState state)
    {
        var strip = UIInGameTopBarPanelHandler.Instance!;
        if (state == PanelAnimationState.NormalMoveIn)
            strip.Announce(new("icon/skull", "MORE", "news"));
        RunTests.Until(() => strip.CurrentPanelAnimationState == state, "The strip doesn't come back");
        Contests.TriggerLiveMission(LiveMissionType.KillerKing);
        for (App.Frame(); strip.CurrentPanelAnimationState != PanelAnimationState.AnnouncerMoveIn; App.Frame())
            Assert.Empty(Seen<UILiveMissionScoreRace>(strip.Element));
    }

    /// <summary>Whether the ribbon with the name of a beaten army can be seen.</summary>
    static bool IsVictoryTold => GUIController.Instance!.PanelKilled is { IsOn: true } news && ((Element)news.Element.Children[0]).Alpha > 0;

    /// <summary>A defeat and a new contest are each announced on a ribbon, and two ribbons at the same time would cover the army.</summary>
    [Theory]
    [InlineData(0.4f, 0, true)]
    [InlineData(1.5f, 0, false)]
    [InlineData(0, 1, true)]
    public void WhoIsBeatenIsntSaidBesideTheNewsOfAContest(float secondsBefore, float secondsAfter, bool isSaidLater)
    {
        if (secondsBefore > 0)
            GUIController.Instance!.ShowKilledPlayer("Inga");
        Pass(secondsBefore);
        Contests.TriggerLiveMission(LiveMissionType.KillerKing);
        Pass(secondsAfter);
        if (secondsAfter > 0)
            GUIController.Instance!.ShowKilledPlayer("Inga");
        Pass(1);
        Assert.False(IsVictoryTold);
        Pass(5);
        Assert.Equal(isSaidLater, IsVictoryTold);
        Pass(3);
        Assert.False(IsVictoryTold);
    }

    [Fact]
    public void AVictoryThatWinsAContestIsShownAfterTheContestsResult()
    {
        Contests.TriggerLiveMission(LiveMissionType.KillerKing);
        Pass(6);
        foreach (var enemy in Armies.Where(army => army != Own).Take(Contests.CurrentLiveMission!.LiveMissionData.TargetValue).ToList())
            LetFall(enemy, winner: Own);
        var (told, isAnnounced) = (0.0, false);
        for (var end = Time.Now + 20; Time.Now < end; told += IsVictoryTold ? Time.Delta : 0)
        {
            App.Frame();
            isAnnounced |= UIInGameTopBarPanelHandler.Instance!.CurrentPanelAnimationState == PanelAnimationState.AnnouncerVisible;
            Assert.True(isAnnounced || !IsVictoryTold);
        }
        Assert.Null(Contests.CurrentLiveMission);
        Assert.InRange(told, 2, 2.5);
    }

    [Fact]
    public void WhoCatchesTheGoldenGoatIsShownWithTheArmyThatDidIt()
    {
        Contests.TriggerLiveMission(LiveMissionType.GoldenGoat);
        Enemy.GetSwarms()[0].AddBoids(200);
        var soldiers = Enemy.GetGroupBoidCount();
        LetFall(Own, winner: Enemy);
        Pass(0.1);
        Assert.True(Enemy.IsGoldenGoat && Enemy.GetGroupBoidCount() < soldiers);
        Pass(5);
        Assert.Contains($"{soldiers}", Seen<Label>(GUIController.Instance!.PanelKilledBy.Element).Select(label => label.Text));
    }

    [Fact]
    public void OfEqualsThePlayersOwnFaceLiesOnTop()
    {
        Contests.TriggerLiveMission(LiveMissionType.KillerKing);
        Pass(1);
        var faces = GuiGame.Instance!.Element.GetInChildren<UILiveMissionScoreRace>()!.Element.Children;
        Assert.Equal([true], faces.Skip(1).Where(face => face.Children[0].IsActive).Select(face => face == faces[^1]));
    }

    [Fact]
    public void WhoLeadsWearsTheCrownInEachContest()
    {
        foreach (var type in (LiveMissionType[])[LiveMissionType.KillerKing, LiveMissionType.CampRace])
        {
            Contests.TriggerLiveMission(type);
            Pass(1);
            Assert.Empty(Crowns());
            Contests.CurrentLiveMission!.LiveMissionScore.AddScore(Enemy.GetGroupID(), 1);
            Pass(0.5);
            Assert.Equal((type, 1), (type, Crowns().Count()));
        }

        static IEnumerable<Image> Crowns() =>
            from face in GuiGame.Instance!.Element.GetInChildren<UILiveMissionScoreRace>()!.Element.Children
            from part in face.Children.OfType<Image>()
            where part.IsActive && part.Picture == Pictures.Find(Signs.Rank)
            select part;
    }

    [Fact]
    public void OtherArmiesGetTheFacesOfThoseWhoAreGone()
    {
        Contests.TriggerLiveMission(LiveMissionType.KillerKing);
        Pass(1);
        var race = GuiGame.Instance!.Element.GetInChildren<UILiveMissionScoreRace>()!.Element;
        var (enemies, known) = (Armies.Where(army => army != Own).ToList(), race.Children.Count);
        Contests.TriggerLiveMission(LiveMissionType.None);
        enemies.ForEach(army => army.Object.Destroy());
        UnitCreator.Instance!.CreateBots(enemies.Count);
        Pass(0.5);
        Assert.Empty(Armies.Select(army => army.GetGroupID()).Intersect(enemies.Select(army => army.GetGroupID())));

        Contests.TriggerLiveMission(LiveMissionType.KillerKing);
        Pass(0.5);
        Assert.Equal(known, race.Children.Count);
        Assert.Equal(Armies.Count, race.Children.OfType<Image>().Count(face => face is { IsActive: true, Children.Count: > 0 }));
    }

    [Fact]
    public void WhoFallsAmongTheLastMenWatchesAndComesBackWhenItIsOver()
    {
        Contests.TriggerLiveMission(LiveMissionType.LastManStanding);
        LetFall(Own, winner: Enemy);
        Pass(8);
        GUIController.Instance!.StartRespawn();
        Pass(1);
        Assert.False(Own.IsAlive());
        Assert.True(GuiGame.Instance!.IsSpectator);

        // When the army that the player watches falls, the camera moves on to another one.
        var watched = CameraController.Instance!.FollowSwarmTarget!;
        LetFall(watched, winner: Armies.First(army => army.IsAlive() && army != watched));
        Pass(0.2);
        Assert.True(CameraController.Instance.FollowSwarmTarget!.IsAlive());

        // The view of somebody who joins now doesn't follow anybody yet.
        CameraController.Instance.Reset();
        UILiveMissionLastManStandingButton.ActionOnLiveMissionLastManStandingClicked();
        Pass(5);
        Assert.InRange(Vector3.Distance(Camera.Main!.Center, CameraController.Instance.FollowSwarmTarget!.GetGroupCenter()), 0, 35);

        foreach (var army in Armies.Where(army => army.IsAlive()).Skip(1).ToList())
            LetFall(army, winner: Armies.First(other => other.IsAlive()));
        Pass(0.5);
        Assert.Equal(LiveMissionType.None, Contests.GetCurrentLiveMissionType());
        Assert.True(Own.IsAlive());
        Assert.False(GuiGame.Instance.IsSpectator);
        Assert.Equal(Own, CameraController.Instance.FollowSwarmTarget);
        Pass(9);
        Assert.All(Armies, army => Assert.True(army.IsAlive()));
    }

    [Fact]
    public void OneHalfOfASplitArmyTellsHowTheContestStands()
    {
        Own.GetSwarms()[0].AddBoids(300);
        Own.UseActiveSkill(ActiveSkillType.Split);
        Pass(4);
        Contests.TriggerLiveMission(LiveMissionType.KillerKing);
        Pass(0.2);
        Assert.Equal([true, false], Own.GetSwarms().Select(TellsStanding));
        Own.DeactivateSwarm(Own.GetSwarms()[0], false, SwarmController.HitByType.None, false);
        Pass(0.2);
        Assert.Equal([true], Own.GetSwarms().Select(TellsStanding));

        static bool TellsStanding(SwarmController swarm) =>
            swarm.Object.GetInChildren<UILiveMissionPlayer>(includeInactive: true)!.Element.Children[0].IsActiveSelf;
    }

    /// <summary>Ties are common, because all large armies stop growing at the same size.</summary>
    [Fact]
    public void OfEquallyLargeLastMenTheOneBehindInTheRoundWins()
    {
        Contests.TriggerLiveMission(LiveMissionType.LastManStanding);
        foreach (var army in Armies)
            army.GetSwarms()[0].AddBoids(1000);
        Assert.Single(Armies.Select(army => army.GetGroupBoidCount()).Distinct());
        foreach (var army in Armies.Where(army => army != Own))
            army.Points.AddPot(100);
        Assert.Equal(Own.GetGroupID(), Contests.CurrentLiveMission!.FindLeader());
        Own.Points.AddPot(200);
        Assert.NotEqual(Own.GetGroupID(), Contests.CurrentLiveMission.FindLeader());
    }

    [Fact]
    public void NobodyIsOutBeforeTheLastManIsLookedFor()
    {
        const int contests = 40;
        Balancing.Instance.LiveMissionDelayBetweenMissions = 0;
        Contests.TriggerLiveMission(LiveMissionType.KillerKing);
        Assert.Contains(LiveMissionType.LastManStanding, Play());
        LetFall(Own, winner: Enemy);
        Assert.DoesNotContain(LiveMissionType.LastManStanding, Play());

        static List<LiveMissionType> Play()
        {
            List<LiveMissionType> types = [];
            while (types.Count < contests)
            {
                Contests.TriggerLiveMission(LiveMissionType.None);
                Pass(0.5);
                types.Add(Contests.GetCurrentLiveMissionType());
            }
            Assert.DoesNotContain(LiveMissionType.None, types);
            return types;
        }
    }

    [Theory]
    [InlineData(90, true)]
    [InlineData(50, false)]
    public void NoContestBeginsThatTheRoundsEndBreaksOff(int secondsOfRound, bool begins)
    {
        Balancing.Instance.RoundTimeInSeconds = (uint)secondsOfRound;
        Pass(44);
        Assert.Equal(begins, Contests.CurrentLiveMission != null);
    }

    [Fact]
    public void WhoStillReadsOfTheDefeatMayFightAgainAsSoonAsTheLastManIsFound()
    {
        Contests.TriggerLiveMission(LiveMissionType.LastManStanding);
        LetFall(Own, winner: Enemy);
        Pass(8);
        Assert.Equal(Texts.Get("Button.Watch"), Way());
        var left = Texts.Get("Panel.KilledBy.WaitFor", $"0:{Contests.GetTimeLeftInMission().Seconds:00}");
        Assert.Contains(left, Seen<Label>(GUIController.Instance!.PanelKilledBy.Element).Select(label => label.Text));
        foreach (var army in Armies.Where(army => army.IsAlive()).Skip(1).ToList())
            LetFall(army, winner: Armies.First(other => other.IsAlive()));
        Pass(0.5);
        Assert.Equal(Texts.Get("Button.Respawn"), Way());

        static string Way() => GUIController.Instance!.PanelKilledBy.Element.Children.OfType<TextButton>().Single().Caption.Text;
    }

    /// <summary>The panel about a defeat doesn't open once the round is over, because the winner is shown in its place.</summary>
    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void WhoFallsRightBeforeTheEndOfTheRoundReadsNoMoreOfIt(bool isRoundOver, bool reads)
    {
        LetFall(Own, winner: Enemy);
        Pass(1);
        if (isRoundOver)
            LeaderboardController.Instance!.TimeIsUp();
        Pass(2.5);
        Assert.Equal(reads, GUIController.Instance!.PanelKilledBy.IsOn);
    }

    /// <summary>The player has just pressed the button, is watching, or has opened the question whether to leave the battle.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, false)]
    [InlineData(1, true)]
    public void WhoWantsToFightAgainDoesAsSoonAsTheLastManIsFound(double secondsOfWatching, bool isAskedToLeave)
    {
        Contests.TriggerLiveMission(LiveMissionType.LastManStanding);
        LetFall(Own, winner: Enemy);
        Pass(8);
        GUIController.Instance!.StartRespawn();
        Pass(secondsOfWatching);
        if (isAskedToLeave)
            GUIController.Instance.ShowLeaveGame();
        Assert.Equal(isAskedToLeave, UIFeedbackController.Instance!.IsAnyFeedbackScreenOpen);
        foreach (var army in Armies.Where(army => army.IsAlive()).Skip(1).ToList())
            LetFall(army, winner: Armies.First(other => other.IsAlive()));
        Pass(0.5);
        Assert.Equal((LiveMissionType.None, true), (Contests.GetCurrentLiveMissionType(), Own.IsAlive()));
    }

    /// <summary>The army would drink the potion that the player chose for the next fight.</summary>
    [Fact]
    public void NobodyComesBackToARoundThatIsOver()
    {
        Contests.TriggerLiveMission(LiveMissionType.LastManStanding);
        LetFall(Own, winner: Enemy);
        Pass(8);
        GUIController.Instance!.StartRespawn();
        Pass(1);
        LeaderboardController.Instance!.TimeIsUp();
        Pass(1);
        Assert.Equal((LiveMissionType.None, false), (Contests.GetCurrentLiveMissionType(), Own.IsAlive()));
    }

    /// <summary>So few armies would rarely meet by chance, whether the others have fallen or left.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheLastMenSeeEachOther(bool isByLeaving)
    {
        Contests.TriggerLiveMission(LiveMissionType.LastManStanding);
        for (var alive = Living(); alive > Balancing.Instance.LiveMissionLastManStandingScannerGroupCount; alive--)
        {
            Assert.False(IsFarArmyShown());
            if (isByLeaving)
                Enemy.Object.Destroy();
            else
                LetFall(Armies.First(army => army.IsAlive() && army != Own), winner: Own);
            Pass(0.2);
            Assert.True(Living() < alive, "The army is still there.");
        }
        Assert.True(IsFarArmyShown());

        static int Living() => Armies.Count(army => army.IsAlive());

        static bool IsFarArmyShown()
        {
            const int id = 77;
            var indicators = SwarmIndicatorController.Instance!;
            var count = indicators.Object.Children.Count;
            indicators.NewSwarmIndicatorPositionReported(
                id, SwarmIndicatorController.IndicatorType.Army, new(900, 0, 0), boidCount: 1, isHiddenInTrees: true, groupStrength: 0);
            indicators.RemoveSwarmInidicator(id);
            return indicators.Object.Children.Count > count;
        }
    }

    [Fact]
    public void TheGoldenGoatIsOneSmallSwarmAndBecomesSoldiersAgain()
    {
        Own.GetSwarms()[0].AddBoids(300);
        Own.UseActiveSkill(ActiveSkillType.Split);
        Pass(4);
        var powerUps = Own.CurrentPowerUpManager;
        powerUps.SetNewPowerUp(PowerUp.PowerUpType.PowerStar, PowerUp.PowerUpType.Bomb, number: 1);
        Own.SendUsePowerUp();
        Contests.TriggerLiveMission(LiveMissionType.GoldenGoat);
        Pass(0.1);
        Assert.True(Own.IsGoldenGoat);
        Assert.Equal((false, PowerUp.PowerUpType.Bomb), (powerUps.IsPowerUpActive, powerUps.CurrentPowerUpType));
        Assert.Equal((1, 10), (Own.GetSwarmCount(), Own.GetGroupBoidCount()));

        var goat = 0;
        LiveMissionGoldenGoat.OnPlayerBecomeGoldenGoat.Add(armyId => goat = armyId);
        LetFall(Own, winner: Enemy);
        Assert.True(Enemy.IsGoldenGoat && !Own.IsGoldenGoat);
        Pass(56);
        Assert.Equal(SwarmsController.Instance!.GetSwarmGroupByID(goat)!.GetPlayerName(), Contests.GetLastWinner());
        Assert.DoesNotContain(Armies, army => army.IsGoldenGoat);
    }

    [Fact]
    public void WhoeverLeadsByFarIsHuntedAndMarkedUntilTheHuntEnds()
    {
        var mark = Enemy.Object.GetInChildren<UILiveMissionPlayer>(includeInactive: true)!.Element.Children[0];
        Assert.False(mark.IsActiveSelf);
        // Makes the army too large to hide among trees, because a hidden army's mark can't be seen.
        Enemy.GetSwarms()[0].AddBoids(300);
        Enemy.Points.AddPot(700);
        Pass(0.5);
        Assert.True(mark.IsActiveSelf);
        LetFall(Enemy, winner: Own);
        Assert.False(EventController.IsHunted(Enemy.GetGroupID()));
        Assert.Equal(100 + 2000, CurrencyGold.Gold);
    }

    [Theory]
    [InlineData(true, 50)]
    [InlineData(false, 0)]
    public void WhoeverIsStillHuntedWhenTheRoundEndsHasGotAway(bool stays, int reward)
    {
        Own.Points.AddPot(700);
        Pass(0.5);
        Assert.True(EventController.IsHunted(Own.GetGroupID()));
        var gold = CurrencyGold.Gold;
        if (stays)
            LeaderboardController.Instance!.TimeIsUp();
        else
            GameController.Instance!.CancelGame(forceCancel: true, skipWaitingTime: false);
        Pass(0.5);
        Assert.Equal(gold + reward, CurrencyGold.Gold);
        Assert.Equal(reward, GameController.Instance!.PayMatch().Bounty);
    }

    [Fact]
    public void AnEndlessBattleNeverHasTooManyPointsForAHunt()
    {
        GameState.Instance!.CurrentPlayMode = GameState.PlayMode.Endless;
        Own.Points.AddPot(5000);
        Pass(0.5);
        Assert.True(EventController.IsHunted(Own.GetGroupID()));
    }

    [Fact]
    public void ADeadLeaderIsOnlyHuntedAfterTheRespawn()
    {
        LetFall(Enemy, winner: Own);
        Enemy.Points.AddPot(700);
        Pass(0.5);
        Assert.False(EventController.IsHunted(Enemy.GetGroupID()));
        Enemy.Respawn(isBot: true, forceRespawn: true);
        Enemy.Points.AddPot(10);
        Pass(0.5);
        Assert.True(EventController.IsHunted(Enemy.GetGroupID()));
    }

    [Fact]
    public void TheRoundsEndEndsItsContestUnpaid()
    {
        Contests.TriggerLiveMission(LiveMissionType.GoldenGoat);
        var finished = 0;
        LiveMissionController.OnLiveMissionFinished.Add((winner, winnerId) => finished++);
        LeaderboardController.Instance!.TimeIsUp();
        Pass(70);
        Assert.Equal((0, LiveMissionType.None), (finished, Contests.GetCurrentLiveMissionType()));
        Assert.All(LeaderboardController.Instance.GetCurrentLeaderboard().Values, row => Assert.InRange(row.Score, 0u, 499u));
    }
}
