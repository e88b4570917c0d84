namespace Skirmora.UI;

/// <summary>Shows a newcomer's task at the top of the screen: first as a large announcement, then as a small line until the task is done.</summary>
public sealed class UITutorialMission : Widget
{
    const float Width = 760;

    /// <summary>The vertical position at which the announcement is hidden above the screen.</summary>
    const float HiddenHeight = 250;
    const float SecondsOfNews = 3, SecondsOfMove = 0.4f;

    /// <summary>The target value of tasks that have nothing to count. The tutorial's script decides when they are done.</summary>
    const int OnlySaid = 99;

    readonly Caption tutorialMissionDescriptionText = new("", 38) { Anchor = Spot.Top, Place = new(0, -14), Size = new(Width - 60, 50) };
    readonly Element potObjects = new() { Anchor = Spot.Bottom, Place = new(0, 8), Size = new(Width - 60, 54) };
    readonly Image tutorialMissionContent =
        new("panel/night") { Anchor = Spot.Top, IsActiveSelf = false, Components = { new BattleSign(SignRank.Panel) } };
    readonly UILiveMissionAnnouncer announcer = new() { Element = { Anchor = Spot.Top, Place = new(0, HiddenHeight) } };

    protected override Element Compose()
    {
        potObjects.Children.Add(new UITutorialMissionScoreRace { Element = { Anchor = Spot.Left } });
        potObjects.Children.Add(new Image(Signs.Points) { Anchor = Spot.Right, Size = new(54, 54) });
        tutorialMissionContent.Children.Add(tutorialMissionDescriptionText);
        tutorialMissionContent.Children.Add(potObjects);
        return new("mission") { Stretch = Vector2.One, Children = { tutorialMissionContent, announcer } };
    }

    protected override void Activated()
    {
        Hear(MissionController.OnMissionCreated, Announce);
        Hear(MissionController.OnMissionUpdate, HandleOnMissionUpdate);
        Hear(MissionController.OnMissionComplete, Praise);
        Hear(CharacterDialog.OnTutorialDialogOpened, Hide);
        Hear(CharacterDialog.OnTutorialDialogClosed, HandleOnTutorialDialogClosed);
        Hear(ActiveSkillSword.OnUseActiveSkillSword, HandleOnUseActiveSkillSword);
    }

    /// <summary>The player's progress, such as "1/3"; empty if there is nothing to count.</summary>
    public static string Standing(Mission mission) => mission.TargetValue is > 1 and < OnlySaid ? Phrase.Of($"{mission.CurrentValue}/{mission.TargetValue}") : "";

    /// <summary>
    /// The task's vertical position: at the top, or just below the scores if they are shown. Any lower, it would cover the army's label.
    /// </summary>
    static float Top => GuiGame.Instance is { HasScores: true } ? -100 : -14;

    void Announce(Mission mission)
    {
        if (SpritePool.Instance.GetTutorialMissionSprite(mission.MissionID) is not { } sign)
        {
            Show(mission);
            return;
        }
        Present(new(sign.Name, Texts.Get(TitleOf(mission)), Texts.Get(mission.DescriptionKey)));
        After(SecondsOfNews, () => Show(mission));
    }

    static string TitleOf(Mission mission) => mission.DescriptionKey.Replace(".Desc", "") + ".Title";

    void Present(Announcement news)
    {
        Hide();
        announcer.Present(news);
        Move(Top, Ease.OutBack);
    }

    void Move(float height, Func<float, float> way)
    {
        announcer.Element.StopTweens();
        announcer.Element.MoveTo(new Vector2(0, height), SecondsOfMove).Eased(way);
    }

    /// <summary>Replaces the announcement with the small line once there is progress.</summary>
    void HandleOnMissionUpdate(Mission mission)
    {
        if (mission.CurrentValue > 0)
            Show(mission);
    }

    void Show(Mission mission)
    {
        if (!mission.IsDone())
            Show(Texts.Get(mission.DescriptionKey), isRace: mission.MissionID == TutorialController.RaceMission);
    }

    void Show(string text, bool isRace = false)
    {
        if (tutorialMissionContent.IsActiveSelf && tutorialMissionDescriptionText.Text == text)
            return;
        Hide();
        tutorialMissionContent.IsActiveSelf = true;
        tutorialMissionContent.PopUp();
        (tutorialMissionContent.Place, tutorialMissionContent.Size) = (new(0, Top), new(Width, isRace ? 140 : 80));
        potObjects.IsActiveSelf = isRace;
        tutorialMissionDescriptionText.Text = text;
    }

    void Praise(Mission mission)
    {
        if (mission.MissionID == TutorialController.RaceMission)
        {
            // Shows the score now, because these are the player's first points.
            GuiGame.Instance?.ShowHidePanelTop(true);
            Present(new("contest/KillerKing", Texts.Get(TitleOf(mission)), Texts.Get("LiveMission.Won", TutorialController.Pot), TutorialController.Pot)
            {
                Tells = Announcement.Mood.Victory,
            });
        }
        else
            Show(Texts.Get("Tutorial.Mission.Done"));
        After(SecondsOfNews + 1, Hide);
    }

    /// <summary>Shows instructions that aren't missions. After dialog 7, shows the current mission again.</summary>
    void HandleOnTutorialDialogClosed(int dialogIndex)
    {
        if (dialogIndex == 9)
            Show(Texts.Get("Tutorial.Sword"));
        else if (dialogIndex == 25)
            Show(Texts.Get("Tutorial.Leave"));
        else if (dialogIndex == 7 && MissionController.Instance?.GetCurrentMission() is { } mission)
            Show(mission);
    }

    /// <summary>Hides the instruction to use the sword, which follows dialog 9. Players who use it later still have to know their task.</summary>
    void HandleOnUseActiveSkillSword()
    {
        if (TutorialController.Instance is { CurrentDialogIndex: 9 })
            Hide();
    }

    void Hide()
    {
        CancelAll();
        tutorialMissionContent.IsActiveSelf = false;
        Move(HiddenHeight, Ease.InBack);
    }
}
