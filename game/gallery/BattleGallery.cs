namespace Skirmora;

/// <summary>Scenes for everything that can appear during a battle. Each takes place in a real battle.</summary>
static class BattleGallery
{
    /// <summary>How long to wait for the armies, which appear shortly after the player's state is loaded.</summary>
    const float SecondsUntilBattle = 2.5f;

    /// <summary>Half the distance between two armies that demonstrate their skills.</summary>
    const float Apart = 17;

    /// <summary>How long to wait for the camera to arrive.</summary>
    const float SecondsToCome = 1.5f;

    /// <summary>An open place on the island.</summary>
    static readonly Vector2 Meadow = new(5, -28);

    public static void Fill()
    {
        Add("Battle controls", () => GuiGame.BuildScene(), ShowControls);
        Add("Potion wheel", () => GuiGame.BuildScene(), () => ShowWheel(drunk: 0, 109, 8, 105, 110));
        Add("Potion wheel: all kinds", () => GuiGame.BuildScene(), () => ShowWheel(drunk: 111, [101, 102, .. Enumerable.Range(105, 10)]));
        Add("Potion wheel: at work", () => GuiGame.BuildScene(), () => ShowWheel(drunk: 109, 109, 8, 105, 110));
        Add("Potion at work", () => GuiGame.BuildScene(), () =>
        {
            ShowControls();
            Drink(109);
            BuffController.OnPotionBuffUsed.Raise(109);
        });
        Add("Power-ups at work", () => GuiGame.BuildScene(), () =>
        {
            ShowControls();
            foreach (var (type, seconds) in (ReadOnlySpan<(BuffEffect.BuffEffectType, int)>)
                [(BuffEffect.BuffEffectType.PowerUpPowerStar, 12), (BuffEffect.BuffEffectType.PowerUpBoidMagnet, 5)])
                SwarmGroupController.OnPowerUpAdded.Raise(new(type, 0, Multiplayer.Client.Time + seconds, seconds));
        });
        Add("Killed", () => new SetKilledByName(), () => Show<SetKilledByName>().InitKilledPlayer(Enemy.GetPlayerName()));
        Add("Killed: by oneself", () => new SetKilledByName(), () => Show<SetKilledByName>().InitOwnAttack());
        Add("Killed by", () => new UIKilledBy(), () =>
        {
            LoseTo(Enemy);
            Enemy.LeadBy(SkillCardController.Instance!.GetHeroSkillDataByHeroId(Enemy.HeroId, stars: 2));
            Show<UIKilledBy>().Init(new(0, "", ""), Enemy, Enemy.GetGroupBoidCount(), LastBlow.Reason.Larger);
        });
        foreach (var why in Enum.GetValues<LastBlow.Reason>().Except([LastBlow.Reason.Larger]))
            Add($"Killed by: {why}", () => new UIKilledBy(), () =>
            {
                LoseTo(Enemy);
                Show<UIKilledBy>().Init(new(0, "", ""), why is LastBlow.Reason.OwnAttack ? SwarmGroupController.Instance! : Enemy, Enemy.GetGroupBoidCount(), why);
            });
        Add("Killed by: league", () => new UIKilledBy(), () =>
        {
            LeagueGallery.TellOfPlay();
            LoseTo(Enemy);
            var killer = Multiplayer.Client.LocalPlayer;
            killer.Properties["Team"] = 4;
            Show<UIKilledBy>().Init(killer, Enemy, Enemy.GetGroupBoidCount(), LastBlow.Reason.Larger);
        });
        Add("Killed by: potions", () => new UIKilledBy(), () =>
        {
            foreach (var id in (int[])[109, 8, 105, 110])
                BuffController.Instance!.AddPotionToInventory(id, 2);
            Enemy.AddPotionBuff(109, 1);
            LoseTo(Enemy);
            Show<UIKilledBy>().Init(new(0, "", ""), Enemy, Enemy.GetGroupBoidCount(), LastBlow.Reason.Larger);
        });
        Add("Quick equip", () => GuiGame.BuildScene().Append(new UIFeedbackController()), () => ShowQuickEquip(1010, 1011, 1022, 1040, 1052, 1061));
        Add("Quick equip: nothing else", () => GuiGame.BuildScene().Append(new UIFeedbackController()), () => ShowQuickEquip());
        Add("Emojis", () => [.. GuiGame.BuildScene(), new Canvas { Children = { new UIShowEmojis(), EmojiRow() } }], MakeFaces);
        Add("Round end", () => [new LogoAnimationCanvas()], EndRound);
        Add("Death vignette", () => new ShowDeathVignette(), () => Show<ShowDeathVignette>());
        Add("Match statistics", () => new GuiGameStats(), () => { });
        Add("Defeated", () => new GuiGameDefeatedPanel(), () => { });
        Add("Player of the match", () => new GuiPlayerOfTheMatch(), () => Show<GuiPlayerOfTheMatch>().Present(new(0, "", "Ragnhild")));
        Add("Dark background", () => new UIScoreDarkBackground(), () => Show<UIScoreDarkBackground>().FadeInOut(0.85f, 0.5f));
        Add("Map score", BuildMapScore, () => { });
        Add("Fight", () => [], Meet);
        Add("Out of focus", () => [], () => Camera.Main!.Object.Get<BlurController>()!.HandleOnActivateBlur(activateBlur: true, instant: true));
        foreach (var kind in SkillKind.All)
            Add($"Skill: {kind.Type}", () => [new Canvas { Children = { new UISkillButtonController(), BuildSecondPicture() } }], () => ShowSkill(kind));
        Add("Bomb", () => [], ShowBomb);
        foreach (var kind in PowerUpKind.All)
            Add($"Power-up: {kind.Type}", () => [Skirmish.BuildControls()], () => ShowPowerUp(kind.Type));
        Add("Conquests", () => [], ConquestGallery.Show);
        Add("Own defeat", BuildContest, () => FallTo(Enemy));
        foreach (var type in Enum.GetValues<LiveMissionType>().Where(type => type != LiveMissionType.None))
            Add($"Contest: {type}", BuildContest, () => ShowContest(type, finishes: null));
        Add("Developers' panel", () => [], ShowDevelopersPanel);
        Add("Second countdown", () => new GuiMatchStart(), () => Show<GuiMatchStart>());
        Add("Head hunt", BuildContest, ShowHeadHunt);
        Add("Contest won", BuildContest, () => ShowContest(LiveMissionType.KillerKing, finishes: 0));
        Add("Contest lost", BuildContest, () => ShowContest(LiveMissionType.KillerKing, finishes: 1));
        Add("Contest without a winner", BuildContest, () => ShowContest(LiveMissionType.KillerKing, finishes: LiveMission.NoWinner));
    }

