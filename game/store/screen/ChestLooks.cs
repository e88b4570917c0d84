namespace Skirmora.UI.Shop;

/// <summary>How a chest looks while it opens.</summary>
static class ChestLooks
{
    public static Picture[] Of(ChestType type) => Pictures.Frames("gift");
}
