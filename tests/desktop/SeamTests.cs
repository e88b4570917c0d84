namespace Skirmora.Desktop.Tests;

public sealed class SeamTests
{
    [Fact]
    public void ALoopGoesOnWhereItsEndWasAndSoonHasItsOwnSoundAgain()
    {
        var seam = new Seam();
        Assert.Equal(0.5f, seam.Pass(0.5f));
        seam.Close(-0.1f);
        Assert.Equal(0.5f, seam.Pass(-0.1f), 3);
        var last = 0.5f;
        for (var i = 0; i < 1000; i++)
        {
            var next = seam.Pass(-0.1f);
            Assert.InRange(last - next, 0, 0.01f);
            last = next;
        }
        Assert.Equal(-0.1f, last, 2);
    }
}
