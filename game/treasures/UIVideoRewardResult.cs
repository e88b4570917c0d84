namespace Skirmora.UI.Feedback;

/// <summary>
/// Opens a chest that the player gets as a present or for watching a video. The player receives the contents before the animation starts.
/// </summary>
public sealed class UIVideoRewardResult : UIFeedbackPanelBase
{
    const float SecondsToFly = 1, FramesPerSecond = 14;

    readonly Image shine = new("shine") { Place = new(150, 30), Size = new(700, 700) };
    readonly Image chest = new() { IsFigure = true, Size = Vector2.Zero, Place = new(-220, -110) };
    readonly UICurrencySkillCard currencySkillCardReward = new() { Scale = 1.15f, Element = { Place = new(150, 34) } };
    readonly Label use = new() { Anchor = Spot.Bottom, Place = new(0, 150), Size = new(760, 44), FontSize = 30, Color = Tone.Ink };
    readonly Panel window = new() { Size = new(900, 720) };
    Picture[] opening = [];
    ChestContent? chestContent;

    /// <summary>Raised when the window closes, with the position from which the contents fly to the player.</summary>
    public static Signal<Vector3, ChestContent> OnRewardResult { get; } = new();

    protected override Element ComposeWindow()
    {
        var next = new TextButton("green") { Anchor = Spot.Bottom, Place = new(0, Panel.Foot), Size = new(400, 116), OnClick = ActionClose, Confirms = true };
        next.Caption.Says("Button.Continue");
        window.Sheet.Clips = true;
        window.Sheet.Children.Add(shine);
        foreach (var part in (Element[])[chest, currencySkillCardReward, use, next])
            window.Children.Add(part);
        return window;
    }

    /// <param name="param">The chest.</param>
    /// <param name="param2">The key of a title that replaces the usual one.</param>
    public override bool InitScreen(object? param, object? param2)
    {
        if (param is not ChestOffer { ChestContents.Count: > 0 } offer)
            return false;
        window.Title.Says(param2 is string { Length: > 0 } title ? title : "Quest.Chest");
        chestContent = offer.GetRandomChestContent();
        opening = ChestLooks.Of(offer.ChestType, chestContent.Type);
        chestContent.GiveContentToPlayer();
        SaveController.Instance?.Save();
        return true;
    }

    protected override void Activated()
    {
        base.Activated();
        currencySkillCardReward.InitSkillCard(chestContent);
        currencySkillCardReward.SetState(isFold: true, isInit: true);
        shine.LocalScale = Vector3.Zero;
        chest.Picture = opening[0];
        // Explains what globes are for if the player hasn't learnt about heroes yet.
        use.Text = chestContent is { Type: RewardType.Globes } && TutorialController.Instance is { HasPlayedHeroTutorial: false }
            ? Texts.Get("Panel.Globes.Use", Balancing.Instance.HeroUnlockLevel) : "";
        GoWindow.Sequence().At(DelayOpen, chest.Play(opening, FramesPerSecond))
            .At(DelayOpen + 0.3f, currencySkillCardReward.FlipOpenCard)
            .At(DelayOpen + 0.8f, shine.ScaleTo(1, 0.5f).Eased(Ease.OutBack));
    }

    public override void ActionClose()
    {
        if (chestContent is { } content)
        {
            UISkillCardSlotRewardAnimation.Throw(currencySkillCardReward, content.Type, SecondsToFly);
            OnRewardResult.Raise(currencySkillCardReward.Element.Position, content);
        }
        base.ActionClose();
    }
}
