namespace Skirmora.UI;

/// <summary>A button for one of the views of a hero.</summary>
/// <param name="key">The text key of the view's name.</param>
public sealed class UIHeroSkillTabButton(string key) : Widget
{
    readonly TextButton button = new("grey") { Size = new(334, 76) };

    /// <summary>Raised when the player switches to another view.</summary>
    public static Signal OnHeroSkillTabButtonClicked { get; } = new();

    /// <summary>Called when the player switches to this view.</summary>
    public Action? OnSelect { get; set; }

    protected override Element Compose()
    {
        button.Caption.FontSize = 38;
        button.Caption.Says(key);
        button.OnClick = () =>
        {
            OnSelect?.Invoke();
            OnHeroSkillTabButtonClicked.Raise();
        };
        return button;
    }

    public void Select(bool on) => button.Wear(on ? "button/yellow" : "button/grey");
}
