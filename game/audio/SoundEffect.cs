using System.Text.Json.Nodes;

namespace Skirmora.Quillfen.Sound;

/// <summary>A row of the sound table.</summary>
public sealed class SoundEffect(JsonNode? row)
{
    public enum SoundType
    {
        Effect,
        Ui,
        MainMusic,
        BattleMusic,
    }

    public string Path { get; } = "sounds/" + row.Text("file");
    public float VolumeScale { get; } = row.Float("volume", 1);
    public SoundType Type { get; } = Enum.Parse<SoundType>(row.Text("type", nameof(SoundType.Effect)));

    /// <summary>A factor for the pitch of the recording.</summary>
    public float Pitch { get; } = row.Float("pitch", 1);

    /// <summary>How much the pitch varies at random, as a fraction of the usual pitch, so that a frequent sound doesn't get tiring.</summary>
    public float PitchSpread { get; } = row.Float("spread");

    /// <summary>Whether the music is turned down while this sound plays.</summary>
    public bool IsJingle { get; } = row.Bool("jingle");

    /// <summary>The probability that the sound is really played when the game asks for it, from 0 to 1.</summary>
    public float PlayProbability { get; } = row.Float("probability", 1);

    /// <summary>In real time; minus infinity if it hasn't been played yet.</summary>
    public double LastPlayTime { get; set; } = double.NegativeInfinity;

    /// <summary>All sounds of the game.</summary>
    public static Dictionary<SoundId, SoundEffect> ReadTable() =>
        Content.ReadJson("sounds/sounds.json").Object("sounds")?
            .ToDictionary(row => Enum.Parse<SoundId>(row.Key), row => new SoundEffect(row.Value)) ?? [];
}
