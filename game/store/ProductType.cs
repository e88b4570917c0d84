namespace Skirmora.Inapp_Billing;

/// <summary>How often a shop item can be had, and whether it ends.</summary>
public enum ProductType
{
    Consumable,
    NonConsumable,
    Subscription,
}
