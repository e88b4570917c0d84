namespace Skirmora.UI.Shop;

/// <summary>
/// The first place in the shop, for a hero at a reduced price for some hours. After that he costs as much as ever; without a store nobody
/// sells him then.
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
