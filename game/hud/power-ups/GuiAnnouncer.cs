namespace Skirmora.UI;

/// <summary>Announces new treasures. Several that appear together are announced once.</summary>
public sealed class GuiAnnouncer : Component
{
    /// <summary>Seconds within which treasures count as appearing together.</summary>
    const float Together = 2;

    Action Announce => field ??= PlayAnimation;

    protected override void Created()
    {
        HearWhenOn(Treasure.OnTreasureEnabled, HandleOnTreasureEnabled);
        HearWhenOn(TreasureSkillCard.OnTreasureEnabled, HandleOnTreasureEnabled);
    }

    /// <summary>Schedules an announcement, unless the player has just been beaten and sees the panel about the winner.</summary>
    void HandleOnTreasureEnabled(bool isEnabled, Vector3 position)
    {
        if (isEnabled && GUIController.Instance is not { IsKillScreenActive: true } && MatchRules.Now.IsWholeRound && !IsPending(Announce))
            After(Together, Announce);
    }

    void PlayAnimation() => UIInGameTopBarPanelHandler.Instance?.Announce(new(
        Signs.CardTreasure, Texts.Get("Announcer.TreasureCard.Title"), Texts.Get("Announcer.TreasureCard.Desc")));
}
