namespace Skirmora.UI;

/// <summary>Darkens the screen and shows a text while the camera looks at the place where the player's army died.</summary>
public sealed class ShowDeathVignette : Widget
{
    const float FadeTime = 1, Darkness = 0.75f;

    /// <summary>How dark the battlefield gets, and the radius of the dark area, which is larger than any view.</summary>
    const float FieldDarkness = 0.5f, Far = 200;

    /// <summary>Darker towards the edges, so that the place of the death stands out.</summary>
    readonly Image dark = new("vignette") { Stretch = Vector2.One, Color = Color.Black };

    readonly Ring shade = new() { Order = Tombstone.OnGlass - 1, Radius = Far, Width = 0, Color = Color.Clear };
    readonly SceneObject field = new("dark field");

    readonly Image news = new("ribbon/red")
    {
        Anchor = Spot.Top,
        Place = new(0, -60),
        Size = new(820, 120),
        Components = { new BattleSign(SignRank.Panel) },
        Children = { new Caption("", 52) { Place = new(0, 12), Size = new(620, 66) }.Says("Panel.Defeated") },
    };

    protected override Element Compose()
    {
        field.Components.Add(shade);
        return new("death") { Stretch = Vector2.One, Children = { field, dark, news } };
    }

    protected override void Created() => HearWhenOn(SwarmGroupController.OnFocusOnDeathPosition, HandleOnFocusOnDeathPosition);

    protected override void Activated() => HandleOnFocusOnDeathPosition(true);

    void HandleOnFocusOnDeathPosition(bool focusOn)
    {
        dark.StopTweens();
        Darken(0);
        news.IsActiveSelf = field.IsActiveSelf = focusOn;
        if (!focusOn)
            return;
        field.Position = Camera.Main?.Center ?? default;
        dark.Tween(this, 0, 1, FadeTime, static (vignette, share) => vignette.Darken(share));
        news.PopUp();
    }

    void Darken(float share)
    {
        dark.Alpha = Darkness * share;
        shade.Fill = Color.Black.WithAlpha(FieldDarkness * share);
    }
}
