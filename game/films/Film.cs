namespace Skirmora.UI;

/// <summary>A short animated video that shows a trick for battles. Players watch it to earn a reward.</summary>
/// <param name="Key">The key of its title. The keys of its lines of text are the same, followed by a number.</param>
/// <param name="Play">Plays the video on the given stage.</param>
public sealed record Film(string Key, Action<FilmStage> Play)
{
    public const float Seconds = 10;

    public static readonly Film[] All = [new("Film.Split", Split), new("Film.Strike", Strike), new("Film.Hide", Hide)];

    /// <summary>Shows how to split the army, so that its faster front half catches a fleeing enemy.</summary>
    static void Split(FilmStage stage)
    {
        var army = stage.SendOwn(12, new(-250, -20));
        var prey = stage.SendEnemy(7, new(-105, -20));
        stage.Say(1);
        stage.Sequence()
            .At(0, army.Go(new(-70, -20), 3.6f)).At(0, prey.Go(new(75, -20), 3.6f))
            .At(3.6f, () =>
            {
                stage.Say(2);
                stage.Use(ActiveSkillType.Split);
                army.Leave();
                var (front, rear) = (stage.SendOwn(6, new(-44, -20)), stage.SendOwn(6, new(-98, -20)));
                AudioLocator.GetAudio().PlaySound(SoundId.VikingSplit);
                rear.Go(new(-92, -20), 0.4f).OnEnd(rear.Cheer);
                front.Go(new(34, -20), 1.1f).OnEnd(() => front.Beat(prey));
            })
            .At(3.6f, prey.Go(new(130, -20), 1.1f)).At(4.7f, () => prey.Exclaim("!"))
            .At(6.8f, () => stage.Say(3));
    }

    /// <summary>Shows that the larger army wins a head-on fight, but that an attack from behind always wins.</summary>
    static void Strike(FilmStage stage)
    {
        var army = stage.SendOwn(5, new(-210, -20));
        var enemy = stage.SendEnemy(13, new(180, -20));
        stage.Say(1);
        stage.Sequence()
            .At(0.3f, army.Go(new(-74, -20), 1.7f)).At(0.3f, enemy.Go(new(34, -20), 1.7f))
            .At(2, () => enemy.Beat(army))
            .At(4, () =>
            {
                stage.Say(2);
                var next = stage.SendOwn(5, new(-350, -20));
                next.Go(new(-8, -20), 2.8f).OnEnd(() => next.Beat(enemy));
            })
            .At(4, enemy.Go(new(108, -20), 2.8f)).At(6.8f, () => enemy.Exclaim("!"))
            .At(8.3f, () => stage.Say(3));
    }

    /// <summary>Shows that enemies can't see an army among trees.</summary>
    static void Hide(FilmStage stage)
    {
        stage.Plant(new(-54, 76), new(-112, 66), new(4, 64));
        var army = stage.SendOwn(5, new(-210, -36));
        var cover = stage.Plant(new(-88, 16), new(-26, 14));
        var enemy = stage.SendEnemy(13, new(380, -46));
        stage.Say(1);
        stage.Sequence()
            .At(0.3f, enemy.Go(new(-150, -46), 5.7f)).At(0.6f, army.Go(new(-58, 34), 1.7f))
            .At(1.4f, () => Array.ForEach(cover, tree => tree.FadeTo(0.45f, 0.5f)))
            .At(2.2f, () => stage.Say(2)).At(3.4f, () => enemy.Exclaim("?"))
            .At(5.6f, () => stage.Say(3)).At(6.4f, () => Array.ForEach(cover, tree => tree.FadeTo(1, 0.4f)))
            .At(5.6f, army.Go(new(-72, -44), 1.1f)).At(6, enemy.Go(new(-182, -46), 0.7f))
            .At(6.7f, () => enemy.Exclaim("!")).At(6.7f, () => army.Beat(enemy));
    }
}
