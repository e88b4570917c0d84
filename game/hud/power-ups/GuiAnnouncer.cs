namespace Skirmora.UI;

/// <summary>Announces treasures. Those that appear together are news once.</summary>
public sealed class GuiAnnouncer : Component
{
    /// <summary>Seconds within which treasures come together.</summary>
    const float Together = 2;

    protected override void Activated()
    {
        Hear(Treasure.OnTreasureEnabled, HandleOnTreasureEnabled);
        Hear(TreasureSkillCard.OnTreasureEnabled, HandleOnTreasureEnabled);
    }

    /// <summary>Who has just fallen has other worries.</summary>
    void HandleOnTreasureEnabled(bool isEnabled, Vector3 position)
    {
        if (isEnabled && GUIController.Instance is not { IsKillScreenActive: true } && MatchRules.Now.IsWholeRound && !IsPending(PlayAnimation))
            After(Together, PlayAnimation);
    }

    void PlayAnimation() => UIInGameTopBarPanelHandler.Instance?.Announce(new(
        "card-treasure/full", Texts.Get("Announcer.TreasureCard.Title"), Texts.Get("Announcer.TreasureCard.Desc")));
}
