namespace Skirmora.UI;

/// <summary>A badge on a menu button, which shows that something is new or in progress there.</summary>
public abstract class GuiUpgradeIndicator : Widget
{
    readonly Image upgradeNewImage = new("badge/red") { Stretch = Vector2.One, IsActiveSelf = false };
    readonly Image upgradeOngoingImage = new("badge/blue") { Stretch = Vector2.One, IsActiveSelf = false };

    protected override Element Compose()
    {
        upgradeNewImage.Children.Add(new Caption("!", 36) { Stretch = Vector2.One, Place = new(0, 2) });
        upgradeOngoingImage.Children.Add(new Image("icon/hourglass-done") { Stretch = new(0.66f) });
        return new("indicator") { Anchor = Spot.TopRight, Pivot = Spot.Middle, Place = new(-34, -12), Size = new(54), Children = { upgradeNewImage, upgradeOngoingImage } };
    }

    protected void EnableOnUpgradeIndicator() => Show(upgradeOngoingImage);

    protected void EnableNewUpgradeIndicator() => Show(upgradeNewImage);

    protected void DisableIndicators() => Show(null);

    /// <summary>Shows one badge and hides the other; null hides both.</summary>
    void Show(Image? badge)
    {
        foreach (var known in (Image[])[upgradeNewImage, upgradeOngoingImage])
        {
            if (known == badge && !known.IsActiveSelf)
                known.ScaleTo(1.12f, 0.6f).Eased(Ease.InOutSine).ThereAndBack(Tween.Forever);
            else if (known != badge)
                known.StopTweens();
            known.IsActiveSelf = known == badge;
        }
    }
}