    static void ShowDevelopersPanel()
    {
        var panel = new GuiShowDebug();
        Scenes.Current.Add(panel);
        panel.Toggle();
    }

    static UIHexMapScoreItem BuildMapScore()
    {
        var row = new UIHexMapScoreItem();
        row.Init(new() { PlayerName = "Ragnhild" }, rank: 2, score: 37);
        return row;
    }

    static UIShowEmojiReactionButtons EmojiRow() => new(hideAutomatically: false) { Element = { Anchor = Spot.Bottom, Place = new(0, 250) } };

    /// <summary>Shows emojis: two from players in the middle, one where an army fell, and one from a player who has just joined.</summary>
    static void MakeFaces()
    {
        ShowControls();
        Show<UIShowEmojiReactionButtons>().Init(isInViewportEmoji: true);
        SwarmGroupController.OnEmojiRequested.Raise(SwarmGroupController.Instance!, 0);
        SwarmGroupController.OnEmojiRequested.Raise(Enemy, 1);
        NetworkController.OnSendEmoji.Raise(new(9, "", "Ragnhild"), 6);
        var place = SwarmGroupController.Instance!.GetGroupCenter() + 60 * Vector3.UnitX;
        Scenes.Current.Add(new SceneObject("emoji") { Position = place, Components = { new EmojiReactionIndicatorPositionReporter(Enemy, 2) } });
    }

