namespace Skirmora;

/// <summary>Small functions that are used throughout the game.</summary>
public static partial class Helpers
{
    /// <summary>Destroys all direct children of this object.</summary>
    public static void ClearSlot(SceneObject slot)
    {
        foreach (var child in slot.Children)
            child.Destroy();
    }

    /// <summary>Whether the screen is wider than 3:2.</summary>
    [Unused] public static bool IsWidescreen() => Screen.Aspect > 1.51f;

    /// <summary>A mask of all layers except those in the given one.</summary>
    [Unused] public static uint InvertLayerMask(uint mask) => ~mask;

    /// <summary>A mask of only this layer.</summary>
    [Unused] public static uint MaskEverythingExceptTheLayer(string layerName) => Layers.Mask(Layers.Number(layerName));

    /// <summary>Adds two numbers. The sum stops at the largest possible number.</summary>
    public static uint ClampToUint(uint clampValue, uint diff) => clampValue > uint.MaxValue - diff ? uint.MaxValue : clampValue + diff;

    /// <summary>Maps unsigned numbers to signed ones in the same order.</summary>
    public static int ConvertUintToInt(uint number) => unchecked((int)(number ^ 0x80000000));

    /// <summary>Undoes <see cref="ConvertUintToInt"/>.</summary>
    public static uint ConvertIntToUint(int number) => unchecked((uint)number) ^ 0x80000000;
}
