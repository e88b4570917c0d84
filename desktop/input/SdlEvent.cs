using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Skirmora.Desktop;

/// <summary>An event as SDL reports it, with the fields that matter here, each at its offset.</summary>
[StructLayout(LayoutKind.Explicit)]
readonly struct SdlEvent
{
    [FieldOffset(0)] public readonly SdlEventKind Kind;

    [FieldOffset(8)] readonly nint message;

    /// <summary>The key's place on the keyboard, which is the same in every country.</summary>
    [FieldOffset(16)] readonly int place;
    [FieldOffset(20)] readonly Key key;

    [FieldOffset(12)] readonly TextBytes text;

    /// <summary>How many notches the wheel was turned away from the player.</summary>
    [FieldOffset(20)] public readonly int Wheel;

    /// <summary>The mouse's id. The highest value marks a touch that SDL also reports as a mouse event.</summary>
    [FieldOffset(12)] public readonly uint Mouse;

    /// <summary>1 is the left button.</summary>
    [FieldOffset(16)] public readonly byte MouseButton;
    [FieldOffset(20)] public readonly int MouseX;
    [FieldOffset(24)] public readonly int MouseY;

    [FieldOffset(16)] public readonly long Finger;

    /// <summary>As a share of the window's width.</summary>
    [FieldOffset(24)] public readonly float FingerX;
    [FieldOffset(28)] public readonly float FingerY;

    /// <summary>The number of the message that Windows has sent to the window.</summary>
    public int Message => Marshal.ReadInt32(message, 16);

    /// <summary>The first value that belongs to that message.</summary>
    public nint MessageValue => Marshal.ReadIntPtr(message, 24);

    /// <summary>The key by its character. Keyboards without Latin letters, such as Russian ones, have those printed beside their own.</summary>
    public Key Key
    {
        get
        {
            const int a = 4, z = 29;
            return place is >= a and <= z && Sdl.LacksLatin ? Key.A + (place - a) : key;
        }
    }

    /// <summary>The text that was typed.</summary>
    public string Text
    {
        get
        {
            ReadOnlySpan<byte> bytes = text;
            var end = bytes.IndexOf((byte)0);
            return Encoding.UTF8.GetString(end < 0 ? bytes : bytes[..end]);
        }
    }

    [InlineArray(32)]
    struct TextBytes
    {
        byte first;
    }
}
