namespace Skirmora.UI;

/// <summary>A message shown in place of missing content, such as an empty list. It explains why there is nothing to see.</summary>
public sealed class Notice : Element
{
    const float Width = 440;

    readonly Label text = new()
    {
        Place = new(0, -70),
        Size = new(Width, 124),
        FontSize = 34,
        Color = Tone.Ink,
        Align = Spot.Top,
        Wraps = true,
    };

    /// <summary>The explanation.</summary>
    public string Text { set => text.Text = value; }

    Notice(Element sign, string key, params object[] values)
    {
        Size = new(Width, 270);
        sign.Place = new(0, 72);
        Children.Add(sign);
        Children.Add(text.Says(key, values));
    }

    /// <summary>For a list that is still empty.</summary>
    /// <param name="key">The key of a text that explains how to fill the list.</param>
    public static Notice Empty(string key = "Notice.Empty") => new(Sign("portrait/soldier/neutral"), key);

    public static Notice Loading() => new(new WaitingSpinner { LocalScale = new(0.9f) }, "Notice.Loading");

    /// <summary>For something that needs a connection.</summary>
    public static Notice Offline()
    {
        var notice = new Notice(Sign("icon/cloud-with-lightning"), "Notice.Offline");
        notice.Children.Add(new PlayInEnglish(notice.text) { Element = { Anchor = Spot.Bottom, Pivot = Spot.Top, Place = new(0, 20) } });
        return notice;
    }

    /// <summary>For something that has failed, with a button to try again.</summary>
    public static Notice Failed(Action tryAgain)
    {
        var notice = new Notice(Sign("portrait/soldier/worried"), "Notice.Failed");
        var button = new TextButton("blue") { Anchor = Spot.Bottom, Size = new(300, 84), OnClick = tryAgain };
        button.Caption.Says("Button.TryAgain");
        notice.Children.Add(button);
        return notice;
    }

    /// <summary>For something that stays locked until the player reaches this level.</summary>
    public static Notice Locked(int level) => new(Sign("icon/lock"), "Notice.Locked", level);

    /// <summary>For players who already have everything.</summary>
    public static Notice Maximum() => new(Sign("icon/crown"), "Notice.Maximum");

    static Image Sign(string picture) => new(picture) { Size = new(134, 134) };
}
