namespace Skirmora.Engine;

/// <summary>A key, by the character that it types without Shift. Those that the game doesn't name keep the window's number.</summary>
public enum Key
{
    None = 0,
    Enter = '\r',

    /// <summary>Goes back a screen, like the back key of a phone.</summary>
    Escape = 27,
    Space = ' ',
    D0 = '0', D1, D2, D3, D4, D5, D6, D7, D8, D9,
    A = 'a', B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
}
