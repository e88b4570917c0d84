namespace Skirmora.UI;

/// <summary>The clock of the round. In the last seconds it turns red and pulses.</summary>
public sealed class SetTime : Widget, IFrame
{
    const int LastSeconds = 29, TickingSeconds = 10;

    static readonly Color Urgent = Color.Of(0xFF5A46);

    readonly Caption timerText = new("", 42) { Place = new(26, 5), Size = new(110, 46) };
    int leftTimeInSeconds = int.MaxValue;

    protected override Element Compose() => new Image("panel/night")
    {
        Size = new(190, 78),
        Children = { new Image("icon/stopwatch") { Anchor = Spot.Left, Place = new(14, 5), Size = new(44, 44) }, timerText },
    };

    protected override void Activated()
    {
        Object.IsActiveSelf = TimeController.HasTimeLimit;
        // Update the clock now, because it stood still while it was hidden.
        ShowTime();
    }

    void IFrame.Frame() => ShowTime();

    void ShowTime()
    {
        if (TimeController.Instance is not { } time)
            return;
        var left = Math.Max(0, time.LeftTimeInSeconds);
        if (left == leftTimeInSeconds)
            return;
        leftTimeInSeconds = left;
        timerText.Text = Helpers.GetBattleTimeStringFromSeconds(leftTimeInSeconds);
        timerText.Color = leftTimeInSeconds <= LastSeconds ? Urgent : Color.White;
        if (leftTimeInSeconds <= LastSeconds)
            Beat();
    }

    void Beat()
    {
        timerText.CompleteTweens();
        timerText.PunchScale(0.2f, 0.4f, vibrato: 5);
        if (leftTimeInSeconds <= TickingSeconds)
            AudioLocator.GetAudio().PlaySound(SoundId.Tic);
    }
}
