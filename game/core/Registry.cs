namespace Skirmora;

/// <summary>Names the scenes and templates that the game is made of.</summary>
public static class Registry
{
    public static void Fill()
    {
        Scenes.Register(Opening.Name, Opening.Build);
        Templates.Register("Forge panel", ForgePanel.Build);
    }
}
