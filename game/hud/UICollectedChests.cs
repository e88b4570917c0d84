namespace Skirmora.UI;

/// <summary>Shows the chests that the player can open after the battle, and a button to leave the battle and open them now.</summary>
public sealed class UICollectedChests : Widget
{
    /// <summary>The goal that introduces newcomers to chests. In a guided battle, the chests are hidden until the player gets this goal.</summary>
    const string FirstChestMission = "11";

    const float FlightSeconds = 0.5f;

    static readonly Color Empty = Color.Black.WithAlpha(0.45f);

    readonly Grid cards = new() { Anchor = Spot.Top, Place = new(0, -33), Spacing = new(8, 0) };
    readonly Caption textTitle = new("", 24) { Anchor = Spot.Bottom, Place = new(0, 6), Size = new(250, 30) };
    readonly RoundButton openCardsButton = new("yellow", "mark/right") { Anchor = Spot.Left, Pivot = Spot.Right, Place = new(-6, 0), Size = new(72, 72) };

    /// <summary>Whether a contest is running. The button is hidden then, so that nobody leaves by mistake.</summary>
    bool isContest;

    /// <summary>Whether the player can leave the battle now.</summary>
    public bool MayLeave
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            ShowButton();
        }
    } = true;

    static int Amount => Math.Min(TreasureChestController.Instance?.GetNumberOfUnlockedChests() ?? 0, TreasureSkillCard.MostChests);

    protected override Element Compose()
    {
        for (var i = 0; i < TreasureSkillCard.MostChests; i++)
            cards.Children.Add(new Image(Signs.Chest) { Size = new(52, 43) });
        openCardsButton.OnClick = ActionLeaveGame;
        return new Image("panel/night") { Size = new(270, 92), Children = { cards, textTitle, openCardsButton } };
    }

    protected override void Created()
    {
        HearWhenOn(TreasureSkillCard.OnTreasureSkillCardConquered, HandleOnTreasureSkillCardConquered);
        HearWhenOn(MissionController.OnMissionCreated, HandleOnMissionCreated);
        HearWhenOn(LiveMissionController.OnLiveMissionStarted, _ => SetContest(true));
        HearWhenOn(LiveMissionController.OnLiveMissionFinished, (_, _) => SetContest(false));
        HearWhenOn(Texts.OnLanguageChanged, Show);
    }

    protected override void Activated()
    {
        Element.Alpha = MatchRules.Now.IsWholeRound ? 1 : 0;
        isContest = LiveMissionController.Instance is { CurrentLiveMission: not null };
        Show();
    }

    void SetContest(bool isRunning)
    {
        isContest = isRunning;
        ShowButton();
    }

    void HandleOnMissionCreated(Mission mission)
    {
        if (mission.MissionID == FirstChestMission)
            After(1, () => Element.Alpha = 1);
    }

    void Show()
    {
        for (var i = 0; i < cards.Children.Count; i++)
            ((Image)cards.Children[i]).Color = i < Amount ? Color.White : Empty;
        textTitle.Text = Amount == TreasureSkillCard.MostChests
            ? Texts.Get("CollectedChest.Max")
            : Texts.Get("CollectedChest.Title").Replace("[amount]", Phrase.Of($"{Amount}/{TreasureSkillCard.MostChests}"));
        ShowButton();
    }

    void ShowButton() => openCardsButton.IsActiveSelf = Amount > 0 && !isContest && MayLeave && MatchRules.Now.MayLeave;

    /// <summary>Shows a chest flying from where it was won to its slot. The player already owns it.</summary>
    void HandleOnTreasureSkillCardConquered(Vector3 position)
    {
        if (Amount == 0)
            return;
        if (Camera.Main is not { } camera || Element.GetInParents<Canvas>() is not { } canvas)
        {
            Show();
            return;
        }
        var place = (Image)cards.Children[Amount - 1];
        var start = canvas.ToPoint(camera.ToScreen(position));
        var chest = new Image(Signs.Chest) { Size = place.Size, Position = new(start.X, 0, start.Y) };
        canvas.Children.Add(chest);
        chest.MoveInBow(place.Position, FlightSeconds, 0.3f).Eased(Ease.InOutSine).OnEnd(() =>
        {
            chest.Destroy();
            Show();
            place.PunchScale(0.4f, 0.4f);
            textTitle.PunchScale(0.2f, 0.5f);
        });
    }

    static void ActionLeaveGame()
    {
        AnalyticsController.Instance?.LogEvent("LeaveMatchWithOpenCardsButton", ("CardCount", $"{Amount}"));
        GuiGame.Instance?.Leave();
    }
}
