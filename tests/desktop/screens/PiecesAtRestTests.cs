using Skirmora.Engine;
using Skirmora.Inapp_Billing;
using Skirmora.UI.Shop;

namespace Skirmora.Desktop.Tests;

[Collection("Display")]
public class PiecesAtRestTests(OneDisplay shared)
{
    [Theory]
    [InlineData("Menu pieces")]
    [InlineData("Menu pieces: Purses")]
    [InlineData("Menu pieces: Cards")]
    [InlineData("Menu pieces: Players")]
    [InlineData("Menu pieces: Notices")]
    public void AnOpenMenuMakesNoGarbage(string page) => shared.Do(display =>
    {
        App.Restart();
        Screen.Resize(1280, 720);
        Registry.Fill();
        Gallery.Show(page);
        while (Time.Now < 2)
            App.Frame();
        Paint(display, 2);
        display.Painter.Textures.WaitForAll();
        Paint(display, 4);
        Assert.Equal(0, MeasureSecond(display));
    });

    [Fact]
    public void AnOpenShopMakesNoGarbageButItsCountdown() => shared.Do(display =>
    {
        var (sale, shop, nothing) = (MeasureSecond(display, "sale"), MeasureSecond(display, "shop"), MeasureSecond(display, ""));
        Assert.Equal(nothing, shop);
        Assert.InRange(sale - shop, 1, 100);
    });

    /// <summary>The garbage made in a second without any input.</summary>
    static long MeasureSecond(Display display, string open)
    {
        App.Restart();
        // The countdown shows the same time throughout, because painting a new text makes garbage, and a slow machine would paint several.
        var now = Time.Utc;
        Time.UtcClock = () => now;
        Screen.Resize(1280, 720);
        FirstScene.OpenWithoutScreens(levelWithoutTutorial: 12);
        if (open != "")
        {
            var shop = new UIStoreScreen();
            Scenes.Current.Add(new Canvas { Children = { shop } });
            shop.InitScreen(Enums.IabShopType.Currency, Enums.IABCategory.Rubypack);
        }
        Paint(display, 40);
        if (open == "sale")
            PlayerOfferController.Instance!.AddNewSale("skirmora.ruby.480.sale", Time.Utc.AddHours(1));
        display.Painter.Textures.WaitForAll();
        Paint(display, 40);
        return MeasureSecond(display);
    }

    /// <summary>
    /// The garbage made in the quietest of four seconds. A web response may arrive in one of the others, at any moment of real time.
    /// </summary>
    static long MeasureSecond(Display display) => Enumerable.Range(0, 4).Min(second =>
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        Paint(display, 20);
        return GC.GetAllocatedBytesForCurrentThread() - before;
    });

    static void Paint(Display display, int times)
    {
        for (var i = 0; i < times; i++)
        {
            App.Frame();
            display.Painter.Paint();
        }
    }
}
