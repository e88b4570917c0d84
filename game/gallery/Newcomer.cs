namespace Skirmora;

/// <summary>Plays the tutorial automatically with simulated mouse and key presses, like a player who follows all instructions.</summary>
/// <param name="lastDialog">The dialog at which to stop; 0 to continue to the end.</param>
/// <param name="reads">Whether to close the last dialog, too, before stopping.</param>
public sealed class Newcomer(int lastDialog = 0, bool reads = false) : Component
{
    /// <summary>The seconds between two actions.</summary>
    const float Pace = 0.4f;

    /// <summary>The maximum distance, in pixels, between the army and the point to which it is sent.</summary>
    const float Step = 160;

    /// <summary>The numbers of the dialogs that have opened so far.</summary>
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
            // This is where to stop, so only move the mouse. That makes the game arrange all controls, even if nothing has been drawn yet.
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

    /// <summary>Clicks a usable button with a price, or presses Enter if the window has no prices.</summary>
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

    /// <summary>Sends the army towards the nearest weaker enemy. If there is none, sends it to the quest's treasure or across the island.</summary>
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
