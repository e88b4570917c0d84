using static Skirmora.UI.GuiShowDebug;

namespace Skirmora.UI;

/// <summary>A button that shows a setting and toggles it.</summary>
sealed class DeveloperSwitch(string name, Func<bool> get, Action<bool> set) : Widget
{
    TextButton button = null!;

    protected override Element Compose() => button = Act("", () =>
    {
        set(!get());
        Show();
    });

    protected override void Activated() => Show();

    void Show() => button.Caption.Text = $"{name} {(get() ? "Enabled" : "Disabled")}";
}
