using System.Security.Cryptography;
using System.Text;

namespace Skirmora;

/// <summary>
/// The fingerprint of a state as versions until the end of 2026 made it, from whole sections. It shows whether the player has won anything between the
/// last state that such a version sent and the update.
/// </summary>
public static class FormerFingerprint
{
    static readonly string[]
        Purses = ["Gold", "Rubies", "Globes", "XP", "Level", "PrestigeLevel"],
        Gains = ["GamePointsSession", "GoldCollectedInSession", "BonusGoldCollectedInSession", "XpGetSession", "BonusXpGetSession"],
        Sections = ["IabData", "BuffData", "MissionData", "TutorialData", "SkillCardsData", "WaitingGifts", "FinishedOffers"];

    public static string Of(SaveGame state) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join(' ',
    [
        .. Purses.Select(purse => $"{state.Count(purse)}"),
        .. Gains.Select(gain => $"{state.Sections.GetValueOrDefault("GoldSessionData").Int(gain)}"),
        .. Sections.Select(name => state.Sections.GetValueOrDefault(name)).Where(section => section is { Count: > 0 }).Select(section => section!.ToJsonString()),
    ]))));
}
