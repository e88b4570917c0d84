namespace Skirmora.UI;

/// <summary>The player's hero appears on a rock, and the soldiers cheer.</summary>
sealed class HeroCutscene : Cutscene
{
    const float JumpHeight = 46, RockHeight = 360;

    static readonly Color Sky = Color.Of(0x8FD0F2);

    readonly Image shine = new("shine")
    {
        Anchor = Spot.Bottom,
        Pivot = Spot.Middle,
        Place = new(0, RockHeight + 190),
        Size = new(2600, 2600),
    };
    readonly Element rock = new() { Anchor = Spot.Bottom };
    readonly BigFigure hero = new();
    readonly Caption heroName = new("", 96) { Anchor = Spot.Top, Place = new(0, -110), Size = new(900, 110) };
    readonly BigFigure[] soldiers = [.. Enumerable.Range(0, 8).Select(i => new BigFigure(isMirrored: i >= 4) { Anchor = Spot.Bottom })];

    public HeroCutscene()
    {
        rock.Children.Add(new Image("cutscene/summit") { IsFigure = true, Size = Vector2.Zero });
        rock.Children.Add(hero);
        Stage.Anchor = Spot.Bottom;
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
            Stage.Children.Add(new Image("cutscene/peaks") { Anchor = Spot.Bottom, Place = new(side * 640, 0), LocalScale = new(1.5f) });
        Stage.Children.Add(rock);
        foreach (var soldier in soldiers)
            Stage.Children.Add(soldier);
        Build(new Image { Stretch = Vector2.One, Color = Sky }, shine);
        Children.Add(heroName);
    }

    protected override void Play()
    {
        Dress();
        this.Tween(0, 360, 30, angle => shine.LocalAngle = angle).Eased(Ease.Linear).Repeat();
        this.Tween(0, 1, 0.8f, Cheer).Eased(Ease.Linear).Repeat();
        heroName.LocalScale = hero.LocalScale = Vector3.Zero;
        rock.Place = new(0, -300);
        this.Sequence()
            .At(0, rock.MoveTo(new Vector2(0, RockHeight), 0.9f).Eased(Ease.OutQuad))
            .At(0.8f, Announce)
            .At(0.8f, hero.ScaleTo(1.25f, 0.5f).Eased(Ease.OutBack))
            .At(1.2f, heroName.ScaleTo(1, 0.4f).Eased(Ease.OutBack))
            .At(1.3f, () => AudioLocator.GetAudio().PlaySound(SoundId.VikingCheer01));
    }

    /// <summary>Shows the hero who leads the player's army, or a soldier if there is no hero.</summary>
    void Dress()
    {
        foreach (var soldier in soldiers)
            soldier.ShowSoldier(PlayerColors.OwnColorId, "happy");
        if (Player.Instance?.CurrentNation?.GetCurrentHero() is { } leader)
            hero.ShowHero(leader.Icon);
        else
            hero.ShowSoldier(PlayerColors.OwnColorId, "happy");
        heroName.Text = Player.Instance?.CurrentNation?.GetCurrentHero() is { } named ? Texts.Get(named.NameKey).ToUpperInvariant() : "";
    }

    static void Announce()
    {
        if (Player.Instance?.CurrentNation?.GetCurrentHero() is { } leader)
            HeroSounds.PlayEntrance(leader.Id);
        else
            AudioLocator.GetAudio().PlaySound(SoundId.BattleHornCrowd);
    }

    /// <summary>Makes the soldiers jump one after another.</summary>
    void Cheer(float time)
    {
        for (var i = 0; i < soldiers.Length; i++)
        {
            var side = i < 4 ? -1 : 1;
            var jump = MathF.Abs(MathF.Sin(MathF.PI * (time + i * 0.37f)));
            soldiers[i].Place = new(side * (310 + i % 4 * 150), 70 + i % 2 * 50 + JumpHeight * jump);
        }
    }
}
