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
    public void FactorsTravelByNameAndAreCut()
    {
        var table = new ArmyUpgradeEffect { Speed = 1.5f, CoolDown = 0.5f }.SerializeToHashtable().ToDictionary();
        Assert.Equal(20, table.Count);

        table.Remove("Attack");
        var received = ArmyUpgradeEffect.DeserializeFromHashtable(table);
        // Nothing in the game changes a factor yet, so all armies are alike, whatever their players say.
        Assert.Equal((1, 1, 1, 1), (received.Speed, received.CoolDown, received.Gold, received.Attack));
    }

    [Fact]
    public void FactorsThatNobodyCanHaveAreIgnored()
    {
        Value[] unsound = [float.NaN, float.PositiveInfinity, -1f, 11f, 3, "2"];
        foreach (var value in unsound)
            Assert.Equal(1, ArmyUpgradeEffect.DeserializeFromHashtable(new Dictionary<string, Value> { ["Attack"] = value }).Attack);
    }
}
