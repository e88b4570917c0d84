namespace Skirmora.UI;

/// <summary>Shows how many free soldiers have joined a swarm. Those who join in quick succession are added up.</summary>
public sealed class SwarmGain : Caption
{
    /// <summary>Shown instead of a number when a swarm is as large as it can get.</summary>
    public const string Full = "MAX";

    const float SecondsShown = 0.9f, SecondsOfWords = 1.8f, FadeTime = 0.3f;

    static readonly Color Lost = Color.Of(0xFF5A46);

    int total;

    public SwarmGain() : base("", 38) => (Align, Pivot, Size, Alpha) = (Spot.Left, Spot.Left, new(300, 44), 0);

    /// <param name="count">0 if the swarm is as large as it can get.</param>
    /// <param name="maySplit">Whether the army could grow further if it split.</param>
    public void Add(int count, bool maySplit = false)
    {
        total = Alpha > 0 ? total + count : count;
        if (count > 0)
            Show(Phrase.Of($"+{total}"), Color.White, SecondsShown);
        else
            Show(Phrase.Of($"{Full}{Advice(maySplit)}"), Color.White, maySplit ? SecondsOfWords : SecondsShown);
    }

    /// <summary>Shows how many soldiers were lost when two swarms merged, because they didn't fit into one.</summary>
    public void Miss(int count, bool maySplit)
    {
        total = 0;
        Show(Phrase.Of($"-{count} {Full}{Advice(maySplit)}"), Lost, SecondsOfWords);
    }

    static string Advice(bool maySplit) => maySplit ? Phrase.Of($"\n<size=26><color=#FFFFFF>{Texts.Get("FeedbackFight.Full")}</color></size>") : "";

    void Show(string text, Color color, float seconds)
    {
        (Text, Color, Size) = (text, color, new(300, text.Contains('\n') ? 84 : 44));
        this.StopTweens();
        (Alpha, LocalScale) = (1, Vector3.One);
        this.PunchScale(0.3f, 0.3f, vibrato: 4);
        this.FadeTo(0, FadeTime).After(seconds);
    }

    /// <summary>Hides the number, because the swarm has since lost soldiers.</summary>
    public void Forget()
    {
        this.StopTweens();
        Alpha = 0;
    }
}
