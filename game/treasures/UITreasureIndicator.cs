namespace Skirmora.UI;

/// <summary>A red badge that bounces on a button while there are chests to open.</summary>
public sealed class UITreasureIndicator : Widget
{
    static readonly Vector2 Corner = new(52, -12);

    readonly Image treasureIndicator = new("badge/red")
    {
        Anchor = Spot.Top,
        Pivot = Spot.Middle,
        Place = Corner,
        Size = new(54, 54),
        IsActiveSelf = false,
        Children = { new Caption("!", 34) { Stretch = Vector2.One, Size = new(-12, -8), Place = new(0, 3) } },
    };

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
        (treasureIndicator.IsActiveSelf, treasureIndicator.Place) = (toActive, Corner);
        if (toActive)
            treasureIndicator.MoveTo(Corner + new Vector2(0, 12), 0.35f).Eased(Ease.OutQuad).ThereAndBack(Tween.Forever);
    }
}
