namespace Skirmora.Engine.Tests;

public sealed class MachineTests : EngineTest
{
    static readonly string[] Variables = ["LANGUAGE", "LC_ALL"];

    readonly string?[] before = [.. Variables.Select(Environment.GetEnvironmentVariable)];

    public override void Dispose()
    {
        Set(before);
        base.Dispose();
    }

    static void Set(string?[] values)
    {
        foreach (var (name, value) in Variables.Zip(values))
            Environment.SetEnvironmentVariable(name, value);
        App.Restart();
    }

    /// <summary>Some desktops ask separately for the language of texts and for the country whose numbers and dates they use.</summary>
    [Theory]
    [InlineData("en_GB:de", "de_DE.UTF-8", "en")]
    [InlineData("", "de_DE.UTF-8", "de")]
    [InlineData("", "C", "en")]
    public void TheLanguageIsThatOfTexts(string texts, string country, string language)
    {
        Set([texts, country]);
        if (!OperatingSystem.IsWindows())
            Assert.Equal(language, Machine.Language);
    }
}
