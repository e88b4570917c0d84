namespace Skirmora.Environments;

/// <summary>Gold that the player's army finds on the map.</summary>
public static class FoundGold
{
    /// <summary>Counts it for the match, and makes it fly to the army. Returns the amount with its bonus.</summary>
    public static int Take(int amount, Vector3 place, bool isForQuests = true)
    {
        if (isForQuests)
            MissionController.Instance?.CheckMission(MissionType.MapProp, MissionTarget.Gold, amount);
        var gold = GameController.Instance?.RegisterCollectedGold(amount) ?? amount;
        WonPrize.Show("icon/coin", gold, place);
        return gold;
    }
}
