namespace Skirmora.UI;

/// <summary>The player's gold.</summary>
public sealed class UIGold() : UICurrency(RewardType.Gold)
{
    protected override void Activated()
    {
        base.Activated();
        Follow(CurrencyGold.OnPlayerGoldChanged, CurrencyGold.OnPlayerNotEnoughGold, () => CurrencyGold.Gold);
    }

    public override void ActionOnClick() =>
        MainUIController.Instance?.OpenScreen(GameScreen.Shop, Enums.IabShopType.Currency, Enums.IABCategory.Goldpack);
}
