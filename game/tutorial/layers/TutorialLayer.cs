namespace Skirmora.UI;

/// <summary>Covers a menu screen for a newcomer, and darkens everything except what matters.</summary>
public abstract class TutorialLayer : Widget
{
    protected Image Background { get; } = new() { Stretch = Vector2.One, Color = Tone.Veil, IsActiveSelf = false };

    /// <summary>Whether the player is in the menus for the first time.</summary>
    protected static bool IsFirstVisit => TutorialController.Step is 1 or 3;

    protected sealed override Element Compose()
    {
        var layer = new Element("tutorial") { Stretch = Vector2.One, Children = { Background } };
        foreach (var part in Parts)
            layer.Children.Add(part);
        return layer;
    }

    protected abstract IEnumerable<Element> Parts { get; }

    protected override void Activated() => Hear(CharacterDialog.OnTutorialDialogClosed, HandleOnTutorialDialogClosed);

    protected abstract void HandleOnTutorialDialogClosed(int dialogIndex);

    protected static void Show(bool isShown, params ReadOnlySpan<Element> parts)
    {
        foreach (var part in parts)
            part.IsActiveSelf = isShown;
    }

    protected static Element Hand(Vector2 anchor, Vector2 place) =>
        new("hint") { Anchor = anchor, Place = place, IsActiveSelf = false, Children = { new UiPointerTapAnimation() } };
}
