namespace Skirmora.Engine;

/// <summary>
/// A part of a screen with its own behaviour. <see cref="Compose"/> builds what the player sees. A widget can be put wherever an element can.
/// </summary>
/// <remarks>Its place is set on its element: <c>new ScoreTable { Element = { Anchor = Spot.TopLeft } }</c>.</remarks>
public abstract class Widget : Component
{
    bool isComposed;

    /// <summary>The visible part of the widget.</summary>
    public Element Element => (Element)(isComposed ? Object : Begin());

    /// <summary>Whether the widget itself is shown, regardless of its parents. While hidden, it doesn't do anything either.</summary>
    public bool IsShown
    {
        get => Element.IsActiveSelf;
        set => Element.IsActiveSelf = value;
    }

    public static implicit operator Element(Widget widget) => widget.Element;

    /// <summary>Builds the visible part. Called once, when <see cref="Element"/> is first read.</summary>
    protected abstract Element Compose();

    SceneObject Begin()
    {
        isComposed = true;
        Compose().Components.AddWidget(this);
        return Object;
    }
}
