namespace Skirmora.Quillfen.Sound;

// Sounds of the rewards from chests and matches.
public sealed partial class AudioEventHandler
{
    void HandleOnSkillCardSlotOpened(SkillCardSlotData slot, bool isPurchase)
    {
        Play(SoundId.CardFlip);
        Audio.PlayDelayedSound(SoundId.Drums, 0.65f, 0.5f);
    }

    void HandleOnBonusItemWon(TreasureChest chest)
    {
        const float untilItTurns = 1.5f;
        Audio.PlayDelayedSound(SoundId.SkillGambleSpinWon, untilItTurns);
        Audio.PlayDelayedSound(SoundId.VikingKill, untilItTurns + 0.2f);
    }

    void HandleOnScoreToGoldAnimationStart(bool levelUp, float durationToFirstLevelUp)
    {
        Play(SoundId.ScoreToGold);
        if (!levelUp)
            return;
        Audio.PlayDelayedSound(SoundId.Drums, durationToFirstLevelUp);
        Audio.PlayDelayedSound(SoundId.SkillGambleSpinWon, durationToFirstLevelUp, 0.2f);
        Audio.PlayDelayedSound(SoundId.CardFlip, durationToFirstLevelUp + 0.2f);
        Audio.PlayDelayedSound(SoundId.UpgradeUnlocked, durationToFirstLevelUp + 0.5f);
        Audio.PlayDelayedSound(SoundId.VikingCheer01, durationToFirstLevelUp + 0.8f);
    }

    void HandleOnSkillCardSelectionStateChanged(ActiveSkillData card, bool isAdded)
    {
        if (MainUIController.Instance is { CurrentGameScreen: GameScreen.SkillCardMenu })
            Play(isAdded ? SoundId.EquipSkill : SoundId.ButtonDisabled);
    }

    void HandleOnSkillCardFlyingAnimationStarted()
    {
        Play(SoundId.Swoosh);
        Audio.PlayDelayedSound(SoundId.Drums, 0.7f);
    }

    void PlayFlight()
    {
        Play(SoundId.HeXZoomOut);
        Audio.PlayDelayedSound(SoundId.EquipSkill, 0.9f);
    }
}
