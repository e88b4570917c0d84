namespace Skirmora.LiveMissions;

/// <summary>Won by whoever takes the most mercenary camps.</summary>
public sealed class LiveMissionCampRace(LiveMissionData data) : LiveMission(data)
{
    protected override void Activated()
    {
        base.Activated();
        Hear(ConquerObject.OnObjectSuccessfulConquered, HandleOnObjectSuccessfulConquered);
    }

    /// <summary>Called on every peer when the master reports that an army has taken a camp.</summary>
    void HandleOnObjectSuccessfulConquered(int armyId, ConquerObject.Type type, Vector3 place, int viewId)
    {
        if (type == ConquerObject.Type.MercenaryCamp)
            CountFor(armyId);
    }
}
