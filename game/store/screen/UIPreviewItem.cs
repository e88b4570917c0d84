namespace Skirmora.UI.Shop;

/// <summary>One of the possible contents of a chest, with its probability.</summary>
sealed class UIPreviewItem : Image
{
    public const float Width = 560, Height = 62;

    public UIPreviewItem(ChestContent content) : base("panel/row")
    {
        Size = new(Width, Height);
        var (picture, text) = Describe(content);
        Children.Add(new Image { Picture = picture, Anchor = Spot.Left, Place = new(14, 2), Size = new(50, 50) });
        Children.Add(new Label
        {
            Text = text,
            Anchor = Spot.Left,
            Align = Spot.Left,
            Place = new(78, 2),
            Size = new(Width - 180, 50),
            FontSize = 32,
            Color = Tone.Ink,
        });
        Children.Add(new Label
        {
            Text = Helpers.WritePercent(content.Probability),
            Anchor = Spot.Right,
            Align = Spot.Right,
            Place = new(-18, 2),
            Size = new(80, 50),
            Color = Tone.Ink.WithAlpha(0.75f),
        });
    }

    public static (Picture?, string) Describe(ChestContent content)
    {
        _ = int.TryParse(content.ProductID, out var id);
        return content.Type switch
        {
            RewardType.Potion when BuffController.Instance?.GetBuffByID(id) is { } potion => (potion.Icon, Phrase.Of($"{potion.Usages}× {Texts.Get(potion.Title)}")),
            RewardType.Skill when SkillCardController.Instance?.GetSkillDataById(id) is { } card =>
                (SpritePool.Instance.GetActiveSkillSprite(card.SkillType), $"1× {card.Title}"),
            RewardType.IabItem when IABController.Instance?.GetItemInfo(content.ProductID) is { } item =>
                (Pictures.Find(item.ShopIcon), StoreTexts.TitleOf(item)),
            _ when content.IsCurrency() =>
                (SpritePool.Instance.GetCurrencySprite(content.Type), $"{WriteRange(content)} {Texts.Get($"RewardType.{content.Type}")}"),
            _ => (null, ""),
        };
    }

    static string WriteRange(ChestContent content)
    {
        var (least, most) = (content.MinValue, Math.Max(content.MinValue, content.MaxValue - 1));
        return least == most ? Phrase.Of($"{least}") : Phrase.Of($"{least}–{most}");
    }

    /// <summary>Makes the item pop up after this many seconds.</summary>
    public void ScaleUp(float delay)
    {
        LocalScale = Vector3.Zero;
        this.ScaleTo(1, 0.25f).After(delay);
    }
}
