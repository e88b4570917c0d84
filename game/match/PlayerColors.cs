namespace Skirmora;

/// <summary>The colours of the armies. Each peer assigns them by itself, as armies appear and disappear.</summary>
public static class PlayerColors
{
    static readonly List<int> FreeColorsSlots = [];

    static PlayerColors() => App.OnRestart(FreeColorsSlots.Clear);

    public static IReadOnlyList<Color> Colors { get; } =
    [
        new(170, 200, 240), new(90, 50, 5), new(255, 121, 0), new(124, 92, 255), new(248, 190, 22),
        new(40, 120, 60), new(54, 216, 198), new(210, 30, 110), new(152, 150, 164), new(185, 58, 50),
    ];

    /// <summary>The armies' colours for texts and rings, which stand out from dark ground, grass and each other.</summary>
    public static IReadOnlyList<Color> BrightColors { get; } =
    [
        new(140, 190, 255), new(200, 142, 90), new(255, 130, 20), new(164, 136, 255), new(255, 215, 40),
        new(86, 194, 100), new(54, 222, 204), new(255, 84, 164), new(200, 198, 202), new(244, 86, 72),
    ];

    public static IReadOnlyList<string> ColorNames { get; } =
        ["Blue", "Brown", "Orange", "Purple", "Yellow", "Green", "Cyan", "Pink", "Gray", "Red"];

    /// <summary>The names of the colours, as used in the names of pictures.</summary>
    public static IReadOnlyList<string> PictureNames { get; } = [.. ColorNames.Select(static name => name.ToLowerInvariant())];

    /// <summary>The colour that the local player has chosen; the first one if only a newer version has that.</summary>
    public static int OwnColorId => OptionController.Instance is { PlayerColorId: var id } && id < Colors.Count ? id : 0;

    /// <summary>The figure of a soldier in this colour.</summary>
    public static Figure SoldierOf(int colorId) => Figure.Find(Identifier.Of($"soldier/{PictureNames[colorId]}"));

    /// <summary>Makes all colours available except the one that the local player has chosen.</summary>
    public static void ResetColorSlots()
    {
        FreeColorsSlots.Clear();
        FillColorPool();
        FreeColorsSlots.Remove(OwnColorId);
    }

    static void FillColorPool() => FreeColorsSlots.AddRange(Enumerable.Range(0, Colors.Count));

    /// <summary>Takes the next free colour. When none is left, all become available again.</summary>
    public static int GetColorSlotId()
    {
        if (FreeColorsSlots.Count == 0)
            FillColorPool();
        var slot = FreeColorsSlots[0];
        FreeColorsSlots.RemoveAt(0);
        return slot;
    }

    public static void FreeColorSlotId(int colorId) => FreeColorsSlots.Add(colorId);
}
