using static Skirmora.Enums;

namespace Skirmora;

// The first battle. The player learns to move, beats a smaller army, uses the sword skill to drive away a hero, wins a contest and captures a treasure.
public sealed partial class TutorialController
{
    /// <summary>The id of the card that the player gets in this battle.</summary>
    const int Sword = 1051;

    /// <summary>The id of the task to win the contest.</summary>
    public const string RaceMission = "7";

    /// <summary>How many points the player gets for winning the contest.</summary>
    public const int Pot = 500;

    IEnumerator<Wait> PlayBattle()
    {
        TutorialGuide.Ask(null);
        yield return Wait.For(Run(PlayIntro()));
        yield return Wait.Seconds(1.5f);
        Own?.GetSwarms().FirstOrDefault()?.Display.Introduce();
        yield return Say(1, DialogSpeaker.SoldierHappy);
        yield return Ask(FeedbackScreen.PlayerName);
        yield return Say(2, DialogSpeaker.SoldierNeutral);
        tuning.LimitArmies(4);
        Follow(Own);
        lastDeed = 0;
        yield return Do(2, static () => Own?.GroupCenter is { } place ? place with { X = place.X > 0 ? -80 : 80 } : null);

        yield return Wait.Seconds(3);
        yield return Say(3, DialogSpeaker.SoldierHappy);
        tuning.ShowAllEnemies();
        CreateBot(BesideArmy(60));
        yield return Wait.Frame;
        // The enemy stands still, so that it is easy to beat.
        var first = FindNearestBot();
        Halt(first);
        Follow(first, isEnemy: true);
        yield return Say(4, DialogSpeaker.SoldierNeutral);
        Follow(Own);
        yield return Wait.For(Run(ShowHint(HintType.Attack)));
        yield return Do(3, static () => FindNearestBot()?.GroupCenter);

        yield return Wait.Seconds(3);
        KillBots();
        // From here until the hero has fled, only the script moves the army.
        InputController.Instance?.IsArmyLed = true;
        yield return Say(5, DialogSpeaker.SoldierHappy);
        yield return Say(6, DialogSpeaker.SoldierNeutral);
        yield return Wait.For(Run(TakeSword()));

        yield return Wait.For(Run(MeetHunir()));

        KillBots();
        tuning.LimitArmies(4);
        Follow(Own);
        lastDeed = Time.Now;
        Run(CreateRivals());
        yield return Do(7, static () => FindNearestBot()?.GroupCenter);
        Own?.Points.AddPot(Pot);
        yield return Wait.Seconds(5);
        KillBots();
        yield return Say(23, DialogSpeaker.SoldierHappy);
        yield return Say(24, DialogSpeaker.SoldierNeutral);

        Run(ShowTreasure());
        // Shows the way at once, because the treasure may be out of view.
        yield return Do(11, static () => Treasure?.Object.Position, patience: 0);
        SwarmsController.Instance?.FrezzeSwarms(true);
        yield return Wait.Seconds(3);
        yield return Say(25, DialogSpeaker.SoldierHappy);
        tuning.Restore();
        CurrentTutorialStep = MenuStep;
        SaveController.Instance?.Save();
        GuiGame.Instance?.WayOut = StartMenuTutorial;
        TutorialGuide.Ask(static () => GuiGame.Instance?.LeaveButton);
    }

    static TreasureSkillCard? Treasure => SceneObject.Find("card-treasure")?.Get<TreasureSkillCard>();

    static IEnumerator<Wait> CreateRivals()
    {
        for (var i = 0; i < 3; i++)
        {
            CreateBot();
            yield return Wait.Seconds(1);
        }
    }

    /// <summary>Shows a hint, and stops the battle until the player closes it.</summary>
    IEnumerator<Wait> ShowHint(HintType hint)
    {
        if (GuiGame.Instance is not { } battle)
            yield break;
        CurrentHint = hint;
        SwarmsController.Instance?.FrezzeSwarms(true);
        battle.Hint.IsShown = true;
        TutorialGuide.Ask(() => battle.Hint.ContinueButton);
        while (battle.Hint is { IsOn: true })
            yield return Wait.Frame;
        CurrentHint = HintType.None;
    }

