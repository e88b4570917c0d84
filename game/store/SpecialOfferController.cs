namespace Skirmora;

/// <summary>Makes the player an offer that doesn't last.</summary>
/// <remarks>To come.</remarks>
public static class SpecialOfferController
{
    public static bool IsSpecialOfferActive => false;
    public static bool SpecialOfferAnnounced => false;

    /// <summary>Announces the offer if it is time, and tells whether it did.</summary>
    public static bool CheckToShowSpecialOfferAnnouncer() => false;
}
