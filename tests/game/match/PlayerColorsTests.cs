namespace Skirmora.Tests;

public sealed class PlayerColorsTests : GameTest
{
    /// <summary>The background of a field in the score table.</summary>
    static readonly Color Ground = Color.Of(0x2B3A50);

    [Fact]
    public void NamesOfArmiesCanBeReadAndToldApart()
    {
        var colors = PlayerColors.BrightColors;
        Assert.Equal(PlayerColors.Colors.Count, colors.Count);
        for (var i = 0; i < colors.Count; i++)
        {
            Assert.True(Brightness(colors[i]) > 2 * Brightness(Ground), PlayerColors.ColorNames[i]);
            for (var j = 0; j < i; j++)
                Assert.True(Difference(colors[i], colors[j]) > 50, $"{PlayerColors.ColorNames[i]}, {PlayerColors.ColorNames[j]}");
        }
    }

    static float Brightness(Color color) => 0.3f * color.R + 0.59f * color.G + 0.11f * color.B;

    static double Difference(Color one, Color other) =>
        Math.Sqrt(Math.Pow(one.R - other.R, 2) + Math.Pow(one.G - other.G, 2) + Math.Pow(one.B - other.B, 2));
}
