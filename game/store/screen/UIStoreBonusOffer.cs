namespace Skirmora.UI.Shop;

/// <summary>
/// The first tile of the shop: a hero whose price is reduced for a few hours. After that, he costs the usual price again, or can't be bought
/// at all if the store is closed.
/// </summary>
public sealed class UIStoreBonusOffer : UIStoreEntry
{
    readonly IABItem? pack;

    public UIStoreBonusOffer(SpecialOffer offer)
    {
        pack = offer.Item;
        InitProduct(pack);
    }

    protected override void Show()
    {
        base.Show();
        IsShown = IABController.Instance is { IsStoreOpen: true } || SpecialOfferController.GetPriceOf(pack) != null || pack?.IsOwningContent() == true;
    }
}
