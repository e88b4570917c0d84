namespace Skirmora.UI.Shop;

/// <summary>The gifts of the first days. The window only opens if a gift is due, and the player receives it at once.</summary>
public sealed class GuiDailyRewardPanel : UIFeedbackPanelBase
{
    const float SecondsBeforeTick = 0.9f;

    readonly Grid days = new() { Anchor = Spot.Top, Align = Spot.Top, Place = new(0, -86), Columns = 4, Spacing = new(16, 16) };
    readonly Label next = new() { Anchor = Spot.Bottom, Place = new(0, 156), Size = new(900, 44), FontSize = 32, Color = Tone.Ink };

    /// <summary>The gifts as they were before the player received today's.</summary>
    List<Reward> gifts = [];

    protected override Element ComposeWindow()
    {
        var go = new TextButton("green") { Anchor = Spot.Bottom, Place = new(0, Panel.Foot), Size = new(400, 112), OnClick = ActionClose, Confirms = true };
        go.Caption.Says("Button.Continue");
        var window = new Panel { Size = new(1040, 800), Children = { days, next, go } };
        window.Title.Says("DailyReward.Title");
        window.AddClose(ActionClose);
        return window;
    }

    public override bool InitScreen(object? param, object? param2)
    {
        gifts = PlayerOfferController.Gifts;
        return PlayerOfferController.PlayerReceivedTodaysDailyReward();
    }

    protected override void Activated()
    {
        base.Activated();
        Helpers.ClearSlot(days);
        var today = PlayerOfferController.DailyRewardRewardedDay;
        for (var day = 1; day <= gifts.Count; day++)
        {
            var gift = new GuiDailyRewardDay(day, today, gifts[day - 1], isLast: day == gifts.Count);
            days.Children.Add(gift);
            if (day == today)
                GoWindow.Sequence().At(SecondsBeforeTick, gift.Unlock);
        }
        var planned = Balancing.Instance.DailyRewards6Days[today - 1];
        if (gifts[today - 1] != planned && IABController.Instance?.GetItemInfo(planned.Payload) is { } owned)
            next.Says("DailyReward.Owned", StoreTexts.NameOf(owned));
        else
            next.Says(today < gifts.Count ? "DailyReward.Next" : "DailyReward.Last");
    }

    /// <summary>If the gift was a hero, opens his screen.</summary>
    public override void ActionClose()
    {
        base.ActionClose();
        var gift = gifts[PlayerOfferController.DailyRewardRewardedDay - 1];
        if (gift.RewardType == RewardType.IabItem && IABController.Instance?.GetItemInfo(gift.Payload) is { Contents.HeroIds: [var id, ..] }
            && Player.Instance?.GetNationHeroByID(id) is { } hero)
            MainUIController.Instance?.OpenScreen(GameScreen.Hero, hero);
    }
}
