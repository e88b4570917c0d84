namespace Skirmora.FX;

/// <summary>Marks for a while where an army has fallen. The player's own falls heavily.</summary>
/// <param name="dust">Rises when it comes down.</param>
public sealed class Tombstone(Sprite spriteRenderer, Particles dust) : Component
{
    /// <summary>It comes down when the last soldier lies there.</summary>
    const float Delay = 0.6f, FallTime = 0.35f, SecondsShown = 6, FadeTime = 0.4f;

    const float Height = 16, OwnSize = 1.5f;

    /// <summary>The stone takes on as much of the army's colour.</summary>
    const float Tint = 0.45f;

    bool isOwnStone;

    public static SceneObject Build()
    {
        var stone = new Sprite("tombstone/0");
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
        return new("tombstone") { Components = { new Tombstone(stone, dust), dust }, Children = { new("stone") { Components = { stone } } } };
    }

    /// <param name="ownStone">It is the player who has fallen.</param>
    public void Init(Color targetSpriteColor, bool ownStone)
    {
        var stone = spriteRenderer.Object;
        isOwnStone = ownStone;
        dust.StopEmitting();
        spriteRenderer.Color = Color.Lerp(Color.White, targetSpriteColor, Tint).WithAlpha(0);
        stone.StopTweens();
        stone.LocalScale = new(ownStone ? OwnSize : 1);
        stone.LocalPosition = new(0, Height, 0);
        stone.Sequence().Pause(Delay).Then(() => spriteRenderer.Alpha = 1).Then(stone.MoveTo(Vector3.Zero, FallTime).Eased(Ease.InQuad)).Then(StartImpact)
            .Pause(SecondsShown).Then(stone.Tween(1, 0, FadeTime, alpha => spriteRenderer.Alpha = alpha)).Then(Deactivate);
    }

    void StartImpact()
    {
        dust.Restart();
        spriteRenderer.Object.PunchScale(new Vector3(0.2f, -0.2f, 0), 0.3f, vibrato: 3);
        if (!isOwnStone)
            return;
        CameraShake.Instance?.ImpactShake(damage: 5, time: 0.2f, maxAmount: 25);
        AudioLocator.GetAudio().PlaySound(SoundId.Drums);
    }

    void Deactivate() => FXPool.Instance?.FreePooledObject(Object);
}
