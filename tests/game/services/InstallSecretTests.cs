namespace Skirmora.Tests;

public sealed class InstallSecretTests : PlayerTest
{
    [Fact]
    public void TheSecretStaysAndIsNobodyElses()
    {
        Start();
        var secret = InstallSecret.Value;
        Assert.Equal(64, secret.Length);
        SaveController.Instance!.Save();

        Start();
        Assert.Equal(secret, InstallSecret.Value);
        Assert.DoesNotContain(secret, File.ReadAllText(Path.Combine(Folder, "settings.json")));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Path.Combine(Folder, "install.key")));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(64)]
    public void ADamagedSecretIsReplaced(int size)
    {
        File.WriteAllBytes(Path.Combine(Folder, "install.key"), new byte[size]);
        Start();
        var secret = InstallSecret.Value;
        Assert.Matches("^[0-9A-F]{64}$", secret);
        Start();
        Assert.Equal(secret, InstallSecret.Value);
    }

    [Fact]
    public void EachServerLearnsAnotherSecret()
    {
        var here = new Uri("ws://here:7777");
        Assert.Equal(InstallSecret.For(here), InstallSecret.For(new Uri("ws://HERE:7777/")));
        Assert.Equal(3, new[] { InstallSecret.Value, InstallSecret.For(here), InstallSecret.For(new Uri("ws://there:7777")) }.Distinct().Count());
    }
}
