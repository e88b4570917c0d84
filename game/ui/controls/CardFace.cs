namespace Skirmora.UI;

/// <summary>A skill card: its colour tells the skill, its frame the stars. Below are its health, and above how many there are.</summary>
public sealed class CardFace : Image
{
    static readonly Color Spent = Color.Of(0x7C8490);

    readonly Image frame = new() { Stretch = Vector2.One, Size = new(28, 28) };
    readonly Image icon = new() { Stretch = Vector2.One, Size = new(-30) };
    readonly Caption title = new("", 34) { Anchor = Spot.Bottom, Place = new(0, 30), Size = new(196, 42) };
    readonly Grid stars = new() { Anchor = Spot.Bottom, Pivot = Spot.Middle, Spacing = new(-14, 0), Place = new(0, 4) };
    readonly Image health = new() { Stretch = Vector2.One, Size = new(-15, -15) };
    readonly Image healthBack = new() { Place = new(0, -52), Size = new(190, 40) };
    readonly Caption amount = new("", 34) { Stretch = Vector2.One, Size = new(-12, -12), Place = new(0, 3) };
    readonly Image amountBack, disc;

    public CardFace()
    {
        Size = new(236, 330);
        disc = new("card/disc") { Place = new(0, 54), Size = new(150, 150), Children = { icon } };
        healthBack.Children.Add(health);
        amountBack = new()
        {
            Picture = SpritePool.Instance.GetSkillCardAmountBackgroundSprite(),
            Anchor = Spot.TopRight,
            Pivot = Spot.Middle,
            Place = new(-14, -14),
            Size = new(64, 64),
            Children = { amount },
        };
        foreach (var part in (Element[])[frame, disc, healthBack, title, stars, amountBack])
            Children.Add(part);
        for (var i = 0; i < SpritePool.MostStars; i++)
            stars.Children.Add(new Image("star/full") { Size = new(66, 66) });
    }

    /// <summary>Shows a card, and greyed out when none is left.</summary>
    /// <param name="healthShare">From 0 to 1.</param>
    public void Show(ActiveSkillType skill, string name, int starCount, int count, float healthShare)
    {
        var pool = SpritePool.Instance;
        (Picture, icon.Picture) = (pool.GetSkillCardBackgroundSprite(skill), pool.GetActiveSkillSprite(skill));
        (frame.Picture, healthBack.Picture) = (pool.GetSkillCardSlotBackgroundSprite(starCount), pool.GetSkillCardHealthbarBackgroundSprite(starCount));
        health.Picture = pool.GetSkillCardHealthbarSprite((int)MathF.Round(healthShare * 100));
        health.Fill = healthShare;
        (title.Text, amount.Text) = (name, count.ToString());
        for (var i = 0; i < stars.Children.Count; i++)
            stars.Children[i].IsActiveSelf = i < starCount && count > 0;
        foreach (var part in (Image[])[this, icon, frame, health, healthBack, amountBack])
            part.Color = count > 0 ? Color.White : Spent;
        SetFolded(false);
    }

    /// <summary>The place of a card that isn't there.</summary>
    public void ShowEmpty()
    {
        SetFolded(true);
        Picture = Pictures.Find("card/empty");
    }

    /// <summary>Shows the card's back.</summary>
    public void ShowBack()
    {
        SetFolded(true);
        Picture = Pictures.Find("card/back");
    }

    void SetFolded(bool isFolded)
    {
        foreach (var part in Children)
            part.IsActiveSelf = !isFolded;
        if (isFolded)
            Color = Color.White;
    }
}
