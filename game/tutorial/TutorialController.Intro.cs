namespace Skirmora;

// The opening scene: six heroes fight each other before the player's own army arrives.
public sealed partial class TutorialController
{
    /// <summary>Half the height of the camera's view, for the whole battlefield and for a single army or spot.</summary>
    const int WholeField = 62, OnePlace = 26;

    const float StepBack = 12;

    /// <summary>The size of the player's first army.</summary>
    const int Soldiers = 20;

    /// <summary>Where the armies meet.</summary>
    static readonly Vector3 Middle = new(4, 0, 4);

    /// <summary>The heroes with their starting places, strength levels and cards.</summary>
    static readonly (Hero.HeroIds Hero, Vector3 Place, int Strength, int Card1, int Card2)[] Heroes =
    [
        (Hero.HeroIds.Vikings_Nurgrim, new(-78, 0, -34), 6, 1042, 1011),
        (Hero.HeroIds.Vikings_Mjolnar, new(40, 0, 8), 2, -1, -1),
        (Hero.HeroIds.Vikings_Teleporter, new(76, 0, 38), 5, 1022, 1052),
        (Hero.HeroIds.Vikings_TerrorGoat, new(70, 0, -40), 5, -1, -1),
        (Hero.HeroIds.Vikings_Bjoern, new(-76, 0, 26), 3, -1, -1),
        (Hero.HeroIds.Vikings_Voodoo, new(-26, 0, 48), 3, -1, -1),
    ];

    /// <summary>Raised when arrows are shot in the opening scene.</summary>
    public static Signal OnIntroArrowInitialized { get; } = new();

    public static Signal OnIntroBombDropped { get; } = new();

    /// <summary>Raised when the soldiers see the bomb and cry out.</summary>
    public static Signal OnIntroBombReaction { get; } = new();

    IEnumerator<Wait> PlayIntro()
    {
        while (UnitCreator.Instance == null || BoidPool.Instance == null || SwarmsController.Instance == null)
            yield return Wait.Frame;
        var (camera, arrowDelay) = (CameraController.Instance!, Balancing.Instance.RangeAttackDelay);
        camera.Reset();
        camera.ViewStaticArea(Vector3.Zero, WholeField);
        GUIController.Instance?.StartTutorialUI();
        foreach (var (hero, place, strength, card1, card2) in Heroes)
            UnitCreator.Instance.CreateBots(1, place, Balancing.Instance.MaxCollectableBoids[strength], (int)hero, card1, card2, heroStars: 3);
        SwarmsController.Instance.FrezzeSwarms(true);
        while (LogoAnimationCanvas.Instance is not { CurrentLogoAnimationState: LogoAnimationCanvas.LogoAnimationState.Idle })
            yield return Wait.Frame;
        // If saving doesn't work, warns the player now, before there is any progress to lose.
        SaveController.Instance?.TellOfFailure();
        while (UIFeedbackController.Instance is { IsAnyFeedbackScreenOpen: true })
            yield return Wait.Frame;
        yield return Wait.Seconds(1);

        SwarmsController.Instance.FrezzeSwarms(false);
        foreach (var army in Bots)
            army.AiVision.DisableAi();
        yield return Wait.FrameEnd;
        foreach (var army in Bots)
            army.MoveToPoint(Middle);
        Lead(Hero.HeroIds.Vikings_Bjoern)?.UseHeroSkill();
        yield return Wait.Seconds(1.4f);
        Lead(Hero.HeroIds.Vikings_Voodoo)?.UseHeroSkill();
        yield return Wait.Seconds(0.6f);

        var dragon = Lead(Hero.HeroIds.Vikings_Nurgrim);
        Follow(dragon);
        yield return Wait.Seconds(0.8f);
        dragon?.UseActiveSkill(ActiveSkillType.Dragon);
        yield return Wait.Seconds(2);

        var leaper = Lead(Hero.HeroIds.Vikings_Teleporter);
        Follow(leaper);
        yield return Wait.Seconds(1);
        leaper?.UseHeroSkill(new Vector3(20, 0, -14));
        yield return Wait.Seconds(1.2f);
        leaper?.MoveToPoint(Middle);
        leaper?.UseActiveSkill(ActiveSkillType.Sword);
        yield return Wait.Seconds(2.5f);

        // The dragon's army steps back, and attacks the largest other army with a bomb and arrows.
        var victim = Bots.Where(army => army != dragon && army.IsAlive()).MaxBy(static army => army.GetGroupBoidCount());
        var (target, archer) = (victim?.GroupCenter ?? Middle, dragon?.GetGroupID() ?? 0);
        victim?.MoveToSwarmCenter(target);
        dragon?.MoveToSwarmCenter(dragon.GroupCenter + (dragon.GroupCenter - target).Direction() * StepBack);
        dragon?.CurrentPowerUpManager.SetNewPowerUp(PowerUp.PowerUpType.Bomb, PowerUp.PowerUpType.None, number: 1);
        UnitCreator.Instance.CreateBombImpactZone(
            target, Balancing.Instance.PowerUpBombDamage, Balancing.Instance.PowerUpBombDamageImpactRadius, arrowDelay * 1.5f + 2, archer);
        ExposeToHit(victim, arrowDelay * 1.5f + 2);
        OnIntroBombDropped.Raise();
        camera.ViewStaticArea(target, OnePlace);
        yield return Wait.Seconds(1);
        UnitCreator.Instance.CreateRangeAttackTargetZone(target, 25, 12, arrowDelay * 1.5f, 1, archer, Enums.Direction.Up);
        ExposeToHit(victim, arrowDelay * 1.5f);
        OnIntroArrowInitialized.Raise();
        yield return Wait.Seconds(arrowDelay / 2);
        OnIntroBombReaction.Raise();
        yield return Wait.Seconds(arrowDelay + 1);

        // The bomb explodes now, so the camera shows the whole battlefield again.
        camera.ViewStaticArea(Vector3.Zero, WholeField);
        yield return Wait.Seconds(1.3f);
        LogoAnimationCanvas.Instance?.ShowTutorialLogo();
        CurrentTutorialStep = 1;
        yield return Wait.Seconds(2);
        KillBots();
        yield return Wait.Seconds(1);
        UnitCreator.Instance.CreatePlayer(legionCount: 1, Soldiers);
        yield return Wait.Seconds(1);
        CurrentTutorialStep = BattleStep;
        tuning.LimitArmies(1);
        Follow(Own);
        LogoAnimationCanvas.Instance?.GoToIdle();
    }

    /// <summary>
    /// Ends the protection that an army has after each fight and hit, a moment before the next hit. Otherwise, the arrows and the bomb would harm nobody.
    /// </summary>
    /// <param name="delay">Seconds until the hit.</param>
    static void ExposeToHit(SwarmGroupController? victim, float delay) => victim?.After(delay - Time.Step, static (SwarmGroupController army) =>
        army.GetSwarms().ForEach(static swarm => swarm.CurrentSubSwarmState = SwarmController.SubSwarmState.Normal));

    static SwarmGroupController? Lead(Hero.HeroIds hero) => Bots.FirstOrDefault(army => army.HeroId == (int)hero && army.IsAlive());
}