    static SwarmGroupController Enemy => SwarmsController.Instance!.GetAllSwarmGroups()[^1];

    static void FallTo(SwarmGroupController enemy)
    {
        var own = SwarmGroupController.Instance!.GetSwarms()[0];
        own.HitByRangeAttack(enemy.GetGroupID(), own.BoidCount, SwarmController.HitByType.Dragon);
    }

    /// <summary>Makes the player's army fall to a larger one, which the camera then follows.</summary>
    static void LoseTo(SwarmGroupController enemy)
    {
        // Move the player's army far away first, so that its defeat isn't visible.
        Place(SwarmGroupController.Instance!, -new Vector2(enemy.GetGroupCenter().X, enemy.GetGroupCenter().Z), Vector2.UnitX);
        FallTo(enemy);
        enemy.GetSwarms()[0].AddBoids(80);
        CameraController.Instance!.FollowSwarm(enemy, isEnemy: true);
    }

    static void Add(string name, Func<IEnumerable<SceneObject>> build, Action begin) =>
        Scenes.Register(name, () => [.. Skirmish.Build(), .. build(), new("cue") { Components = { new Cue(SecondsUntilBattle, begin) } }]);

    static void Add(string name, Func<Element> build, Action begin) => Add(name, () => [new Canvas { Children = { build() } }], begin);

    static PictureInPictureCamera BuildSecondPicture() => new() { Element = { Anchor = Spot.TopLeft, Place = new(24, -24) } };

    /// <summary>Makes the player's army use a skill with three stars next to an enemy, as often as possible.</summary>
    static void ShowSkill(SkillKind kind)
    {
        var skill = kind.Type;
        while (!kind.BelongsToHero && SkillCardController.Instance!.GetCurrentActiveSkillData(skill) is not { Stars: 3 })
            Skirmish.Give(skill);
        var (own, enemy) = (SwarmGroupController.Instance!, Enemy);
        FaceEachOther(own, enemy);
        if (kind.BelongsToHero)
        {
            own.GetSwarms()[0].HasHero = true;
            own.LeadBy(SkillCardController.Instance!.GetHeroSkillDataByHeroId((int)skill, stars: 3));
        }
        own.After(SecondsToCome, UseAgain);

        void UseAgain()
        {
            if (skill == ActiveSkillType.PoisonCloud && own.CanUseHeroSkill())
                Flee(own, enemy);
            if (skill == ActiveSkillType.ProtectiveShield && own.CanUseHeroSkill())
                enemy.MoveToPoint(own.GetGroupCenter());
            if (own.GroupTerrorGoat is { CanExplode: true, IsAmongEnemies: true } goat)
                goat.InitExplosion();
            if (kind.IsLasting)
                own.MoveToPoint(own.GetGroupCenter() + Vector3.UnitZ);
            else
                own.UseActiveSkill(skill, skill == ActiveSkillType.Teleporter ? enemy.GetGroupCenter() + Apart * Vector3.UnitX : enemy.GetGroupCenter());
            own.After(0.5f, UseAgain);
        }
    }

    /// <summary>Makes the player's army flee from an enemy that chases it.</summary>
    static void Flee(SwarmGroupController own, SwarmGroupController enemy)
    {
        own.MoveToPoint(own.GetGroupCenter() - Vector3.UnitX);
        enemy.MoveToPoint(enemy.GetGroupCenter() - Vector3.UnitX);
    }

