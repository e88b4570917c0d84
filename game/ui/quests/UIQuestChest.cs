namespace Skirmora.UI.Feedback;

/// <summary>Shows the contents of a chest that the player has bought or earned with a quest. They have already been given to the player.</summary>
public sealed class UIQuestChest : UIFeedbackPanelBase
{
    const float FramesPerSecond = 14;
    const int MostIcons = 5;

    static readonly Picture[] Gift = Pictures.Frames("gift");
    static readonly Vector2 Floor = new(0, -150), Aside = new(200, 0);

    Picture[] opening = Gift;
    readonly Image shine = new("shine") { Place = new(0, 30), Size = new(640, 640) };
    readonly Image chest = new() { IsFigure = true, Size = Vector2.Zero };
    readonly CardFace card = new() { Place = new(200, 20) };
    readonly Image icon = new() { Place = new(200, 50), Size = new(190, 190) };
    readonly Caption amount = new("", 90) { Place = new(200, -100), Size = new(360, 110), Color = Tone.Gold };
    readonly Element content;
    readonly TextButton next = new("green") { Anchor = Spot.Bottom, Place = new(0, Panel.Foot), Size = new(400, 116), Confirms = true };

    ChestContent? won;

    public UIQuestChest() => content = new() { Stretch = Vector2.One, Children = { card, icon, amount } };

    protected override Element ComposeWindow()
    {
        var window = new Panel { Size = new(1000, 720), Children = { shine, chest, content, next } };
        window.Title.Says("Quest.Chest");
        next.Caption.Says("Button.Continue");
        next.OnClick = ActionClose;
        return window;
    }

    /// <param name="param">The chest. Its contents have already been given to the player.</param>
    public override bool InitScreen(object? param, object? param2)
    {
        if (param is not ChestOffer chestOffer)
            return false;
        (opening, won) = (ChestLooks.Of(chestOffer.ChestType), chestOffer.GetChosenChestContent());
        return won != null;
    }

    public void Open(ChestContent chestContent)
    {
        (opening, won) = (Gift, chestContent);
        IsShown = false;
        IsShown = true;
    }

    protected override void Activated()
    {
        base.Activated();
        if (won == null)
            return;
        ShowContent(won);
        (chest.Picture, chest.Place) = (opening[0], Floor);
        shine.LocalScale = content.LocalScale = Vector3.Zero;
        AudioLocator.GetAudio().PlaySound(SoundId.ChestPreview);
        GoWindow.Sequence()
            .At(DelayOpen + 0.2f, () => AudioLocator.GetAudio().PlaySound(SoundId.ChestBought))
            .At(DelayOpen + 0.2f, chest.Play(opening, FramesPerSecond))
            .At(DelayOpen + 0.5f, shine.ScaleTo(1, 0.5f).Eased(Ease.OutBack))
            .At(DelayOpen + 0.6f, chest.MoveTo(Floor - Aside, 0.5f).Eased(Ease.OutBack))
            .At(DelayOpen + 0.6f, content.ScaleTo(1, 0.5f).Eased(Ease.OutBack))
            .At(DelayOpen + 1.2f, ThrowIcons);
    }

    void ShowContent(ChestContent chestContent)
    {
        _ = int.TryParse(chestContent.ProductID, out var id);
        var skill = chestContent.Type == RewardType.Skill ? SkillCardController.Instance?.GetSkillDataById(id) : null;
        var potion = chestContent.Type == RewardType.Potion ? BuffController.Instance?.GetBuffByID(id) : null;
        card.IsActiveSelf = skill != null || potion != null;
        if (skill != null)
        {
            card.Show(skill.SkillType, skill.Title, skill.Stars, 1, skill.Health / (float)ActiveSkillData.MaxHealth);
            card.HideAmount();
        }
        if (potion != null)
            card.Show(potion).SetAmount(potion.Usages);
        icon.IsActiveSelf = amount.IsActiveSelf = !card.IsActiveSelf;
        var item = chestContent.Type == RewardType.IabItem ? IABController.Instance?.GetItemInfo(chestContent.ProductID) : null;
        icon.Picture = item != null ? Pictures.Find(item.ShopIcon) : SpritePool.Instance.GetCurrencySign(chestContent.Type);
        amount.Text = item != null ? StoreTexts.TitleOf(item) : Phrase.Of($"+{chestContent.RndValue}");
    }

    void ThrowIcons()
    {
        if (won?.IsCurrency() == true)
            UIPathTween.Throw(icon, won.Type, Math.Min(won.RndValue, MostIcons));
    }
}
