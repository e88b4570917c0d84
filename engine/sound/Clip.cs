namespace Skirmora.Engine;

/// <summary>A sound file in the content folder.</summary>
public sealed class Clip(string path, string file)
{
    float? length;

    /// <summary>The path in the content folder.</summary>
    public string Path => path;

    /// <summary>The full path, for the window to load it.</summary>
    public string File => file;

    /// <summary>How many seconds it plays at its normal pitch.</summary>
    public float Length => length ??= SoundFile.Length(file);
}
