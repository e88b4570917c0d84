namespace Skirmora.Engine;

/// <summary>A piece of a screen that acts by itself: what is seen (<see cref="Compose"/>) and what it does. It stands wherever an element can.</summary>
/// <remarks>Where it stands is set on its element: <c>new ScoreTable { Element = { Anchor = Spot.TopLeft } }</c>.</remarks>
public abstract class Widget : Component
{
    bool isComposed;

    /// <summary>What is seen of the widget.</summary>
    public Element Element => (Element)(isComposed ? Object : Begin());

    /// <summary>Whether the widget is shown, as far as that is its own matter. Hidden, it does nothing either.</summary>
    public bool IsShown
    {
        get => Element.IsActiveSelf;
        set => Element.IsActiveSelf = value;
    }

    public static implicit operator Element(Widget widget) => widget.Element;

    /// <summary>Puts together what is seen. Called once, when somebody first asks for it.</summary>
    protected abstract Element Compose();

    SceneObject Begin()
    {
        isComposed = true;
        Compose().Components.AddWidget(this);
        return Object;
    }
}
