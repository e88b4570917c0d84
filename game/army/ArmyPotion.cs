namespace Skirmora.SwarmLogic;

/// <summary>The potion that the army has drunk. It works until the army dies.</summary>
public sealed class ArmyPotion
{
    /// <summary>0 for none.</summary>
    public int Id { get; private set; }

    /// <summary>Every package names the potion, so one that works already changes nothing.</summary>
    public void Drink(int id) => Id = id;

    public void WearOff() => Id = 0;
}
