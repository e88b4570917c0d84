/*
 * Holds back a treasure room action until the player has answered. TreasureRoomController stores
 * the tapped slot and the interaction in CurrentSlotAction, then opens this panel. Either answer
 * ends in GoOn, which marks the question as answered and resumes that action; doubling is paid for
 * first.
 */
namespace Skirmora.UI.Feedback;

/// <summary>
/// Offers to double all cards until the next battle, for a price in rubies. Asks only once between two battles, unless it is closed without an
/// answer.
/// </summary>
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
                Card(-30, 12),
                Card(30, -12),
                new Image("badge/double") { Place = new(70, 84), Size = new(100, 100) },
            },
        };
        var window = new Question("Panel.CardMode", cards);
        window.Text.Says("Panel.CardMode.Text");
        // Closing this way skips GoOn, so the stored action doesn't run and a later tap can ask
        // again.
        window.AddClose(ActionClose);
        window.Offer("blue", "CardMode.Single", ActionSelectSingleCards);
        twice.OnBuy = ActionSelectDoubleCards;
        window.Offer((Button)twice.Element);
        return window;
    }

    static Image Card(float x, float y) => new("card-back/chest")
    {
        Place = new(x, y),
        Size = new(140, 196),
        Children = { new Image(Signs.Chest) { Place = new(0, 20), Size = new(76, 76) } },
    };

    protected override void Activated()
    {
        base.Activated();
        Hear(UIFeedbackController.OnFeedbackScreenChanged, MakeRoom);
        twice.SetPrice(RewardType.Rubies, Balancing.Instance.DoubleCardRubyCosts);
    }

    public void ActionSelectSingleCards() => GoOn();

    public void ActionSelectDoubleCards()
    {
        // If the payment fails, the question stays unanswered and the stored action keeps waiting.
        if (!CurrencyRuby.RemoveRubies(twice.Price, SinkType.DoubleCard))
            return;
        // Must come before GoOn, because the resumed action reads this mode to grant the contents
        // once or twice.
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
