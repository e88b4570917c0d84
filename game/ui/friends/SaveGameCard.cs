namespace Skirmora.UI;

/// <summary>Shows the details that help to recognise a saved game: level, currencies, hours played and date.</summary>
sealed class SaveGameCard : Image
{
    static readonly (string Key, string Icon)[] Purses = [("Gold", Signs.Gold), ("Rubies", Signs.Rubies), ("Globes", Signs.Globes)];

    readonly UIPrestigeLevel level = new() { IsOwnPlayer = false, Element = { Place = new(-120, 26), LocalScale = new(0.9f) } };
    readonly Label time = Line(66), date = Line(24);
    readonly Caption[] purses;

    /// <param name="key">The key of the title, which says which machine the game is from.</param>
    public SaveGameCard(string icon, string key) : base("panel/slot")
    {
        Size = new(460, 400);
        Children.Add(new Image(icon) { Anchor = Spot.TopLeft, Place = new(24, -18), Size = new(68, 60) });
        Children.Add(new Caption("", 36) { Anchor = Spot.Top, Place = new(44, -24), Size = new(320, 46) }.Says(key));
        Children.Add(level);
        purses = [.. Purses.Select((purse, place) => Add(purse.Icon, 90 - 64 * place))];
        Children.Add(time);
        Children.Add(date);
    }

    Caption Add(string icon, float y)
    {
        var amount = new Caption("", 38) { Place = new(120, y), Size = new(150, 46), Align = Spot.Left };
        Children.Add(new Image(icon) { Place = new(12, y), Size = new(54, 54) });
        Children.Add(amount);
        return amount;
    }

    static Label Line(float height) => new() { Anchor = Spot.Bottom, Place = new(0, height), Size = new(420, 40), FontSize = 32, Color = Tone.Ink };

    public void Show(SaveGame game)
    {
        level.SetAvatar(Avatars.Own);
        level.SetPrestigeLevel(game.Count("PrestigeLevel"), game.Count("Level"));
        foreach (var (label, (key, _)) in purses.Zip(Purses))
            label.Text = Phrase.Of($"{game.Count(key)}");
        var played = TimeSpan.FromTicks(game.PlayedTime);
        time.Text = Texts.Get("SaveGame.Time", (int)played.TotalHours, played.Minutes);
        date.Text = Texts.Get("SaveGame.Date", game.SavedAt.ToLocalTime());
    }
}
