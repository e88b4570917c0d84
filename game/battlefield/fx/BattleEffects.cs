using static Skirmora.FX.FXPool;

namespace Skirmora.FX;

/// <summary>The effects that a battle keeps ready. A new one takes its builder and a line here; <c>./play --show</c> knows it by its kind.</summary>
public static class BattleEffects
{
    public static PooledFX[] All { get; } =
    [
        new(PoolType.DeathCloudFx, FightEffects.BuildDeathCloud, PoolCount: 8),
        new(PoolType.TombStoneFx, FightEffects.BuildTombstone, PoolCount: 4),
        new(PoolType.FightTransferFx, FightEffects.BuildTransfer, PoolCount: 8, AutoDeactivate: false),
        new(PoolType.DeathCycleFx, FightEffects.BuildDeathRing, PoolCount: 4, AutoDeactivate: false),
        new(PoolType.PowerStarFxTill4, () => FightEffects.BuildPowerStar(radius: 6), PoolCount: 0, AutoDeactivate: false),
    ];
}
