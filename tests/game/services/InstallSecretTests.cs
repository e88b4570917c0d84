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
}
