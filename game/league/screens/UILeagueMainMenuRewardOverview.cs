namespace Skirmora.UI;

/// <summary>An overview of the gifts for inviting friends. Clicking it opens the invitation screen.</summary>
sealed class UILeagueMainMenuRewardOverview : Widget
{
    readonly Grid entries = new() { Stretch = Vector2.One, Spacing = new(2, 0) };

    protected override Element Compose() => new Button
    {
        Size = new(LeaguePage.Width, UILeagueRewardEntry.EntrySize.Y),
        Color = Color.Clear,
        OnClick = () => MainUIController.Instance?.OpenScreen(GameScreen.LeagueInvite),
        Children = { entries },
    };

    protected override void Activated()
    {
        Hear(LeagueController.OnInvitesChanged, Show);
        Show();
    }

    void Show()
    {
        Helpers.ClearSlot(entries);
        var rewards = Balancing.Instance.LeagueInviteRewards;
        for (var slot = 0; slot < rewards.Count; slot++)
            entries.Children.Add(new UILeagueRewardEntry(slot + 1, rewards[slot], LeagueController.GetInviteSlotState(slot) == LeagueController.InviteState.Rewarded));
        entries.LocalScale = new(Math.Min(1, 8f / Math.Max(1, rewards.Count)));
    }
}
