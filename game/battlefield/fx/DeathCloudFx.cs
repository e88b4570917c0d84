namespace Skirmora.FX;

/// <summary>Shows a blast and a shock wave as soon as a swarm's last soldier is struck.</summary>
public sealed class DeathCloudFx(Particles blast, Ring wave) : Component
{
    const float WaveTime = 0.4f, WaveRadius = 11;

    Action Blow => field ??= Burst;

    protected override void Activated()
    {
        blast.StopEmitting();
        wave.Color = Color.Clear;
        After(Troop.LastBlow, Blow);
    }

    protected override void Deactivated() => CancelAll();

    void Burst()
    {
        blast.Restart();
        Object.Tween(wave, 0, 1, WaveTime, static (wave, share) => (wave.Radius, wave.Color) = (WaveRadius * share, Color.White.WithAlpha(1 - share)));
    }
}
