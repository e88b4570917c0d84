namespace Skirmora.Tests;

/// <summary>
/// Each machine remembers the fingerprint of what the player owned when it last sent the state. If an update gave the same state another one, every player
/// would seem to own something new on each machine, and would have to choose between them.
/// </summary>
public sealed class SaveGameTests : PlayerTest
{
    [Fact]
    public void AStoredStateKeepsItsFingerprint()
    {
        var state = SaveGame.Read("""
            {
                "PlayTime": 5, "PlayerData": { "Gold": 2700, "Rubies": 30, "Globes": 10, "XP": 7, "Level": 3, "PrestigeLevel": 0, "PlayerName": "OLE" },
                "GoldSessionData": { "GamePointsSession": 40, "XpGetSession": 2 },
                "FinishedOffers": { "Known": ["localhost:7777/1893456000000"] }, "WaitingGifts": { "WaitingGifts": [{ "type": 1, "value": 500, "redirect": false, "title": "" }] },
                "SkillCardsData": { "a": 1 }, "TutorialData": { "b": 2 }, "MissionData": { "c": 3 }, "BuffData": { "d": 4 }, "IabData": { "e": 5 }, "ShareData": { "f": 6 }
            }
            """)!;
        Assert.StartsWith("D3F8135BFD02B8BB6662139BF14001AF", state.Belongings);
    }

    [Fact]
    public void ANewSectionIsEmptyUntilThePlayerWinsSomething()
    {
        string[] known = ["PlayerData", "IabData", "BuffData", "MissionData", "TutorialData", "SkillCardsData", "WaitingGifts", "FinishedOffers"];
        Start();
        SaveController.Instance!.Save();
        foreach (var (name, section) in SaveController.Instance.CurrentSaveGame.Sections)
            Assert.True(known.Contains(name) || new SaveGame { Sections = { [name] = section } }.Belongings == new SaveGame().Belongings,
                $"{name} must be saved as an empty record until the player has won something in it.");
    }
}
