using Skirmora.UI;

namespace Skirmora;

/// <summary>The framed bar of buttons over the opening scene.</summary>
static class OpeningPanel
{
    public static SceneObject Build() => new Canvas("Opening panel")
    {
        Children =
        {
            new Image("panel/wood")
            {
                Anchor = Spot.Bottom,
                Place = new(0, 14),
                Size = new(1190, 176),
                TakesPresses = true,
                Children =
                {
                    new Image("panel/parchment") { Stretch = Vector2.One, Size = new(-70, -70), Place = new(0, 3) },
                    new Grid
                    {
                        Spacing = new(18, 0),
                        Place = new(0, 6),
                        Children =
                        {
                            IconButton("blue", "viking-helmet"), IconButton("red", "anvil"), IconButton("yellow", "card-pickup"),
                            new TextButton("green", "TO BATTLE!") { Size = new(370, 112) },
                            IconButton("yellow", "trophy"), IconButton("red", "wrapped-gift"), IconButton("blue", "cog"),
                        },
                    },
                },
            },
        },
    };

    static Button IconButton(string color, string icon) => new("round/" + color)
    {
        Size = new(98, 98),
        Children = { new Image("icon/" + icon) { Size = new(64, 64), Place = new(0, 4) } },
    };
}
