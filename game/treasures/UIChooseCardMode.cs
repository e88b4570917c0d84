namespace Skirmora.UI.Feedback;

/// <summary>Asks once between two battles whether each card shall be given twice, for some rubies. Closed without an answer, it asks again.</summary>
public sealed class UIChooseCardMode : UIFeedbackPanelBase
{
    readonly PriceButton twice = new("CardMode.Double");

    protected override Element ComposeWindow()
    {
        var cards = new Element
        {
            Size = new(240, 230),
            Children =
            {
                new Image("card-back/chest") { Place = new(-24, 16), Size = new(140, 196), LocalAngle = -12 },
                new Image("card-back/chest") { Place = new(34, 0), Size = new(140, 196), LocalAngle = 8 },
                new Image("badge/double") { Place = new(86, 84), Size = new(116, 116) },
            },
        };
        var window = new Question("Panel.CardMode", cards);
        window.Text.Says("Panel.CardMode.Text");
        window.AddClose(ActionClose);
        window.Offer("blue", "CardMode.Single", ActionSelectSingleCards);
        twice.OnBuy = ActionSelectDoubleCards;
        window.Offer((Button)twice.Element);
        return window;
    }

    protected override void Activated()
    {
        base.Activated();
        Hear(UIFeedbackController.OnFeedbackScreenChanged, MakeRoom);
        twice.SetPrice(RewardType.Rubies, Balancing.Instance.DoubleCardRubyCosts);
    }

    public void ActionSelectSingleCards() => GoOn();

    public void ActionSelectDoubleCards()
    {
        if (!CurrencyRuby.RemoveRubies(twice.Price, SinkType.DoubleCard))
            return;
        TreasureRoomController.SetDoubleCardMode(true);
        GoOn();
    }

    void GoOn()
    {
        TreasureRoomController.UserHasSeenDoubleCardRequest = true;
        ActionClose();
        TreasureRoomController.ContinueLastStartedSkillCardSlotAction();
    }
}
