namespace Skirmora.Engine.Tests;

public class FlipBookTests
{
    [Theory]
    [InlineData(10, true, "0 1 2 0 1 2 0", 3)]
    [InlineData(10, false, "0 1 2 2 2 2 2", 3)]
    [InlineData(5, true, "0 0 1 1 2 2 0", 6)]
    [InlineData(-10, true, "2 1 0 2 1 0 2", 3)]
    [InlineData(-10, false, "2 1 0 0 0 0 0", 3)]
    [InlineData(0, true, "0 0 0 0 0 0 0", -1)]
    public void ThePagesTurnWithTime(float speed, bool loops, string frames, int endedAt)
    {
        var book = new FlipBook(animation: 4, facing: 7, count: 3, speed, loops);
        book.Advance(0.001f);
        var shown = new List<int>();
        var ended = -1;
        for (var i = 0; i < 7; i++, book.Advance(0.1f))
        {
            shown.Add(book.Frame);
            if (book.HasEnded && ended < 0)
                ended = i;
        }
        Assert.Equal(frames, string.Join(' ', shown));
        Assert.Equal(endedAt, ended);
        Assert.Equal((4, 7), (book.Animation, book.Facing));
    }

    [Fact]
    public void ThePagesStillTurnAfterAWeek()
    {
        var book = new FlipBook(0, 0, count: 8, speed: 14);
        for (var hour = 0; hour < 7 * 24; hour++)
            book.Advance(3600);
        var shown = new HashSet<int>();
        for (var frame = 0; frame < 60; frame++, book.Advance(1f / 60))
            shown.Add(book.Frame);
        Assert.Equal(8, shown.Count);
        Assert.True(book.HasEnded);
    }

    [Fact]
    public void ABookMayStartLaterOrFurtherOn()
    {
        var book = new FlipBook(0, 0, count: 4, speed: 10);
        book.SkipTo(2);
        Assert.Equal(2, book.Frame);
        book.SkipTo(-10);
        book.Advance(0.99f);
        Assert.Equal(0, book.Frame);
        book.Advance(0.15f);
        Assert.Equal(1, book.Frame);
    }
}
