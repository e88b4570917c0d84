namespace Skirmora.Tests;

public sealed class SlidingTests : GameTest
{
    readonly List<bool> changes = [];

    public SlidingTests()
    {
        Settings.SetInt(TutorialController.StepKey, TutorialController.DoneStep);
        UITweenFrame.OnMissionVisibilityChanged.Add(changes.Add);
    }

    public override void Dispose()
    {
        UITweenFrame.OnMissionVisibilityChanged.Remove(changes.Add);
        base.Dispose();
    }

    [Fact]
    public void AFrameSlidesInAndOutAndTurnsRoundOnItsWay()
    {
        var frame = new UITweenFrame { HiddenPlace = new(300, 0), IsConnectedToMissionPanel = true };
        var panel = new Element { Components = { frame } };
        Scenes.Current.Add(new Canvas { Children = { panel } });
        Assert.Equal(300, panel.Place.X);

        frame.ActionMoveInOut();
        Pass(0.4);
        frame.ActionMoveInOut();
        Pass(1);
        Assert.Equal((300, false), (panel.Place.X, frame.IsVisible));

        frame.ActionMoveInOut();
        Pass(1);
        Assert.Equal((0, true), (panel.Place.X, frame.IsVisible));
        UIScoreDarkBackground.OnScoreDarkBackgroundTapped.Raise();
        Pass(1);
        Assert.Equal((300, false), (panel.Place.X, frame.IsVisible));
        Assert.Equal([true, false, true, false], changes);
    }

    [Fact]
    public void AFrameThatIsClosedWithItsScreenTellsSoOnce()
    {
        var frame = new UITweenFrame { HiddenPlace = new(300, 0), IsConnectedToMissionPanel = true };
        var panel = new Element { Components = { frame } };
        Scenes.Current.Add(new Canvas { Children = { panel } });
        frame.ActionMoveInOut();
        Pass(0.4);
        panel.IsActiveSelf = false;
        Pass(1);
        panel.IsActiveSelf = true;
        Assert.Equal((300, false), (panel.Place.X, frame.IsVisible));
        Assert.Equal([true, false], changes);
    }

    [Fact]
    public void TheButtonOfAHiddenFrameShakesNowAndThen()
    {
        var sign = new Image();
        var frame = new UITweenFrame { HiddenPlace = new(300, 0), HasShake = true, ShakeRepeatTime = 2, InOutImage = sign };
        Scenes.Current.Add(new Canvas { Children = { new Element { Components = { frame } }, sign } });
        Assert.Equal(2, CountShakes(5));
        frame.ActionMoveInOut();
        Assert.Equal(0, CountShakes(5));

        int CountShakes(double seconds)
        {
            var (count, wasTurned) = (0, false);
            for (var end = Time.Now + seconds; Time.Now < end; Pass(0.05))
            {
                count += !wasTurned && sign.LocalAngle != 0 ? 1 : 0;
                wasTurned = sign.LocalAngle != 0;
            }
            return count;
        }
    }
}
