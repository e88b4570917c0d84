using Skirmora.UpgradeSystem;

namespace Skirmora.Tests;

public sealed class ArmyUpgradeEffectTests
{
    [Fact]
    public void WhatIsAddedRaisesItsOwnFactorAlone()
    {
        var army = new ArmyUpgradeEffect(basic: true);
        var before = army.GetClone();
        army.Add(new() { Attack = 0.25f, PoisonDamage = 1 });

        Assert.Equal((1.25f, 2, 1), (army.Attack, army.PoisonDamage, army.Speed));
        Assert.Equal((1, 1), (before.Attack, before.PoisonDamage));
    }

    [Fact]
    public void FactorsTravelByName()
    {
        var sent = new ArmyUpgradeEffect { Speed = 1.5f, CoolDown = 0.5f }.SerializeToHashtable();
        Assert.Equal(20, sent.Count);
        Assert.Equal((1.5f, 0.5f, 0), (sent["Speed"], sent["CoolDown"], sent["GoatLifeTime"]));

        var received = ArmyUpgradeEffect.DeserializeFromHashtable(new Dictionary<string, float> { ["Speed"] = 1.5f });
        Assert.Equal((1.5f, 1), (received.Speed, received.CoolDown));
    }
}
