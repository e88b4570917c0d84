using System.Numerics;

namespace Skirmora.Rooms;

/// <summary>One typed value of a call, a stream, a shared object or a property. Plain C# values convert to it implicitly.</summary>
public readonly struct Value : IEquatable<Value>
{
    // The bits of a number, or of the first coordinate.
    readonly int bits;
    readonly float y, z;
    readonly object? item;

    Value(ValueKind kind, int bits = 0, float y = 0, float z = 0, object? item = null) =>
        (Kind, this.bits, this.y, this.z, this.item) = (kind, bits, y, z, item);

    /// <summary>The value's type; <see cref="ValueKind.None"/> stands for an absent value.</summary>
    public ValueKind Kind { get; }

    public static implicit operator Value(int number) => new(ValueKind.Int, number);
    public static implicit operator Value(byte number) => new(ValueKind.Byte, number);
    public static implicit operator Value(bool flag) => new(ValueKind.Bool, flag ? 1 : 0);
    public static implicit operator Value(float number) => new(ValueKind.Float, BitConverter.SingleToInt32Bits(number));
    public static implicit operator Value(string text) => new(ValueKind.Text, item: text);
    public static implicit operator Value(Vector2 v) => new(ValueKind.Vector2, BitConverter.SingleToInt32Bits(v.X), v.Y);
    public static implicit operator Value(Vector3 v) => new(ValueKind.Vector3, BitConverter.SingleToInt32Bits(v.X), v.Y, v.Z);
    public static implicit operator Value(byte[] bytes) => new(ValueKind.Bytes, item: bytes);
    public static implicit operator Value(int[] numbers) => new(ValueKind.Ints, item: numbers);

    float X => BitConverter.Int32BitsToSingle(bits);

    /// <summary>Returns the value if it has exactly this type.</summary>
    public bool TryGet<T>(out T value)
    {
        // For each T, the compiler keeps only one branch, and nothing is boxed.
        if (typeof(T) == typeof(int) && Kind == ValueKind.Int)
            value = (T)(object)bits;
        else if (typeof(T) == typeof(byte) && Kind == ValueKind.Byte)
            value = (T)(object)(byte)bits;
        else if (typeof(T) == typeof(bool) && Kind == ValueKind.Bool)
            value = (T)(object)(bits != 0);
        else if (typeof(T) == typeof(float) && Kind == ValueKind.Float)
            value = (T)(object)X;
        else if (typeof(T) == typeof(Vector2) && Kind == ValueKind.Vector2)
            value = (T)(object)new Vector2(X, y);
        else if (typeof(T) == typeof(Vector3) && Kind == ValueKind.Vector3)
            value = (T)(object)new Vector3(X, y, z);
        else if (item is T found)
            value = found;
        else
        {
            value = default!;
            return false;
        }
        return true;
    }

    /// <summary>The value, or <paramref name="otherwise"/> if it is absent or has a different type.</summary>
    public T Or<T>(T otherwise) => TryGet(out T value) ? value : otherwise;

    public bool Equals(Value other) =>
        Kind == other.Kind && bits == other.bits && y.Equals(other.y) && z.Equals(other.z) && (item, other.item) switch
        {
            (byte[] a, byte[] b) => a.AsSpan().SequenceEqual(b),
            (int[] a, int[] b) => a.AsSpan().SequenceEqual(b),
            _ => Equals(item, other.item),
        };

    public override bool Equals(object? other) => other is Value value && Equals(value);
    public override int GetHashCode() => HashCode.Combine(Kind, bits, y, z, item as string);
    public static bool operator ==(Value a, Value b) => a.Equals(b);
    public static bool operator !=(Value a, Value b) => !a.Equals(b);

    public override string ToString() => Kind switch
    {
        ValueKind.None => "none",
        ValueKind.Int or ValueKind.Byte => bits.ToString(),
        ValueKind.Bool => bits != 0 ? "true" : "false",
        ValueKind.Float => X.ToString(),
        ValueKind.Vector2 => $"({X}, {y})",
        ValueKind.Vector3 => $"({X}, {y}, {z})",
        ValueKind.Bytes => $"{((byte[])item!).Length} bytes",
        ValueKind.Ints => $"[{string.Join(", ", (int[])item!)}]",
        _ => (string)item!,
    };
}
