namespace Skirmora.Art;

static class Sheets
{
    public static readonly Sheet[] All =
    [
        new("icons", DoubleSize: true, IconSheet.Draw),
        new("screens", DoubleSize: true, ScreenSheet.Draw),
        new("world", DoubleSize: true, WorldSheet.Draw),
        new("soldiers", DoubleSize: true, FigureSheets.Soldiers),
        new("heroes", DoubleSize: true, FigureSheets.Heroes),
        new("companions", DoubleSize: true, FigureSheets.Companions),
        new("portraits", DoubleSize: true, Portraits.Draw),
        new("island", DoubleSize: false, IslandSheet.Draw),
        new("title", DoubleSize: true, TitleSheet.Draw),
    ];
}
