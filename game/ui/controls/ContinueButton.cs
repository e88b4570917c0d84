namespace Skirmora.UI;

/// <summary>Continues to the next battle from a screen that opens before it. The button sits above the screen's frame.</summary>
sealed class ContinueButton : TextButton
{
    public ContinueButton() : base("green")
    {
        (Size, IsActiveSelf) = (new(300, 84), false);
        Caption.Says("Button.Continue");
    }
}
