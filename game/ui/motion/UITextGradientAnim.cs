namespace Skirmora.UI;

/// <summary>Sweeps a highlight across the letters of its label.</summary>
public sealed class UITextGradientAnim : GradientSweep
{
    protected override void Show(float place) => ((Label)Object).Glint = place;
}
