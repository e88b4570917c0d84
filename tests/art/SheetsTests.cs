using System.Text.Json;

namespace Skirmora.Art.Tests;

public class SheetsTests
{
    [Fact]
    public void NoNameStandsInTwoSheets()
    {
        var names = Sheets.All.SelectMany(sheet =>
        {
            using var json = JsonDocument.Parse(File.ReadAllText(Path.Combine(Folders.Sprites, sheet.Name + ".json")));
            return json.RootElement.GetProperty("frames").EnumerateObject().Select(frame => frame.Name).ToArray();
        });

        Assert.DoesNotContain(names.CountBy(name => name), name => name.Value > 1);
    }
}
