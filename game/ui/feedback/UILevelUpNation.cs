namespace Skirmora.UI.Feedback;

/// <summary>Celebrates a new level, and shows what the forge can do from now on.</summary>
public sealed class UILevelUpNation : UIFeedbackPanelBase
{
    const float SecondsToClose = 0.5f;

    readonly Image shine = new("shine") { Size = new(620, 620) };
    readonly Caption level = new("", 84) { Size = new(130, 100) };
    readonly Image badge;
    readonly Label textDesc = new() { Place = new(0, -136), Size = new(820, 50), FontSize = 38, Color = Tone.Ink };
    readonly Image imageUpgrade = new() { Size = new(60, 60), Place = new(0, 4) };
    readonly Image coin = new() { Anchor = Spot.Left, Place = new(22, 0), Size = new(124, 124) };
    readonly Label textUpgradeRibbonTitle = Line(52, 26, 32), textUpgradeDesc = Line(-42, 27, 66);
    readonly Caption textUpgradeName = new("", 42) { Anchor = Spot.Left, Align = Spot.Left, Place = new(160, 16), Size = new(600, 50) };
    readonly Image upgradeBlock;

    /// <summary>Lies on the parchment, so that nothing shines over the title.</summary>
    readonly Element celebration;
    Panel? window;

    public UILevelUpNation()
    {
        badge = new("level") { Size = new(210, 210), Children = { level } };
        celebration = new() { Children = { shine, badge, textDesc } };
        coin.Children.Add(imageUpgrade);
        upgradeBlock = new("panel/slot")
        {
            Place = new(0, -146),
            Size = new(800, 166),
            Children = { coin, textUpgradeRibbonTitle, textUpgradeName, textUpgradeDesc },
        };
    }

    public static Signal OnLevelUpNationClosed { get; } = new();

    static Label Line(float y, float size, float height) => new()
    {
        Anchor = Spot.Left,
        Align = Spot.Left,
        Place = new(160, y),
        Size = new(616, height),
        FontSize = size,
        Color = Tone.Ink,
        Wraps = true,
    };

    protected override Element ComposeWindow()
    {
        var next = new TextButton("green") { Anchor = Spot.Bottom, Place = new(0, Panel.Foot), Size = new(400, 108), OnClick = ActionClose, Confirms = true };
        next.Caption.Says("Button.Continue");
        window = new() { Size = new(1000, 800), Children = { upgradeBlock, next } };
        window.Sheet.Children.Add(celebration);
        return window;
    }

    protected override void Activated()
    {
        base.Activated();
        AudioLocator.GetAudio().PlaySound(SoundId.Achievement);
        InitLevelUpScreen();
        badge.ScaleTo(1, 0.5f).Eased(Ease.OutBack).After(DelayOpen);
        badge.LocalScale = Vector3.Zero;
        shine.TurnTo(360, 40).Eased(Ease.Linear).Repeat();
        AudioLocator.GetAudio().PlaySound(SoundId.UpgradeUnlocked);
    }

    protected override void Deactivated()
    {
        base.Deactivated();
        CancelAll();
        badge.StopTweens();
        shine.StopTweens();
    }

    void InitLevelUpScreen()
    {
        level.Text = $"{Level.PlayerLevel}";
        window!.Title.Text = Texts.Get("LevelUp.Nation.Title").Replace("[LV]", level.Text);
        textDesc.Text = Texts.Get("LevelUp.Nation.Desc").Replace("[LV]", level.Text);
        var upgrade = UpgradeController.Instance?.GetUpgradeByLevel(Level.PlayerLevel);
        upgradeBlock.IsActiveSelf = upgrade != null;
        window.Size = new(1000, upgrade == null ? 620 : 800);
        celebration.Place = new(0, upgrade == null ? 92 : 144);
        if (upgrade != null)
            SetUpgrade(upgrade);
    }

    void SetUpgrade(ArmyUpgrade upgrade)
    {
        coin.Picture = UpgradeTexts.CoinOf(upgrade.UpgradeCategory);
        imageUpgrade.Picture = upgrade.Picture;
        textUpgradeRibbonTitle.Text = Texts.Get("LevelUp.Unlocked");
        textUpgradeName.Text = Texts.Get(upgrade.Title);
        textUpgradeDesc.Text = Texts.Get(upgrade.Description);
    }

    public override void ActionClose()
    {
        if (!IsShown)
            return;
        GoWindow.ScaleTo(0, SecondsToClose).Eased(Ease.InBack);
        Cancel(Close);
        After(SecondsToClose, Close);
    }

    void Close()
    {
        base.ActionClose();
        OnLevelUpNationClosed.Raise();
    }
}
