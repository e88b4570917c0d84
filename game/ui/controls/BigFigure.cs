namespace Skirmora.UI;

/// <summary>A large picture of a hero or soldier. Its position is where the feet are.</summary>
sealed class BigFigure : Image
{
    readonly Image mood = new() { IsFigure = true, Size = Vector2.Zero };
    readonly string side;

    /// <param name="isMirrored">Whether it faces the other way. Only soldiers can.</param>
    public BigFigure(bool isMirrored = false)
    {
        // With a size of zero, children are also positioned relative to the feet.
        (IsFigure, Size) = (true, Vector2.Zero);
        side = isMirrored ? "/mirrored" : "";
        Children.Add(mood);
    }

    /// <summary>Builds a group of soldiers side by side, with the first one in front.</summary>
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

    /// <summary>Shows a soldier of the army with this colour.</summary>
    /// <param name="feeling">For example "happy"; null for a calm face.</param>
    public void ShowSoldier(int colorId, string? feeling = null)
    {
        Picture = Pictures.Find($"cast/{PlayerColors.PictureNames[colorId]}{side}");
        mood.IsActiveSelf = feeling != null;
        if (feeling != null)
            mood.Picture = Pictures.Find($"mood/{feeling}{side}");
    }

    /// <param name="hero">The hero's name as used in picture names.</param>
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
