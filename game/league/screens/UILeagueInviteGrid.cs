using static Skirmora.LeagueController;

namespace Skirmora.UI;

/// <summary>The cards with which the player invites others, one after the other: as many as there are gifts.</summary>
sealed class UILeagueInviteGrid : Widget
{
    const int Columns = 8;

    /// <summary>There is room for the light around a card.</summary>
    readonly ScrollList cards = new() { Size = new(LeaguePage.Width + 40, UILeagueInviteEntry.EntrySize.Y), Columns = Columns, Spacing = new(10, 16) };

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
        if (cards.Content.Children.Count != rewards)
        {
            Helpers.ClearSlot(cards.Content);
            for (var slot = 0; slot < rewards; slot++)
                cards.Content.Children.Add(new UILeagueInviteEntry(slot, Invite));
        }
        var isNext = true;
        for (var slot = 0; slot < rewards; slot++)
        {
            var isOpen = GetInviteSlotState(slot) == InviteState.Open;
            ((UILeagueInviteEntry)cards.Content.Children[slot]).Show(isNext && isOpen);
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
