namespace Skirmora.UI;

/// <summary>A chest that hops on a button as long as one can be opened behind it.</summary>
public sealed class UITreasureIndicator : Widget
{
    readonly Image treasureIndicator = new("chest/closed") { Anchor = Spot.TopRight, Pivot = Spot.Middle, Size = new(66, 66), IsActiveSelf = false };

    protected override Element Compose() => new() { Stretch = Vector2.One, Children = { treasureIndicator } };

    protected override void Activated()
    {
        Hear(SaveController.OnSaveGameLoaded, Show);
        Show();
    }

    void Show() => SetIndicator(TreasureChestController.Instance?.IsAnyChestReady() == true);

    public void SetIndicator(bool toActive)
    {
        treasureIndicator.StopTweens();
        (treasureIndicator.IsActiveSelf, treasureIndicator.Place) = (toActive, Vector2.Zero);
        if (toActive)
            treasureIndicator.MoveTo(new Vector2(0, 14), 0.35f).Eased(Ease.OutQuad).ThereAndBack(Tween.Forever);
    }
}
