namespace Skirmora.Environments;

/// <summary>Gold that the player's army finds on the map.</summary>
public static class FoundGold
{
    /// <summary>Adds the gold to the match's total, and makes it fly to the army. Returns the amount including any bonus.</summary>
    public static int Take(int amount, Vector3 place, bool isForQuests = true)
    {
        if (isForQuests)
            MissionController.Instance?.CheckMission(MissionType.MapProp, MissionTarget.Gold, amount);
        var gold = GameController.Instance?.RegisterCollectedGold(amount) ?? amount;
        WonPrize.Show(Signs.Gold, gold, place);
        return gold;
    }
}
