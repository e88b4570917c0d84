using PotionInventoryInfo = Skirmora.BuffController.PotionInventoryInfo;

namespace Skirmora.UI;

/// <summary>A slot in the row of potions, with one kind of potion or the option to drink none.</summary>
sealed class GuiPotionButton : Element
{
    /// <param name="isFree">Whether the slot is empty and can't be selected.</param>
    public GuiPotionButton(PotionInventoryInfo? potion, bool isFree = false)
    {
        IsFree = isFree;
        Size = new(112, 112);
        (PotionId, Amount) = (potion?.Id ?? 0, potion?.Amount ?? 0);
        if (isFree)
            return;
        if (potion is not { } held)
        {
            Children.Add(new Image("card/disc") { Size = new(92, 92), Children = { new Image("mark/cross") { Size = new(40, 40), Alpha = 0.35f } } });
            return;
        }
        Children.Add(new Image { Picture = SpritePool.Instance.GetPotionSprite(held.Type), Size = new(112, 112) });
        Children.Add(new Image("badge/blue")
        {
            Anchor = Spot.TopRight,
            Pivot = Spot.Middle,
            Place = new(-14, -14),
            Size = new(42, 42),
            Children = { new Caption(Phrase.Of($"{held.Amount}"), 25) { Stretch = Vector2.One, Size = new(-6, -6), Place = new(0, 2) } },
        });
    }

    /// <summary>The potion's id; 0 for none.</summary>
    public int PotionId { get; }
    [Unused] public int Amount { get; }
    public bool IsFree { get; }
}
