namespace Skirmora.UI;

/// <summary>A bottle with the number of the player's potions. It appears briefly beside the purses when the player gets new ones.</summary>
public sealed class TriggerTopBarPotionAnimation : Widget
{
    const float FadeTime = 0.25f, Shown = 1.6f;

    readonly Caption amount = new("", 30) { Anchor = Spot.BottomRight, Pivot = Spot.Middle, Place = new(-6, 8), Size = new(70, 36) };

    protected override Element Compose() => new Image(Signs.Potion)
    {
        Size = new(72, 72),
        Alpha = 0,
        Children = { amount },
        Components = { new UiTweenTarget(TweenTargetType.Potion) },
    };

    protected override void Activated()
    {
        Element.Alpha = 0;
        Hear(BuffController.OnPotionAddToInventory, HandleOnPotionAddToInventory);
    }

    void HandleOnPotionAddToInventory()
    {
        amount.Text = Phrase.Of($"{BuffController.Instance!.GetPlayerPotionInventoryList().Sum(potion => potion.Amount)}");
        Element.StopTweens();
        (Element.Alpha, Element.LocalScale) = (1, Vector3.One);
        Element.PunchScale(0.35f, 0.4f);
        Element.FadeTo(0, FadeTime).After(Shown);
    }
}
