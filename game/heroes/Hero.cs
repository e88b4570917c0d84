namespace Skirmora.Heroes;

/// <summary>A hero who can lead the player's army.</summary>
public sealed class Hero
{
    /// <summary>The heroes by their ids; the hundreds are the nation's number.</summary>
    public enum HeroIds
    {
        None = -1,
        Vikings_Nurgrim = 100,
        Vikings_Mjolnar,
        Vikings_Bjoern,
        Vikings_Voodoo,
        Vikings_Teleporter,
        Vikings_TerrorGoat,
    }
}
