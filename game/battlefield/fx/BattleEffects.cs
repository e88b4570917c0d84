using static Skirmora.FX.FXPool;

namespace Skirmora.FX;

/// <summary>
/// The effects that a battle keeps ready. To add one, write a builder and list it here. <c>./play --show</c> with the name of its kind then shows it.
/// </summary>
public static class BattleEffects
{
    public static PooledFX[] All { get; } =
    [
        new(PoolType.DeathCloudFx, FightEffects.BuildDeathCloud, PoolCount: 8),
        new(PoolType.TombStoneFx, Tombstone.Build, PoolCount: 7, AutoDeactivate: false),
        new(PoolType.CollectCoinFx, WonPrize.Build, PoolCount: 4, AutoDeactivate: false),
        new(PoolType.FightTransferFx, FightEffects.BuildTransfer, PoolCount: 8, AutoDeactivate: false),
        new(PoolType.DeathCycleFx, FightEffects.BuildDeathRing, PoolCount: 4, AutoDeactivate: false),
        new(PoolType.ArrowFireFX_1, () => AttackEffects.BuildArrowFire(burns: false), PoolCount: 4),
        new(PoolType.ArrowFireFX_2, () => AttackEffects.BuildArrowFire(burns: true), PoolCount: 4),
        new(PoolType.ArrowHitFX_1, () => AttackEffects.BuildArrowHit(burns: false), PoolCount: 2),
        new(PoolType.ArrowHitFX_2, () => AttackEffects.BuildArrowHit(burns: true), PoolCount: 2),
        new(PoolType.VolleyFx, RangeAttack.Build, PoolCount: 8, AutoDeactivate: false),
        new(PoolType.FireballUp, AttackEffects.BuildFireballUp, PoolCount: 4),
        new(PoolType.FireballDown, AttackEffects.BuildFireballDown, PoolCount: 4),
        new(PoolType.BombFx, AttackEffects.BuildBomb, PoolCount: 4),
        new(PoolType.HeroFX_WildStrike_1, () => HeroSkillEffects.BuildCharge(isStrong: false), PoolCount: 2, AutoDeactivate: false),
        new(PoolType.HeroFX_WildStrike_2, () => HeroSkillEffects.BuildCharge(isStrong: true), PoolCount: 2, AutoDeactivate: false),
        new(PoolType.HeroFX_ProtectiveShield_1, () => HeroSkillEffects.BuildShield(isStrong: false), PoolCount: 2, AutoDeactivate: false),
        new(PoolType.HeroFX_ProtectiveShield_2, () => HeroSkillEffects.BuildShield(isStrong: true), PoolCount: 2, AutoDeactivate: false),
        new(PoolType.HeroFX_LightningStrikeSpawn, HeroSkillEffects.BuildLightningCall, PoolCount: 2),
        new(PoolType.HeroFX_LightningStrike_1, () => HeroSkillEffects.BuildLightning(isStorm: false), PoolCount: 2),
        new(PoolType.HeroFX_LightningStrike_2, () => HeroSkillEffects.BuildLightning(isStorm: true), PoolCount: 2),
        new(PoolType.HeroCallFx, HeroSkillEffects.BuildCall, PoolCount: 2, AutoDeactivate: false),
        new(PoolType.TeleporterStartFx, () => HeroSkillEffects.BuildLeap(isStart: true), PoolCount: 16),
        new(PoolType.TeleporterEndFx, () => HeroSkillEffects.BuildLeap(isStart: false), PoolCount: 2),
        new(PoolType.TerrorGoatHitFx, HeroSkillEffects.BuildGoatHit, PoolCount: 2),
        new(PoolType.TerrorGoatExplosionFx, HeroSkillEffects.BuildGoatExplosion, PoolCount: 2),
        new(PoolType.ActiveSkillShield, ActiveSkillShieldFx.Build, PoolCount: 4, AutoDeactivate: false),
        new(PoolType.SpeedFx, ActiveSkillSpeedFx.Build, PoolCount: 4, AutoDeactivate: false),
        new(PoolType.PotionFx, ActivePotionFx.Build, PoolCount: 6, AutoDeactivate: false),
        new(PoolType.SwordAttackFx, ActiveSkillSwordFx.Build, PoolCount: 4, AutoDeactivate: false),
        new(PoolType.ShockWaveFx, ActiveSkillSplitShockWaveFx.Build, PoolCount: 2, AutoDeactivate: false),
        new(PoolType.PowerStarFxTillMax, PowerStarFx.Build, PoolCount: 1, AutoDeactivate: false),
        new(PoolType.BoidMagnetFx, PowerUpMagnetFx.Build, PoolCount: 1, AutoDeactivate: false),
        // The battle begins with a view of the whole island, which shows hundreds of free soldiers at once.
        new(PoolType.FreeSoldier, Mercenary.BuildSoldier, PoolCount: 700, AutoDeactivate: false),
    ];
}
