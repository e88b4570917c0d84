namespace Skirmora.UI;

/// <summary>A button that continues to the next battle, for screens that open between two battles. It sits above the screen's frame.</summary>
sealed class ContinueButton : TextButton
{
    public ContinueButton() : base("green")
    {
        (Size, Confirms, IsActiveSelf) = (new(300, 84), true, false);
        Caption.Says("Button.Continue");
    }
}
