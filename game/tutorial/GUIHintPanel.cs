namespace Skirmora.UI;

/// <summary>Explains a rule of the battle to a new player. The armies stand still until it is closed.</summary>
public sealed class GUIHintPanel : Widget
{
    const float ShowTime = 0.4f, CloseTime = 1;

    readonly Panel window = new() { Size = new(960, 500) };
    readonly Grid contentHintAttack = Row(), contentHintEnergy = Row();
    readonly SwarmStrength larger = new();
    Enums.HintType currentHint;

    public static Signal<Enums.HintType> OnHintPanelClosed { get; } = new();

    public TextButton ContinueButton { get; } = new("green") { Anchor = Spot.Bottom, Place = new(0, Panel.Foot), Confirms = true };

    static Grid Row() => new() { Spacing = new(20, 0), Place = new(0, 38) };

    protected override Element Compose()
    {
        var smaller = new SwarmStrength();
        smaller.SetThreat(ownLevel: 4);
        Add(contentHintAttack, BigFigure.Army("blue", 3), larger, new Image(Signs.Battle) { Size = new(104, 104) }, smaller, BigFigure.Army("red/mirrored", 1));
        Add(contentHintEnergy, BigFigure.Army("free", 3), new Image("mark/right") { Size = new(72, 72) }, BigFigure.Army("blue", 3));
        ContinueButton.OnClick = CloseHint;
        ContinueButton.Caption.Says("Button.Continue");
        window.Children.Add(contentHintAttack);
        window.Children.Add(contentHintEnergy);
        window.Children.Add(ContinueButton);
        return new("hint") { Stretch = Vector2.One, Children = { window } };
    }

    static void Add(Grid row, params ReadOnlySpan<Element> elements)
    {
        foreach (var element in elements)
            row.Children.Add(element);
    }

    protected override void Activated()
    {
        currentHint = TutorialController.Instance?.GetCurrentHint() ?? Enums.HintType.None;
        if (currentHint == Enums.HintType.None)
        {
            Close();
            return;
        }
        contentHintAttack.IsActiveSelf = currentHint == Enums.HintType.Attack;
        contentHintEnergy.IsActiveSelf = currentHint == Enums.HintType.Energy;
        window.Title.Text = Texts.Get(currentHint == Enums.HintType.Attack ? "Tutorial.Hint.Strength.Header" : "Tutorial.Hint.Energy.Header");
        ContinueButton.IsUsable = true;
        // The larger army in the picture is as large as the player's army is now.
        var soldiers = SwarmGroupController.Instance?.GetGroupBoidCount() ?? Balancing.Instance.MaxCollectableBoids[3];
        larger.SetSwarmStrength(soldiers, SwarmStrength.SwarmStrengthChangeType.None);
        window.LocalScale = Vector3.Zero;
        window.ScaleTo(1, ShowTime).Eased(Ease.OutBack);
    }

    public void CloseHint()
    {
        if (IsPending(Close))
            return;
        ContinueButton.IsUsable = false;
        window.StopTweens();
        window.ScaleTo(0, CloseTime / 3).Eased(Ease.InBack);
        After(CloseTime, Close);
    }

    public void Close()
    {
        IsShown = false;
        SwarmsController.Instance?.FrezzeSwarms(false);
        OnHintPanelClosed.Raise(currentHint);
    }
}
