namespace Skirmora.UI;

/// <summary>A smith strikes a glowing blade until it is a sword.</summary>
sealed class ForgeCutscene : Cutscene
{
    const int Strikes = 4, SparkCount = 12;
    const float FirstStrike = 0.8f, StrikeInterval = 0.7f, AnvilHeight = 330;

    static readonly Color Floor = Color.Of(0x2E2230);
    static readonly Vector2 Struck = new(-60, 40);

    readonly Image shine = new("shine") { Size = new(1100, 1100) };
    readonly Image blade = new() { IsFigure = true, Size = Vector2.Zero, Place = new(0, 18) };
    readonly Picture[] strike = Pictures.Frames("cutscene/smith");
    readonly Image smith = new() { IsFigure = true, Size = Vector2.Zero, Place = new(-345, -125) };
    readonly Image glow = new("shine")
    {
        Anchor = Spot.Bottom,
        Pivot = Spot.Middle,
        Place = new(-430, 340),
        Size = new(1300, 1300),
        Color = Color.Of(0xFF8A2A),
    };
    readonly Image[] sparks = [.. Enumerable.Range(0, SparkCount).Select(_ => new Image("effect/spark/0") { Size = new(40, 40) })];
    readonly Vector2[] courses = new Vector2[SparkCount];

    public ForgeCutscene()
    {
        var workplace = new Element { Anchor = Spot.Bottom, Place = new(280, AnvilHeight) };
        workplace.Children.Add(shine);
        workplace.Children.Add(smith);
        workplace.Children.Add(new Image("cutscene/anvil") { IsFigure = true, Size = Vector2.Zero, LocalScale = new(1.5f) });
        workplace.Children.Add(blade);
        foreach (var spark in sparks)
            workplace.Children.Add(spark);

        Stage.Anchor = Spot.Bottom;
        Stage.Children.Add(new Image { Anchor = Spot.Bottom, Stretch = Vector2.UnitX, Size = new(2000, 250), Color = Floor });
        Stage.Children.Add(glow);
        Stage.Children.Add(new Image("cutscene/furnace")
        {
            IsFigure = true,
            Size = Vector2.Zero,
            Anchor = Spot.Bottom,
            Place = new(-430, 225),
        });
        Stage.Children.Add(workplace);
        Build(new SmithyWall());
    }

    protected override void Play()
    {
        blade.Picture = Pictures.Find("cutscene/blade/hot");
        (shine.LocalScale, smith.Picture) = (Vector3.Zero, strike[0]);
        ShowSparks(1);
        this.Tween(0.5f, 0.8f, 0.35f, alpha => glow.Alpha = alpha).ThereAndBack(Tween.Forever);
        this.Tween(0, 360, 20, angle => shine.LocalAngle = angle).Eased(Ease.Linear).Repeat();
        var course = this.Sequence();
        for (var i = 0; i < Strikes; i++)
            AddStrike(course, FirstStrike + i * StrikeInterval);
        course.Then(Finish).Then(shine.ScaleTo(1, 0.5f).Eased(Ease.OutBack));
    }

    void AddStrike(Sequence course, float moment)
    {
        course.At(moment - 0.25f, () => smith.Picture = strike[1])
            .At(moment - 0.06f, () => smith.Picture = strike[2])
            .At(moment, Strike)
            .At(moment, this.Tween(0, 1, 0.45f, ShowSparks).Eased(Ease.Linear))
            .At(moment + 0.2f, () => smith.Picture = strike[0]);
    }

    void Strike()
    {
        smith.Picture = strike[3];
        AudioLocator.GetAudio().PlaySound(SoundId.AnvilTap);
        for (var i = 0; i < courses.Length; i++)
            courses[i] = new(Dice.Effects.Float(-420, 420), Dice.Effects.Float(180, 520));
    }

    /// <summary>Sparks fly up from the blade and fall.</summary>
    void ShowSparks(float time)
    {
        for (var i = 0; i < sparks.Length; i++)
        {
            sparks[i].Alpha = time < 1 ? 1 - time * time : 0;
            sparks[i].Place = Struck + time * courses[i] - new Vector2(0, 420 * time * time);
        }
    }

    void Finish()
    {
        blade.Picture = Pictures.Find("cutscene/blade/cold");
        AudioLocator.GetAudio().PlaySound(SoundId.UpgradeFinished);
    }
}
