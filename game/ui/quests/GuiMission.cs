namespace Skirmora.UI;

/// <summary>Shows the current goal with its progress, and the chest at the end of the quest. Ticks off the goal when it is reached.</summary>
/// <param name="isResultScreen">Whether to wait for <see cref="CheckOff"/>, because the result of a match is shown first.</param>
public sealed class GuiMission(bool isResultScreen = false) : Widget, ILateFrame
{
    public static readonly Vector2 Size = new(420, 126);

    const float SecondsBeforeTick = 1, SecondsToSeeTick = 1.6f;

    readonly Image missionIcon = new() { Anchor = Spot.Left, Pivot = Spot.Middle, Place = new(54, 4), Size = new(78, 78) };
    readonly Caption textDescription = new("", 25)
    {
        Anchor = Spot.TopLeft,
        Place = new(104, -10),
        Size = new(208, 60),
        Align = Spot.Left,
        Wraps = true,
    };
    readonly Image progress = new("bar/green") { Stretch = Vector2.One, Size = new(-9, -9) };
    readonly Caption textMissionCount = new("", 26) { Stretch = Vector2.One, Size = new(-10, -4), Place = new(0, 1) };
    readonly Image missionDone = new("check/on") { Anchor = Spot.Left, Pivot = Spot.Middle, Place = new(54, 4), Size = new(84, 84), Fill = 0 };
    readonly Image chest = new(Signs.Chest) { Anchor = Spot.Right, Pivot = Spot.Middle, Place = new(-54, 16), Size = new(84, 84) };
    readonly Image fillBarMaskImage = new("bar/yellow") { Stretch = Vector2.One, Size = new(-7, -7) };

    /// <summary>The goal that is shown.</summary>
    Mission? shown;
    bool isChanged, isTicking;

    /// <summary>Raised when a goal has been ticked off.</summary>
    public static Signal OnMissionDoneAnimationFinished { get; } = new();

    protected override Element Compose() => new Image("panel/night")
    {
        Size = Size,
        Children =
        {
            missionIcon,
            textDescription,
            new Image("bar/back") { Anchor = Spot.BottomLeft, Place = new(104, 14), Size = new(208, 36), Children = { progress, textMissionCount } },
            missionDone,
            chest,
            new Image("bar/back") { Anchor = Spot.BottomRight, Place = new(-12, 14), Size = new(84, 22), Children = { fillBarMaskImage } },
        },
    };

    protected override void Activated()
    {
        Hear(MissionController.OnMissionUpdate, _ => isChanged = true);
        Hear(MissionController.OnMissionCreated, _ => isChanged = true);
        Hear(SaveController.OnSaveGameLoaded, Begin);
        Hear(Texts.OnLanguageChanged, () => isChanged = true);
        if (SaveController.Instance is { SavegameLoaded: true })
            Begin();
        else
            Element.Alpha = 0;
    }

    protected override void Deactivated()
    {
        CancelAll();
        isTicking = false;
        chest.StopTweens();
        missionDone.StopTweens();
    }

    void Begin()
    {
        // The quest's bar starts empty unless the quest is nearly finished, so that the player can watch it fill up.
        fillBarMaskImage.Fill = 12 * (MissionController.Instance?.BattleQuestProgressLastChecked ?? 0) - 10;
        ShowMission();
        if (!isResultScreen)
            CheckOff();
    }

    /// <summary>Shows the quest's progress, and ticks off the current goal if it is reached.</summary>
    public void CheckOff()
    {
        if (isTicking)
            return;
        FillQuest();
        if (shown?.IsDone() == true)
        {
            isTicking = true;
            After(SecondsBeforeTick, Tick);
        }
        else
            Run(OpenChest());
    }

    void FillQuest()
    {
        if (MissionController.Instance is not { } quests)
            return;
        var seen = quests.BattleQuestProgressLastChecked;
        var now = quests.GetMissionChestProgress();
        fillBarMaskImage.FillTo(now, 1);
        if (now <= seen)
            return;
        AudioLocator.GetAudio().PlaySound(SoundId.EnergyGain, 0.5f);
        chest.CompleteTweens();
        chest.PunchScale(0.15f, 0.6f, vibrato: 4);
    }

    void Tick()
    {
        missionDone.FillTo(1, 0.5f);
        missionDone.PunchScale(0.25f, 0.35f);
        textDescription.Text = Texts.Get("Quest.Reached");
        AudioLocator.GetAudio().PlaySound(SoundId.UpgradeUnlocked);
        // Gives the player the reward now, in case this screen closes before the animation ends.
        MissionController.Instance?.CheckFinishMission();
        After(SecondsToSeeTick, GoOn);
    }

    void GoOn()
    {
        isTicking = false;
        OnMissionDoneAnimationFinished.Raise();
        Run(OpenChest());
        ShowMission();
        FillQuest();
    }

    /// <summary>Shows the contents of the chest for a finished quest, once. Other windows come first, such as the result of the match.</summary>
    IEnumerator<Wait> OpenChest()
    {
        // Waits for at least a frame, because a window that has just closed may be about to open a card.
        do
            yield return Wait.Frame;
        while (!DailyRewardController.IsPlayerFree);
        if (MissionController.Instance?.TakeWonContent() is not { } content)
            yield break;
        chest.PunchScale(0.3f, 0.5f);
        UIFeedbackController.Instance?.Find<UIQuestChest>().Open(content);
    }

    void ShowMission()
    {
        isChanged = false;
        shown = MissionController.Instance?.GetCurrentMission();
        Element.Alpha = shown == null ? 0 : 1;
        if (shown == null)
            return;
        missionDone.Fill = 0;
        missionIcon.Picture = SpritePool.Instance.GetMissionSprite(shown.MissionTarget);
        textDescription.Text = Texts.Get(shown.DescriptionKey);
        textMissionCount.Text = Phrase.Of($"{shown.CurrentValue}/{shown.TargetValue}");
        progress.Fill = shown.Progress;
    }

    // Updates the goal at most once per frame, however many times it changes.
    void ILateFrame.LateFrame()
    {
        if (isChanged && !isTicking)
            ShowMission();
    }
}
