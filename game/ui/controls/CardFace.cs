namespace Skirmora.UI;

/// <summary>Draws every kind of card: an icon on a coloured background, a frame that shows the stars, and details about the card.</summary>
/// <remarks><see cref="UISkillCard"/> uses it for the player's own cards, and keeps them up to date.</remarks>
public sealed class CardFace : Element
{
    /// <summary>The colour of a card that is used up.</summary>
    public static readonly Color Spent = Color.Of(0x7C8490);

    public static readonly Vector2 CardSize = new(236, 330);

    readonly Image empty = new("card/empty") { Stretch = Vector2.One };
    readonly Image background = new() { Stretch = Vector2.One };
    readonly Image frame = new() { Stretch = Vector2.One, Size = new(28, 28) };
    readonly Image health = new() { Stretch = Vector2.One, Size = new(-15, -15) };
    readonly Image disc = new("card/disc") { Size = new(150, 150) };
    readonly Image healthBack = new() { Place = new(0, -52), Size = new(190, 40) };
    readonly Image amountBack = new()
    {
        Picture = SpritePool.Instance.GetSkillCardAmountBackgroundSprite(),
        Anchor = Spot.TopRight,
        Pivot = Spot.Middle,
        Place = new(-14, -14),
        Size = new(64, 64),
    };

    public CardFace()
    {
        Size = CardSize;
        disc.Children.Add(Icon);
        healthBack.Children.Add(health);
        amountBack.Children.Add(Amount);
        foreach (var part in (Element[])[background, frame, disc, healthBack, Title, Stars, amountBack, Flash])
            Front.Children.Add(part);
        for (var i = 0; i < SpritePool.MostStars; i++)
            Stars.Children.Add(new Image("star/full") { Size = new(66, 66) });
        Children.Add(Glow);
        Children.Add(Front);
        Children.Add(Back);
        Children.Add(empty);
        IsEmpty = false;
    }

    /// <summary>The front, visible until the card is turned over.</summary>
    public Element Front { get; } = new() { Stretch = Vector2.One };

    /// <summary>The back, visible while the card is turned over.</summary>
    public Image Back { get; } = new("card/back") { Stretch = Vector2.One };

    public Image Icon { get; } = new() { Stretch = Vector2.One, Size = new(-30) };
    public Caption Title { get; } = new("", 34) { Anchor = Spot.Bottom, Place = new(0, 30), Size = new(196, 42) };
    public Caption Amount { get; } = new("", 34) { Stretch = Vector2.One, Size = new(-12, -12), Place = new(0, 3) };

    /// <summary>The number that <see cref="Amount"/> shows; null until there is one.</summary>
    public int? Count { get; private set; }

    public Grid Stars { get; } = new() { Anchor = Spot.Bottom, Pivot = Spot.Middle, Spacing = new(-14, 0), Place = new(0, 4) };

    /// <summary>A light around the card while it is selected.</summary>
    public Image Glow { get; } = new("card/glow") { Stretch = Vector2.One, Size = new(44), IsActiveSelf = false };

    /// <summary>A white layer over the card, which makes it light up.</summary>
    public Image Flash { get; } = new("card/white") { Stretch = Vector2.One, Color = Color.Clear };

    /// <summary>Whether to show an empty slot instead of a card.</summary>
    public bool IsEmpty
    {
        get;
        set
        {
            field = value;
            ShowSide();
        }
    }

    /// <summary>The opacity of the empty slot.</summary>
    public float EmptyAlpha { set => empty.Alpha = value; }

    /// <summary>How far the card is turned around its vertical axis, in degrees: 0 shows its face, 180 its back.</summary>
    public float Turn
    {
        get;
        set
        {
            field = value;
            ShowSide();
        }
    }

    void ShowSide()
    {
        var width = IsEmpty ? 1 : MathF.Cos(float.DegreesToRadians(Turn));
        (Front.IsActiveSelf, Back.IsActiveSelf, empty.IsActiveSelf) = (!IsEmpty && width >= 0, width < 0, IsEmpty);
        // Seen from the edge, the card still has some width.
        Front.LocalScale = Back.LocalScale = Glow.LocalScale = new(Math.Max(0.02f, MathF.Abs(width)), 1, 1);
    }

    /// <summary>Shows a card with only an icon and a name. Details can be added afterwards.</summary>
    public CardFace Show(Picture? face, Picture? sign, string name)
    {
        (background.Picture, Icon.Picture, Title.Text) = (face, sign, name);
        frame.IsActiveSelf = healthBack.IsActiveSelf = amountBack.IsActiveSelf = false;
        (disc.Place, disc.LocalScale, Icon.Size) = (new(0, 34), new(1.3f), new(-30));
        SetStars(0);
        SetSpent(false);
        IsEmpty = false;
        return this;
    }

