namespace Skirmora.UI.Shop;

/// <summary>The first place of the shop, for a hero who can be had cheaply for some hours. After that he costs as much as ever.</summary>
public sealed class UIStoreBonusOffer : UIStoreEntry
{
    public UIStoreBonusOffer(SpecialOffer offer) => InitProduct(offer.Item);
}
