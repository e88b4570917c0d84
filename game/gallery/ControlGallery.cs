/*
 * Builds two sets of menu controls to look at: a three-column grid of text fields, drop-downs and
 * switches in different states, and a list of a thousand numbered buttons for scrolling. Both
 * methods return an element tree and leave it to the caller to show it.
 */
namespace Skirmora;

/// <summary>The controls of the menu in every state.</summary>
static class ControlGallery
{
    public static Element BuildFields()
    {
        string[] colors = [.. PlayerColors.ColorNames];
        // Kept in a variable because the cue on the first field has to reach it: half a second
        // after the start, it moves the focus here.
        var typed = new TextField { Text = "RAGNHILD", Limit = 12 };
        return new Grid
        {
            Columns = 3,
            Spacing = new(40, 34),
            Children =
            {
                new TextField { Placeholder = "Empty", Components = { new Cue(0.5f, () => typed.Focus()) } },
                typed,
                new TextField { Text = "A text that is far longer than its field" },
                new DropDown { Choices = colors, Chosen = 4 },
                new DropDown { Choices = colors, Chosen = 9, IsUsable = false },
                new DropDown { Choices = ["Short", "list"] },
                new Switch { IsOn = true },
                new Switch(),
                new Switch { IsOn = true, IsUsable = false },
            },
        };
    }

    /// <summary>
    /// One column gives rows of 1300 by 76, and any other count gives tiles of 240 by 200. The
    /// tiles don't adapt to the count: five columns need 5 * 240 + 4 * 12 = 1248 in width.
    /// </summary>
    public static ScrollList BuildList(int columns)
    {
        var list = new ScrollList { Stretch = Vector2.One, Columns = columns, Spacing = new(12, 12) };
        for (var i = 1; i <= 1000; i++)
            list.Content.Children.Add(new Button("choice/row")
            {
                Size = new(columns == 1 ? 1300 : 240, columns == 1 ? 76 : 200),
                Children = { new Caption(i.ToString(), 36) { Stretch = Vector2.One } },
            });
        return list;
    }
}
