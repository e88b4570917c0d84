namespace Skirmora;

/// <summary>What the program does before its first frame.</summary>
public static class GameStart
{
    /// <summary>Names the scenes and templates that the game is made of.</summary>
    public static void Register()
    {
        Scenes.Register(Opening.Name, Opening.Build);
        Templates.Register("Forge panel", ForgePanel.Build);
    }
}
