namespace Skirmora.UI;

/// <summary>A tab in a bar. The selected one is wide and shows its name; the others show only an icon until the mouse points at them.</summary>
/// <param name="key">The key of its name.</param>
public sealed class UITabButton(string icon, string key) : Widget
{
    const float SizeSeconds = 0.25f, FadeSeconds = 0.15f, FadeDelay = 0.1f;

    /// <summary>How far the selected tab's icon is raised to make room for the name below it.</summary>
    const float RaisedIcon = 14;

    static readonly Picture Active = Pictures.Find("tab/active"), Idle = Pictures.Find("tab/idle");

    readonly Image image = new(icon) { Size = new(46, 46) };
    readonly Caption text = new("", 30) { Anchor = Spot.Bottom, Place = new(0, 4), Stretch = Vector2.UnitX, Size = new(-24, 38), Alpha = 0 };
    readonly Button button = new() { HasOwnSound = true };
    Vector2 selectedSize, unSelectedSize;

    public static Signal OnTabButtonClicked { get; } = new();

    public TabType TabType { get; init; }

    /// <summary>The badge with the number of new items on the tab's page, shown while the tab isn't selected.</summary>
    public UIButtonIndicator? Badge { get; init; }

    public bool IsSelected { get; private set; }

    /// <summary>Called when the player selects this tab.</summary>
    public Action? OnSelect { get; set; }

    protected override Element Compose()
    {
        (button.Picture, button.Size) = (Idle, new(100, 92));
        button.OnClick = () => OnSelect?.Invoke();
        button.OnPointed = isPointed => ShowName(isPointed || IsSelected);
        button.Children.Add(image);
        button.Children.Add(text.Says(key));
        if (Badge != null)
        {
            // Any farther out, the next tab would cover it.
            Badge.Element.Place = new(-38, -32);
            button.Children.Add(Badge);
        }
        return button;
    }

    /// <summary>The width of an unselected tab in a bar of this width. The selected one is twice as wide.</summary>
    public static float WidthIn(float bar, int tabs) => Math.Clamp(MathF.Round(MathF.Abs(bar / (tabs + 1))), 50, 240);

    protected override void Activated()
    {
        if (Object.Parent is Element bar)
        {
            unSelectedSize = new(WidthIn(bar.Extent.X, bar.Children.Count), bar.Extent.Y);
            selectedSize = unSelectedSize with { X = 2 * unSelectedSize.X };
        }
        if (TabType == TabType.Hero)
        {
            Hear(HeroSkillController.OnHeroLockChanged, ShowLock);
            ShowLock();
        }
        Object.StopTweens();
        Show(IsSelected);
    }

    void ShowLock() => image.Picture = Pictures.Find(HeroSkillController.IsHeroLogicUnlocked() ? icon : "icon/lock");

    /// <summary>Selects or deselects the tab. Does nothing if it is already in that state.</summary>
    public void Select(bool select)
    {
        if (IsSelected == select)
            return;
        IsSelected = select;
        Badge?.ActionOnSelect(select);
        button.Picture = select ? Active : Idle;
        if (!IsOn)
            return;
        button.Tween(() => button.Size, select ? selectedSize : unSelectedSize, SizeSeconds, Vector2.Lerp, size => button.Size = size);
        ShowName(select);
        if (select)
            OnTabButtonClicked.Raise();
    }

    void ShowName(bool isShown)
    {
        text.FadeTo(isShown ? 1 : 0, FadeSeconds).After(FadeDelay);
        image.MoveTo(new Vector2(0, isShown ? RaisedIcon : 0), FadeSeconds);
    }

    void Show(bool isSelected)
    {
        button.Picture = isSelected ? Active : Idle;
        button.Size = isSelected ? selectedSize : unSelectedSize;
        text.Alpha = isSelected ? 1 : 0;
        image.Place = new(0, isSelected ? RaisedIcon : 0);
    }
}
