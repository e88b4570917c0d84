namespace Skirmora.UI;

/// <summary>The box in which the characters of the game speak to the player.</summary>
public sealed class RidevERAdozaz : Component
{
    public static RidevERAdozaz? Instance => null;

    public bool IsDialogOpen => false;
}
