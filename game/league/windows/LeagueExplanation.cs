namespace Skirmora.UI.Feedback;

/// <summary>A window that explains a part of the league on one to three pages.</summary>
public abstract class LeagueExplanation : UIFeedbackPanelBase
{
    /// <summary>The name of the explanation of the whole league. The other explanations are about one phase each.</summary>
    protected const string Introduction = "Introduction";

    const string Then = "mark/right";

    /// <summary>The icons above the text of each page, by the page's text key.</summary>
    static readonly Dictionary<string, string[]> Icons = new()
    {
        ["League.Welcome.Introduction.1"] = ["league/1", "league/2", "league/3", "league/4"],
        ["League.Welcome.Introduction.2"] = ["icon/scroll", Then, "icon/hourglass-done", Then, "league/1"],
        ["League.Welcome.Introduction.3"] = [Signs.Battle, Then, Signs.Points, Then, Signs.Gold],
        ["SinglePlayerLeague.Welcome.Introduction.1"] = [Signs.Battle, "contest/CampRace", Signs.Arrows, Signs.Bomb],
        ["SinglePlayerLeague.Welcome.Introduction.2"] = [Signs.Battle, Then, Signs.Rank, Then, Signs.Gold],
        ["League.Welcome.Prewarm.1"] = ["icon/hourglass-done", Then, Signs.Battle],
        ["League.Welcome.Playing.1"] = ["league/1", Signs.Battle, "league/2"],
        ["SinglePlayerLeague.Welcome.Playing.1"] = [Signs.Rank, Signs.Battle, Signs.Gold],
        ["League.Welcome.RunningWithoutTeam.1"] = [Signs.Battle, Then, "icon/hourglass-done"],
        ["League.Welcome.Result.1"] = [Signs.League, Then, Signs.Rank],
    };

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

    /// <param name="name">The name of the explanation, which is part of its text keys.</param>
    protected void Open(string name)
    {
        Helpers.ClearSlot(place);
        place.Children.Add(pages = new(this, name));
        IsShown = true;
    }

    /// <summary>Closes the window without the action that follows the last page.</summary>
    public override void ActionBack() => base.ActionClose();

    /// <summary>The pages of the explanation. The window closes after the last one.</summary>
    sealed class Pages(LeagueExplanation window, string name) : UIWelcomeModule([.. KeysOf(name).Select(MakePage)])
    {
        public override void ActionClose() => window.ActionClose();

        static IEnumerable<string> KeysOf(string name)
        {
            var count = name != Introduction ? 1 : LeagueTexts.IsForSinglePlayers ? 2 : 3;
            var start = name is Introduction or nameof(Phase.Playing) ? LeagueTexts.Key("Welcome") : "League.Welcome";
            return Enumerable.Range(1, count).Select(page => $"{start}.{name}.{page}");
        }

        static Element MakePage(string key)
        {
            var signs = new Grid { Place = new(0, 102), Spacing = new(22, 0) };
            foreach (var sign in Icons[key])
                signs.Children.Add(new Image(sign) { Size = new(sign == Then ? 56 : 140) });
            return new("page")
            {
                Stretch = Vector2.One,
                Children = { signs, new Label { Place = new(0, -44), Size = new(900, 140), FontSize = 36, Color = Tone.Ink, Wraps = true }.Says(key) },
            };
        }
    }
}
