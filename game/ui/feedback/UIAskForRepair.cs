namespace Skirmora.UI;

/// <summary>Offers to repair a worn skill card.</summary>
public sealed class UIAskForRepair : UIFeedbackPanelBase
{
    readonly CardFace selectedSkillCard = new() { LocalScale = new(0.72f) };
    readonly PriceButton repair = new("Button.Repair");
    Question? window;
    ActiveSkillData currentSkillData = new();
    bool canStartBattle;

    protected override Element ComposeWindow()
    {
        window = new("Panel.Repair", selectedSkillCard);
        window.Offer("red", "Button.Later", ActionCancel);
        window.Offer((Button)repair.Element);
        repair.OnBuy = ActionRepair;
        return window;
    }

    /// <param name="param2">True if the player was about to start a battle, which then starts after this window.</param>
    public override bool InitScreen(object? param, object? param2)
    {
        if (param is not ActiveSkillData card)
            return false;
        (currentSkillData, canStartBattle) = (card, param2 is true);
        MainUIController.Instance?.CheckRepairAtSkillCardMenu = false;
        return true;
    }

    protected override void Activated()
    {
        base.Activated();
        Hear(UIFeedbackController.OnFeedbackScreenChanged, MakeRoom);
        Hear(SkillCardController.OnUpgradeFinished, HandleOnUpgradeFinished);
        // The card may have worn more on the player's other machine, and then cost more than the button says.
        Hear(SaveController.OnSaveGameLoaded, ActionClose);
        var name = currentSkillData.Title;
        var health = currentSkillData.GetCurrentHealthProgress();
        selectedSkillCard.Show(currentSkillData.SkillType, name, currentSkillData.Stars, 1, health);
        window!.Text.Text = Texts.Get("FeedbackSkillRepair.Desc").Replace("[SkillName]", name);
        var costs = currentSkillData.GetRepairCosts();
        repair.SetPrice(costs.RewardType, costs.RewardValue);
    }

    /// <summary>Closes the window if the card has been upgraded, because that also repairs it.</summary>
    void HandleOnUpgradeFinished(ActiveSkillData current, ActiveSkillData upgrade)
    {
        if (current == currentSkillData)
            ActionClose();
    }

    /// <summary>Pays for the repair, which takes effect at once, and then opens the minigame with the hammer.</summary>
    public void ActionRepair()
    {
        var before = currentSkillData.Health;
        if (!SkillCardController.Repair(currentSkillData))
            return;
        ActionClose();
        MainUIController.Instance?.OpenScreen(GameScreen.VideoSkillRepair, currentSkillData, (before, canStartBattle));
    }

    /// <summary>Closes the window without a repair, and starts the battle if the player was about to.</summary>
    public void ActionCancel()
    {
        ActionClose();
        if (canStartBattle)
            NetworkController.Instance?.StartBattle();
    }
}
