namespace Skirmora;

/// <summary>Plays the tutorial like somebody who does as they are told, with mouse and keys.</summary>
/// <param name="lastDialog">Stops at this dialog; 0 to play on.</param>
/// <param name="reads">Whether to close that dialog, too, and then ignore what it asks for.</param>
public sealed class Newcomer(int lastDialog = 0, bool reads = false) : Component
{
    /// <summary>Seconds between a newcomer's actions.</summary>
    const float Pace = 0.4f;

    /// <summary>Pixels from the middle of the screen to where the player clicks to walk.</summary>
    const float Step = 160;

    /// <summary>The dialogs that were said so far.</summary>
    public List<int> Heard { get; } = [];

    protected override void Activated()
    {
        Hear(CharacterDialog.OnTutorialDialogOpened, Heard.Add);
        Every(Pace, Act, Pace);
    }

    void Act()
    {
        var isThere = lastDialog > 0 && Heard.Contains(lastDialog);
        if (isThere && !(reads && CharacterDialog.Instance is { IsDialogOpen: true } last && last.CurrentDialogIndex == lastDialog))
        {
            // If nothing is drawn yet, only a mouse makes all controls take their places.
            Input.Move(Vector2.One);
            return;
        }
        if (CharacterDialog.Instance is { IsDialogOpen: true })
            Press(Key.Enter);
        else if (UIFeedbackController.Instance is { CurrentFeedbackScreen: FeedbackScreen.PlayerName })
        {
            Input.Type("Ragnhild");
            Press(Key.Enter);
        }
        else if (TutorialGuide.Wanted is { } wanted)
            Click(wanted);
        else if (UIFeedbackController.Instance is { IsAnyFeedbackScreenOpen: true } panels)
            Answer(panels);
        else if (TutorialController.Step == 2)
            Walk();
    }

    /// <summary>Presses the green button, or one that has a price.</summary>
    static void Answer(UIFeedbackController panels)
    {
        if (panels.Element.GetInChildren<PriceButton>() is { } price && panels.CurrentFeedbackScreen != FeedbackScreen.ScoreReward)
        {
            var buttons = new List<PriceButton>();
            panels.Element.CollectInChildren(buttons);
            if (buttons.Find(static button => button.IsUsable) is { } usable)
                Click(usable.Element);
        }
        else
            Press(Key.Enter);
    }

    /// <summary>Walks to the goal.</summary>
    static void Walk()
    {
        if (SwarmGroupController.Instance is not { } own || Camera.Main is not { } camera)
            return;
        var enemies = SwarmsController.Instance!.GetAllSwarmGroups().Where(army => army != own && army.IsAlive() && army.GetGroupBoidCount() < own.GetGroupBoidCount());
        var goal = enemies.MinBy(army => Vector3.Distance(army.GroupCenter, own.GroupCenter))?.GroupCenter
            ?? (MissionController.Instance?.GetCurrentMission()?.MissionTarget == MissionTarget.Treasure ? SceneObject.Find("card-treasure")?.Position : null)
            ?? own.GroupCenter with { X = own.GroupCenter.X > 0 ? -60 : 60 };
        var at = camera.ToScreen(own.GroupCenter);
        var way = camera.ToScreen(goal) - at;
        var pixel = way.Length() > Step ? at + Vector2.Normalize(way) * Step : at + way;
        Input.Press(pixel);
        Input.Release(pixel);
    }

    static void Press(Key key)
    {
        Input.Press(key);
        Input.Release(key);
    }

    static void Click(Element element)
    {
        var pixel = element.GetInParents<Canvas>()!.ToPixel(element.PointAt(Spot.Middle));
        Input.Press(pixel);
        Input.Release(pixel);
    }
}
