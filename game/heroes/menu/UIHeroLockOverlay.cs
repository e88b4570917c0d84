namespace Skirmora.UI;

/// <summary>Shown in place of the heroes until the player's level unlocks them.</summary>
public sealed class UIHeroLockOverlay : Widget
{
    static readonly Color Unknown = Color.Of(0x4A4350);

    readonly Grid shadows = new() { Place = new(0, 90), Spacing = new(10, 0) };
    readonly Label unlockText = new() { Place = new(0, -150), Size = new(1000, 60), FontSize = 42, Color = Tone.Ink };

    protected override Element Compose()
    {
        foreach (var hero in Enum.GetValues<Hero.HeroIds>().Where(hero => hero != Hero.HeroIds.None))
            shadows.Children.Add(new Image { Picture = SpritePool.Instance.GetHeroSprite(hero), Size = new(210, 240), Color = Unknown });
        return new("locked heroes")
        {
            Stretch = Vector2.One,
            Children = { shadows, new Image("icon/lock") { Place = new(0, -76), Size = new(96, 96) }, unlockText },
        };
    }

    protected override void Activated()
    {
        Hear(Texts.OnLanguageChanged, Show);
        Show();
    }

    void Show() =>
        unlockText.Text = Texts.Get("Panel.Overlay.Hero.Description").Replace("[LEVEL]", Phrase.Of($"{Balancing.Instance.HeroUnlockLevel}"));
}
