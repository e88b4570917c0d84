namespace Skirmora.UI.Shop;

/// <summary>The gift of one day, which may be past, today or still to come.</summary>
sealed class GuiDailyRewardDay : Image
{
    public static readonly Vector2 DaySize = new(206, 232);

    /// <summary>The last gift is the best, and its tile is twice as wide.</summary>
    const float LastWidth = 428;

    readonly Reward reward;
    readonly Image picture = new() { Place = new(0, 14), Size = new(104, 104) };
    readonly Image checkMark = new("mark/tick") { Place = new(52, -6), Size = new(88, 88) };

    /// <param name="day">The day of this gift, counted from 1.</param>
    /// <param name="today">The day whose gift the player has just received.</param>
    public GuiDailyRewardDay(int day, int today, Reward reward, bool isLast) : base(day == today ? "card/yellow" : "panel/slot")
    {
        this.reward = reward;
        Size = isLast ? DaySize with { X = LastWidth } : DaySize;
        var item = reward.RewardType == RewardType.IabItem ? IABController.Instance?.GetItemInfo(reward.Payload) : null;
        picture.Picture = item == null ? SpritePool.Instance.GetCurrencySign(reward.RewardType) : Pictures.Find(item.ShopIcon);
        var title = new Caption(day == today ? Texts.Get("DailyReward.Today") : Texts.Get("DailyReward.Day", day), 32) { Anchor = Spot.Top, Place = new(0, -12), Size = new(180, 42) };
        var content = new Caption(item == null ? Phrase.Of($"+{reward.RewardValue}") : StoreTexts.NameOf(item).ToUpperInvariant(), 42)
        {
            Anchor = Spot.Bottom,
            Place = new(0, 14),
            Size = new(180, 52),
            Color = Tone.Gold,
        };
        foreach (var part in (Element[])[picture, title, content, checkMark])
            Children.Add(part);
        if (isLast)
            (title.Place, picture.Place, picture.Size, checkMark.Place, content.Place, content.Size) =
                (new(96, -12), new(-104, -12), new(196, 196), new(96, -78), new(96, 66), new(200, 62));
        // Golden text would be hard to read on yellow.
        if (day == today)
            content.Color = Color.White;
        // Unlike an item, an amount has no price above it, so there is room for larger text.
        if (isLast && item == null)
            (content.Place, content.Size, content.FontSize) = (new(96, 74), new(200, 90), 80);
        if (item != null && IABController.Instance is { IsStoreOpen: true })
            Children.Add(new Caption(item.PriceText, 32)
            {
                Place = new(96, 22),
                Size = new(130, 38),
                Children = { new Image { Size = new(110, 4), Color = Color.Of(0xE5463C) } },
            });
        checkMark.IsActiveSelf = day < today;
        picture.Alpha = day < today ? 0.5f : 1;
    }

    /// <summary>Ticks off the gift. If it is a currency, icons of it fly to the player's balance.</summary>
    public void Unlock()
    {
        const float secondsToFall = 0.6f;
        (checkMark.IsActiveSelf, checkMark.Alpha, checkMark.LocalScale) = (true, 0, new(5));
        checkMark.FadeTo(1, 0.3f).After(0.2f);
        checkMark.ScaleTo(1, secondsToFall).Eased(Ease.InExpo).OnEnd(() => AudioLocator.GetAudio().PlaySound(SoundId.Drums));
        if (reward.RewardType != RewardType.IabItem)
            UIPathTween.Throw(picture, reward.RewardType, 5);
    }
}
