namespace Skirmora.Rooms;

/// <summary>The types that a <see cref="Value"/> can have, with the numbers that messages use.</summary>
public enum ValueKind : byte
{
    None,
    Int,
    Byte,
    Bool,
    Float,
    Text,
    Vector2,
    Vector3,
    Bytes,
    Ints,
}
