namespace Skirmora.UI;

/// <summary>Says at the upper edge what a newcomer is to do, and how far that is.</summary>
public sealed class UITutorialMission : Widget
{
    const float Width = 760, SecondsOfPraise = 3;

    readonly Caption tutorialMissionDescriptionText = new("", 38) { Anchor = Spot.Top, Place = new(0, -14), Size = new(Width - 60, 50) };
    readonly Element potObjects = new() { Anchor = Spot.Bottom, Place = new(0, 8), Size = new(Width - 60, 54) };
    readonly Image tutorialMissionContent = new("panel/night") { Anchor = Spot.Top, Place = new(0, -100), IsActiveSelf = false };

    protected override Element Compose()
    {
        potObjects.Children.Add(new UITutorialMissionScoreRace { Element = { Anchor = Spot.Left } });
        potObjects.Children.Add(new Image("icon/trophy") { Anchor = Spot.Right, Size = new(54, 54) });
        tutorialMissionContent.Children.Add(tutorialMissionDescriptionText);
        tutorialMissionContent.Children.Add(potObjects);
        return new("mission") { Stretch = Vector2.One, Children = { tutorialMissionContent } };
    }

    protected override void Activated()
    {
        Hear(MissionController.OnMissionCreated, Show);
        Hear(MissionController.OnMissionUpdate, Show);
        Hear(MissionController.OnMissionComplete, Praise);
        Hear(CharacterDialog.OnTutorialDialogOpened, _ => Hide());
        Hear(CharacterDialog.OnTutorialDialogClosed, HandleOnTutorialDialogClosed);
        Hear(ActiveSkillSword.OnUseActiveSkillSword, (_, _, _) => Hide());
    }

    void Show(Mission mission)
    {
        if (mission.IsDone())
            return;
        const int onlySaid = 99;
        var count = mission.TargetValue is > 1 and < onlySaid ? $" {mission.CurrentValue}/{mission.TargetValue}" : "";
        Show(Texts.Get(mission.DescriptionKey) + count, isRace: mission.MissionID == "7");
    }

    void Show(string text, bool isRace = false)
    {
        Cancel(Hide);
        if (!tutorialMissionContent.IsActiveSelf)
            tutorialMissionContent.PopUp();
        tutorialMissionContent.IsActiveSelf = true;
        tutorialMissionContent.Size = new(Width, isRace ? 140 : 80);
        potObjects.IsActiveSelf = isRace;
        tutorialMissionDescriptionText.Text = text;
    }

    void Praise(Mission mission)
    {
        Show(Texts.Get("Tutorial.Mission.Done"));
        tutorialMissionContent.PunchScale(0.2f, 0.5f);
        After(SecondsOfPraise, Hide);
    }

    /// <summary>What has no goal to count.</summary>
    void HandleOnTutorialDialogClosed(int dialogIndex)
    {
        if (dialogIndex == 9)
            Show(Texts.Get("Tutorial.Sword"));
        else if (dialogIndex == 25)
            Show(Texts.Get("Tutorial.Leave"));
        else if (dialogIndex == 7 && MissionController.Instance?.GetCurrentMission() is { } mission)
            Show(mission);
    }

    void Hide() => tutorialMissionContent.IsActiveSelf = false;
}
