namespace Skirmora.UI;

/// <summary>Warns the player before a battle that the army lacks something, and shows where to get it.</summary>
public sealed class UINotFullyEquiped : UIFeedbackPanelBase
{
    const float SecondsBeforeBattle = 0.4f;

    readonly Switch never = new();
    Question? window;
    TextButton? get;
    GameScreen goToScreen;

    protected override Element ComposeWindow()
    {
        window = new("Panel.NotEquipped", new Image("portrait/soldier/worried") { Size = new(190, 190) });
        var question = new Label
        {
            Size = new(420, 50),
            FontSize = 32,
            Color = Tone.Ink,
            Align = Spot.Left,
        }.Says("Panel.NotEquipped.Never");
        never.OnChange = DontAskAgainToogle;
        window.Text.Place += new Vector2(0, 36);
        window.Children.Add(new Grid { Place = new(110, -100), Spacing = new(20, 0), Children = { never, question } });
        window.Offer("red", "Button.WithoutIt", ActionPlay);
        get = window.Offer("green", "Button.Equip", ActionEquip);
        return window;
    }

    public override bool InitScreen(object? param, object? param2)
    {
        if (param is not GameScreen screen)
            return false;
        goToScreen = screen;
        return true;
    }

    protected override void Activated()
    {
        base.Activated();
        window!.Text.Text = Texts.Get($"Panel.NotEquipped.{(goToScreen is GameScreen.Hero or GameScreen.TreasureChamber ? goToScreen : GameScreen.SkillCardMenu)}");
        get!.Caption.Says(goToScreen == GameScreen.TreasureChamber ? "Button.Open" : "Button.Equip");
        never.IsOn = !Settings.Bool("EquipCheckEnabled", missing: true);
    }

    /// <summary>Closes the window and starts the battle a moment later.</summary>
    public void ActionPlay()
    {
        ActionClose();
        After(SecondsBeforeBattle, GoOn);
    }

    static void GoOn() => NetworkController.Instance?.StartBattle();

    public void ActionEquip()
    {
        MainUIController.Instance?.OpenScreen(goToScreen);
        ActionClose();
    }

    public static void DontAskAgainToogle(bool isChecked) => Settings.SetBool("EquipCheckEnabled", !isChecked);
}
