/*
 * Activation resets the stroke and its child to invisible, then starts delayed tweens that reveal
 * the stroke and later the child. Hiding fades both out and ends in the same reset, which
 * deactivation also uses.
 */
namespace Skirmora.UI;

/// <summary>A brush stroke that draws itself whenever it is shown. Then the elements on it fade in.</summary>
public sealed class UIStrokeAnimation : Widget
{
    const float Delay = 0.1f, DrawTime = 0.25f;

    readonly Image stroke = new() { Stretch = Vector2.One };
    readonly Element child = new() { Stretch = Vector2.One };

    public Color Color { set => stroke.Color = value; }

    /// <summary>The elements on the stroke.</summary>
    public ChildList Children => child.Children;

    protected override Element Compose() => new("stroke") { Size = new(300, 50), Children = { stroke, child } };

    protected override void Activated()
    {
        Reset();
        stroke.FillTo(1, DrawTime).After(Delay);
        stroke.FadeTo(1, DrawTime).After(Delay);
        // Starts after 0.1 + 0.25 + 0.1 = 0.45 seconds, a short pause after the stroke is
        // complete.
        child.FadeTo(1, DrawTime).After(Delay + DrawTime + Delay);
    }

    protected override void Deactivated() => Reset();

    public void PlayHideAnimation()
    {
        // The stroke fades until 0.5 seconds and the child only until 0.4, so the reset cuts
        // neither off.
        stroke.FadeTo(0, DrawTime).After(DrawTime).OnEnd(Reset);
        child.FadeTo(0, 0.15f).After(DrawTime);
    }

    void Reset()
    {
        stroke.StopTweens();
        child.StopTweens();
        (stroke.Fill, stroke.Alpha, child.Alpha) = (0, 0, 0);
    }
}