    /// <summary>Guides the player to put the first card into a slot.</summary>
    static IEnumerator<Wait> TakeSword()
    {
        static bool HasSword() => SkillCardController.Instance?.GetCurrentActiveSkillData(ActiveSkillType.Sword) != null;

        Follow(Own);
        GuiGame.Instance?.Skills.OffersFirstCard = true;
        var isExplained = false;
        while (!HasSword())
        {
            MissionController.Instance?.GenerateTutorialMission(isExplained ? 6 : 4);
            TutorialGuide.Ask(static () => GuiGame.Instance?.Skills.LeftButton);
            while (!HasSword() && UIFeedbackController.Instance is not { CurrentFeedbackScreen: FeedbackScreen.QuickEquipSkillCard })
                yield return Wait.Frame;
            if (HasSword() || UIFeedbackController.Instance is not { } panels)
                break;
            if (!isExplained)
            {
                isExplained = true;
                TutorialGuide.Ask(() => panels.Find<UIQuickEquipActiveSkill>().FirstCard);
                yield return Instance!.Say(7, DialogSpeaker.SoldierNeutral);
                MissionController.Instance?.GenerateTutorialMission(6);
            }
            TutorialGuide.Ask(() => panels.Find<UIQuickEquipActiveSkill>().FirstCard);
            while (!HasSword() && panels.Find<UIQuickEquipActiveSkill>().IsOn)
                yield return Wait.Frame;
        }
        GuiGame.Instance?.Skills.OffersFirstCard = false;
        TutorialGuide.Ask(null);
    }

    /// <summary>Makes a hero appear with a stronger army than the player's. He flees when the player uses the sword.</summary>
    IEnumerator<Wait> MeetHunir()
    {
        const int framesOfStep = 20;
        const float distance = 34;
        // The hero stays on this side, although the army moves.
        var side = FindOpenSide(distance);
        Vector3 Beside(float gap) => (Own?.GetGroupCenter() ?? Vector3.Zero) + side * gap;
        var strength = (Own?.GetGroupStrength() ?? 0) + 1;
        tuning.LimitArmies(strength);
        UnitCreator.Instance?.CreateBots(
            1, Beside(distance), Balancing.Instance.MaxBoidAmount, (int)Hero.HeroIds.Vikings_Nurgrim);
        yield return Wait.Frame;
        var hunir = Bots.FirstOrDefault();
        Halt(hunir);
        hunir?.GetSwarms().ForEach(static swarm => swarm.Display.ShowName(Texts.Get("Tutorial.Hunir")));
        Follow(hunir, isEnemy: true);
        yield return Say(8, DialogSpeaker.Hunir);
        yield return Say(9, DialogSpeaker.SoldierHappy);
        Follow(Own);
        // Turns the player's army towards the hero.
        Own?.MoveToSwarmCenter(Beside(1));

        var isStruck = false;
        void Strike(SwarmController swarm, bool isActive, int stars) => isStruck |= isActive && swarm.IsOwnPlayerSwarm;
        Hear(ActiveSkillSword.OnUseActiveSkillSword, Strike);
        TutorialGuide.Ask(static () => GuiGame.Instance?.Skills.LeftButton);
        for (var i = 0; !isStruck; i++)
        {
            if (i % framesOfStep == 0)
                StandBefore(Own, hunir);
            yield return Wait.Frame;
        }
        TutorialGuide.Ask(null);
        yield return Wait.Seconds(1);
        hunir?.MoveToPoint(Beside(80));
        Follow(hunir, isEnemy: true);
        yield return Wait.Seconds(1);
        InputController.Instance?.IsArmyLed = false;
        yield return Say(10, DialogSpeaker.HunirBeaten);
    }

    /// <summary>Makes the treasure appear, and shows it for a moment.</summary>
    static IEnumerator<Wait> ShowTreasure()
    {
        if (Treasure is { } treasure)
        {
            treasure.Appear();
            CameraController.Instance?.ViewStaticArea(treasure.Object.Position, OnePlace);
        }
        yield return Wait.Seconds(2.5f);
        Follow(Own);
    }
}
