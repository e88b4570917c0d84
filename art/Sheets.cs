namespace Skirmora.Art;

static class Sheets
{
    public static readonly Sheet[] All =
    [
        new("icons", DoubleSize: true, IconSheet.Draw),
        new("screens", DoubleSize: true, ScreenSheet.Draw),
        new("world", DoubleSize: true, WorldSheet.Draw),
        new("island", DoubleSize: false, IslandSheet.Draw),
    ];
}
