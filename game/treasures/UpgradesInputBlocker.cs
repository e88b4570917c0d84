namespace Skirmora.UI;

/// <summary>Blocks presses and keys on the upgrade screen while a chest or card is being opened.</summary>
public sealed class UpgradesInputBlocker : Widget
{
    readonly Image blockerGo = new() { Stretch = Vector2.One, Color = Color.Clear, TakesPresses = true };

    public static UpgradesInputBlocker? Instance { get => field.OrNone(); private set; }

    public static bool IsBlocking => Instance is { IsShown: true };

    protected override Element Compose() => blockerGo;

    protected override void Created()
    {
        Instance = this;
        IsShown = false;
    }

    public void SetActive(bool isActive) => IsShown = isActive;
}
