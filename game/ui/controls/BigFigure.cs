namespace Skirmora.UI;

/// <summary>One of the player's fighters, large, in front of a screen; its feet are at its place.</summary>
sealed class BigFigure : Image
{
    readonly Image mood = new() { IsFigure = true, Size = Vector2.Zero };
    readonly string side;

    /// <param name="isMirrored">Whether it faces the other way, which only soldiers can.</param>
    public BigFigure(bool isMirrored = false)
    {
        // Without a size, everything on the figure is placed relative to its feet, too.
        (IsFigure, Size) = (true, Vector2.Zero);
        side = isMirrored ? "/mirrored" : "";
        Children.Add(mood);
    }

    /// <summary>This many soldiers side by side, the first one in front of the others.</summary>
    /// <param name="look">Part of their pictures' names, such as "blue/mirrored".</param>
    public static Element Army(string look, int count)
    {
        const float width = 190, height = 196, step = 62, rise = 26;
        var army = new Element { Size = new(width + (count - 1) * step, height) };
        for (var i = count - 1; i >= 0; i--)
        {
            var place = new Vector2((i + 1) / 2 * (i % 2 == 0 ? step : -step) + (1 - count % 2) * step / 2, i == 0 ? 14 : 14 + rise);
            army.Children.Add(new Image("cast/" + look) { IsFigure = true, Anchor = Spot.Bottom, Place = place, LocalScale = new(0.8f) });
        }
        return army;
    }

    /// <summary>A soldier of an army.</summary>
    /// <param name="feeling">Such as "happy"; null for a calm face.</param>
    public void ShowSoldier(int colorId, string? feeling = null)
    {
        Picture = Pictures.Find($"cast/{PlayerColors.PictureNames[colorId]}{side}");
        mood.IsActiveSelf = feeling != null;
        if (feeling != null)
            mood.Picture = Pictures.Find($"mood/{feeling}{side}");
    }

    /// <param name="hero">The name in the hero's pictures.</param>
    public void ShowHero(string hero)
    {
        Picture = Pictures.Find("cast/" + hero);
        mood.IsActiveSelf = false;
    }

    /// <summary>Shows who represents an army: its hero, or one of its soldiers.</summary>
    public void ShowArmy(int heroId, int colorId)
    {
        ShowSoldier(colorId);
        Picture = SpritePool.Instance.GetHeroFigure((Hero.HeroIds)heroId) ?? Picture;
    }
}
