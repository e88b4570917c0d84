using System.Numerics;

namespace Skirmora.Engine.Tests;

public class TweenTests : EngineTest
{
    readonly List<string> lines = [];
    readonly SceneObject item;

    public TweenTests() => item = Scenes.Current.Add(new SceneObject("card"));

    void Note(string line) => lines.Add(line);
    void Note(float value) => lines.Add($"{value:0.##}");

    /// <summary>Counts from 0 to 10 in 0.2 s, and notes each value.</summary>
    Tween Count() => item.Tween(0, 10, 0.2f, Note).Eased(Ease.Linear);

    string Told()
    {
        var told = string.Join(" ", lines);
        lines.Clear();
        return told;
    }

    [Fact]
    public void ATweenTellsOfItsStartItsStepsAndItsEnd()
    {
        var tween = Count().After(0.1f).OnStart(() => Note("start")).OnStep(() => Note("step")).OnEnd(() => Note("end"));
        App.Frame();
        Assert.Equal("", Told());
        Frames(2);
        Assert.Equal("start 0 step 2.5 step", Told());
        Assert.False(tween.IsOver);
        Frames(5);
        Assert.Equal("5 step 7.5 step 10 step end", Told());
        Assert.True(tween.IsOver);
    }

    [Theory]
    [InlineData(1, false, "0 5 10")]
    [InlineData(2, false, "0 5 10 0 5 10")]
    [InlineData(2, true, "0 5 10 10 5 0")]
    [InlineData(3, true, "0 5 10 10 5 0 0 5 10")]
    public void LoopsReachTheirTurns(int legs, bool thereAndBack, string values)
    {
        var tween = thereAndBack ? Count().ThereAndBack(legs) : Count().Repeat(legs);
        App.Frame(0);
        for (var i = 0; i < 2 * legs; i++)
            App.Frame(0.1f);
        Assert.Equal(values, Told());
        Assert.True(tween.IsOver);
    }

    [Fact]
    public void ObjectsMoveGrowAndTurn()
    {
        item.MoveTo(new(4, 0, 2), 0.1f);
        item.ScaleTo(3, 0.1f);
        item.TurnTo(720, 0.1f);
        // The start value is read when the delay is over, not when the tween is made.
        item.MoveTo(Vector3.Zero, 0.1f).After(0.2f).Eased(Ease.Linear);
        App.Frame();
        Assert.Equal(new Vector3(3, 0, 1.5f), item.LocalPosition);
        Frames(2);
        Assert.Equal((new Vector3(4, 0, 2), new Vector3(3), 720), (item.LocalPosition, item.LocalScale, item.LocalAngle));
        Frames(2);
        Assert.Equal(new Vector3(2, 0, 1), item.LocalPosition);
    }

    [Fact]
    public void ElementsFadeFillAndShowPictures()
    {
        var image = new Image { Color = Color.Black };
        Scenes.Current.Add(image);
        Picture[] frames = [.. "abc".Select(letter => Pictures.Missing with { Name = letter.ToString() })];
        image.FadeTo(0, 0.1f);
        image.FillTo(0.5f, 0.1f);
        image.TintTo(Color.White, 0.1f).Eased(Ease.Linear);
        image.MoveTo(new(4, 8), 0.1f);
        image.Play(frames, 24).Repeat().OnStep(() => Note(image.Picture!.Name));
        Frames(1);
        Assert.Equal(Color.Of(0x808080), image.Color);
        Frames(3);
        Assert.Equal((0, 0.5f, Color.White, new Vector2(4, 8)), (image.Alpha, image.Fill, image.Color, image.Place));
        Assert.Equal("b c a b", Told());
    }

    [Fact]
    public void SpritesFadeAndRockAboutTheirFoot()
    {
        var sprite = item.Add(new Sprite());
        sprite.FadeTo(0, 0.5f);
        sprite.Shake(10, 0.5f);
        Frames(5);
        Assert.InRange(sprite.Alpha, 0.1f, 0.9f);
        Assert.NotEqual(0, sprite.Roll);
        Frames(6);
        Assert.Equal((0, 0), (sprite.Alpha, sprite.Roll));
    }

