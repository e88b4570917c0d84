using Reason = Skirmora.UpgradeSystem.UpgradeOffer.Reason;

namespace Skirmora.UI;

/// <summary>The button for an upgrade in its tree, with the number of levels and whether it is new, locked or in progress.</summary>
public sealed class GuiUpgradeSelector : Widget
{
    const float SecondsOfUnlock = 0.5f;

    static readonly Color Resting = Color.Of(0xB0A8A4);
    static readonly Vector2 LockPlace = new(-22, 16);

    readonly Image chosen = new("upgrade/ring/chosen") { Size = new(160, 160), IsActiveSelf = false };
    readonly Image icon = new() { Size = new(62, 62), Place = new(0, 4) };
    readonly Image ring = new() { Stretch = Vector2.One };
    readonly Image progress = new("upgrade/ring/work") { Stretch = Vector2.One, FillWay = FillWay.Clockwise };
    readonly Image locked = new("icon/lock") { Anchor = Spot.Bottom, Pivot = Spot.Middle, Place = LockPlace, Size = new(38, 38) };
    readonly Image newBadge = new("badge/red") { Anchor = Spot.TopRight, Pivot = Spot.Middle, Place = new(-20, -20), Size = new(44, 44) };
    readonly Image sign = new() { Anchor = Spot.TopRight, Pivot = Spot.Middle, Place = new(-20, -20), Size = new(44, 44) };
    readonly Caption text = new("", 30) { Anchor = Spot.Bottom, Pivot = Spot.Middle, Place = new(0, 14), Size = new(90, 36) };
    readonly Button button = new();
    bool isUnlocking;

    public ArmyUpgrade? Upgrade
    {
        get;
        set
        {
            field = value;
            button.IsActiveSelf = value != null;
            Show();
        }
    }

    protected override Element Compose()
    {
        button.Size = new(128, 128);
        button.OnClick = () => GuiForgeMenu.Instance?.SelectUpgrade(Upgrade!);
        newBadge.Children.Add(new Caption("!", 34) { Stretch = Vector2.One, Place = new(0, 2) });
        foreach (var part in (Element[])[icon, ring, progress, locked, newBadge, sign, text])
            button.Children.Add(part);
        return new("upgrade") { Size = button.Size, Children = { chosen, button } };
    }

    protected override void Activated()
    {
        Hear(GuiForgeMenu.OnSelectUpgrade, HandleOnSelectUpgrade);
        Hear(UpgradeController.OnUpgradeStarted, Show);
        Hear(UpgradeController.OnUpgradeFinished, HandleOnUpgradeFinished);
        Hear(UpgradeController.OnUpgrade, HandleOnUpgrade);
        Hear(ArmyUpgrade.OnArmyUpgradeUnlocked, Show);
        Hear(ArmyUpgrade.OnArmyUpgradeValueChanged, Show);
        Show();
    }

    protected override void Deactivated()
    {
        button.CompleteTweens();
        locked.CompleteTweens();
    }

    void HandleOnSelectUpgrade(Upgrade upgrade)
    {
        var isChosen = upgrade == Upgrade;
        if (isChosen && !chosen.IsActiveSelf)
            chosen.PopUp();
        chosen.IsActiveSelf = isChosen;
        newBadge.IsActiveSelf = Upgrade is { IsNew: true };
    }

    void HandleOnUpgrade(int nation, int id, float share, TimeSpan left)
    {
        if (Upgrade?.ID == id)
            progress.Fill = share;
    }

    void HandleOnUpgradeFinished(int nation, int id)
    {
        if (Upgrade?.ID != id)
            return;
        button.CompleteTweens();
        button.PunchScale(0.3f, 0.5f, vibrato: 4);
    }

    void Show()
    {
        if (Upgrade is not { } upgrade || UpgradeController.Instance is not { } forge)
            return;
        var why = forge.GetOffer(upgrade).Why;
        var isResting = why is Reason.Locked or Reason.NeedsAnother;
        button.Picture = isResting ? Pictures.Find("upgrade/coin/grey") : UpgradeTexts.CoinOf(upgrade.UpgradeCategory);
        icon.Picture = upgrade.Picture;
        icon.Color = isResting ? Resting : Color.White;
        ring.IsActiveSelf = why is Reason.Rented or Reason.Owned;
        ring.Picture = Pictures.Find(why == Reason.Rented ? "upgrade/ring/silver" : "upgrade/ring/gold");
        progress.IsActiveSelf = why == Reason.UnderWay;
        progress.Fill = forge.GetProgress();
        if (why != Reason.Locked && !upgrade.HasSeenUnlock && IsOn)
            StartUnlock(upgrade);
        locked.IsActiveSelf = isUnlocking || why == Reason.Locked;
        sign.IsActiveSelf = why is Reason.Rented or Reason.UnderWay;
        sign.Picture = Pictures.Find(why == Reason.Rented ? Signs.Battle : "icon/hourglass-done");
        newBadge.IsActiveSelf = upgrade.IsNew && !sign.IsActiveSelf;
        text.Text = why == Reason.Locked ? Phrase.Of($"{upgrade.UnlockLevel}") : Phrase.Of($"{upgrade.GetSubUpgradesCount()}/{upgrade.GetSubUpgradeCount()}");
        text.Place = new(why == Reason.Locked ? 16 : 0, 14);
        // Otherwise the falling lock would cover the number.
        text.IsActiveSelf = !isUnlocking;
    }

    /// <summary>Plays the animation of the lock falling off, which is only shown once.</summary>
    void StartUnlock(ArmyUpgrade upgrade)
    {
        upgrade.HasSeenUnlock = isUnlocking = true;
        locked.MoveTo(LockPlace - new Vector2(0, 70), SecondsOfUnlock).Eased(Ease.InBack).After(SecondsOfUnlock);
        locked.FadeTo(0, SecondsOfUnlock).Eased(Ease.InQuad).After(SecondsOfUnlock).OnEnd(() =>
        {
            isUnlocking = false;
            (locked.Place, locked.Alpha) = (LockPlace, 1);
            Show();
        });
    }
}
