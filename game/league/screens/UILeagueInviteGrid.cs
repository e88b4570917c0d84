using static Skirmora.LeagueController;

namespace Skirmora.UI;

/// <summary>The cards for inviting friends, one for each gift. The player uses them one after another.</summary>
sealed class UILeagueInviteGrid : Widget
{
    readonly Shelf cards = new(seen: 8) { Spacing = new(10, 16) };

    List<UILeagueInviteEntry> entries = [];

    protected override Element Compose() => cards;

    protected override void Activated()
    {
        Hear(OnInvitesChanged, Show);
        Hear(TimeController.OnTickAction, Show);
        Hear(Texts.OnLanguageChanged, Show);
        Show();
    }

    void Show()
    {
        var rewards = Balancing.Instance.LeagueInviteRewards.Count;
        if (entries.Count != rewards)
        {
            Helpers.ClearSlot(cards.Content);
            entries = [.. Enumerable.Range(0, rewards).Select(slot => new UILeagueInviteEntry(slot, Invite))];
            foreach (var entry in entries)
                cards.Content.Children.Add(entry);
        }
        var isNext = true;
        for (var slot = 0; slot < rewards; slot++)
        {
            var isOpen = GetInviteSlotState(slot) == InviteState.Open;
            entries[slot].Show(isNext && isOpen);
            isNext &= !isOpen;
        }
    }

    static void Invite(int slot)
    {
        if (!ShareController.Invite())
            return;
        SetInviteSlotState(InviteState.Checking, slot);
        SaveController.Instance?.Save();
        UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.LeagueInviteProcessing);
    }
}
