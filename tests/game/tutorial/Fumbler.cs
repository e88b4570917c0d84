namespace Skirmora.Tests;

/// <summary>A player who presses random keys and places, and resizes the window now and then.</summary>
sealed class Fumbler(int seed)
{
    const double Pace = 0.3;

    static readonly Key[] Keys = [.. Enum.GetValues<Key>().Where(key => key != Key.None)];

    readonly Dice dice = new((ulong)ByHand.Read("SEED", seed));

    /// <summary>Presses keys and places until this is true, for at most this many seconds.</summary>
    public void Fumble(Func<bool> isOver, double seconds)
    {
        var end = Time.Now + seconds;
        for (var i = 0; !isOver() && Time.Now < end; i++)
        {
            if (i % 200 == 0)
                Screen.Resize(dice.Int(400, 2000), dice.Int(400, 1400));
            var (key, pixel) = (dice.Pick(Keys), new System.Numerics.Vector2(dice.Float(0, Screen.Width), dice.Float(0, Screen.Height)));
            Input.Press(key);
            Input.Press(pixel);
            Input.Release(pixel);
            Input.Release(key);
            for (var next = Time.Now + Pace; Time.Now < next;)
                App.Frame();
        }
        Screen.Resize(1280, 720);
    }
}