    /// <summary>Makes the player's army use a power-up while it holds another one.</summary>
    static void ShowPowerUp(PowerUp.PowerUpType powerUp)
    {
        var own = SwarmGroupController.Instance!;
        FaceEachOther(own, Enemy);
        own.CurrentPowerUpManager.SetNewPowerUp(powerUp, PowerUp.PowerUpType.Bomb, number: 1);
        own.After(SecondsToCome, own.SendUsePowerUp);
    }

    /// <summary>Makes the player's army drop bombs in front of an enemy.</summary>
    static void ShowBomb()
    {
        var (own, enemy, creator) = (SwarmGroupController.Instance!, Enemy, UnitCreator.Instance!);
        FaceEachOther(own, enemy);
        own.After(SecondsToCome, LayAgain);

        void LayAgain()
        {
            var (place, tuning) = (own.GetGroupCenter() + Vector3.UnitX * Apart, Balancing.Instance);
            own.CurrentPowerUpManager.SetNewPowerUp(PowerUp.PowerUpType.Bomb, PowerUp.PowerUpType.None, number: 1);
            creator.CreateBombImpactZone(place, 20, tuning.PowerUpBombDamageImpactRadius, tuning.PowerUpBombTimeTillArmed, own.GetGroupID());
            own.After(8, LayAgain);
        }
    }

    /// <summary>Puts two armies face to face.</summary>
    static void FaceEachOther(SwarmGroupController own, SwarmGroupController enemy)
    {
        enemy.AiVision.DisableAi();
        Place(own, Meadow - new Vector2(Apart, 0), Vector2.UnitX);
        Place(enemy, Meadow + new Vector2(Apart, 0), -Vector2.UnitX);
    }

    static void Place(SwarmGroupController army, Vector2 place, Vector2 direction)
    {
        var swarm = army.GetSwarms()[0];
        swarm.InitSwarm(new() { BoidCount = 90, SpawnPosition = place, SwarmDirection = direction });
        swarm.Troop.Show();
    }

    /// <summary>Shows a panel.</summary>
    static T Show<T>() where T : Widget
    {
        var panel = Canvas.Shown.Select(canvas => canvas.GetInChildren<T>(includeInactive: true)).First(panel => panel != null)!;
        panel.IsShown = true;
        return panel;
    }

    static void ShowControls()
    {
        var panel = SceneObject.WithTag("GameScreen")!.Get<SceneChildActivator>()!.GetChildObject();
        panel.Element.SetParent(SceneObject.Find("GameUICanvas"), keepWorldPlace: false);
        panel.IsShown = true;
        ShowScores(best: 1640);
        GameController.Instance!.CurrentMatch = MatchState.Running;
        LeaderboardController.OnPlayerPointsChanged.Raise(LeaderboardController.PointIncreaseSource.MeleeAttack, 120);
        GuiGame.Instance!.ShowPlayerFeedbackText(Texts.Get("FeedbackFight.CriticalDamage"));
    }

    static void ShowScores(uint best)
    {
        var scores = new Dictionary<RoomPlayer, PlayerScore>();
        foreach (var army in SwarmsController.Instance!.GetAllSwarmGroups())
            scores.Add(new(army.GetGroupID(), "", army.GetPlayerName()), new(best / (uint)(1 + scores.Count), 0, 0, 0, army.GetGroupID(), false));
        LeaderboardUI.Instance!.HandleOnLeaderboardChanged(scores);
    }

    /// <summary>Ends the round with the first army as the winner.</summary>
    static void EndRound()
    {
        var (cover, winner) = (LogoAnimationCanvas.Instance!, SwarmsController.Instance!.GetAllSwarmGroups()[0]);
        cover.PresentWinner(winner.GetPlayerName().ToUpperInvariant(), isOwnVictory: true, Texts.Get("Panel.Match.Reached", 2000), winner);
        cover.Element.Get<Animator>()!.Trigger("StartEndLoading");
        cover.After(0.5f, () => ShowScores(best: 2031));
    }

