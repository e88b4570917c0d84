using System.Runtime.InteropServices;
using System.Text.Json;

namespace Skirmora.Art.Tests;

public class SoundTableTests
{
    static readonly string Folder = Path.Combine(Folders.Root, "content", "sounds");

    [Fact]
    public void EverySoundHasItsFileAndEveryFileASound()
    {
        using var table = JsonDocument.Parse(File.ReadAllText(Path.Combine(Folder, "sounds.json")));
        var named = table.RootElement.GetProperty("sounds").EnumerateObject().Select(sound => sound.Value.GetProperty("file").GetString());

        var files = Directory.EnumerateFiles(Folder).Where(file => Path.GetExtension(file) is ".wav" or ".ogg").Select(Path.GetFileName);
        Assert.Equal(files.Order(), named.Distinct().Order());
    }

    /// <summary>Silence at the start would delay the sound of a tap, and a sound that stops abruptly ends with a click.</summary>
    [Fact]
    public void EveryEffectSoundsWithin20MillisecondsAndFadesOut()
    {
        const int samplesPerSecond = 44100, latest = samplesPerSecond / 50;
        foreach (var file in Directory.EnumerateFiles(Folder, "*.wav"))
        {
            var bytes = File.ReadAllBytes(file);
            var start = bytes.AsSpan().IndexOf("data"u8) + 8;
            var samples = MemoryMarshal.Cast<byte, short>(bytes.AsSpan(start)).ToArray().Select(sample => Math.Abs((int)sample)).ToList();
            var loudest = samples.Max();
            Assert.True(samples.FindIndex(sample => sample > loudest / 10) <= latest, $"{file} begins late");
            Assert.True(samples[^1] < loudest / 100, $"{file} is cut off");
        }
    }
}