    [Theory]
    [InlineData("Stop", "")]
    [InlineData("Complete", "10 end")]
    [InlineData("Stop name", "")]
    [InlineData("Complete name", "10 end")]
    [InlineData("Stop owner", "")]
    [InlineData("Complete owner", "10 end")]
    [InlineData("Stop all", "")]
    public void ATweenEndsWithOrWithoutCompleting(string how, string told)
    {
        var tween = Count().Named("count").OnEnd(() => Note("end"));
        var other = Scenes.Current.Add(new SceneObject()).Tween(0, 1, 1, _ => { });
        App.Frame();
        Told();
        switch (how)
        {
            case "Stop": tween.Stop(); break;
            case "Complete": tween.Complete(); break;
            case "Stop name": Tweens.Stop("count"); break;
            case "Complete name": Tweens.Complete("count"); break;
            case "Stop owner": item.StopTweens(); break;
            case "Complete owner": item.CompleteTweens(); break;
            case "Stop all": Tweens.StopAll(); break;
        }
        Assert.True(tween.IsOver);
        Frames(5);
        Assert.Equal(told, Told());
        Assert.Equal(how == "Stop all", other.IsOver);
    }

    [Theory]
    [InlineData("start", false, "start")]
    [InlineData("start", true, "start 10 step end")]
    [InlineData("step", false, "start 0 step")]
    [InlineData("step", true, "start 0 step 10 step end")]
    [InlineData("end", false, "start 0 step 5 step 10 step end")]
    [InlineData("end", true, "start 0 step 5 step 10 step end")]
    public void ACallMayEndItsOwnTween(string moment, bool completes, string told)
    {
        var tween = Count();
        void Tell(string now)
        {
            Note(now);
            if (now == moment && completes)
                tween.Complete();
            else if (now == moment)
                tween.Stop();
        }
        tween.OnStart(() => Tell("start")).OnStep(() => Tell("step")).OnEnd(() => Tell("end"));
        App.Frame(0);
        App.Frame(0.1f);
        App.Frame(0.1f);
        App.Frame(0.1f);
        Assert.Equal(told, Told());
    }

    [Fact]
    public void WhatACallStartsRunsOnItsOwn()
    {
        // Each of these tweens starts the next one when it ends. If tweens without a duration ended immediately, this would never stop.
        void Next() => item.Tween(0, 1, 0, _ => Note("again")).OnEnd(Next);
        Next();
        Frames(3);
        Assert.InRange(lines.Count, 3, 6);

        Count().OnEnd(() => Count());
        item.CompleteTweens();
        Told();
        App.Frame(0);
        Assert.Contains("0", Told());
    }

    [Fact]
    public void ATweenEndsBeforeTheDelayedCallOfTheSameMoment()
    {
        var component = item.Add(new Diary("", []));
        var tween = item.ScaleTo(0, 0.7f);
        component.After(0.7f, Reset);
        for (var frame = 0; frame < 100 && !tween.IsOver; frame++)
            App.Frame(1 / 60f);
        Assert.True(tween.IsOver);
        App.Frame(0);
        Assert.Equal(Vector3.One, item.LocalScale);

        void Reset() => item.LocalScale = Vector3.One;
    }

    [Fact]
    public void ARoutineWaitsForATweenOfAnObjectThatGoes()
    {
        var component = Scenes.Current.Add(new SceneObject()).Add(new Diary("", []));
        component.Run(Watch(Count()));
        component.Run(Watch(item.MoveTo(Vector3.One, 60)));
        Frames(5);
        Assert.EndsWith("over", Told());
        item.Destroy();
        Frames(2);
        Assert.Equal("over", Told());

        IEnumerator<Wait> Watch(Tween tween)
        {
            yield return Wait.For(tween);
            Note("over");
        }
    }

