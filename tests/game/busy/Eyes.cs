using System.Globalization;
using System.Text.RegularExpressions;

namespace Skirmora.Tests;

/// <summary>What a person sees on the screen.</summary>
static class Eyes
{
    static readonly RewardType[] Currencies = [RewardType.Gold, RewardType.Rubies, RewardType.Globes];

    /// <summary>All controls that respond to a click in their middle, each with that pixel.</summary>
    public static (Control Control, Vector2 Pixel)[] FindControls()
    {
        var all = new List<Control>();
        foreach (var canvas in Canvas.Shown.Where(canvas => canvas.InWorld == null))
        {
            Arrange(canvas);
            canvas.CollectInChildren(all);
        }
        return [.. all.Select(control => (control, control.GetInParents<Canvas>()!.ToPixel(control.PointAt(Spot.Middle)))).Where(seen => FindAt(seen.Item2) == seen.control)];
    }

    static void Arrange(Element element)
    {
        element.Arrange();
        foreach (var child in element.Children)
            if (child is Element { IsActive: true } next)
                Arrange(next);
    }

    /// <summary>The element that a click at this pixel hits.</summary>
    public static Element? FindAt(Vector2 pixel) =>
        pixel.X < 0 || pixel.Y < 0 || pixel.X > Screen.Width || pixel.Y > Screen.Height ? null
        : Canvas.Shown.Reverse().Where(canvas => canvas is { InWorld: null, IsOpenToPresses: true }).Select(canvas => FindAt(canvas, canvas.ToPoint(pixel))).FirstOrDefault(found => found != null);

    static Element? FindAt(Element element, Vector2 point)
    {
        if (element.Alpha <= 0 || element.Clips && !element.Contains(point))
            return null;
        element.Arrange();
        var (start, end) = element.InView;
        for (var i = end - 1; i >= start; i--)
            if (element.Children[i] is Element { IsActive: true } child && FindAt(child, point) is { } found)
                return found;
        return element.TakesPresses && element.Contains(point) ? element : null;
    }

    /// <summary>The visible prices: an amount beside the icon of a currency.</summary>
    public static IEnumerable<(RewardType Currency, int Amount)> FindPrices(SceneObject place) =>
        from grid in PlayerTest.Seen<Grid>(place)
        from currency in Currencies
        let parts = grid.Children.Where(part => part.IsActive).SkipWhile(part => part is not Image sign || sign.Picture != SpritePool.Instance.GetCurrencySprite(currency))
        from text in parts.OfType<Label>().Take(1)
        from amount in FindNumbers(text.Text)
        select (currency, amount);

    public static IEnumerable<string> Read(SceneObject place) => PlayerTest.Seen<Label>(place).Select(label => label.Text);

    /// <summary>The words on a control, then those around it, from near to far, except words on other controls.</summary>
    public static List<string> ReadAround(Control control)
    {
        var circles = new List<string>();
        for (SceneObject? place = control; place != null; place = place.Parent)
            circles.Add(string.Join('\n', PlayerTest.Seen<Label>(place)
                .Where(label => label.GetInParents<Control>() is not { } owner || control.IsInside(owner))
                .Select(label => label.Text)));
        return circles;
    }

    public static IEnumerable<int> FindNumbers(string text) =>
        Regex.Matches(text, @"\d+([.,\u202F]\d{3})*").Select(number => int.Parse(number.Value, NumberStyles.AllowThousands, Texts.Numbers));
}
