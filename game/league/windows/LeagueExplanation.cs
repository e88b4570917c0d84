namespace Skirmora.UI.Feedback;

/// <summary>Explains something of the league on one to three pages.</summary>
public abstract class LeagueExplanation : UIFeedbackPanelBase
{
    /// <summary>Explains the whole league, not only a phase.</summary>
    protected const string Introduction = "Introduction";

    readonly Image picture = new() { Place = new(-330, 14), Size = new(200, 200) };
    readonly Label text = new() { Place = new(110, 24), Size = new(620, 250), FontSize = 38, Color = Tone.Ink, Wraps = true };
    readonly Grid dots = new() { Place = new(0, -122), Spacing = new(12, 0) };
    string[] pages = [];
    int page;

    protected override Element ComposeWindow()
    {
        var window = new Panel { Size = new(1040, 600), Children = { picture, text, dots } };
        window.Title.Says("League.Welcome");
        var next = new TextButton("green") { Anchor = Spot.Bottom, Place = new(0, Panel.Foot), Size = new(360, 110), Confirms = true, OnClick = ActionNextPage };
        next.Caption.Says("Button.Continue");
        window.Children.Add(next);
        return window;
    }

    /// <param name="name">Whose pages among the texts.</param>
    protected void Open(string name)
    {
        pages = [.. PagesOf(name)];
        page = 0;
        IsShown = true;
        ShowPage();
    }

    static IEnumerable<string> PagesOf(string name)
    {
        var count = name != Introduction ? 1 : LeagueTexts.IsForSinglePlayers ? 2 : 3;
        var start = name is Introduction or nameof(Phase.Playing) ? LeagueTexts.Key("Welcome") : "League.Welcome";
        return Enumerable.Range(1, count).Select(page => $"{start}.{name}.{page}");
    }

    void ShowPage()
    {
        text.Text = Texts.Get(pages[page]);
        picture.Picture = Pictures.Find(page switch { 0 => "icon/trophy", 1 => "league/1", _ => "icon/coin" });
        Helpers.ClearSlot(dots);
        dots.IsActiveSelf = pages.Length > 1;
        for (var i = 0; i < pages.Length; i++)
        {
            var dot = new UIPageIndicator();
            dot.SetOpenState(i == page);
            dots.Children.Add(dot);
        }
    }

    void ActionNextPage()
    {
        page++;
        if (page < pages.Length)
            ShowPage();
        else
            ActionClose();
    }
}
