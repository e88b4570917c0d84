namespace Skirmora.Engine;

/// <summary>One sound file of the content.</summary>
/// <param name="Path">Its path among the content.</param>
/// <param name="File">Its full path.</param>
public sealed record Clip(string Path, string File)
{
    readonly Lazy<float> length = new(() => SoundFile.Length(File));

    /// <summary>How long it plays at its own pitch, in seconds.</summary>
    public float Length => length.Value;
}
