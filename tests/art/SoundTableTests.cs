using System.Text.Json;

namespace Skirmora.Art.Tests;

public class SoundTableTests
{
    [Fact]
    public void EverySoundHasItsFileAndEveryFileASound()
    {
        var folder = Path.Combine(Folders.Root, "content", "sounds");
        using var table = JsonDocument.Parse(File.ReadAllText(Path.Combine(folder, "sounds.json")));
        var named = table.RootElement.GetProperty("sounds").EnumerateObject().Select(sound => sound.Value.GetProperty("file").GetString());

        var files = Directory.EnumerateFiles(folder).Where(file => Path.GetExtension(file) is ".wav" or ".ogg").Select(Path.GetFileName);
        Assert.Equal(files.Order(), named.Distinct().Order());
    }
}
