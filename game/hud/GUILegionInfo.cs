using Skirmora.SwarmLogic;

namespace Skirmora.UI;

/// <summary>The soldiers of the player's army, beside one of them in the army's colour, and how many it could have.</summary>
public sealed class GUILegionInfo : Component
{
    const float FillTime = 1;

    static readonly Picture FillNormal = Pictures.Find("bar/blue"), FillAdd = Pictures.Find("bar/green"), FillReduce = Pictures.Find("bar/red");

    readonly Image soldier = new() { Anchor = Spot.Left, Place = new(10, 6), Size = new(58, 58), Fill = 0 };
    readonly Caption armySizeText = new("", 42) { Place = new(26, 11), Size = new(92, 48) };
    readonly Image oldSizeImage = new() { Stretch = Vector2.One, Fill = 0 };
    readonly Image currentSizeImage = new() { Stretch = Vector2.One, Fill = 0, Picture = FillNormal };

    public static Element Build()
    {
        var info = new GUILegionInfo();
        return new Image("panel/night")
        {
            Size = new(190, 78),
            Children =
            {
                info.soldier,
                info.armySizeText,
                new Image("bar/back") { Anchor = Spot.Bottom, Place = new(26, 9), Size = new(96, 18), Children = { info.oldSizeImage, info.currentSizeImage } },
            },
            Components = { info },
        };
    }

    protected override void Activated()
    {
        SwarmGroupController.OnSwarmGroupSizeChanged += HandleOnSwarmGroupSizeChanged;
        if (SwarmGroupController.Instance is { } army)
            HandleOnSwarmGroupSizeChanged(army.GetGroupBoidCount(), army.GetGroupBoidCount());
    }

    protected override void Deactivated() => SwarmGroupController.OnSwarmGroupSizeChanged -= HandleOnSwarmGroupSizeChanged;

    void HandleOnSwarmGroupSizeChanged(int oldAmount, int newAmount)
    {
        soldier.Fill = 1;
        soldier.Picture = SwarmGroupController.Instance?.SoldierFigure.Frames("idle")[Figure.FacingOf(135)][0];
        armySizeText.Text = newAmount.ToString();
        float most = Balancing.Instance.MaxBoidAmount;
        // The bar behind shows the change: what has come, or what is gone.
        (oldSizeImage.Picture, oldSizeImage.Fill) = newAmount < oldAmount ? (FillReduce, oldAmount / most) : (FillAdd, newAmount / most);
        currentSizeImage.StopTweens();
        currentSizeImage.Fill = Math.Min(oldAmount, newAmount) / most;
        currentSizeImage.FillTo(newAmount / most, FillTime);
    }
}
