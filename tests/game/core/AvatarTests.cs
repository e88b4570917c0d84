using System.Drawing;

namespace Skirmora.Tests;

public sealed class AvatarTests : PlayerTest
{
    const string Address = "https://pictures.example/ole.png";

    /// <summary>The start of a PNG of 3 by 2 pixels: the game itself reads only the size.</summary>
    static readonly byte[] Png = [0x89, .. "PNG\r\n\x1a\n"u8, 0, 0, 0, 13, .. "IHDR"u8, 0, 0, 0, 3, 0, 0, 0, 2, 8, 6, 0, 0, 0];

    static readonly byte[] Jpeg =
        [0xFF, 0xD8, 0xFF, 0xE0, 0, 16, .. "JFIF"u8, 0, 1, 1, 0, 0, 1, 0, 1, 0, 0, 0xFF, 0xC0, 0, 17, 8, 0, 2, 0, 3, 3, 1, 0x22, 0];

    readonly List<string> asked = [];

    Image Load(string url, byte[] answer)
    {
        Web.Fake = request =>
        {
            asked.Add(request.Url);
            return new(200, answer);
        };
        var image = new Image();
        Player.Instance!.Run(Helpers.LoadImage(image, url));
        App.Frame();
        return image;
    }

    [Fact]
    public void APictureIsFetchedOnceInTwoDays()
    {
        Start();
        Assert.Equal(new Size(3, 2), Load(Address, Png).Picture!.Source.Size);
        Assert.Equal(new Size(3, 2), Load(Address, []).Picture!.Source.Size);
        Assert.Equal([Address], asked);

        Time.UtcClock = () => DateTime.UtcNow.AddDays(2);
        Assert.Equal(new Size(3, 2), Load(Address, Jpeg).Picture!.Source.Size);
        Assert.Equal([Address, Address], asked);

        Load("https://pictures.example/bo.png", Png);
        Assert.Single(Directory.GetFiles(Path.Combine(Folder, "avatars")));
    }

    [Theory]
    [InlineData("")]
    [InlineData("../../secret")]
    [InlineData("file:///etc/passwd")]
    [InlineData("ftp://pictures.example/http.png")]
    public void OnlyTheWebIsAsked(string url)
    {
        Start();
        Assert.Same(Helpers.GetDefaultAvatar(), Load(url, Png).Picture);
        Assert.Empty(asked);
    }

    [Theory]
    [InlineData("<html>This is no picture, but it is long enough.</html>")]
    [InlineData("")]
    [InlineData("\u0089PNG")]
    public void WhatIsNoPictureIsNotShown(string answer)
    {
        Start();
        Assert.Same(Helpers.GetDefaultAvatar(), Load(Address, System.Text.Encoding.Latin1.GetBytes(answer)).Picture);
    }

    [Fact]
    public void HugePicturesAreNotShown()
    {
        Start();
        byte[] huge = [.. Png];
        huge[17] = 1;
        Assert.Same(Helpers.GetDefaultAvatar(), Load(Address, huge).Picture);
    }
}
