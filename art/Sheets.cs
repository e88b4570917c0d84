namespace Skirmora.Art;

static class Sheets
{
    public static readonly Sheet[] All =
    [
        IconSheet.Sheet,
        ScreenSheet.Sheet,
    ];
}