    /// <summary>Builds the battle's controls. They need a GUIController, which decides which buttons are visible during a contest.</summary>
    static IEnumerable<SceneObject> BuildContest() => [new Canvas("Battle") { Children = { new GUIController() } }, .. GuiGame.BuildScene()];

    /// <summary>Shows a contest in which some armies have already scored or fallen.</summary>
    /// <param name="finishes">The index of the army that wins after some seconds, or NoWinner for a draw; null if the contest goes on.</param>
    static void ShowContest(LiveMissionType type, int? finishes)
    {
        ShowControls();
        var (controller, armies) = (LiveMissionController.Instance!, SwarmsController.Instance!.GetAllSwarmGroups());
        controller.TriggerLiveMission(type);
        if (controller.CurrentLiveMission is not { } contest)
            return;
        var target = contest.LiveMissionData.TargetValue;
        int[] scores = type switch
        {
            LiveMissionType.LastManStanding => [0, 0, -1, 0, -1],
            LiveMissionType.GoldenGoat => [],
            _ => [target / 3, 0, target - 1 - target / 8, 0, target / 4],
        };
        foreach (var (i, score) in scores.Index())
            contest.LiveMissionScore.AddScore(armies[i].GetGroupID(), score);
        if (finishes == LiveMission.NoWinner)
            controller.After(6, () => contest.EndTimeStamp = Multiplayer.Client.Stamp);
        else if (finishes is { } winner)
            controller.After(6, () => contest.LiveMissionScore.AddScore(armies[winner].GetGroupID(), target));
    }

    /// <summary>Gives an enemy enough points to start a bounty hunt.</summary>
    static void ShowHeadHunt()
    {
        ShowControls();
        var (hunted, own) = (Enemy, SwarmGroupController.Instance!);
        FaceEachOther(own, hunted);
        EventController.Instance!.GenerateEventPoolForMatch();
        hunted.Points.AddPot(700);
    }

    /// <summary>Breaks the card in the left slot, and opens the window for choosing another card.</summary>
    static void ShowQuickEquip(params ReadOnlySpan<int> owned)
    {
        ShowControls();
        var cards = SkillCardController.Instance!;
        cards.RemoveAllSkillCards();
        CardMenuGallery.EquipTwo();
        CardMenuGallery.Own(owned);
        var broken = cards.GetCurrentSelectedSkillCards()[0];
        cards.RemoveSkillFromSelection(broken);
        cards.RemoveSkillCardFormInventory(broken.Id);
        UIFeedbackController.Instance!.OpenFeedbackScreen(FeedbackScreen.QuickEquipSkillCard, 0);
    }

    static void ShowWheel(int drunk, params ReadOnlySpan<int> held)
    {
        ShowControls();
        foreach (var id in held)
            BuffController.Instance!.AddPotionToInventory(id, 2);
        if (drunk != 0)
            Drink(drunk);
        MainUIController.OnPotionWheelVisibilityChanged.Raise(true);
    }

    /// <summary>Makes the player's army and an enemy drink potions.</summary>
    static void Drink(int potion)
    {
        SwarmGroupController.Instance!.AddPotionBuff(potion, 1);
        Enemy.AddPotionBuff(105, 1);
    }

    /// <summary>Makes two armies attack each other.</summary>
    static void Meet()
    {
        var own = SwarmGroupController.Instance!;
        var place = Helpers.Vector3ToVector2(own.GetGroupCenter());
        Enemy.RequestRespawn(place + new Vector2(24, 0), legions: 3, heroID: 101, isBot: true);
        own.RequestRespawn(place, legions: 3, heroID: 100, isBot: false);
        foreach (var army in (SwarmGroupController[])[own, Enemy])
            army.GetSwarms()[0].CurrentSubSwarmState = SwarmController.SubSwarmState.Normal;
        own.MoveToPoint(Enemy.GetGroupCenter());
        Enemy.MoveToPoint(own.GetGroupCenter());
    }
}
