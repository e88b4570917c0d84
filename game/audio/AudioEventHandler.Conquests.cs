namespace Skirmora.Quillfen.Sound;

// Sounds of the prizes that armies win on the map.
public sealed partial class AudioEventHandler
{
    /// <summary>The horn sounds no more than once in this many seconds, even if the player goes quickly from place to place.</summary>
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
        // Other armies' wins make no sound, because there are too many of them.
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
