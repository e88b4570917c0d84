namespace Skirmora.UI;

/// <summary>The player's globes.</summary>
public sealed class UIGlobes() : UICurrency(RewardType.Globes)
{
    protected override bool LeadsSomewhere => FeedbackPanels.Have(FeedbackScreen.ExchangeGlobes);

    protected override void Activated()
    {
        base.Activated();
        Follow(CurrencyGlobe.OnPlayerGlobesChanged, CurrencyGlobe.OnPlayerNotEnoughGlobes, () => CurrencyGlobe.Globes);
    }

    public override void ActionOnClick() =>
        UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.ExchangeGlobes, new Reward(RewardType.Globes, 0));
}
