namespace Skirmora.FX;

/// <summary>
/// Marks the place where an army fell. If it was the player's own, its last soldier first smacks into the screen from inside, and
/// then a larger tombstone slams down.
/// </summary>
/// <param name="dust">Rises when the tombstone lands.</param>
/// <param name="face">The soldier's worried face.</param>
public sealed class Tombstone(Sprite spriteRenderer, Particles dust, Sprite soldier, Sprite face, Sprite crack) : Component
{
    /// <summary>How many seconds the soldier flies towards the screen, sticks to it, and slides down.</summary>
    const float FlightTime = 0.4f, StickTime = 0.3f, SlideTime = 0.7f;

    /// <summary>His size at take-off, relative to his size when he hits the screen.</summary>
    const float SizeAtFirst = 0.2f;

    /// <summary>The size of the crack and its height above his feet, and how far he slides.</summary>
    const float SizeOfCrack = 5.2f, Chest = 5, Slide = 9;

    /// <summary>How far he turns in flight, in degrees: almost two somersaults, so that he hits the screen at an angle.</summary>
    const float Tumble = 2 * 360 - 16;

    /// <summary>The drawing order of things in front of the field. They stay bright while the field is dark.</summary>
    public const short OnGlass = 100;

    /// <summary>In seconds. The delay gives the last soldier time to fall.</summary>
    const float Delay = 0.6f, FallTime = 0.35f, SecondsShown = 6, FadeTime = 0.4f;

    const float Height = 16, OwnSize = 1.5f;

    /// <summary>How strongly the tombstone is tinted with the army's colour.</summary>
    const float Tint = 0.45f;

    bool isOwnStone;

    Action Show => field ??= () => spriteRenderer.Alpha = 1;
    Action Land => field ??= StartImpact;
    Action End => field ??= Deactivate;

    public static SceneObject Build()
    {
        var stone = new Sprite(Signs.LostArmy);
        var dust = new Particles(new("effect/dust")
        {
            Rate = 200,
            Duration = 0.06f,
            Life = new(0.4f, 0.7f),
            Radius = 1,
            Speed = new(5, 9),
            Rise = new(0, 2),
            Drag = 3,
            Size = new(0.7f, 1.1f),
        });
        var (soldier, face) = (new Sprite { Order = OnGlass + 2, Alpha = 0 }, new Sprite("mood/worried") { Order = OnGlass + 3, Alpha = 0 });
        var crack = new Sprite("glass-crack") { Order = OnGlass + 1, Alpha = 0 };
        return new("tombstone")
        {
            Components = { new Tombstone(stone, dust, soldier, face, crack), dust },
            Children = { new("stone") { Components = { stone } }, new("soldier") { Components = { soldier, face } }, new("crack") { Components = { crack } } },
        };
    }

    protected override void Created() => HearWhenOn(SwarmGroupController.OnFocusOnDeathPosition, HandleOnFocusOnDeathPosition);

    /// <summary>Keeps the tombstone of the player's own army bright while the field is dark.</summary>
    void HandleOnFocusOnDeathPosition(bool isFocused) => spriteRenderer.Order = isFocused && isOwnStone ? OnGlass : (short)0;

    /// <param name="ownStone">Whether the player's own army has fallen.</param>
    public void Init(Color targetSpriteColor, bool ownStone)
    {
        var stone = spriteRenderer.Object;
        isOwnStone = ownStone;
        dust.StopEmitting();
        spriteRenderer.Color = Color.Lerp(Color.White, targetSpriteColor, Tint).WithAlpha(0);
        spriteRenderer.Order = 0;
        stone.StopTweens();
        stone.LocalScale = new(ownStone ? OwnSize : 1);
        stone.LocalPosition = new(0, Height, 0);
        soldier.Alpha = face.Alpha = crack.Alpha = 0;
        if (ownStone)
            HitGlass();
        stone.Sequence().Pause(ownStone ? Delay + FlightTime + StickTime + SlideTime : Delay).Then(Show).Then(stone.MoveTo(Vector3.Zero, FallTime).Eased(Ease.InQuad)).Then(Land)
            .Pause(SecondsShown).Then(spriteRenderer.FadeTo(0, FadeTime)).Then(End);
    }

    void HitGlass()
    {
        var (man, scratch) = (soldier.Object, crack.Object);
        soldier.Picture = Pictures.Find($"cast/{PlayerColors.PictureNames[PlayerColors.OwnColorId]}");
        man.StopTweens();
        (man.LocalPosition, man.LocalScale, scratch.LocalPosition, scratch.LocalScale) = (Vector3.Zero, new(SizeAtFirst), new(0, Chest, 0), new(SizeOfCrack));
        man.Sequence().Pause(Delay)
            .Then(() => soldier.Alpha = face.Alpha = 1)
            .Then(man.ScaleTo(1, FlightTime).Eased(Ease.InQuad))
            .Then(SoliderHitsGlassSound)
            .Pause(StickTime)
            .Then(SoldierSqueakSound)
            .Then(man.MoveTo(new(0, -Slide, 0), SlideTime).Eased(Ease.InQuad))
            .Then(man.Tween(1, 0, FadeTime, alpha => soldier.Alpha = face.Alpha = crack.Alpha = alpha));
        man.Tween(0, Tumble, FlightTime, angle => soldier.Roll = face.Roll = angle).After(Delay);
    }

    void SoliderHitsGlassSound()
    {
        crack.Alpha = 1;
        AudioLocator.GetAudio().PlaySound(SoundId.SoldierGlassCrack);
    }

    static void SoldierSqueakSound() => AudioLocator.GetAudio().PlaySound(SoundId.SoldierSqueak);

    void StartImpact()
    {
        dust.Restart();
        spriteRenderer.Object.PunchScale(new Vector3(0.2f, -0.2f, 0), 0.3f, vibrato: 3);
        if (!isOwnStone)
            return;
        CameraShake.Instance?.ImpactShake();
        AudioLocator.GetAudio().PlaySound(SoundId.Drums);
    }

    void Deactivate() => FXPool.Instance?.FreePooledObject(Object);
}