    /// <summary>Shows a skill card, greyed out if none is left.</summary>
    /// <param name="healthShare">From 0 to 1.</param>
    public CardFace Show(ActiveSkillType skill, string name, int starCount, int count, float healthShare)
    {
        var pool = SpritePool.Instance;
        Show(pool.GetSkillCardBackgroundSprite(skill), pool.GetActiveSkillSprite(skill), name);
        SetFrame(starCount);
        SetHealth(healthShare);
        SetAmount(count);
        SetStars(count > 0 ? starCount : 0);
        SetSpent(count == 0);
        return this;
    }

    /// <summary>Shows a hero. Only the leading hero has stars.</summary>
    public CardFace Show(Hero hero)
    {
        var (pool, stars) = (SpritePool.Instance, Leadership.GetStars(hero));
        Show(pool.GetSkillCardBackgroundSprite((ActiveSkillType)hero.Id), pool.GetHeroSprite((Hero.HeroIds)hero.Id),
            Helpers.GetLocalizedHeroName(hero.Id).ToUpperInvariant());
        // Larger than other icons, because portraits have an empty margin.
        Icon.Size = new(20);
        SetFrame(hero.IapUnlocked ? SpritePool.MostStars : Math.Max(1, stars));
        SetStars(stars);
        return this;
    }

    /// <summary>Shows a potion.</summary>
    public CardFace Show(Buff potion)
    {
        Show(Pictures.Find("card/teal"), potion.Icon, Texts.Get(potion.Title));
        Icon.Size = new(6);
        return this;
    }

    /// <summary>Shows the contents of a chest: a skill card, a potion, or an amount of a currency.</summary>
    public CardFace Show(ChestContent content)
    {
        _ = int.TryParse(content.ProductID, out var id);
        if (content.Type == RewardType.Potion && BuffController.Instance?.GetBuffByID(id) is { } potion)
            return Show(potion);
        if (content.Type == RewardType.Skill && SkillCardController.Instance?.GetSkillDataById(id) is { } skill)
        {
            Show(SpritePool.Instance.GetSkillCardBackgroundSprite(skill.SkillType), SpritePool.Instance.GetActiveSkillSprite(skill.SkillType), skill.Title);
            SetFrame(skill.Stars);
            SetStars(skill.Stars);
            return this;
        }
        return Show(SpritePool.Instance.GetCurrencyCardSprite(content.Type), SpritePool.Instance.GetCurrencySprite(content.Type), Phrase.Of($"{content.RndValue}"));
    }

    /// <summary>Chooses the frame: its metal shows how many stars the card has.</summary>
    public void SetFrame(int starCount)
    {
        frame.Picture = SpritePool.Instance.GetSkillCardSlotBackgroundSprite(starCount);
        healthBack.Picture = SpritePool.Instance.GetSkillCardHealthbarBackgroundSprite(starCount);
        frame.IsActiveSelf = frame.Picture != null;
    }

    public void SetStars(int count)
    {
        for (var i = 0; i < Stars.Children.Count; i++)
            Stars.Children[i].IsActiveSelf = i < count;
    }

    /// <param name="share">From 0 to 1.</param>
    public void SetHealth(float share)
    {
        healthBack.IsActiveSelf = true;
        // Moves the icon up and shrinks it, to make room for the health bar.
        (disc.Place, disc.LocalScale) = (new(0, 54), Vector3.One);
        health.Picture = SpritePool.Instance.GetSkillCardHealthbarSprite((int)MathF.Round(share * 100));
        health.Fill = share;
    }

    public void SetAmount(int count)
    {
        amountBack.IsActiveSelf = true;
        Count = count;
        Amount.Text = Phrase.Of($"{count}");
    }

    public void HideAmount() => amountBack.IsActiveSelf = false;

    /// <summary>Shows the stars in place of the name, which would be unreadable on a small card.</summary>
    public CardFace WithoutTitle()
    {
        Title.IsActiveSelf = false;
        (Stars.Place, Stars.LocalScale) = (new(0, 48), new(1.15f));
        amountBack.LocalScale = new(1.25f);
        return this;
    }

    /// <summary>Greys the card out.</summary>
    public void SetSpent(bool isSpent)
    {
        foreach (var part in (Image[])[background, Icon, frame, health, healthBack, amountBack])
            part.Color = isSpent ? Spent : Color.White;
    }
}
