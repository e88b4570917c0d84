namespace Skirmora.Quillfen.Sound;

// What armies win on the map.
public sealed partial class AudioEventHandler
{
    /// <summary>Seconds in which whoever walks from place to place hears the horn once.</summary>
    const float HornPause = 10;

    double nextHorn;

    void HandleOnConquerAreaEntered(int conquererId, ConquerType objectType, Vector3 origin)
    {
        if (!IsOwn(conquererId) || Time.Now < nextHorn)
            return;
        nextHorn = Time.Now + HornPause;
        Play(SoundId.Horn1);
    }

    void HandleOnObjectSuccessfulConquered(int conquererId, ConquerType objectType, Vector3 origin, int viewId)
    {
        // What others win is seen, not heard: there would be no end of it.
        if (!IsOwn(conquererId))
            return;
        if (objectType != ConquerType.TreasureSkill)
            Play(SoundId.ObjectiveWon);
        Play(Conquest.Of(objectType).Sound);
    }

    void HandleOnPlayerPickedUpGold(int groupID, int gold, Vector3 position, bool isPlayerSwarm)
    {
        if (IsOwn(groupID))
            Play(SoundId.PickupCoin1);
    }

    void HandleOnTreasureSkillCardEnabled(bool isEnabled, Vector3 position)
    {
        if (isEnabled)
            Play(SoundId.Horn3);
    }
}
