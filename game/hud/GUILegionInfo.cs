namespace Skirmora.UI;

/// <summary>The size of the player's army and its maximum, beside a soldier in the army's colour.</summary>
public sealed class GUILegionInfo : Widget
{
    const float FillTime = 1;

    static readonly Color FillNormal = Color.Of(0x4FB4F0), FillAdd = Color.Of(0x9BF03C), FillReduce = Color.Of(0xFF5A46);

    readonly Image soldier = new() { Anchor = Spot.Left, Place = new(10, 6), Size = new(58, 58) };
    readonly Caption armySizeText = new("0", 46) { Place = new(26, 7), Size = new(100, 50) };
    readonly Image oldSizeImage = new() { Stretch = Vector2.One, Fill = 0 };
    readonly Image currentSizeImage = new() { Stretch = Vector2.One, Fill = 0, Color = FillNormal };

    protected override Element Compose() => new Image("panel/night")
    {
        Size = new(190, 78),
        Children =
        {
            soldier,
            armySizeText,
            new Track { Children = { oldSizeImage, currentSizeImage } },
        },
    };

    protected override void Created() => HearWhenOn(SwarmGroupController.OnSwarmGroupSizeChanged, HandleOnSwarmGroupSizeChanged);

    protected override void Activated()
    {
        soldier.Picture = PlayerColors.SoldierOf(PlayerColors.OwnColorId).Portrait;
        if (SwarmGroupController.Instance is { } army)
            Show(army.GetGroupBoidCount(), army.GetGroupBoidCount());
    }

    void HandleOnSwarmGroupSizeChanged(int oldAmount, int newAmount)
    {
        // The count is reported even when it hasn't changed. That must not interrupt the animation of the last change.
        if (oldAmount != newAmount)
            Show(oldAmount, newAmount);
    }

    void Show(int oldAmount, int newAmount)
    {
        armySizeText.Text = Phrase.Of($"{newAmount}");
        float most = Balancing.Instance.MaxBoidAmount;
        // The bar behind shows the soldiers who have just joined or been lost.
        (oldSizeImage.Color, oldSizeImage.Fill) = newAmount < oldAmount ? (FillReduce, oldAmount / most) : (FillAdd, newAmount / most);
        currentSizeImage.StopTweens();
        currentSizeImage.Fill = oldAmount / most;
        currentSizeImage.FillTo(newAmount / most, FillTime);
    }
}
