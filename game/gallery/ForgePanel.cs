/*
 * Builds a single canvas that shows the building blocks of the menu together: currencies in the
 * top left corner, and a large panel with cards, icons, two animated soldiers and a button. Build
 * puts the tree together and returns it, with Card and Soldier making the parts that repeat.
 */
namespace Skirmora;

/// <summary>The pieces that screens are made of, on one panel.</summary>
static class ForgePanel
{
    /// <summary>
    /// Names without their folder, as Build adds "icon/" in front. Side by side, the 13 icons take
    /// 13 * 80 + 12 * 18 = 1256 of the panel's width of 1540, so there is room for two more.
    /// </summary>
    static readonly string[] Icons =
    [
        "trophy", "crown", "bomb", "skull", "wrapped-gift", "hourglass-done", "key", "goat", "fire", "high-voltage",
        "face-with-tears-of-joy", "angry-face", "smiling-face-with-sunglasses",
    ];

    public static SceneObject Build()
    {
        var icons = new Grid { Spacing = new(18, 0), Place = new(0, -174) };
        foreach (var icon in Icons)
            icons.Children.Add(new Image("icon/" + icon) { Size = new(80, 80) });

        return new Canvas("Forge panel")
        {
            Children =
            {
                new Grid
                {
                    // Anchor ties the grid to the corner of the canvas, and Align makes its
                    // content start there too, so Place counts from that corner.
                    Anchor = Spot.TopLeft,
                    Align = Spot.TopLeft,
                    Place = new(60, -16),
                    Spacing = new(40, 0),
                    Children =
                    {
                        new UICurrency(RewardType.Gold),
                        new UICurrency(RewardType.Rubies),
                        new UICurrency(RewardType.Globes),
                    },
                },
                new Panel("VIKING FORGE")
                {
                    Size = new(1540, 770),
                    Place = new(0, -54),
                    Children =
                    {
                        new Grid
                        {
                            // Five cards take 5 * 256 + 4 * 24 = 1376, which leaves 82 on either
                            // side of the panel. A sixth would not fit at this size.
                            Spacing = new(24, 0),
                            Place = new(0, 84),
                            Children =
                            {
                                Card("blue", "ARROWS", "high-shot"),
                                Card("green", "SHIELD", "viking-shield"),
                                Card("orange", "SPLIT", "split-arrows"),
                                Card("red", "SWORD", "rune-sword"),
                                Card("purple", "DRAGON", "spiked-dragon-head"),
                            },
                        },
                        icons,
                        Soldier("soldier/blue/idle/down-right", -470),
                        Soldier("soldier/red/idle/down-left", 470),
                        new TextButton("green", "TO BATTLE!")
                        {
                            Anchor = Spot.Bottom,
                            Place = new(0, Panel.Foot),
                            Size = new(420, 116),
                        },
                    },
                },
            },
        };
    }

    /// <summary>
    /// Stands at the panel's lower edge, moved sideways by x. The two callers use -470 and 470 with
    /// animations that face down-right and down-left, so the soldiers turn towards the middle.
    /// </summary>
    static Image Soldier(string animation, float x)
    {
        var soldier = new Image { IsFigure = true, Anchor = Spot.Bottom, Place = new(x, -14), LocalScale = new(3) };
        // At 9 pictures per second, each stays for about 0.11 seconds. Without Repeat, the soldier
        // would stop after one round.
        soldier.Play(Pictures.Frames(animation), framesPerSecond: 9).Repeat();
        return soldier;
    }

    /// <summary>
    /// The colour is part of the picture's name, so it must be one for which a card picture exists.
    /// The stars are anchored to the lower edge but pivot on their middle, so the row straddles the
    /// edge instead of standing on it, and the negative spacing makes the stars overlap by 12.
    /// </summary>
    static Image Card(string color, string name, string icon) => new("card/" + color)
    {
        Size = new(256, 350),
        Children =
        {
            new IconBadge(icon) { Place = new(0, 40) },
            new Caption(name, 42) { Place = new(0, -112), Size = new(220, 50) },
            new Grid
            {
                Anchor = Spot.Bottom,
                Pivot = Spot.Middle,
                Spacing = new(-12, 0),
                Place = new(0, 6),
                Children = { new Image("star/full"), new Image("star/full"), new Image("star/full") },
            },
        },
    };
}
