/*
 * Builds one grid of animated elements to look at and two buttons that open animated windows.
 * Build creates the elements and wraps them with Put in cells of equal size. Most animations are
 * components that run once attached, while Toggle calls Pop or Slide at each press to make a fresh
 * window. Window joins a panel, its motion and its closing button, and the button calls the motion
 * to hide and remove the window.
 */
namespace Skirmora;

/// <summary>Elements that move by themselves, and buttons that trigger other animations.</summary>
static class MovementGallery
{
    static readonly Vector2 Cell = new(400, 150);

    public static Element Build()
    {
        var gleaming = new TextButton("yellow", "LIGHT") { Components = { new UIImageGradientAnim { MinTime = 0.5f, MaxTime = 1 } } };
        var letters = new Caption("LETTERS", 64) { Size = new(360, 80), Components = { new UITextGradientAnim { MinTime = 0.5f, MaxTime = 1 } } };
        var stroke = new UIStrokeAnimation { Color = Tone.Gold, Children = { new Caption("STROKE", 40) { Size = new(280, 50) } } };
        var flame = new Image { Size = new(120, 120), Components = { new UISpriteAnimation("effect/hit", 12) { LoopDelay = 1 } } };
        var shine = new Image("shine") { Size = new(420, 420) };
        // Added afterwards because it needs the shine, which is created later than the button.
        gleaming.Components.Add(new UiFxDisabler(shine));
        return new Grid
        {
            Columns = 3,
            Spacing = new(30, 10),
            Children =
            {
                Put(new SplineText("TEXT ON AN ARCH", 46, new(360, 60), rise: 50)),
                Put(letters),
                Put(shine, gleaming),
                Put(new UiPointerTapAnimation()),
                Put(stroke),
                Put(flame),
                Put(new UIWaitingPointProgress { Size = new(200, 40) }, Hopper()),
                Toggle("POP UP", Pop),
                Toggle("SLIDE", Slide),
            },
        };
    }

    static Element Put(params ReadOnlySpan<Element> pieces)
    {
        var cell = new Element { Size = Cell };
        foreach (var piece in pieces)
            cell.Children.Add(piece);
        return cell;
    }

    /// <summary>Creates a soldier who hops at random intervals.</summary>
    static Image Hopper()
    {
        // Created before its animator, because the hop refers to the soldier itself, which an
        // initializer could not do.
        var soldier = new Image { Picture = PlayerColors.SoldierOf(9).Portrait, Place = new(160, 0), Size = new(110, 110) };
        soldier.Components.Add(new Animator
        {
            States =
            {
                new("rest"),
                new("hop", () => soldier.MoveTo(soldier.Place + new Vector2(0, 40), 0.2f).ThereAndBack()) { Trigger = "Hop", Next = "rest" },
            },
        });
        // The word must match the Trigger of the state, "Hop", and not the state's name, "hop".
        // After a hop the animator returns to "rest" until the next trigger.
        soldier.Components.Add(new UIAnimationTrigger("Hop") { MinTime = 1, MaxTime = 3 });
        return soldier;
    }

    /// <summary>Creates a button that opens a new window with every press. Each window has its own button for closing.</summary>
    static Element Toggle(string name, Func<Panel> make)
    {
        var button = new TextButton("blue", name);
        // Looks for the canvas when pressed, since the button has no parent yet while it is being
        // built.
        button.OnClick = () => button.GetInParents<Canvas>()!.Children.Add(make());
        return Put(button);
    }

    static Panel Pop()
    {
        // The motion comes first, because the closing button needs its method.
        var motion = new TweenPopupWindow();
        return Window(motion, Close(motion.ScaleDialogToInvisibleAndRemove));
    }

    static Panel Slide()
    {
        // Button and motion need each other: the motion takes the button in its constructor, and
        // the button calls the motion. So the button starts without an action and gets it below.
        var close = Close(null);
        var motion = new TweenDialogWindow(close);
        close.OnClick = motion.HideAndRemoveDialogWindow;
        return Window(motion, close);
    }

    static TextButton Close(Action? action) => new("red", "CLOSE") { Anchor = Spot.Bottom, Place = new(0, Panel.Foot), OnClick = action };

    static Panel Window(Component motion, Element button) => new("WINDOW") { Size = new(800, 460), Components = { motion }, Children = { button } };
}
