namespace Skirmora;

/// <summary>The tasks that pay rubies: below 10 once, below 20 again and again, from 20 on offerwalls. The numbers are saved.</summary>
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
