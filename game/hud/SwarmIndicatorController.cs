namespace Skirmora.UI;

/// <summary>The arrows that point at armies out of view.</summary>
public sealed class SwarmIndicatorController : Component
{
    /// <summary>What an arrow points at.</summary>
    public enum IndicatorType
    {
        Army,
        RuneStone,
        Treasure,
        LiveMissionMercenaryCamp,
        EmojiReaction,
    }

    public static SwarmIndicatorController? Instance => null;

    /// <summary>Seconds between two reports of one army.</summary>
    public float UpdateInterval => 0;

    public bool IsWithingCameraBounds(Vector3 position) => false;

    public void NewSwarmIndicatorPositionReported(
        int groupId, IndicatorType indicatorType, Vector3 swarmWorldPos, int boidCount, bool isHiddenInTrees, int groupStrength)
    {
    }

    /// <summary>Forgets an army's arrow.</summary>
    public void RemoveSwarmInidicator(int groupId)
    {
    }

    /// <summary>Hides an army's arrow until its next report.</summary>
    public void DisableSwarmInidicator(int groupId)
    {
    }
}
