using System.Text.Json;
using SkiaSharp;

namespace Skirmora.Art.Tests;

public sealed class AtlasTests : IDisposable
{
    static readonly SKRectI Bounds = new(-20, -30, 20, 10);

    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void TrimsMirrorsAndScalesFrames()
    {
        var frames = Write(new Sheet("test", DoubleSize: true, atlas =>
        {
            atlas.Add("flag/right/0", Bounds, canvas => canvas.DrawRect(-2, -20, 12, 20, new SKPaint()));
            atlas.Share("flag/left/0", "flag/right/0", mirrored: true);
            atlas.AddWhole("panel", new(0, 0, 16, 8), _ => { }, borders: new(3, 2, 3, 4));
        }), "test@2x");

        Assert.Equal([24, 40, 4, 40], frames["flag/right/0"][2..]);
        Assert.Equal([-24, 40, 20, 40], frames["flag/left/0"][2..]);
        Assert.Equal([32, 16, 0, 0, 6, 4, 6, 8], frames["panel"][2..]);
    }

    [Fact]
    public void KeepsRoomBetweenFrames()
    {
        var frames = Write(new Sheet("test", DoubleSize: false, atlas =>
        {
            for (var i = 0; i < 60; i++)
            {
                int width = 1 + i * 7 % 18, height = 1 + i * 5 % 28;
                atlas.Add($"box/{i}", Bounds, canvas => canvas.DrawRect(0, -height, width, height, new SKPaint()));
            }
        }), "test");

        var places = frames.Values.Select(n => SKRectI.Create(n[0], n[1], n[2] + 2, n[3] + 2)).ToArray();
        for (var i = 0; i < places.Length; i++)
            Assert.DoesNotContain(places[(i + 1)..], other => other.IntersectsWith(places[i]));
    }

    [Fact]
    public void RefusesACutOffFrame()
    {
        var sheet = new Sheet("test", DoubleSize: false, atlas => atlas.Add("tower/0", Bounds, canvas => canvas.DrawRect(0, -50, 5, 50, new SKPaint())));

        var error = Assert.Throws<AggregateException>(() => Write(sheet, "test"));
        Assert.Contains("tower/0", error.Message);
    }

    Dictionary<string, int[]> Write(Sheet sheet, string name)
    {
        sheet.Write(folder);
        using var json = JsonDocument.Parse(File.ReadAllText(Path.Combine(folder, name + ".json")));
        return json.RootElement.GetProperty("frames").Deserialize<Dictionary<string, int[]>>()!;
    }
}
