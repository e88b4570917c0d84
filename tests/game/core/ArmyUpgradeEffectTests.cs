namespace Skirmora.Tests;

public sealed class ArmyUpgradeEffectTests : GameTest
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
        var table = new ArmyUpgradeEffect(basic: true) { Attack = 1.05f, CoolDown = 0.98f }.SerializeToHashtable().ToDictionary();
        Assert.Equal(20, table.Count);

        table.Remove("Attack");
        var received = ArmyUpgradeEffect.DeserializeFromHashtable(table);
        Assert.Equal((1, 0.98f), (received.Attack, received.CoolDown));
    }

    [Fact]
    public void FactorsThatNobodyCanHaveAreIgnored()
    {
        Value[] unsound = [float.NaN, float.PositiveInfinity, -1f, 3, "2"];
        foreach (var value in unsound)
            Assert.Equal(1, ArmyUpgradeEffect.DeserializeFromHashtable(new Dictionary<string, Value> { ["Attack"] = value }).Attack);
    }
}
