/*
 * Remembers where the panel stands at creation, and moves it between that place and one shifted by
 * HiddenBy. Each activation replays the entrance. The two hiding methods share one exit and differ
 * only in what follows it.
 */
namespace Skirmora.UI;

/// <summary>Slides a panel into place, and then makes its buttons pop up.</summary>
/// <param name="buttons">The panel's buttons.</param>
public sealed class TweenDialogWindow(params Element[] buttons) : Component
{
    /// <summary>The panel's offset while it is hidden.</summary>
    public Vector2 HiddenBy { get; init; } = new(0, 1200);

    public float TimeForTweening { get; init; } = 0.35f;

    /// <summary>
    /// Read once at creation, so later moves of the panel don't change where it comes to rest.
    /// </summary>
    Vector2 target;

    Element Panel => (Element)Object;

    protected override void Created() => target = Panel.Place;

    protected override void Activated() => ShowDialogWindow();

    public void ShowDialogWindow()
    {
        Panel.StopTweens();
        Panel.Place = target + HiddenBy;
        // The buttons shrink to nothing first, since they only grow once the panel has arrived:
        // with the default time, from 0.35 to 0.7 seconds.
        foreach (var button in buttons)
        {
            button.StopTweens();
            button.LocalScale = Vector3.Zero;
        }
        Panel.MoveTo(target, TimeForTweening).Eased(Ease.OutBack).OnEnd(() =>
        {
            foreach (var button in buttons)
                button.ScaleTo(1, TimeForTweening).Eased(Ease.OutBack);
        });
    }

    [Unused] public void HideDialogWindow() => SlideAway().OnEnd(() => Object.IsActiveSelf = false);

    public void HideAndRemoveDialogWindow() => SlideAway().OnEnd(() => Object.Destroy());

    Tween SlideAway()
    {
        Panel.StopTweens();
        return Panel.MoveTo(target + HiddenBy, TimeForTweening).Eased(Ease.InBack);
    }
}
