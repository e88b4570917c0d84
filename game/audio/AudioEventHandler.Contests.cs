using PanelAnimationState = Skirmora.UI.UIInGameTopBarPanelHandler.PanelAnimationState;

namespace Skirmora.Quillfen.Sound;

// Sounds of the contests in a battle.
public sealed partial class AudioEventHandler
{
    const int SecondsOfCountdown = 10;

    void HandleOnInGameTopBarStateChanged(PanelAnimationState state)
    {
        if (state is PanelAnimationState.NormalMoveIn or PanelAnimationState.AnnouncerMoveIn
            or PanelAnimationState.NormalMoveOut or PanelAnimationState.AnnouncerMoveOut)
            Play(SoundId.Swoosh);
    }

    void HandleOnFlyingAnimationStart() => Play(SoundId.EnergyGain);
    void HandleOnLiveMissionStarted(LiveMissionData mission) => Play(SoundId.VikingHornHit);
    void HandleOnLiveMissionFinished(string winnerName, int winnerId) => Play(SoundId.VikingHornHit);

    void HandleOnLiveMissionTimerTicked(TimeSpan left, bool isPause)
    {
        // No countdown if the round ends before another contest could be played.
        if (isPause && !LiveMissionController.FitsIntoRound((int)left.TotalSeconds))
            return;
        if (left.TotalSeconds == SecondsOfCountdown)
            Play(SoundId.Countdown);
        else if (left == TimeSpan.Zero)
            Audio.PlayDelayedSound(SoundId.CheeringCrowd, 1, 2);
    }
}
