namespace Skirmora.UI;

/// <summary>Drops the bombs of the mine marathon.</summary>
/// <remarks>To come.</remarks>
public sealed class UILiveMissionBombButton : Component
{
    /// <summary>Makes it ready at once.</summary>
    public void Reset()
    {
    }
}
