namespace Skirmora.UI;

/// <summary>The colours of texts and plain areas on screens.</summary>
public static class Tone
{
    /// <summary>For outlines, and texts on parchment.</summary>
    public static readonly Color Ink = Color.Of(0x2A1C20);

    /// <summary>Darkens everything behind a panel that needs an answer.</summary>
    public static readonly Color Veil = Ink.WithAlpha(0.55f);

    /// <summary>For anything that the player has won.</summary>
    public static readonly Color Gold = Color.Of(0xFFD84A);
}
