using System.Text.Json.Nodes;

namespace Skirmora.Tests;

/// <summary>The profile of a player who has some cards, so that the game doesn't ask for them before a battle.</summary>
static class Veteran
{
    static readonly int[] Cards = [1031, 1040];

    /// <summary>Sets up the current profile this way if it is still unused.</summary>
    public static void Begin()
    {
        if (Settings.Has(TutorialController.StepKey))
            return;
        Settings.SetInt(TutorialController.StepKey, TutorialController.DoneStep);
        Settings.SetInt("HasPlayedHeroTutorial", 1);
        Settings.SetInt("StarterPackageExpired", 1);
        Settings.SetInt("DailyRewardRewardedDay", 7);
        Settings.SetText("SkillCardSave", Json.Write(new JsonObject
        {
            ["SkillCardInventory"] = new JsonObject(
                Cards.Select(static card => KeyValuePair.Create($"{card}", (JsonNode?)new JsonObject { ["Health"] = 100, ["Amount"] = 1 }))),
            ["BonusItemProbability"] = 0,
            ["SelectedSkillCards"] = new JsonArray([.. Cards.Select(card => JsonValue.Create(card))]),
        }));
    }
}
