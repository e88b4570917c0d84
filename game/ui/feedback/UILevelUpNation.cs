namespace Skirmora.UI.Feedback;

/// <summary>
/// Celebrates a new level, and shows the upgrade that it unlocks in the forge. Passing the last level gets its own, special celebration.
/// </summary>
public sealed class UILevelUpNation : UIFeedbackPanelBase
{
    const float SecondsToClose = 0.5f;

    readonly Image shine = new("shine") { Size = new(620, 620) };

    /// <summary>The player's avatar in its ring, with the new level.</summary>
    readonly UIPrestigeLevel rank = new() { Element = { Place = new(0, 26) } };
    readonly Label textDesc = new() { FontSize = 38, Color = Tone.Ink, Wraps = true };
    readonly Image imageUpgrade = new() { Size = new(60, 60), Place = new(0, 4) };
    readonly Image coin = new() { Anchor = Spot.Left, Place = new(22, 0), Size = new(124, 124) };
    readonly Label textUpgradeRibbonTitle = Line(52, 26, 32), textUpgradeDesc = Line(-42, 27, 66);
    readonly Caption textUpgradeName = new("", 42) { Anchor = Spot.Left, Align = Spot.Left, Place = new(160, 16), Size = new(600, 50) };
    readonly Image upgradeBlock;

    /// <summary>Placed on the parchment, so that the rays of light stay below the title.</summary>
    readonly Element celebration;
    Panel? window;
    bool isHonour;

    public UILevelUpNation()
    {
        celebration = new() { Children = { shine, rank, textDesc } };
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

    /// <param name="isHonour">Whether the player has passed the last level. Levels then start over at 1, and everything else is kept.</param>
    public void Open(bool isHonour) => (this.isHonour, IsShown) = (isHonour, true);

    protected override void Activated()
    {
        base.Activated();
        AudioLocator.GetAudio().PlaySound(SoundId.Achievement);
        InitLevelUpScreen();
        rank.Element.ScaleTo(1.3f, 0.5f).Eased(Ease.OutBack).After(DelayOpen);
        rank.Element.LocalScale = Vector3.Zero;
        shine.TurnTo(360, 40).Eased(Ease.Linear).Repeat();
        AudioLocator.GetAudio().PlaySound(SoundId.UpgradeUnlocked);
    }

    protected override void Deactivated()
    {
        base.Deactivated();
        CancelAll();
        rank.Element.StopTweens();
        shine.StopTweens();
    }

    void InitLevelUpScreen()
    {
        var level = Phrase.Of($"{Level.PlayerLevel}");
        var key = isHonour ? "LevelUp.Honour" : "LevelUp.Nation";
        window!.Title.Text = Texts.Get($"{key}.Title").Replace("[LV]", level);
        textDesc.Text = Texts.Get($"{key}.Desc").Replace("[LV]", level);
        textDesc.Place = new(0, isHonour ? -210 : -136);
        textDesc.Size = new(820, isHonour ? 170 : 50);
        // Levels that the player reached before starting over count, too: a player who is back at level 1 already has all upgrades.
        var upgrade = UpgradeController.Instance?.GetUpgradeByLevel(Level.LevelOfAllRounds);
        upgradeBlock.IsActiveSelf = upgrade != null;
        var isTall = isHonour || upgrade != null;
        window.Size = new(1000, isTall ? 800 : 620);
        celebration.Place = new(0, isTall ? 144 : 92);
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
