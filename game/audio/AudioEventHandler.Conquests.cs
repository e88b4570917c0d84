using ConquerType = Skirmora.ConquerObjects.ConquerObject.Type;

namespace Skirmora.Quillfen.Sound;

// What armies win on the map.
public sealed partial class AudioEventHandler
{
    void HandleOnConquerAreaEntered(int conquererId, ConquerType objectType, Vector3 origin)
    {
        if (IsOwn(conquererId))
            Play(SoundId.Horn1);
    }

    void HandleOnObjectSuccessfulConquered(int conquererId, ConquerType objectType, Vector3 origin, int viewId)
    {
        if (objectType != ConquerType.TreasureSkill && Helpers.EventOnScreen(origin))
            Play(SoundId.ObjectiveWon);
        if (IsOwn(conquererId))
            Play(SoundOf(objectType));
    }

    static SoundId SoundOf(ConquerType won) => won switch
    {
        ConquerType.MercenaryCamp => SoundId.MercenaryCamp,
        ConquerType.Treasure => SoundId.TreasureChest,
        ConquerType.PowerUp => SoundId.TakePotion,
        _ => SoundId.EnergyGain,
    };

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
