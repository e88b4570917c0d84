namespace Skirmora.Tests;

public sealed class LivelyTests : GameTest
{
    readonly Canvas canvas = new();

    public LivelyTests() => Scenes.Current.Add(canvas);

    [Fact]
    public void AnAnimationPlaysAgainAfterItsPauseUntilItIsHidden()
    {
        var rounds = 0;
        var image = new Image { Components = { new UISpriteAnimation("effect/hit", 20) { LoopDelay = 1, OnComplete = () => rounds++ } } };
        canvas.Children.Add(image);
        var length = Pictures.Frames("effect/hit").Length / 20f;
        Pass(0.6 + length);
        Assert.Equal(1, rounds);
        Pass(1.1 + length);
        Assert.Equal(2, rounds);
        image.IsActiveSelf = false;
        Pass(5);
        Assert.Equal(2, rounds);
    }

    [Fact]
    public void LightRunsOverLettersNowAndThen()
    {
        var label = new Label("Skirmora") { Components = { new UITextGradientAnim { MinTime = 2, MaxTime = 3, Duration = 1 } } };
        canvas.Children.Add(label);
        Pass(1.9);
        Assert.Equal(-1, label.Glint);
        var (count, wasLit) = (0, false);
        for (var end = Time.Now + 12; Time.Now < end; Pass(0.05))
        {
            var isLit = label.Glint is > 0 and < 1;
            count += isLit && !wasLit ? 1 : 0;
            wasLit = isLit;
        }
        Assert.InRange(count, 3, 4);
    }

    [Fact]
    public void AFingerTapsForAsLongAsItIsShown()
    {
        var finger = new UiPointerTapAnimation();
        canvas.Children.Add(finger);
        Pass(0.1);
        Assert.True(finger.IsDown);
        Pass(0.6);
        Assert.False(finger.IsDown);
        Pass(1.2);
        Assert.True(finger.IsDown);
        finger.ToggleTapping();
        Pass(2);
        Assert.False(finger.IsDown || finger.IsTapping);
    }
}
