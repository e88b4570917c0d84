namespace Skirmora.UI;

/// <summary>The player's rubies.</summary>
public sealed class UIRubies() : UICurrency(RewardType.Rubies)
{
    protected override void Activated()
    {
        base.Activated();
        Follow(CurrencyRuby.OnPlayerRubiesChanged, CurrencyRuby.OnPlayerNotEnoughRubies, () => CurrencyRuby.Rubies);
    }

    public override void ActionOnClick() =>
        MainUIController.Instance?.OpenScreen(GameScreen.Shop, Enums.IabShopType.Currency, Enums.IABCategory.Rubypack);
}
