namespace Skirmora.Engine;

/// <summary>A key, by the character that it types without Shift. Keys that aren't listed here keep the number that the window gives them.</summary>
public enum Key
{
    None = 0,
    Backspace = '\b',
    Tab = '\t',
    Enter = '\r',

    /// <summary>Goes back a screen, like the back key of a phone.</summary>
    Escape = 27,
    Space = ' ',
    D0 = '0', D1, D2, D3, D4, D5, D6, D7, D8, D9,
    A = 'a', B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Delete = 127,

    // Keys that don't produce a character use their scan code with this bit set.
    NoCharacter = 1 << 30,
    F1 = NoCharacter + 58,
    Home = NoCharacter + 74,
    PageUp = NoCharacter + 75,
    End = NoCharacter + 77,
    PageDown = NoCharacter + 78,
    Right = NoCharacter + 79,
    Left = NoCharacter + 80,
    Down = NoCharacter + 81,
    Up = NoCharacter + 82,
    SmallEnter = NoCharacter + 88,
    LeftControl = NoCharacter + 224,
    LeftShift = NoCharacter + 225,
    LeftCommand = NoCharacter + 227,
    RightControl = NoCharacter + 228,
    RightShift = NoCharacter + 229,
    RightAlt = NoCharacter + 230,
    RightCommand = NoCharacter + 231,
}
