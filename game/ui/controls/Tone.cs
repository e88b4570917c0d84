namespace Skirmora.UI;

/// <summary>The colours that texts and plain fields on screens have.</summary>
public static class Tone
{
    /// <summary>Of outlines, and of texts on parchment.</summary>
    public static readonly Color Ink = Color.Of(0x2A1C20);

    /// <summary>Over the world and the screen behind a panel that wants an answer.</summary>
    public static readonly Color Veil = Ink.WithAlpha(0.55f);

    /// <summary>Of what the player has won.</summary>
    public static readonly Color Gold = Color.Of(0xFFD84A);
}
