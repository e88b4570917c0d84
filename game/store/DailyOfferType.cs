namespace Skirmora.Inapp_Billing;

/// <summary>What a <see cref="DailyOffer"/> sells.</summary>
public enum DailyOfferType
{
    InAppProduct,
    Potion,
    Offerwall,
}
