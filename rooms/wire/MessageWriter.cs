using System.Buffers.Binary;
using System.Numerics;
using System.Text;

namespace Skirmora.Rooms;

/// <summary>Writes one message after another into the same buffer; <see cref="Finish"/> hands out a copy of the right length.</summary>
sealed class MessageWriter
{
    byte[] buffer = new byte[256];
    int length;

    public MessageWriter Start(ClientMessage kind) => Start().Byte((byte)kind);
    public MessageWriter Start(ServerMessage kind) => Start().Byte((byte)kind);

    public MessageWriter Start()
    {
        length = 0;
        return this;
    }

    public byte[] Finish() => buffer.AsSpan(0, length).ToArray();

    Span<byte> Take(int count)
    {
        if (length + count > buffer.Length)
            Array.Resize(ref buffer, Math.Max(buffer.Length * 2, length + count));
        length += count;
        return buffer.AsSpan(length - count, count);
    }

    public MessageWriter Byte(byte value)
    {
        Take(1)[0] = value;
        return this;
    }

    public MessageWriter Bool(bool value) => Byte(value ? (byte)1 : (byte)0);

    public MessageWriter Int(int value)
    {
        BinaryPrimitives.WriteInt32LittleEndian(Take(4), value);
        return this;
    }

    /// <summary>Writes a number that isn't negative: seven bits per byte, the lowest first.</summary>
    public MessageWriter Number(int value)
    {
        for (; value >= 0x80; value >>= 7)
            Byte((byte)(value | 0x80));
        return Byte((byte)value);
    }

    public MessageWriter Float(float value)
    {
        BinaryPrimitives.WriteSingleLittleEndian(Take(4), value);
        return this;
    }

    public MessageWriter Double(double value)
    {
        BinaryPrimitives.WriteDoubleLittleEndian(Take(8), value);
        return this;
    }

    public MessageWriter Vector(Vector3 value) => Float(value.X).Float(value.Y).Float(value.Z);

    public MessageWriter Text(string value)
    {
        var count = Encoding.UTF8.GetByteCount(value);
        Number(count);
        Encoding.UTF8.GetBytes(value, Take(count));
        return this;
    }

    public MessageWriter Raw(ReadOnlySpan<byte> bytes)
    {
        bytes.CopyTo(Take(bytes.Length));
        return this;
    }

    public MessageWriter Values(ReadOnlySpan<Value> values)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan(values.Length, Limits.Values);
        Byte((byte)values.Length);
        foreach (var value in values)
            Value(value);
        return this;
    }

    public MessageWriter Value(Value value)
    {
        Byte((byte)value.Kind);
        switch (value.Kind)
        {
            case ValueKind.Int:
                return Int(value.Or(0));
            case ValueKind.Byte:
                return Byte(value.Or((byte)0));
            case ValueKind.Bool:
                return Bool(value.Or(false));
            case ValueKind.Float:
                return Float(value.Or(0f));
            case ValueKind.Text:
                return Text(value.Or(""));
            case ValueKind.Vector2:
                var flat = value.Or(Vector2.Zero);
                return Float(flat.X).Float(flat.Y);
            case ValueKind.Vector3:
                return Vector(value.Or(Vector3.Zero));
            case ValueKind.Bytes:
                var bytes = value.Or<byte[]>([]);
                return Number(bytes.Length).Raw(bytes);
            case ValueKind.Ints:
                var numbers = value.Or<int[]>([]);
                Number(numbers.Length);
                foreach (var number in numbers)
                    Int(number);
                return this;
            default:
                return this;
        }
    }

    public MessageWriter Properties(IReadOnlyCollection<KeyValuePair<string, Value>> properties)
    {
        Number(properties.Count);
        foreach (var (key, value) in properties)
            Text(key).Value(value);
        return this;
    }
}
