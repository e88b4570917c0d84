namespace Skirmora;

/// <summary>A kind of power-up and its properties. Its texts are looked up by its type.</summary>
/// <param name="Sign">Its picture, on the button that uses it and beside the tip about it.</param>
/// <param name="Effect">The effect of a potion that gives this power-up. It also stands for the power-up in a <see cref="TempBuff"/>.</param>
/// <param name="Begin">
/// What happens on every peer when an army uses it; null for the bomb, which is a shared object that the army's own peer makes.
/// </param>
/// <param name="Sound">The sound when an army in view uses it; null if its effect has its own.</param>
/// <param name="IsForGoats">Whether an army's goat may carry it.</param>
public sealed record PowerUpKind(
    PowerUpType Type, string Sign, BuffEffectType Effect, Action<PowerUpManager>? Begin, SoundId? Sound, bool IsForGoats = false)
{
    public static readonly PowerUpKind[] All =
    [
        new(PowerUpType.Bomb, Signs.Bomb, BuffEffectType.PowerUpBomb, Begin: null, SoundId.BombDrop, IsForGoats: true),
        new(PowerUpType.BoidMagnet, Signs.Magnet, BuffEffectType.PowerUpBoidMagnet, static powerUps => powerUps.Attract(), SoundId.BattleHornCrowd, IsForGoats: true),
        new(PowerUpType.PowerStar, Signs.PowerStar, BuffEffectType.PowerUpPowerStar, static powerUps => powerUps.Shine(), Sound: null),
    ];

    static readonly Dictionary<PowerUpType, PowerUpKind> ByType = All.ToDictionary(static kind => kind.Type);

    /// <summary>Finds the kind by its type. Null for "None", or for a number that a hostile player invented.</summary>
    public static PowerUpKind? Of(PowerUpType type) => ByType.GetValueOrDefault(type);
}
