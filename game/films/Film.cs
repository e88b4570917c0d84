namespace Skirmora.UI;

/// <summary>A short film of the game's own. It shows one trick of battle.</summary>
/// <param name="Key">Of its title among the texts; what is said in it has the same key with a number.</param>
/// <param name="Play">Sets everything on the stage in motion.</param>
public sealed record Film(string Key, Action<FilmStage> Play)
{
    public const float Seconds = 10;

    public static readonly Film[] All = [new("Film.Split", Split), new("Film.Strike", Strike), new("Film.Hide", Hide)];

    /// <summary>Who flees as fast as the army runs is caught by its front half.</summary>
    static void Split(FilmStage stage)
    {
        var army = stage.SendOwn(12, new(-200, 0));
        var prey = stage.SendEnemy(7, new(-84, 0));
        stage.Say(1);
        stage.Sequence()
            .At(0, army.Go(new(-36, 0), 3.6f)).At(0, prey.Go(new(80, 0), 3.6f))
            .At(3.6f, () =>
            {
                stage.Say(2);
                army.Leave();
                var (front, rear) = (stage.SendOwn(6, new(-14, 0)), stage.SendOwn(6, new(-58, 0)));
                AudioLocator.GetAudio().PlaySound(SoundId.VikingSplit);
                rear.Go(new(-4, 0), 2.6f).OnEnd(rear.Cheer);
                front.Go(new(72, 0), 1.1f).OnEnd(() => front.Beat(prey));
            })
            .At(3.6f, prey.Go(new(136, 0), 1.1f))
            .At(6.8f, () => stage.Say(3));
    }

    /// <summary>Head on the larger army wins, and from behind whoever strikes.</summary>
    static void Strike(FilmStage stage)
    {
        var army = stage.SendOwn(5, new(-190, 0));
        var enemy = stage.SendEnemy(13, new(170, 0));
        stage.Say(1);
        stage.Sequence()
            .At(0.3f, army.Go(new(-70, 0), 1.7f)).At(0.3f, enemy.Go(new(2, 0), 1.7f))
            .At(2, () => enemy.Beat(army))
            .At(4, () =>
            {
                stage.Say(2);
                var next = stage.SendOwn(5, new(-260, 0));
                next.Go(new(34, 0), 2.8f).OnEnd(() => next.Beat(enemy));
            })
            .At(4, enemy.Go(new(106, 0), 2.8f));
    }

    /// <summary>Nobody sees who stands among trees.</summary>
    static void Hide(FilmStage stage)
    {
        stage.Plant(1, new(-84, 58), new(-30, 64), new(-110, 36), new(-4, 38));
        var army = stage.SendOwn(5, new(-190, -34));
        stage.Plant(0.55f, new(-84, 4), new(-34, 2));
        var enemy = stage.SendEnemy(13, new(300, -42));
        stage.Say(1);
        stage.Sequence()
            .At(0.3f, enemy.Go(new(-130, -42), 5.7f)).At(0.6f, army.Go(new(-58, 26), 1.7f))
            .At(2.2f, () => stage.Say(2)).At(2.2f, army.Element.FadeTo(0.6f, 0.4f))
            .At(5.6f, () => stage.Say(3)).At(5.6f, army.Element.FadeTo(1, 0.3f))
            .At(5.6f, army.Go(new(-84, -38), 1.1f)).At(6, enemy.Go(new(-160, -42), 0.7f))
            .At(6.7f, () => army.Beat(enemy));
    }
}
