/*
 * Lists the heroes and ties each name to the function that builds his figure. FigureSheets calls
 * Make for each drawing, so every one gets a new warrior.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>A hero's name in the sheets, his badge's colour and the figure that shows him.</summary>
sealed record Hero(string Name, SKColor Badge, Func<Puppet, Pose, Warrior> Make)
{
    /// <summary>
    /// The names become part of the sheet names, as in "hero/voodoo/run/up/0".
    /// </summary>
    public static readonly Hero[] All =
    [
        new("nurgrim", new(0xE8, 0x8A, 0x3A), (puppet, pose) => new Nurgrim(puppet, pose)),
        new("mjolnar", new(0x6F, 0xB7, 0xEE), (puppet, pose) => new Mjolnar(puppet, pose)),
        new("bjoern", new(0x86, 0xC0, 0x5C), (puppet, pose) => new Bjoern(puppet, pose)),
        new("voodoo", new(0x9A, 0x74, 0xD2), (puppet, pose) => new Voodoo(puppet, pose)),
        new("teleporter", new(0x58, 0xC4, 0xC0), (puppet, pose) => new Teleporter(puppet, pose)),
        new("terror-goat", new(0xD8, 0x5A, 0x52), (puppet, pose) => new TerrorGoatHero(puppet, pose)),
    ];
}
