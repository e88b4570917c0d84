namespace Skirmora.UI;

/// <summary>A number that counts up below its icon.</summary>
sealed class Tally : Image
{
    readonly Image icon;
    readonly Label what = new() { Place = new(0, -86), Size = new(206, 36), FontSize = 28, Color = Tone.Ink };
    readonly Caption number = new("", 62) { Place = new(0, -36), Size = new(206, 66) };

    /// <param name="key">The key of the text below the number.</param>
    public Tally(string icon, string key) : base("panel/slot")
    {
        Size = new(240, 236);
        Children.Add(this.icon = new(icon) { Place = new(0, 52), Size = new(104, 104) });
        Children.Add(number);
        Children.Add(what.Says(key));
    }

    public Picture Icon { set => icon.Picture = value; }

    /// <summary>The icon's opacity, from 0 to 1.</summary>
    public float IconAlpha { set => icon.Alpha = value; }

    /// <summary>The key of the text below the number.</summary>
    public string What { set => what.Says(value); }

    public void Clear() => number.Text = "";

    /// <summary>Counts up to a number. Numbers up to 10 appear at once.</summary>
    public Sequence Count(int to) => this.Sequence()
        .At(0, this.PunchScale(0.1f, 0.3f, vibrato: 6))
        .At(0, this.Tween(0, to, to > 10 ? 0.5f : 0, value => number.Text = Phrase.Of($"{value:N0}")));
}
