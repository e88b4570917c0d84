namespace Skirmora;

/// <summary>
/// The tasks that earn rubies. Those numbered below 10 can be done once, those from 10 to 19 repeatedly, and the rest are offerwalls. The numbers are
/// saved.
/// </summary>
public enum PreOfferwallType
{
    FacebookLike = 0,
    FacebookConnect = 1,
    ActivatePush = 2,
    FacebookShare = 10,
    WhatsappShare = 11,
    NativeShare = 12,
    RewardedVideo = 13,
    NativeShareEverywhere = 14,
    OfferwallTapjoy = 21,
    OfferwallFyber = 22,
}
