namespace Skirmora.Quillfen.Sound;

/// <summary>The sounds that are really heard.</summary>
public static class AudioController
{
    public enum GameMusic
    {
        MainTheme,
        BattleTheme,
    }
}
