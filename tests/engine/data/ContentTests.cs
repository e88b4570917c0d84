/*
 * Checks the search for files, pictures and texts against a small content folder that the
 * constructor writes to a temporary place. Content.Folder is shared by the whole program, so it is
 * set for each test and put back in Dispose, and the collection keeps other engine tests from
 * running at the same time.
 */
using System.Numerics;

namespace Skirmora.Engine.Tests;

[Collection("Engine")]
public sealed class ContentTests : IDisposable
{
    /// <summary>
    /// Field initializers run before the constructor's body, so this still gets the folder that was
    /// set before.
    /// </summary>
    readonly string gameContent = Content.Folder;
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory();

    public ContentTests()
    {
        // This file lies beside the content folder, where a path with ".." could reach it.
        Write("outside.json", "{}");
        // A frame is x, y, width and height in pixels, then the pivot, then borders if it has any.
        // The negative width of "run/left/0" marks it as the mirror image of "run/right/0", and
        // its pivot is mirrored as well: 32 - 8 = 24.
        Write("content/sprites/units.json", """
            { "pixelsPerUnit": 16, "strides": { "run": 4.5 }, "frames": {
                "run/right/0": [10, 20, 32, 48, 8, 47], "run/right/1": [42, 20, 32, 48, 8, 47], "run/left/0": [10, 20, -32, 48, 24, 47],
                "panel": [0, 0, 30, 20, 15, 10, 4, 5, 6, 7] } }
            """);
        Write("content/sprites/broken.json", """{ "pixelsPerUnit": 16, "frames": { "whole": [1, 2, 3, 4, 5, 6], "part": [1, 2] } }""");
        Write("content/sprites/units@2x.json", """{ "pixelsPerUnit": 32, "frames": { "panel": [3, 3, 60, 40, 30, 20, 8, 10, 12, 14] } }""");
        Write("content/texts/de.json", """{ "Number": "1.234,5", "Greeting": "Hallo {0}!", "Empty": "" }""");
        Write("content/texts/en.json", """{ "Greeting": "Hello {0}!", "Empty": "Full", "Odd": "{hero}" }""");
        Content.Folder = Path.Combine(folder.FullName, "content");
    }

    public void Dispose()
    {
        Content.Folder = gameContent;
        // The restart comes after the folder is put back, so the program starts again with the
        // game's content.
        App.Restart();
        folder.Delete(recursive: true);
    }

    void Write(string path, string text)
    {
        var file = new FileInfo(Path.Combine(folder.FullName, path));
        file.Directory!.Create();
        File.WriteAllText(file.FullName, text);
    }

    /// <summary>
    /// A path may contain ".." as long as it ends inside the folder. Folders themselves, absolute
    /// paths and the empty path give null.
    /// </summary>
    [Theory]
    [InlineData("texts/en.json", true)]
    [InlineData("texts/../sprites/units.json", true)]
    [InlineData("texts/none.json", false)]
    [InlineData("../outside.json", false)]
    [InlineData("../content/../outside.json", false)]
    [InlineData("/etc/hosts", false)]
    [InlineData("texts", false)]
    [InlineData("", false)]
    public void OpensOnlyItsOwnFiles(string path, bool isFound) => Assert.Equal(isFound, Content.Find(path) != null);

    [Fact]
    public void FindsPicturesInTheSheets()
    {
        var right = Pictures.Find("run/right/0");
        Assert.Equal(("sprites/units", new(10, 20, 32, 48), false), (right.Sheet, right.Source, right.IsMirrored));
        // The size is in units, 32 / 16 by 48 / 16, while the pivot stays in pixels.
        Assert.Equal((new Vector2(2, 3), new Vector2(8, 47)), (right.Size, right.Pivot));
        Assert.Equal(right with { Name = "run/left/0", IsMirrored = true, Pivot = new(24, 47) }, Pictures.Find("run/left/0"));

        var panel = Pictures.Find("panel");
        Assert.Equal(new Borders(4, 5, 6, 7), panel.Borders);
        Assert.Equal(("sprites/units@2x", panel.Size), (panel.Double!.Sheet, panel.Double.Size));

        Assert.Equal([right, Pictures.Find("run/right/1")], Pictures.Frames("run/right"));
        // A picture without numbered frames is its own only frame.
        Assert.Equal([panel], Pictures.Frames("panel"));
        Assert.Equal((4.5f, 0f), (Pictures.Stride("run"), Pictures.Stride("idle")));
    }

    [Fact]
    public void LogsAMissingPictureOnce()
    {
        // The frame "whole" is fine, but "part" beside it has too few numbers, and that spoils the
        // entire sheet.
        Assert.Same(Pictures.Missing, Pictures.Find("whole"));
        Assert.Same(Pictures.Missing, Pictures.Find("nobody"));
        // Both names have been reported by now, so asking again must add no line.
        var lines = Log.Recent.Length;
        Assert.Equal([Pictures.Missing], Pictures.Frames("nobody"));
        Assert.Same(Pictures.Missing, Pictures.Find("nobody"));
        Assert.Equal(lines, Log.Recent.Length);
    }

    [Fact]
    public void SpeaksThePlayersLanguageAsFarAsItGoes()
    {
        Texts.Language = "de";
        Assert.Equal("Hallo Olaf!", Texts.Get("Greeting", "Olaf"));
        // Numbers are written in the way of the language, here with a point between the thousands.
        Assert.Equal("Hallo 1.500!", Texts.Get("Greeting", 1500));
        // An empty text counts as missing, so the English one is used.
        Assert.Equal("Full", Texts.Get("Empty"));
        Assert.Equal("No.Such.Key", Texts.Get("No.Such.Key"));
        // "{hero}" is no valid place for a value, so the text comes back as it is.
        Assert.Equal("{hero}", Texts.Get("Odd", 1));
        Assert.Equal([("de", "Empty"), ("de", "No.Such.Key"), ("en", "No.Such.Key"), ("de", "Odd")], Texts.Missing);
    }
}
