namespace Skirmora.Engine.Tests;

public class SequenceTests : EngineTest
{
    readonly List<string> lines = [];
    readonly SceneObject item;

    public SequenceTests() => item = Scenes.Current.Add(new SceneObject("card"));

    Tween Part(string name, float seconds) => item.Tween(0, 1, seconds, _ => { }).OnStart(() => lines.Add($"{name}(")).OnEnd(() => lines.Add($"){name}"));

    string Told()
    {
        var told = string.Join(" ", lines);
        lines.Clear();
        return told;
    }

    /// <summary>Runs a from 0 to 0.2 s, b from 0.3 to 0.4 s and c from 0.1 to 0.3 s, with calls at 0.25 s and at the end.</summary>
    Sequence Mixed() => item.Sequence()
        .Then(Part("a", 0.2f))
        .Pause(0.1f)
        .Then(Part("b", 0.1f))
        .At(0.25f, () => lines.Add("call"))
        .At(0.1f, Part("c", 0.1f).After(0.1f))
        .Then(() => lines.Add("last"));

    [Theory]
    [InlineData(0.05f, "a( )a c( call )c b( )b last end")]
    [InlineData(9, "a( )a c( )c call b( )b last end")]
    public void PartsRunAtTheirMoments(float frame, string told)
    {
        var sequence = Mixed().OnEnd(() => lines.Add("end"));
        App.Frame(0);
        for (var frames = 0; frames < 100 && !sequence.IsOver; frames++)
            App.Frame(frame);
        Assert.Equal(told, Told());
    }

    [Fact]
    public void PartsThatChangeTheSameFollowOneAnother()
    {
        var pulse = item.Sequence()
            .Then(item.ScaleTo(2, 0.1f))
            .Then(item.ScaleTo(5, 0.1f))
            .At(0.15f, () => lines.Add("call"))
            .Repeat(3);
        float[] expected = [1, 2, 1, 2, 1, 2, 5];
        for (var i = 0; i < expected.Length; i++)
        {
            App.Frame(i == 0 ? 0 : 0.1f);
            Assert.Equal(expected[i], item.LocalScale.X, 0.01f);
        }
        Assert.Equal("call call call", Told());
        Assert.True(pulse.IsOver);

        item.LocalScale = new(1);
        item.Sequence().Then(item.ScaleTo(2, 0.1f)).Then(item.ScaleTo(5, 0.1f)).ThereAndBack();
        App.Frame(0);
        App.Frame(0.2f);
        App.Frame(0.1f);
        Assert.Equal(2, item.LocalScale.X, 0.01f);
        App.Frame(0.1f);
        Assert.Equal(1, item.LocalScale.X, 0.01f);
    }

    [Fact]
    public void ASequenceEndsAsOne()
    {
        Mixed().Stop();
        Frames(3);
        Assert.Equal("", Told());

        var sequence = Mixed();
        Frames(3);
        Assert.Equal("a(", Told());
        sequence.Complete();
        Assert.Equal(")a c( )c call b( )b last", Told());

        // When an endlessly repeated sequence is completed, it stops at the end of a repetition.
        item.Sequence().Then(item.ScaleTo(2, 0.1f)).Then(item.ScaleTo(1, 0.1f)).Then(() => lines.Add("beat")).Repeat();
        item.TurnTo(90, 0.1f).ThereAndBack(Tween.Forever);
        Frames(7);
        Assert.Equal("beat", Told());
        item.CompleteTweens();
        Assert.Equal((1, 0), (item.LocalScale.X, item.LocalAngle));
        Assert.Equal("beat", Told());
    }

    [Theory]
    [InlineData(false, "a( call")]
    [InlineData(true, "a( call )a b( )b a( )a call b( )b")]
    public void ACallMayEndItsOwnSequence(bool completes, string told)
    {
        var sequence = item.Sequence();
        sequence.Then(Part("a", 0.2f)).At(0.1f, End).At(0.1f, Part("b", 0.2f)).Repeat(2);
        Frames(6);
        Assert.Equal(told, Told());

        void End()
        {
            lines.Add("call");
            if (completes)
                sequence.Complete();
            else
                sequence.Stop();
        }
    }
}
