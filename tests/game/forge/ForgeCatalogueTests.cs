namespace Skirmora.Tests;

public sealed class ForgeCatalogueTests : GameTest
{
    static readonly UpgradeEffectType[] FeltNowhere =
        [UpgradeEffectType.None, UpgradeEffectType.EnergyMax, UpgradeEffectType.EnergyRegeneration, UpgradeEffectType.RangeAttackDelay, UpgradeEffectType.CameraZoom];

    [Fact]
    public void TheCatalogueIsWhole()
    {
        var upgrades = new ForgeCatalogue().ParseUpgrades(Enums.NationType.Vikings).ToList();
        Assert.Equal(from kind in (int[])[1000, 1100, 1200] from number in Enumerable.Range(0, 6) select kind + number, upgrades.Select(upgrade => upgrade.ID));
        Assert.Equal(1, upgrades.Single(upgrade => upgrade.ID == 1100).UnlockLevel);
        foreach (var upgrade in upgrades)
        {
            var levels = upgrade.GetSubUpgradeList();
            Assert.InRange(levels.Count, 1, 3);
            Assert.Equal(levels.Select(level => level.Price).Order(), levels.Select(level => level.Price));
            Assert.NotNull(Pictures.TryFind($"icon/{upgrade.Icon}"));
            foreach (var condition in upgrade.UpgradeConditions)
                Assert.Contains(upgrades, other => other.UnlockLevel < upgrade.UnlockLevel && other.GetSubUpgradeList().Any(level => level.ID == condition.ConditionValue));
            foreach (var language in Texts.Languages)
            {
                Texts.Language = language;
                string[] keys = [upgrade.Title, upgrade.Description, .. levels.SelectMany(level => level.UpgradeEffects).Select(effect => $"Forge.Effect.{effect.UpgradeEffectType}")];
                Assert.All(keys, key => Assert.NotEqual(key, Texts.Get(key)));
            }
        }
        foreach (var level in upgrades.SelectMany(upgrade => upgrade.GetSubUpgradeList()))
        {
            Assert.InRange(level.Price, 100, 10_000);
            Assert.InRange(level.SkipPrice, level.Price / 60, level.Price / 20);
            Assert.NotEmpty(level.UpgradeEffects);
            Assert.DoesNotContain(level.UpgradeEffects, effect => FeltNowhere.Contains(effect.UpgradeEffectType));
        }
    }
}
