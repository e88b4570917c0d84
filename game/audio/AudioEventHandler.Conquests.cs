namespace Skirmora.Quillfen.Sound;

// Sounds of the prizes that armies win on the map.
public sealed partial class AudioEventHandler
{
    /// <summary>A player who walks from place to place hears the horn once in this many seconds.</summary>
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
        // The wins of others can be seen, but not heard: it would never stop.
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
