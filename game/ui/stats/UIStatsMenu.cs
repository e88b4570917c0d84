namespace Skirmora.UI;

/// <summary>The screen with the player's statistics. The player can save a picture of it.</summary>
public sealed class UIStatsMenu : Widget
{
    readonly TextButton share = new("blue") { Anchor = Spot.Right, Size = new(400, 78) };
    readonly Label where = new()
    {
        Anchor = Spot.BottomLeft,
        Place = new(8, -10),
        Size = new(900, 50),
        FontSize = 28,
        Color = Tone.Ink,
        Align = Spot.Left,
        IsPlain = true,
    };

    protected override Element Compose()
    {
        share.Caption.Says("Stats.Share");
        share.OnClick = ActionShare;
        var deeds = new Element("statistics")
        {
            Stretch = Vector2.One,
            Children = { new GuiPlayerStatsList(new() { Size = new(690, 78), Children = { share } }) { Element = { Anchor = Spot.Top, Size = new(0, -36) } }, where },
        };
        return new ScreenFrame("Stats.Title",
            (new("icon/bars", "Stats.Deeds"), deeds), (new(Signs.Heroes, "Heroes.Title"), new UIStatsHeroUsage()));
    }

    /// <summary>Saves a picture of the screen, without the button.</summary>
    public void ActionShare()
    {
        (where.Text, share.IsActiveSelf) = ("", false);
        Screen.PictureWanted += file =>
        {
            share.IsActiveSelf = true;
            where.Text = file == null ? "" : Texts.Get("Stats.Share.Saved", file);
        };
    }
}
