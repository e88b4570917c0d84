namespace Skirmora.UI.Feedback;

/// <summary>Explains something of the league on one to three pages.</summary>
public abstract class LeagueExplanation : UIFeedbackPanelBase
{
    /// <summary>Explains the whole league, not only a phase.</summary>
    protected const string Introduction = "Introduction";

    static readonly string[] Pictures = ["icon/trophy", "league/1", "icon/coin"];

    readonly Element place = new() { Place = new(0, 20), Size = new(960, 376) };
    Pages? pages;

    protected override Element ComposeWindow()
    {
        var window = new Panel { Size = new(1040, 600), Children = { place } };
        window.Title.Says("League.Welcome");
        var next = new TextButton("green") { Anchor = Spot.Bottom, Place = new(0, Panel.Foot), Size = new(360, 110), Confirms = true, OnClick = () => pages?.ActionNextPage() };
        next.Caption.Says("Button.Continue");
        window.Children.Add(next);
        return window;
    }

    /// <param name="name">Whose pages among the texts.</param>
    protected void Open(string name)
    {
        Helpers.ClearSlot(place);
        place.Children.Add(pages = new(this, name));
        IsShown = true;
    }

    /// <summary>Closes the whole window behind the last page.</summary>
    sealed class Pages(LeagueExplanation window, string name) : UIWelcomeModule([.. KeysOf(name).Select(MakePage)])
    {
        public override void ActionClose() => window.ActionClose();

        static IEnumerable<string> KeysOf(string name)
        {
            var count = name != Introduction ? 1 : LeagueTexts.IsForSinglePlayers ? 2 : 3;
            var start = name is Introduction or nameof(Phase.Playing) ? LeagueTexts.Key("Welcome") : "League.Welcome";
            return Enumerable.Range(1, count).Select(page => $"{start}.{name}.{page}");
        }

        static Element MakePage(string key, int number) => new("page")
        {
            Stretch = Vector2.One,
            Children =
            {
                new Image(Pictures[number]) { Place = new(-330, -6), Size = new(200, 200) },
                new Label { Place = new(110, 4), Size = new(620, 250), FontSize = 38, Color = Tone.Ink, Wraps = true }.Says(key),
            },
        };
    }
}