    [Fact]
    public void RealTimeAndSpeedAreTheTweensOwn()
    {
        Time.Scale = 0;
        var slow = item.Tween(0, 10, 0.2f, value => item.LocalAngle = value).Eased(Ease.Linear).InRealTime();
        Count();
        slow.Speed = 0.5f;
        Frames(2);
        Assert.Equal("0 0", Told());
        Assert.Equal(2.5f, item.LocalAngle, 1e-3f);
        slow.Speed = 0;
        Frames(2);
        Assert.Equal(2.5f, item.LocalAngle, 1e-3f);
    }

    [Fact]
    public void PunchAndShakeComeBackToWhereTheyStarted()
    {
        item.LocalScale = new(2);
        item.LocalAngle = 30;
        item.PunchScale(0.5f, 1);
        item.ShakeAngle(10, 1, fades: false);
        var (least, most, sway) = (2f, 2f, 0f);
        for (var i = 0; i < 50; i++)
        {
            App.Frame(0.02f);
            (least, most) = (Math.Min(least, item.LocalScale.X), Math.Max(most, item.LocalScale.X));
            sway = Math.Max(sway, Math.Abs(item.LocalAngle - 30));
        }
        Assert.InRange(most, 2.45f, 2.5f);
        Assert.InRange(least, 1.5f, 1.6f);
        Assert.InRange(sway, 3, 10);
        App.Frame();
        Assert.Equal((new Vector3(2), 30), (item.LocalScale, item.LocalAngle));
    }

    /// <summary>The coin is anchored to a corner of a panel that is scaled up. Neither the anchor nor the scale may change the coin's path.</summary>
    [Theory]
    [InlineData(0.5f, 250)]
    [InlineData(-0.5f, 350)]
    public void ABowSwingsOutToItsSideAndEndsAtThePosition(float bow, float halfWay)
    {
        var coin = new Element { Anchor = Spot.TopRight, Size = new(10) };
        var panel = new Element { Place = new(40, 300), Size = new(200, 100), LocalScale = new(2), Children = { coin } };
        Scenes.Current.Add(new Canvas { Children = { panel } });
        coin.Position = new(0, 0, 300);
        coin.MoveInBow(new(100, 0, 300), 0.4f, bow).Eased(Ease.Linear);
        Frames(5);
        // For a move to the right, a positive bow curves the path downwards.
        Assert.Equal(halfWay, coin.Position.Z, 15f);
        Frames(5);
        Assert.Equal(0, Vector3.Distance(new(100, 0, 300), coin.Position), 0.01f);
    }

    [Fact]
    public void WhoHoldsATweenThatIsOverEndsNoOther()
    {
        var (old, sequence) = (Count(), item.Sequence().Then(item.ScaleTo(2, 0.1f)));
        Frames(8);
        Told();
        var (tween, other) = (Count(), item.Sequence().Pause(0.1f).Then(() => Note("end")));
        old.Eased(Ease.InQuad).OnEnd(() => Note("old")).Stop();
        sequence.Then(() => Note("old")).Stop();
        App.Frame(0);
        Assert.Equal((true, true, false, false), (old.IsOver, sequence.IsOver, tween.IsOver, other.IsOver));
        App.Frame(0.1f);
        App.Frame(0.1f);
        Assert.Equal("0 5 end 10", Told());
    }

    [Fact]
    public void TweensLeaveNoGarbage()
    {
        for (var i = 0; i < 50; i++)
        {
            item.MoveTo(Vector3.One, 60);
            item.ShakeAngle(1, 60);
            item.Sequence().Then(item.ScaleTo(2, 1).ThereAndBack()).Repeat();
        }
        void PlayShortOnes()
        {
            for (var i = 0; i < 100; i++)
            {
                item.TurnTo(i, 0.1f).Eased(Ease.OutBack);
                item.PunchScale(0.2f, 0.1f);
                item.Tween(item, 0, 1, 0.1f, static (item, value) => item.LocalAngle = value);
                item.Sequence().Pause(0.05f).Then(item.MoveTo(Vector3.Zero, 0.1f));
                App.Frame();
            }
        }
        PlayShortOnes();
        var before = GC.GetAllocatedBytesForCurrentThread();
        PlayShortOnes();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
